// All who head for one destination share a flood, so a wave of attackers costs a single search. The floods take turns
// in the order in which they were asked for, and each runs until nobody waits for it any more.

#include "battle/paths/FloodSearch.h"
#include "platform/time/Budget.h"

#include <algorithm>
#include <deque>
#include <utility>

namespace {

using namespace std::chrono_literals;

constexpr auto floodTimePerFrame = 13ms;
/// The budget is asked after so many cells, which take about so long.
constexpr int cellsInATurn = 128;
constexpr auto timeOfATurn = 10us;

/// Keeps the floods of the two sides apart.
constexpr int defendersKey = 1'000'000;
constexpr platform::Size oneCell{PATHING::cellSide, PATHING::cellSide};

struct Waiting {
    Cell start;
    platform::Owner unit;
    PathRequest request;
};

struct Flood {
    int key = 0;
    Cell corner;
    platform::Size size; ///< that of its first request
    std::vector<Waiting> waiting;
    bool hasBegun = false; ///< the search is this flood's
};

std::deque<Flood> floods;
FloodSearch floodSearch;

/// A cell off the grid moves in towards the other end of the way.
std::optional<Cell> broughtOntoGrid(Cell cell, Cell towards, int mostMoves) {
    constexpr double cellsPerMove = 5;
    const platform::Point line = towards.point() - cell.point();
    platform::Point place = cell.point();
    for (int move = 0; !cell.exists(); ++move) {
        if (move == mostMoves || line.length() == 0)
            return std::nullopt;
        place = place + line * (cellsPerMove / line.length());
        cell = Cell::at(place);
    }
    return cell;
}

PathAnswer answerFor(const Waiting& waiting) {
    const PathRequest& request = waiting.request;
    const auto walls = request.defender || request.heals ? FloodSearch::Walls::Pass : FloodSearch::Walls::Stop;
    PathAnswer answer = floodSearch.descend(waiting.start, walls);
    const Cell goal = Cell::under(request.to);
    if (answer.outcome == PathAnswer::Outcome::Found && !answer.wall && !request.footprint && goal.exists())
        answer.path.push_back(goal.corner());
    return answer;
}

void tell(const Waiting& waiting, PathAnswer answer) {
    if (waiting.unit.isAlive())
        waiting.request.callback(std::move(answer));
}

void fail(const Flood& flood) {
    for (const Waiting& waiting : flood.waiting)
        tell(waiting, {.outcome = PathAnswer::Outcome::Failed});
}

/// Does the next thing for the first flood. Whoever gets an answer may ask and withdraw at once, so nothing is kept
/// from one call to the next.
void serveFirstFlood() {
    Flood& flood = floods.front();
    if (flood.waiting.empty())
        return floods.pop_front();
    if (!std::exchange(flood.hasBegun, true))
        floodSearch.begin(flood.corner, flood.size);

    const auto reached =
        std::ranges::find_if(flood.waiting, [](const Waiting& one) { return floodSearch.hasReached(one.start); });
    if (reached != flood.waiting.end()) {
        const Waiting served = std::move(*reached);
        flood.waiting.erase(reached);
        return tell(served, answerFor(served));
    }
    if (floodSearch.isExhausted()) {
        const Flood hopeless = std::move(flood);
        floods.pop_front();
        return fail(hopeless);
    }
    for (const Waiting& waiting : flood.waiting)
        floodSearch.await(waiting.start);
    floodSearch.spread(cellsInATurn);
}

} // namespace

std::optional<int> PATHING::GetPath(PathRequest request) {
    const Cell goal = Cell::under(cut(request.altCorner.value_or(request.to)));
    const std::optional<Cell> start = broughtOntoGrid(Cell::under(cut(request.from)), goal, 2000);
    const std::optional<Cell> corner = start ? broughtOntoGrid(goal, *start, 1000) : std::nullopt;
    if (!corner)
        return std::nullopt;

    const int key = corner->index() + (request.defender ? defendersKey : 0);
    const auto shared = std::ranges::find(floods, key, &Flood::key);
    Flood& flood = shared != floods.end()
                       ? *shared
                       : floods.emplace_back(Flood{key, *corner, request.footprint.value_or(oneCell)});
    flood.waiting.push_back({*start, request.unit, std::move(request)});
    return key;
}

void PATHING::removeTask(int key, const platform::Tracked* unit) {
    const auto flood = std::ranges::find(floods, key, &Flood::key);
    if (flood != floods.end())
        std::erase_if(flood->waiting, [&](const Waiting& waiting) { return waiting.request.unit == unit; });
}

void PATHING::Clear() {
    for (const Flood& flood : std::exchange(floods, {}))
        fail(flood);
}

void PATHING::ProcessFlood() {
    for (platform::Budget budget(floodTimePerFrame, timeOfATurn); !floods.empty() && budget.allowsStep();)
        serveFirstFlood();
}
