// A player builds, collects and saves against a server that does its worst, over as many starts of the game as that
// takes. A ledger in the storage folder outlives them. For more seeds: SEEDS=200 base_tests --gtest_filter='*Seed*'

#include "base.pb.h"
#include "base/QUESTS.h"
#include "base/yard/BaseExchanges.h"
#include "base/yard/Buildings.h"
#include "base/yard/Placing.h"
#include "base/yard/Saving.h"
#include "base/yard/Switching.h"
#include "buildings/kinds/BuildingResource.h"
#include "core/Action.h"
#include "core/global/GameClock.h"
#include "core/global/LoggedIn.h"
#include "core/global/Wealth.h"
#include "game/session/SessionExchanges.h"
#include "platform/device/Device.h"
#include "platform/foundation/Random.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "server/base/Buildings.h"
#include "support/WithGame.h"

#include <csignal>
#include <sys/wait.h>

using namespace platform;
using enum BuildingType;

namespace {

// Seconds of game time for one seed, spread over all its runs.
constexpr int secondsOfPlay = 600;
constexpr double metalPerSecond = 104.0 / 15; ///< of the one factory
constexpr const char* savedCounter = "lootpicked";

/// What the player has tried, and what the server has confirmed.
struct Ledger {
    std::int64_t playerId = 0;
    // firstDay is the server's clock when the base was founded; the limit on what the factory can
    // have made counts from there.
    std::int64_t firstDay = 0, now = 0; ///< Unix time
    int secondsPlayed = 0;
    int wallsTried = 0;
    std::map<std::string, int> levels; ///< by place; work that has begun counts as done
    std::int64_t metalAtFirst = 0, oilAtFirst = 0, metalReached = 0;
    // At the end the counter must lie between these two: no less than was saved, no more than was
    // tried.
    int countTried = 0, countSaved = 0;

    // A field that is not listed here would start from its default in each run, since the runs
    // share nothing but the file.
    NLOHMANN_DEFINE_TYPE_INTRUSIVE(Ledger, playerId, firstDay, now, secondsPlayed, wallsTried, levels, metalAtFirst,
                                   oilAtFirst, metalReached, countTried, countSaved)

    static std::filesystem::path file() { return Folders::storage() / "ledger.json"; }
    static Ledger read() { return nlohmann::json::parse(Files::read(file()).value()); }
    void write() {
        // Rounded up, so that the next run never starts before the moment this one ended: 100.2 s
        // is kept as 101.
        now = std::chrono::ceil<std::chrono::seconds>(Clock::date().time_since_epoch()).count();
        ASSERT_TRUE(Files::write(file(), nlohmann::json(*this).dump()));
    }
    void resumeClock() const { Clock::setDate(std::chrono::sys_seconds(std::chrono::seconds(now))); }
};

// Names a building by its grid point cut to whole numbers, such as "-540,-400". The player here
// moves no building, so the name holds from run to run.
std::string placeOf(const BuildingBase& building) {
    return std::to_string(int(building.gridPoint().x)) + "," + std::to_string(int(building.gridPoint().y));
}

// A new building at level 0 counts as paid up to level 1, and an upgrade as paid once it begins:
// level 6 in upgrade gives 7.
int levelPaidFor(const BuildingBase& building) {
    return std::max(building._lvl, 1) + (building.isUpgrading() ? 1 : 0);
}

/// The stock and all that was paid for the buildings: only collecting changes it.
MetalAndOil wealth() {
    MetalAndOil sum{BASE::_resources.r1, BASE::_resources.r2};
    for (const auto& [id, building] : BASE::_buildingsAll) {
        // costs[0] is the price of the first level, so a building paid up to level 3 adds costs[0]
        // to costs[2].
        for (int level = 0; level < levelPaidFor(*building); ++level) {
            sum.r1 += building->_buildingProps.costs[level].r1;
            sum.r2 += building->_buildingProps.costs[level].r2;
        }
    }
    return sum;
}

BuildingResource& factory() {
    return *BASE::getBuildingsByType(MetalFactory).at(0)->as<BuildingResource>();
}

void foundTheBase() {
    Game game;
    game.enterBase();
    server::Player& record = game.record();
    record.mutable_base()->clear_buildings();
    const std::pair<BuildingType, int> buildings[] = {{CommandCentre, 5}, {PowerPlant, 10},  {MetalFactory, 10},
                                                      {OilStorage, 6},    {MetalStorage, 6}, {MetalStorage, 1}};
    // exchange passes on the old x and steps 170 further: the six stand in a row from x = -540 to
    // x = 310.
    for (double x = -540; const auto& [type, level] : buildings)
        server::addBuilding(record, type, {std::exchange(x, x + 170), -400}, level);
    record.set_metal(300'000);
    record.set_oil(300'000);
    ASSERT_TRUE(game.server.keep({&record}));
    // The client still shows the old base. It has to load the changed record before wealth() can
    // be measured.
    CommunicateWatcher::goHome();
    game.waitForBase();

    Ledger ledger{.playerId = LOGIN::_playerID, .firstDay = record.clock()};
    ledger.metalAtFirst = wealth().r1;
    ledger.oilAtFirst = wealth().r2;
    ledger.write();
}

/// One start of the game, until the time is up or the game has ended.
class StormyRun : public Game {
public:
    // Gives each run its own but repeatable chances. Play stops at 600 seconds, so the numbers of
    // one seed stay below those of the next: seed 1 takes 1000 to 1600 at most.
    StormyRun(Ledger& ledger, int seed) : _ledger(ledger), _chance(seed * 1000 + ledger.secondsPlayed) {
        refuseAtTimes<wire::RceSave, wire::RseSave>([](const auto&, auto& no) {
            no.set_basesaveid("0");
            no.set_error("1");
        });
        refuseAtTimes<wire::RceBuildingModify, wire::RseBuildingModify>([](const auto& request, auto& no) {
            no.set_type(request.type());
            no.set_id(request.id());
            no.set_bldtype(request.bldtype());
            no.set_error(1);
        });
    }

    void play() {
        enterBase();
        Clock::setFrameRate(5);
        // An exit or a connection given up ends this run early; the test then starts another from
        // the ledger.
        while (_ledger.secondsPlayed < secondsOfPlay && !Device::exitCode() && !CommunicateWatcher::hasGivenUp()) {
            if (_chance.below(8) == 0)
                changeTheWeather();
            if (!BASE::_loading)
                act();
            else if (!CommunicateWatcher::awaitsLoad())
                CommunicateWatcher::goHome(); // the button of the box
            player.wait(1s);
            ++_ledger.secondsPlayed;
            noteWhatIsConfirmed();
        }
    }

private:
    template <class Request, class Answer>
    void refuseAtTimes(auto fillRefusal) {
        // Takes the place of the server's usual answer. _refuses is read at each request, so the
        // weather can change without registering anything again.
        server.answers().set<Request>([=, this](server::Session& line, const Request& request) {
            if (!_refuses)
                return _honest.answer(line, request);
            Answer refusal;
            fillRefusal(request, refusal);
            line.send(refusal);
        });
    }

    void changeTheWeather() {
        // Clears the last weather first, so that troubles replace one another and do not pile up.
        server.mischief = {};
        const auto* kind = _chance.below(2) == 0 ? wire::RceSave::descriptor() : wire::RceBuildingModify::descriptor();
        // Each entry is equally likely, so two in nine are calm. dropLines is a single blow, while
        // a refusal or a delay lasts until the next change.
        const Action weathers[] = {
            [] {},
            [] {},
            [&] { _refuses = true; },
            [&] { server.mischief.delay = fromSeconds(_chance.between(0, 4)); },
            [&] { server.mischief.delay = fromSeconds(_chance.between(4, 25)); },
            [&] { server.mischief.ignored = {kind}; },
            [&] { server.mischief.dropsLineAt = {kind}; },
            [&] { server.mischief.dropsLineAfter = {kind}; },
            [&] { server.dropLines(); },
        };
        _refuses = false;
        weathers[_chance.below(std::size(weathers))]();
    }

    void act() {
        // Ten of the sixteen numbers do nothing, so in most seconds the player only waits.
        switch (_chance.below(16)) {
        case 0:
        case 1:
            return placeWall();
        case 2:
            return factory().sendBank();
        case 3:
            BASE::getBuildingsByType(MetalStorage).back()->Upgrade();
            return;
        case 4:
        case 5:
            // The count rises before the save is tried, so countTried stays an upper limit even if
            // the save is lost.
            QUESTS::Check(savedCounter, ++_ledger.countTried);
            return BASE::Save();
        }
    }

    /// Each is tried once, at a place of its own.
    void placeWall() {
        // Twenty to a row, 40 apart: n = 23 gives (-280, 40) before toIso. The number is used up
        // even if no wall comes of it, so no place is tried twice.
        const int n = _ledger.wallsTried++;
        if (BuildingBase* wall = BASE::addBuildingB(Wall)) {
            wall->setBuildingPos(toIso({n % 20 * 40.0 - 400, n / 20 * 40.0}));
            wall->Place();
        }
    }

    void noteWhatIsConfirmed() {
        // Kept as a maximum: a building that vanishes or falls back later does not lower what the
        // ledger demands.
        for (const auto& [id, building] : BASE::_buildingsAll)
            _ledger.levels[placeOf(*building)] = std::max(_ledger.levels[placeOf(*building)], levelPaidFor(*building));
        _ledger.metalReached = std::max(_ledger.metalReached, wealth().r1);
        // The counter changes on the client before any save, so it counts as confirmed only when
        // the base is saved.
        if (BASE::isSaved())
            _ledger.countSaved = std::max(_ledger.countSaved, QUESTS::_global[savedCounter]);
    }

    Ledger& _ledger;
    Random _chance;
    // The normal answers, needed whenever the weather does not refuse, because refuseAtTimes has
    // replaced the server's own.
    const server::Answers _honest;
    bool _refuses = false;
};

void expectAllThatWasConfirmed(const Ledger& ledger) {
    EXPECT_EQ(LOGIN::_playerID, ledger.playerId);
    std::map<std::string, int> levels;
    for (const auto& [id, building] : BASE::_buildingsAll)
        levels[placeOf(*building)] = levelPaidFor(*building);
    // A place with no building reads as level 0 and fails, as each noted level is at least 1.
    for (const auto& [place, level] : ledger.levels)
        EXPECT_GE(levels[place], level) << "at " << place;
    EXPECT_LE(std::ssize(BASE::_buildingsWalls), ledger.wallsTried);

    EXPECT_EQ(wealth().r2, ledger.oilAtFirst) << "what stands was paid for, once, and nothing else was";
    EXPECT_GE(wealth().r1, ledger.metalReached);
    // The most the factory can have made, with 15 s to spare: 600 s after founding it is 104 / 15
    // * 615 = 4264. Metal still lying in the factory counts towards it.
    const double made = metalPerSecond * double(GLOBAL::Timestamp() - ledger.firstDay + 15);
    EXPECT_LE(wealth().r1 + factory()._stored - ledger.metalAtFirst, made) << "nothing was collected twice";

    EXPECT_GE(QUESTS::_global[savedCounter], ledger.countSaved);
    EXPECT_LE(QUESTS::_global[savedCounter], ledger.countTried);
}

int seedCount() {
    const char* wanted = std::getenv("SEEDS");
    return wanted ? std::atoi(wanted) : 3;
}

class NothingLost : public testing::TestWithParam<int> {};

} // namespace

TEST_P(NothingLost, WhateverTheLineDoesFromASeed) {
    harness::inEarlierRun(foundTheBase);
    // Each pass is a new start of the game. A storm that ends a run early leaves seconds to play,
    // so the loop goes on; a failure stops it.
    while (!HasFailure() && Ledger::read().secondsPlayed < secondsOfPlay) {
        harness::inEarlierRun([] {
            Ledger ledger = Ledger::read();
            ledger.resumeClock();
            StormyRun(ledger, GetParam()).play();
            ledger.write();
        });
    }

    const Ledger ledger = Ledger::read();
    ledger.resumeClock();
    // The last start has no storm, so what it loads is what was really kept.
    Game game;
    game.enterBase();
    expectAllThatWasConfirmed(ledger);
    EXPECT_GT(ledger.levels.size(), 10u) << "the storm let too little through to show anything";
    EXPECT_GT(ledger.metalReached, ledger.metalAtFirst);
    EXPECT_GT(ledger.countSaved, 0);
}

// Range leaves out its end, hence the + 1: three seeds are 1, 2 and 3.
INSTANTIATE_TEST_SUITE_P(, NothingLost, testing::Range(1, seedCount() + 1));

/// The victim reports each save as the server takes it up, so the kill falls while the record is being written.
TEST(NothingLostToAKill, TheServersRecordStaysWhole) {
    harness::inEarlierRun(foundTheBase);
    int savesAnswered = 0;
    for (const int savesUntilKill : {1, 7, 20}) {
        int reports[2];
        ASSERT_EQ(pipe(reports), 0);
        const pid_t victim = fork();
        if (victim == 0) {
            Game game;
            game.enterBase();
            game.server.onRequest = [&](const wire::Message& request) {
                if (request.GetDescriptor() == wire::RceSave::descriptor() && write(reports[1], "s", 1) != 1)
                    _exit(EXIT_FAILURE);
            };
            // Never ends by itself, so the child cannot run on into the rest of the test. Each
            // round raises the counter by one and saves it.
            for (;; game.player.wait({})) {
                QUESTS::Increment(savedCounter);
                BASE::Save(BASE::Urgency::AtOnce);
            }
        }
        // With the parent's writing end open, read would wait for ever should the victim die
        // early; closed, it returns 0 and the EXPECT fails.
        close(reports[1]);
        char report = 0;
        for (int i = 0; i < savesUntilKill; ++i)
            EXPECT_EQ(read(reports[0], &report, 1), 1);
        kill(victim, SIGKILL);
        // Waits until the victim is gone, so that the next one does not meet it still running on
        // the same storage.
        waitpid(victim, nullptr, 0);
        close(reports[0]);
        // The last save reported may not have been kept, but those before it were: 0 + 6 + 19 = 25
        // is the least the counter may show.
        savesAnswered += savesUntilKill - 1;
    }

    Game game;
    game.enterBase();
    EXPECT_EQ(LOGIN::_playerID, Ledger::read().playerId);
    EXPECT_EQ(BASE::_buildingsAll.size(), 6u);
    EXPECT_GE(QUESTS::_global[savedCounter], savesAnswered);
}
