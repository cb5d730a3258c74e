/*
 * Searches the grid outwards from a destination and then reads paths back from the depths it left.
 * `begin` wipes the last search and seeds the destination, `await` marks starts, `spread` runs in
 * portions, and `descend` may follow once `hasReached` holds for the start. The depths stay until
 * the next `begin`, so many starts can use one search.
 */
#include "battle/paths/FloodSearch.h"

#include "buildings/BuildingBase.h"

#include <algorithm>

namespace {

constexpr Cell fourSides[] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}};
/// Of equally deep neighbours a path takes the one that stands first here.
constexpr Cell eightSides[] = {{-1, -1}, {-1, 0}, {-1, 1}, {0, -1}, {0, 1}, {1, -1}, {1, 0}, {1, 1}};

BuildingBase* standingWallOn(Cell cell) {
    BuildingBase* building = pathGrid.building(cell);
    return building && building->_type == BuildingType::Wall && building->_hp > 0 ? building : nullptr;
}

/// Among equals the cell decides, so that every library's heap gives the same path.
constexpr auto liesDeeper = [](const FloodEdge::Entry& one, const FloodEdge::Entry& other) {
    // The standard heap puts the greatest entry in front, so the order is turned round to bring
    // the least deep there.
    return one.depth != other.depth ? one.depth > other.depth : one.cell.index() > other.cell.index();
};

} // namespace

void FloodSearch::begin(Cell corner, platform::Size size) {
    // Wiping only the cells that were written spares a pass over the whole grid.
    for (const int index : _touched)
        _depths[index] = unreached;
    _touched.clear();
    _edge.clear();
    forEachCell(corner, size, [this](Cell cell) { reach(cell, 0, 0); });
}

void FloodSearch::await(Cell cell) {
    if (_depths[cell.index()] == unreached)
        setDepth(cell, awaited);
}

void FloodSearch::spread(int cells) {
    for (bool arrived = false; !arrived && cells > 0 && !_edge.empty(); --cells) {
        const auto [depth, from] = _edge.pop();
        for (const Cell side : fourSides) {
            const Cell next = from + side;
            if (!next.exists() || hasReached(next))
                continue;
            // The mark has to be read before `reach` overwrites it with a depth.
            arrived |= _depths[next.index()] == awaited;
            // The first depth is final: the cost belongs to the cell entered, and cells are popped
            // in order of depth. A cell of cost 10 reached from depth 20 gets 30; a later
            // neighbour of depth 25 could only offer 35.
            reach(next, depth, pathGrid.cost(next));
        }
    }
}

PathAnswer FloodSearch::descend(Cell start, Walls walls) const {
    int depth = _depths[start.index()];
    if (depth == 0)
        return {.outcome = PathAnswer::Outcome::AlreadyThere};

    PathAnswer answer{.outcome = PathAnswer::Outcome::Found};
    for (std::optional<Cell> here = start; here;) {
        answer.path.push_back(here->corner());
        // The first step is free, so that a unit which stands on a wall gets off it.
        const bool mindsWalls = walls == Walls::Stop && answer.path.size() >= 2;
        std::optional<Cell> lowest;
        for (const Cell side : eightSides) {
            const Cell next = *here + side;
            // Leaves out both negative marks and the destination's own 0, so the path ends beside
            // it. As the depth must fall with each step, the walk cannot circle.
            if (!next.exists() || _depths[next.index()] <= 0 || _depths[next.index()] >= depth)
                continue;
            if (mindsWalls && (answer.wall = standingWallOn(next)))
                return answer;
            lowest = next;
            depth = _depths[next.index()];
        }
        here = lowest;
    }
    return answer;
}

void FloodSearch::setDepth(Cell cell, int depth) {
    _depths[cell.index()] = depth;
    _touched.push_back(cell.index());
}

void FloodSearch::reach(Cell cell, int depthBefore, int cost) {
    setDepth(cell, depthBefore + cost);
    _edge.push({depthBefore + cost, cell}, cost);
}

// ---- The edge ----

void FloodEdge::push(Entry entry, int cost) {
    if (cost == PATHING::BASECOST)
        return _open.push_back(entry);
    _heap.push_back(entry);
    std::push_heap(_heap.begin(), _heap.end(), liesDeeper);
}

FloodEdge::Entry FloodEdge::pop() {
    // Taken entries stay in the vector and only the index moves on, which `clear` has to reset
    // too. The edge must not be empty here.
    if (_nextOpen < _open.size() && (_heap.empty() || _open[_nextOpen].depth <= _heap.front().depth))
        return _open[_nextOpen++];
    std::pop_heap(_heap.begin(), _heap.end(), liesDeeper);
    const Entry least = _heap.back();
    _heap.pop_back();
    return least;
}

void FloodEdge::clear() {
    _open.clear();
    _nextOpen = 0;
    _heap.clear();
}
