/*
 * Tests what building orders do on the client and on a real server behind it, and whether both end
 * up with the same base. A test starts work through the client's own functions, lets time pass
 * with player.wait, and then compares the two sides with expectSameBase. The steps from firstSteps
 * run twice, once undisturbed and once with the line breaking after the server's work, and both
 * runs must reach the state in expectFirstStepsDone. The other tests bend one thing each: they
 * delay answers through server.mischief, replace them through answerWith, or let the server speak
 * unasked through push.
 */
#include "buildings/BuildingExchanges.h"
#include "base/yard/Buildings.h"
#include "base/yard/Placing.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Saving.h"
#include "base/yard/Selecting.h"
#include "base/yard/Switching.h"
#include "battle/army/Academy.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Units.h"
#include "buildings.pb.h"
#include "buildings/kinds/BuildingProducer.h"
#include "buildings/kinds/BuildingResource.h"
#include "buildings/kinds/PowerPlant.h"
#include "core/global/Wealth.h"
#include "features/store/PurchaseExchanges.h"
#include "harness/Matchers.h"
#include "net/PendingRequests.h"
#include "server/army/Research.h"
#include "server/base/Buildings.h"
#include "store.pb.h"
#include "support/Messages.h"
#include "support/SameBase.h"
#include "support/StarterBase.h"
#include "support/WithGame.h"

using namespace platform;

namespace {

/// A newcomer's base, with the real server behind it.
class BuildingRequests : public WithGame {
protected:
    using enum CommunicateTypeList::BuildingModify;

    BuildingRequests() { enterBase(); }

    static BuildingBase& building(int id) { return *BASE::_buildingsAll.at(id); }
    // The server's copy, through which a test can change a building without the client knowing.
    // The id must exist in the record, because the result of the search is dereferenced.
    server::Building& onServer(int id) { return *server::findBuilding(record(), id); }

    // Goes the way of a player's placement: the building is created, moved to its spot and only
    // then confirmed by Place. The result is weak because a refused placement removes the building
    // again, which a test can see by the pointer becoming empty.
    Weak<BuildingBase> place(BuildingType type, Point gridPoint) {
        const Weak<BuildingBase> placed = BASE::addBuildingB(type, BASE::Placing::Forced);
        placed->setGridPoint(gridPoint);
        placed->Place();
        return placed;
    }
    // The new point has to be set before moveOk, which confirms the spot where the building then
    // stands.
    void moveTo(int id, Point gridPoint) {
        BASE::BuildingSelect(building(id));
        building(id).setGridPoint(gridPoint);
        building(id).moveOk();
    }
    void push(const std::string& update) {
        session().send(make<wire::RseBuildingUpdate>(update));
        player.wait({});
    }
    // Replaces the server's answer to building orders for the rest of the test. The type is copied
    // from the request, so the same fields fit whichever action was asked for. The handler keeps
    // its own copy of the text because it runs long after this call has returned.
    void answerWith(const std::string& fields) {
        server.answers().set<wire::RceBuildingModify>([fields](server::Session& line, const auto& request) {
            auto answer = make<wire::RseBuildingModify>(fields);
            answer.set_type(request.type());
            line.send(answer);
        });
    }

    /// What a player does in the first minutes.
    std::vector<std::function<void()>> firstSteps() {
        // Keeps the id and looks the building up only when the step runs. FirstNew does not exist
        // yet while the list is being put together, so an earlier lookup would fail.
        const auto ask = [](CommunicateTypeList::BuildingModify code, int id) {
            return [code, id] { CommunicateWatcher::requestBuildingModify(code, &building(id)); };
        };
        // The order matters: new buildings are numbered as they are placed, so the storage becomes
        // FirstNew and the turret FirstNew + 1. The step after each placement relies on that
        // number, one to speed the storage up and one to cancel the turret.
        return {
            [] { building(Factory).as<BuildingResource>()->sendBank(); },
            [this] {
                place(BuildingType::MetalStorage, {-400, -300});
            },
            ask(BUILDINGMODIFY_BUILD_ACC_COSTCREDIT, FirstNew),
            [this] {
                place(BuildingType::GunTurret, {300, 200});
            },
            ask(BUILDINGMODIFY_BUILD_CANCEL, FirstNew + 1),
            [] { CommunicateWatcher::sendTopoffResource(BuildingType::PowerPlant, 1, 10); },
            [] { building(Plant).Upgrade(); },
            [] { building(Pump).InstantUpgrade({}); },
            [this] {
                moveTo(FirstWall, {400, -140});
            },
        };
    }
    void expectFirstStepsDone() {
        // The plant's upgrade was ordered but not sped up, so it has to run its full time before
        // level 2 can be expected. The pump's was instant.
        player.wait(101s);
        expectSameBase(*this);
        // The base starts with 2000 and 100, so the steps together cost 2000 of r2 and 20 credits.
        // A step carried out twice or lost would show here.
        EXPECT_EQ(std::tuple(BASE::_resources.r2, BASE::_credits), std::tuple(0, 80));
        EXPECT_EQ(BASE::_resources.r1max, 34000);
        EXPECT_EQ(BASE::_buildingsAll.size(), 27u);
        EXPECT_EQ(building(Pump)._lvl, 2);
        EXPECT_EQ(building(Plant)._lvl, 2);
        EXPECT_EQ(building(FirstWall).gridPoint().x, 400);
        // An order that was never settled must not go on holding up the saves.
        EXPECT_FALSE(BASE::_blockSave());
    }
};

} // namespace

TEST_F(BuildingRequests, EachAnswerCompletesItsActionAndBothSidesAgree) {
    for (const auto& step : firstSteps()) {
        step();
        // Comparing after each step, and not just at the end, ties a difference to the step that
        // caused it.
        player.waitFrames(2);
        expectSameBase(*this);
    }
    expectFirstStepsDone();
}

TEST_F(BuildingRequests, ThePushEndsWorkThatTheClientStillCountsDown) {
    building(Factory).Upgrade();
    player.wait({});
    ASSERT_EQ(building(Factory)._countdownUpgrade, 100);
    // The server now has one second left while the client still counts down from 100. Level 2
    // after two seconds can therefore only come from the server's message.
    onServer(Factory).set_work_left(1);
    player.wait(2s);
    EXPECT_EQ(building(Factory)._lvl, 2);
    expectSameBase(*this);
}

TEST_F(BuildingRequests, ResearchIsStartedSpedUpAndFinishedOnce) {
    server::addBuilding(record(), BuildingType::Academy, {-400, -300}, 10);
    server::grant(session(), {.metal = 500'000, .oil = 500'000, .credits = 900});
    // The academy was put straight into the server's record, so the client has to load the base
    // again before building(FirstNew) can find it.
    BASE::LoadBase();
    waitForBase();
    Academy::Show(building(FirstNew));

    Academy::sendStartUpgrade(Units::UNIT_FOOT_RIFLE);
    player.wait({});
    ASSERT_GT(Academy::secondsLeft(Units::UNIT_FOOT_RIFLE), 0);
    // Set only after the start has been answered, so that it holds back just the answer to the
    // speed-up. In those three seconds the client finishes the research by itself, and the late
    // answer must then not raise level 2 to 3.
    server.mischief.delay = 3s;
    Academy::FinishUpgrade(Units::UNIT_FOOT_RIFLE);
    Academy::FinishUpgradeB(Units::UNIT_FOOT_RIFLE); // its countdown ends while the answer is under way
    player.wait(4s);
    EXPECT_EQ(Academy::levelOf(Units::UNIT_FOOT_RIFLE), 2);
    EXPECT_EQ(server::researchLevel(record(), Units::UNIT_FOOT_RIFLE), 2);
    expectSameBase(*this);
}

TEST_F(BuildingRequests, WithEveryAnswerLostNothingIsLostDoubledOrStuck) {
    // The server carries out the order first and then breaks the line, so the client cannot tell
    // from the silence whether anything was done.
    server.mischief.dropsLineAfter = {wire::RceBuildingModify::descriptor(), wire::RcePurchase::descriptor()};
    for (const auto& step : firstSteps()) {
        // The step before may have broken the line, and the next one should start from a settled
        // connection.
        player.wait(untilLineHolds);
        step();
        player.wait(4s);
        expectSameBase(*this);
    }
    expectFirstStepsDone();
}

TEST_F(BuildingRequests, AnswersUnderWayTogetherMeetTheirOwnBuildings) {
    // With two seconds of delay all three answers are outstanding at once. Each order leaves a
    // different mark, a level, a running upgrade and an overdrive, so an answer applied to the
    // wrong building would be noticed.
    server.mischief.delay = 2s;
    building(Factory).InstantUpgrade({});
    building(Pump).Upgrade();
    building(Plant).as<Building6>()->sendOverdrive();
    player.wait(3s);
    EXPECT_EQ(building(Factory)._lvl, 2);
    EXPECT_TRUE(building(Pump).isUpgrading());
    EXPECT_TRUE(building(Plant).isOverdriven());
    expectSameBase(*this);
}

TEST_F(BuildingRequests, ASpeedUpThatIsAnsweredAfterTheWorkHasEndedGivesNoSecondLevel) {
    building(Factory).Upgrade();
    player.wait(20s);
    // Makes the client finish about 80 seconds ahead of the server. It reaches level 2 by itself
    // after a second, while the answer to the speed-up needs five, and that answer must not add a
    // level.
    building(Factory)._countdownUpgrade = 1;
    server.mischief.delay = 5s;
    CommunicateWatcher::requestBuildingModify(BUILDINGMODIFY_BUILD_UPGRADE_ACC_COSTCREDIT, &building(Factory));
    player.wait(2s);
    ASSERT_EQ(building(Factory)._lvl, 2);
    player.wait(4s);
    expectSameBase(*this);
}

TEST_F(BuildingRequests, ARefusedPlacementIsWithdrawnAndARefusedMovePutBack) {
    // Only the server knows of this storage, since the base is not loaded again. The client takes
    // the spot for free and sends orders that the server has to refuse.
    server::addBuilding(record(), BuildingType::OilStorage, {-400, -300}, 1);
    const Weak<BuildingBase> turret = place(BuildingType::GunTurret, {-400, -300});
    player.waitFrames();
    EXPECT_FALSE(turret);

    moveTo(Factory, {-400, -300});
    player.waitFrames();
    // The factory's x before the move, which the refusal has to restore.
    EXPECT_EQ(building(Factory).gridPoint().x, 165);
    EXPECT_FALSE(BASE::_blockSave());
}

TEST_F(BuildingRequests, TotalsThatAnAnswerLeavesOutStayAsTheyWere) {
    // A value other than zero, so that a total wrongly cleared by the answer can be told from one
    // left alone.
    BASE::_basePoints = 77;
    answerWith("resources: '5'");
    CommunicateWatcher::requestBuildingModify(BUILDINGMODIFY_BUILD_RALLY, &building(Barracks));
    player.wait({});
    EXPECT_THAT(std::tuple(BASE::_resources.r1, BASE::_resources.r2, BASE::_resources.r2max, BASE::_credits),
                FieldsAre(5, 2000, 10000, 100));
    EXPECT_EQ(BASE::_basePoints, 77);
}

TEST_F(BuildingRequests, AQueueIsTakenFromARefusalTooWithNoWindowOpen) {
    // A refusal that still carries the queue: two units of type 3, two in production and nine
    // seconds left. All of it must reach the barracks although the order itself failed.
    answerWith("error: 6 building { id: 4 prcArmy { armyType: 3 armyCnt: 2 inProduceArmy: 2 leftTime: 9 } }");
    bool hasFailed = false;
    CommunicateWatcher::requestBuildingModify(BUILDINGMODIFY_ADD_QUEUE, &building(Barracks), {.armyType = 3},
                                              {.failed = [&] { hasFailed = true; }});
    player.wait({});
    const auto& barracks = *building(Barracks).as<BuildingProducer>();
    EXPECT_THAT(barracks._monsterQueue, ElementsAre(QueuedUnits{3, 2}));
    EXPECT_EQ(std::tuple(barracks._inProduction, barracks._countdownProduce), std::tuple(2, 9));
    EXPECT_TRUE(hasFailed);
}

TEST_F(BuildingRequests, ARefusalLeavesTheCoverOfAnotherOrder) {
    PendingRequests::order<wire::RseDummy>(wire::RceHeartbeat()); // which the server does not answer
    answerWith("error: 6");
    bool hasFailed = false;
    CommunicateWatcher::requestBuildingModify(BUILDINGMODIFY_BUILD_RALLY, &building(Barracks), {},
                                              {.failed = [&] { hasFailed = true; }});
    player.wait({});
    // Makes sure that the refusal has arrived; before that the cover would prove nothing. What is
    // still seen afterwards belongs to the heartbeat.
    ASSERT_TRUE(hasFailed);
    EXPECT_TRUE(player.sees("WAITING_MOVIE"));
}

TEST_F(BuildingRequests, PushesBringUnitsAndTakeThemAway) {
    const auto idsOnMap = [] {
        std::vector<int> ids;
        for (const auto& unit : Units::_units)
            ids.push_back(unit->_id);
        return ids;
    };
    const std::vector<int> before = idsOnMap();
    // Of the five units in these pushes only 39004 may remain. 39001 is taken away again by the
    // push of type 8, while unit types 51 and 999 and the unit for building 77 add nothing to the
    // map.
    push("type: 7 armyLst { id: 39001 type: 2 } armyLst { id: 39002 type: 51 } armyLst { id: 39003 type: 999 }");
    push("type: 2 building { id: 4 prcArmy {} } army { id: 39004 type: 3 }");
    push("type: 2 building { id: 77 } army { id: 39005 type: 3 }");
    push("type: 8 armyLst { id: 39001 }");
    player.waitFrames();
    EXPECT_EQ(idsOnMap().size(), before.size() + 1);
    EXPECT_THAT(idsOnMap(), Contains(39004));

    const Weak<Unit> first = Units::Spawn({0, 300}, 4, Units::NO_ID), second = Units::Spawn({40, 300}, 4, Units::NO_ID);
    // Units that were spawned without an id get theirs from this list, in the order of spawning.
    // 39004 is on the map already and must not use up a place, so the first gets 39010 and the
    // second 39011.
    session().send(make<wire::RseAddArmy>("army { id: 39004 type: 3 } army { id: 39010 type: 4 } "
                                          "army { id: 39011 type: 4 }"));
    player.wait({});
    EXPECT_EQ(std::tuple(first->_id, second->_id), std::tuple(39010, 39011));
}
