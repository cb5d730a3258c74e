/*
 * Checks how an answer of the server becomes the base on screen, and how the client gets home when
 * that answer is refused, late or absent. A test puts message text into bases under a base's id
 * and loads it with enterHome, visit or BASE::LoadBase; push sends a message nobody asked for.
 * BASE and GLOBAL hold the one base now loaded, so the tests look there, waiting first where a
 * load takes frames.
 */
#include "base/yard/Loading.h"
#include "base/GRID.h"
#include "base/WithBase.h"
#include "base/yard/Buildings.h"
#include "base/yard/CatchUp.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Selecting.h"
#include "base/yard/Stock.h"
#include "base/yard/Switching.h"
#include "battle/attacks/AttackKind.h"
#include "battle/units/Units.h"
#include "core/global/Fights.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/Names.h"
#include "core/global/Player.h"
#include "core/global/Settings.h"
#include "core/global/SingleBuildings.h"
#include "core/global/Wealth.h"
#include "display/GMainDisplay.h"
#include "features/world/CampaignStage.h"
#include "features/world/MAPROOM.h"
#include "features/world/RankListManager.h"
#include "platform/scene/SceneNode.h"
#include "platform/scene/SceneSprite.h"
#include "session.pb.h"
#include "ui/Blockers.h"
#include "ui/PopupQueue.h"

using namespace platform;

namespace {

class Loading : public WithBase {
protected:
    // Waits for the box, taps the button and expects the player's own base. One building is the
    // mark of it: the callers send a home without buildings, and the client then adds a command
    // centre. A failed ASSERT leaves just this helper, not the test that called it.
    void expectToGetHomeBy(const std::string& button) {
        ASSERT_TRUE(player.waitUntil([] { return POPUPS::_open; }, 30s));
        player.tap(button);
        ASSERT_TRUE(player.waitUntil([] { return !BASE::_loading; }, 1s));
        EXPECT_EQ(GLOBAL::_mode, Mode::Build);
        EXPECT_EQ(BASE::_loadedBaseID, BASE::home);
        EXPECT_EQ(BASE::_buildingsAll.size(), 1u);
    }
};

} // namespace

TEST_F(Loading, ThePlayerFindsTheBaseAsTheServerSentIt) {
    enterHome(centre + std::string(R"(
        buildingdata { id: 4 t: 3 l: 2 X: 200 Y: -105 } buildingdata { id: 9 t: 8 } buildingdata { id: 7 t: 999 }
        army { id: 30001 type: 2 X: 50 Y: 300 health: 10 } army { id: 30002 type: 29 }
        resCur: "-5" resCur: "900" credits: "42" points: 20000 protected: "1700009999" pveLevel: 4
        stats { mutemusic: 1 eLp: 8 updateid: 3 })"));

    EXPECT_EQ(BASE::_baseName, "Monty");
    // Of ids 4, 9 and 7 only the first joins the centre on the map.
    EXPECT_EQ(BASE::_buildingsAll.size(), 2u);
    EXPECT_EQ(building(4).gridPoint(), (Point{200, -105}));
    EXPECT_EQ(GRID::Blocked({285, -25}), GRID::Obstacle::Building);
    EXPECT_EQ(Units::_units.size(), 1u);
    EXPECT_TRUE(BASE::_worker);
    // The balance of -5 is raised to 0.
    EXPECT_EQ(BASE::_resources, (Resources{.r1 = 0, .r2 = 900, .r1max = 58'000, .r2max = 10'000}));
    EXPECT_EQ(GLOBAL::_credits, 42);
    EXPECT_EQ(BASE::_baseLevel, 8) << "20,000 points and a value of 44,554";
    EXPECT_EQ(GLOBAL::pveLevel, 3);
    EXPECT_EQ(GLOBAL::StatGet("e_lp"), 8);
    EXPECT_NEAR(GLOBAL::Timestamp(), 1'700'000'000, 60);
    EXPECT_TRUE(GLOBAL::_render);
    EXPECT_FALSE(GLOBAL::BlockerActive());
}

TEST_F(Loading, TheFirstPictureHasWhatStandsInFrontOnTop) {
    // Building 1 stands in front but comes first in the answer, so drawing in the order of arrival
    // would put it beneath building 2.
    bases[BASE::home] =
        centre + std::string("buildingdata { id: 1 t: 3 X: 200 Y: 200 } buildingdata { id: 2 t: 3 X: -300 Y: -300 }");
    enterBase();
    const auto& drawn = GMainDisplay::BUILDINGTOPS_->children();
    EXPECT_LT(std::ranges::find(drawn, building(2)._mc), std::ranges::find(drawn, building(1)._mc));
}

TEST_F(Loading, TheFirstPictureOfABaseNamesTheWorkOnIt) {
    // A label sprite without a texture shows nothing, so the texture tells whether the work is
    // named.
    const auto namesWork = [] {
        const auto label = std::ranges::find(building(1)._mc->children(), "label", &SceneNode::name);
        return (*label)->component<SceneSprite>()->texture() != nullptr;
    };
    const std::string upgrade = centre + std::string("buildingdata { id: 1 t: 3 l: 1 X: 200 Y: 0 cU: 5000 }");
    bases[BASE::home] = upgrade;
    enterBase();
    EXPECT_TRUE(namesWork());
    visit(upgrade);
    EXPECT_TRUE(namesWork());
}

TEST_F(Loading, ABaseWithoutACommandCentreGetsOne) {
    enterHome("");
    ASSERT_TRUE(GLOBAL::_bTownhall);
    EXPECT_EQ(GLOBAL::_bTownhall->gridPoint(), (Point{-95, 15}));
    EXPECT_EQ(GLOBAL::_bTownhall->_lvl, 1);
}

TEST_F(Loading, OnlyBuildingsThatLostTheirPlaceAreMovedAndReported) {
    // The server ignores the request for the move, so the new place must be the client's own
    // choice, in force before any reply.
    server.mischief.ignored.insert(wire::RceBuildingModify::descriptor());
    bases[BASE::home] = centre + std::string(R"(storedata { type: "ENL" q: 1 }
        buildingdata { id: 1 t: 3 X: 510 Y: 0 } buildingdata { id: 2 t: 3 X: 0 Y: 0 })");
    enterBase();

    EXPECT_EQ(building(1).gridPoint(), (Point{510, 0})) << "it stands on the ground that was bought";
    EXPECT_EQ(building(2).gridPoint(), (Point{-600, -480}));
    const auto moves = sent<wire::RceBuildingModify>();
    ASSERT_EQ(moves.size(), 1u);
    EXPECT_EQ(moves[0].ShortDebugString(), "type: 14 id: 2 x: -600 y: -480");
}

TEST_F(Loading, AttacksAreFoldedByAttackerAndTheFirstCarriesAllLoot) {
    enterHome(R"(attacks { userid: "5" name: "Ann" starttime: 100 r1: 10 } attacks { userid: "6" r1: 20 r2: 7 }
                 attacks { userid: "5" starttime: 300 r1: 30 })");
    ASSERT_EQ(BASE::_attackerArray.size(), 2u);
    const Attacker& first = BASE::_attackerArray[0];
    EXPECT_EQ(std::tie(first.name, first.count, first.lastTime), std::tuple("Ann", 2, 300));
    // 10 + 20 + 30 metal and 7 oil: the sum over both attackers, not just Ann's 40.
    EXPECT_EQ(first.loot, (MetalAndOil{60, 7}));
}

TEST_F(Loading, TheOwnStockOutlastsVisits) {
    enterHome(R"(resCur: "500" resCur: "600" credits: "70")");
    visit(R"(resCur: "9000" resCur: "9000" credits: "1")");
    EXPECT_EQ(BASE::_userID, neighbour);
    EXPECT_EQ(BASE::_resources.r1, 9000);
    // Paid from the player's own 500, although _resources shows the neighbour's 9000. That leaves
    // 400, so the test for 401 fails by one.
    EXPECT_EQ(BASE::Charge(Resource::Metal, 100), 100);
    EXPECT_FALSE(BASE::ChargeEach(401, 0, BASE::Charging::TestOnly));

    bases[BASE::home] = ""; // an answer without balances
    // Asked for with Mode::View, the player's own base still opens in Mode::Build.
    BASE::LoadBase(BASE::home, Mode::View);
    settle();
    EXPECT_EQ(GLOBAL::_mode, Mode::Build);
    EXPECT_EQ(std::tie(BASE::_resources.r1, BASE::_resources.r2, BASE::_credits), std::tuple(400, 600, 70));
}

TEST_F(Loading, CreditsThatWerePushedOutlastAnAnswerWithoutThem) {
    enterHome("credits: '70'");
    // Emptied before the push, so the 60 can only have come from the push and have been kept
    // through the load.
    bases[BASE::home] = "";
    push(make<wire::RseUserInfo>("credit: 60"));
    BASE::LoadBase();
    settle();
    EXPECT_EQ(BASE::_credits, 60);

    visit("");
    EXPECT_EQ(BASE::_credits, 60) << "they can be spent there too";
    push(make<wire::RseUserInfo>("credit: 50"));
    BASE::LoadBase();
    settle();
    EXPECT_EQ(BASE::_credits, 50);
}

TEST_F(Loading, OnAVisitThePlayerIsStillWhoLoggedIn) {
    enterHome("");
    visit("");
    std::string asker;
    server.endpoints().set("/rank.php", [&](server::Server&, const server::HttpServer::Request& request) {
        // BASE::_userID is the neighbour's during a visit, so a request built from it would name
        // the wrong player.
        asker = request.fields.at("uid");
        return server::HttpServer::Answer{};
    });
    RankListManager::getInstance().onRankListIconClick();
    player.waitFrames();
    EXPECT_EQ(asker, std::to_string(record().id()));
}

TEST_F(Loading, AComputerBaseGoesByItsFactionAndItsOwnLevel) {
    enterHome("");
    GLOBAL::nowZhanyiName = "The Bridge";
    bases["200"] = "factionid: 2 level: '17'";
    BASE::LoadBase("200", Mode::WmView);
    ASSERT_TRUE(player.waitUntil([] { return BASE::_loadedBaseID == "200" && !BASE::_loading; }));
    EXPECT_EQ(BASE::BaseNameWithRank(), "The Bridge");
    // Faction ids count from 1, the list from 0: id 2 is entry 1.
    EXPECT_EQ(BASE::_ownerName, GLOBAL::_factions[1].name);
    EXPECT_EQ(BASE::BaseLevel().level, 17);
    EXPECT_TRUE(GLOBAL::worldBossState());

    visit("");
    EXPECT_FALSE(GLOBAL::worldBossState());
}

TEST_F(Loading, ALookupOfOnePlayerVisitsTheLastBaseOfTheAnswer) {
    enterHome("");
    bases[neighbour] = "";
    // Two answers that must start nothing: one holds no base, the other has getid 0 instead of 1.
    push(make<wire::RseGet>("getid: '1'"));
    push(make<wire::RseGet>("getid: '0' bases { baseid: '1' userid: '1' }"));
    EXPECT_FALSE(BASE::_loadBase || BASE::_loading);

    // Of the two bases the last is visited, and the friend flag is taken from that same entry.
    push(make<wire::RseGet>("getid: '1' bases { baseid: '1' userid: '1' } bases { friend: true userid: '2' baseid: '" +
                            neighbour + "' }"));
    ASSERT_TRUE(player.waitUntil([] { return BASE::_loadedBaseID == neighbour; }));
    EXPECT_EQ(GLOBAL::_mode, Mode::View);
    EXPECT_TRUE(MAPROOM::_viewBaseObject.value().isFriend);
}

TEST_F(Loading, AVisitToHelpAsksByTheFriendsIdUnlessItMeetsAMove) {
    enterHome("");
    BASE::_helpVisits = {"5", neighbour, BASE::home};
    // With a building selected, the first call uses up "5" without a lookup. The second, with
    // nothing selected, asks for neighbour, which is the one lookup counted.
    BASE::BuildingSelect(building(0));
    BASE::CheckBaseHelp();
    BASE::BuildingDeselect();
    BASE::CheckBaseHelp();
    const auto lookups = sent<wire::RceGet>();
    ASSERT_EQ(lookups.size(), 1u);
    EXPECT_EQ(std::tuple(lookups[0].baseid(), lookups[0].type(), lookups[0].getid()),
              std::tuple(neighbour, 2, neighbour));

    // The last entry is the player's own base, and this call leads to a load.
    BASE::CheckBaseHelp();
    EXPECT_TRUE(player.waitUntil([&] { return sent<wire::RceLoad>().size() == 1; }));
}

TEST_F(Loading, PointsThatOutgrowTheirFieldComeWhole) {
    // 2147483647 is the largest value of a signed 32-bit field, so the true number travels as text
    // in basepoints, which wins.
    enterHome("points: 2147483647 basepoints: '6000000000'");
    EXPECT_EQ(BASE::_basePoints, 6'000'000'000);
    EXPECT_EQ(BASE::_baseLevel, 42);
}

TEST_F(Loading, EveryButtonOfARefusalLeadsHome) {
    enterHome("");
    for (const auto& [error, button] : {std::pair{1, "close_btn"}, {2, "rightBtn"}, {99, "close_btn"}}) {
        BASE::LoadBase(neighbour, Mode::View);
        // A load does not begin at once, and the refusal has to meet one that is under way.
        ASSERT_TRUE(player.waitUntil([] { return BASE::_loading; }));
        push(make<wire::RseError>("errorID: " + std::to_string(error)));
        expectToGetHomeBy(button);
    }
    // Gives a time limit left over from a refused load the chance to open its own box.
    player.wait(25s);
    EXPECT_FALSE(POPUPS::_open) << "a refused load is not also missed";
}

TEST_F(Loading, ABaseThatComesTooLateIsNotTakenForTheOwn) {
    enterHome("");
    BASE::LoadBase(neighbour, Mode::View);
    ASSERT_TRUE(player.waitUntil([] { return POPUPS::_open; }));
    // Sends the neighbour's base just as the request for the player's own is taken up, so the late
    // answer arrives during the wrong load. Its extra building would show in the count.
    server.onRequest = [this](const wire::Message& request) {
        if (request.GetDescriptor() == wire::RceLoad::descriptor())
            session().send(answerFor(neighbour));
    };
    bases[neighbour] = "buildingdata { id: 1 t: 3 X: 300 Y: 0 }";
    expectToGetHomeBy("rightBtn");
}

TEST_F(Loading, TheMapIsDarkWhileOneBaseGoesAndTheNextOneComes) {
    enterHome("");
    // The slow answer stretches the load, so that the screen can be looked at twice: right after
    // the call and once _loading is set.
    server.mischief.delay = 1s;
    BASE::LoadBase("no such base", Mode::View);
    EXPECT_TRUE(player.sees("popup_bg2"));
    ASSERT_TRUE(player.waitUntil([] { return BASE::_loading; }));
    EXPECT_TRUE(player.sees("popup_bg2"));
}

TEST_F(Loading, TheFirstLoadIsNotMissedBehindTheLoadingScreen) {
    startSession();
    // Home gets its answer only after the session has begun: the first load finds none, the load
    // behind the button does.
    bases[BASE::home] = "";
    expectToGetHomeBy("rightBtn");
}

TEST_F(Loading, ACatchUpTakesItsFramesWhileTheClockStandsStill) {
    enterHome(centre + std::string("buildingdata { id: 1 t: 3 l: 1 X: 200 Y: 0 cU: 5000 }"));
    // The upgrade must have its worker before the gap is faked, as this is the work the catch-up
    // has to finish.
    ASSERT_TRUE(player.waitUntil([] { return building(1)._hasWorker; }));
    const std::int64_t now = BASE::_currentTime = GLOBAL::Timestamp();
    BASE::_lastProcessed = now - 1'000'000;
    GLOBAL::_catchup = BASE::_loading = true;
    BASE::Process();
    // The gap of 1,000,000 s is cut to 583,200 s, which is 162 hours.
    EXPECT_EQ(BASE::_catchupTime, 583'200);

    player.waitFrames(2);
    EXPECT_TRUE(BASE::_loading);
    // While the catch-up runs, the game's time lags behind now; it reaches now exactly at the end.
    EXPECT_LT(GLOBAL::Timestamp(), now);
    ASSERT_TRUE(player.waitUntil([] { return !BASE::_loading; }, 2s)) << "idle seconds are skipped at once";
    EXPECT_EQ(GLOBAL::Timestamp(), now);
    EXPECT_EQ(building(1)._lvl, 2);
}
