/*
 * Checks the map room: which bases it lists and in what order, what may be done with each, and
 * when it opens at all. Faction bases come from WMBASE, which the tests fill directly, and players
 * from the server's answer to RceGet, which is asked for again with each list. PlayerLayer puts
 * the two together, and BaseStatus turns a permission code into what the card offers. Some tests
 * go through the window, others call these classes without it.
 */
#include "features/world/MAPROOM.h"
#include "base.pb.h"
#include "base/yard/BaseExchanges.h"
#include "base/yard/PlayerLevel.h"
#include "base/yard/Saving.h"
#include "buildings/BuildingBase.h"
#include "core/global/Settings.h"
#include "core/global/SingleBuildings.h"
#include "core/global/TutorialProgress.h"
#include "features/world/BaseStatus.h"
#include "features/world/PlayerLayer.h"
#include "features/world/WMBASE.h"
#include "ui/Blockers.h"
#include "ui/controls/ScrollSet.h"
#include "world/InTheWorld.h"

using namespace std::chrono_literals;
using testing::ElementsAre;

namespace {

class MapRoom : public InTheWorld {
protected:
    // The fourth base belongs to the player, by its userid, and must be left out of the list. Ann
    // and Bob are rivals, and Bob cannot be scouted because of his code 7. The result counts the
    // requests.
    std::shared_ptr<int> listThreePlayers() {
        return answerWith<wire::RceGet, wire::RseGet>(R"(type: 1
            bases { baseid: "7" userid: "7" basename: "<b>Ann's base" level: 3 isenemy: true attacktime: 2 }
            bases { baseid: "8" userid: "8" basename: "Bob's base" isenemy: true attackpermitted: 7 }
            bases { baseid: "9" userid: "9" basename: "Cy's base" }
            bases { baseid: "10" basename: "My base" userid: ")" +
                                                      BASE::_loginID + "\" }");
    }

    // Asks the list for its rows by index, so rows that are scrolled out of sight are included.
    std::vector<std::string> listedNames() {
        auto& list = player.get<ScrollSet>("bases.list");
        std::vector<std::string> names;
        for (int row = 0; row < list.itemsCount(); ++row)
            names.push_back(
                dynamic_cast<platform::Sprite&>(*list.getItemByIndex(row)).get<platform::TextField>("name").text());
        return names;
    }
};

} // namespace

TEST_F(MapRoom, FiltersItsListsAndAsksAnewForEach) {
    WMBASE::_bases = {{.baseid = "1002", .level = 2, .factionid = 2}};
    const auto requests = listThreePlayers();
    tap("pvpBtn");
    // The faction base comes first. "'s base" is cut from the players' names, and "<b>" must
    // appear as plain text and not work as markup.
    EXPECT_THAT(listedNames(), ElementsAre("Desert Jackals", "<b>Ann", "Bob", "Cy"));
    // Ann's two battles are shown among the rivals but not in this list.
    EXPECT_FALSE(player.sees("card1.player.battles"));
    EXPECT_FALSE(player.sees("card2.scoutBtn"));

    tap("rivalsTab");
    EXPECT_THAT(listedNames(), ElementsAre("<b>Ann", "Bob"));
    EXPECT_EQ(textOf("card0.player.battles"), "Battles: 2");
    EXPECT_EQ(GLOBAL::StatGet("mrlv"), 1);
    EXPECT_EQ(GLOBAL::EnterBaseType_, 1);

    // The filter drops Bob, who cannot be attacked now. The three requests are the opening, the
    // change of tab and the filter.
    tap("bases.filter");
    EXPECT_THAT(listedNames(), ElementsAre("<b>Ann"));
    EXPECT_EQ(*requests, 3);

    // Opening the room again starts with the full list, without the filter, and the remembered tab
    // is gone from the stats.
    tap("exit_bt");
    tap("pvpBtn");
    EXPECT_EQ(listedNames().size(), 4u);
    EXPECT_FALSE(GLOBAL::StatExists("mrlv"));

    // Waits for the save that the changes above have caused. Without this the last check could not
    // tell whether the new visit has made one necessary.
    ASSERT_TRUE(player.waitUntil(BASE::isSaved));
    tap("exit_bt");
    tap("pvpBtn");
    EXPECT_TRUE(BASE::isSaved()) << "another look at the same list changes nothing";
}

TEST_F(MapRoom, SaysWhyThereAreNoRivals) {
    tap("pvpBtn");
    EXPECT_FALSE(player.sees("bases.empty"));
    tap("rivalsTab");
    EXPECT_TRUE(player.sees("bases.empty"));
}

TEST_F(MapRoom, ALostAnswerDoesNotBlockItForEver) {
    // Takes the request and sends nothing back, so the spinner can end only by the client's own
    // patience.
    server.answers().set<wire::RceGet>([](server::Session&, const wire::RceGet&) {});
    tap("pvpBtn");
    EXPECT_TRUE(player.sees("spinner"));
    player.wait(25s);
    EXPECT_TRUE(player.sees("popup_bg")) << "the player is told";
    EXPECT_FALSE(player.sees("spinner"));
}

TEST_F(MapRoom, NeedsAWarRoomInGoodRepair) {
    // A war room still under construction brings up a message; with none at all, as set below, the
    // window must stay closed too.
    GLOBAL::_bMap->_countdownBuild = 60;
    GLOBAL::ShowMap();
    EXPECT_FALSE(isOpen(WindowManager::SpyWindow));
    EXPECT_TRUE(GLOBAL::BlockerActive()) << "a message says so";
    GLOBAL::_bMap = {};
    GLOBAL::ShowMap();
    EXPECT_FALSE(isOpen(WindowManager::SpyWindow));
}

TEST_F(MapRoom, InTheTutorialOffersOneFactionAndNoWayOutButScouting) {
    WMBASE::_bases = {{.baseid = "1001", .level = 1, .factionid = 1}, {.baseid = "1002", .level = 2, .factionid = 2}};
    const auto requests = listThreePlayers();
    TUTORIAL::_completed = false;
    // Called twice on purpose: the second call must not disturb the window that is already open.
    GLOBAL::ShowMap();
    GLOBAL::ShowMap();
    for (const char* refused : {"rivalsTab", "reportsTab", "exit_bt"})
        tap(refused);
    // Of the two faction bases just the first is offered, and the players are not even asked for.
    EXPECT_THAT(listedNames(), ElementsAre("Iron Legion"));
    EXPECT_EQ(*requests, 0);
    // Goes past this class's own tap and its wait, because the window has to close at once.
    player.tap("card0.scoutBtn");
    EXPECT_FALSE(isOpen(WindowManager::SpyWindow));
}

TEST_F(MapRoom, ListsTheThreeWeakestFactionBasesWorthAFightBeforeAtMost180Players) {
    BASE::_baseLevel = 20;
    // For a player of level 20 a base of level 9 is too weak and one of level 10 is not. The
    // destroyed base and the one of faction 7 drop out as well. By level a, b and c remain in
    // front, and e at level 30 is the fourth and too many.
    WMBASE::Data({{"e", 30, false, 1},
                  {"too weak", 9, false, 1},
                  {"a", 10, false, 6},
                  {"fallen", 11, true, 1},
                  {"no faction", 12, false, 7},
                  {"c", 14, false, 1},
                  {"b", 13, false, 1}});
    std::vector<BaseObject> players;
    for (int id = 0; id < 200; ++id)
        players.push_back({.baseid = std::to_string(id)});
    PlayerLayer layer;
    layer.Create(players);
    // The second call must replace the first list: the size stays 3 + 180 = 183, and the changed
    // player shows up as online.
    players[0].online = true;
    layer.Create(players);

    const std::vector<BaseObject>& list = layer.baseData();
    ASSERT_EQ(list.size(), 183u);
    EXPECT_EQ(list[0].baseid + list[1].baseid + list[2].baseid + list[3].baseid, "abc0");
    EXPECT_TRUE(list[3].online);
}

TEST_F(MapRoom, TellsOfEachBaseWhatItsPermissionAllows) {
    // Code 77 stands for one the client does not know, which is treated like 1. Being online
    // prevents an attack under code 1 but not under 4, where vengeance is still owed. Code 7 is
    // the one here that forbids even a look.
    const struct {
        int code;
        bool online, attackable, viewable;
        std::string text;
    } cases[] = {
        {1, false, true, true, ""},
        {9, false, true, true, ""},
        {77, false, true, true, ""},
        {1, true, false, true, Locales::Get("map_status_in_base")},
        {3, true, false, true, Locales::Get("map_status_level")},
        {4, false, true, true, "Vengeance: 2 left"},
        {4, true, false, true, "Vengeance: 2 left"},
        {6, false, false, true, Locales::Get("map_status_sp")},
        {7, false, false, false, Locales::Get("map_status_underattack")},
        {10, false, false, true, Locales::Get("map_status_dp")},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.code);
        const auto status = BaseStatus::of({.attackpermitted = each.code, .retaliatecount = 2, .online = each.online});
        EXPECT_EQ(status.OKattack, each.attackable);
        EXPECT_EQ(status.OKview, each.viewable);
        EXPECT_EQ(status.extraStatus, each.text);
    }
    // Somebody who is both friend and enemy counts as an enemy.
    EXPECT_EQ(BaseStatus::of({.isFriend = true, .isenemy = true}).relation, "Hostile");
}

TEST_F(MapRoom, ALateLookupLeavesABattleAlone) {
    // The battle has to be on before the answer comes. The lookup must then neither choose a base
    // to view nor start loading one.
    GLOBAL::_mode = Mode::Attack;
    session().send(make<wire::RseGet>(R"(type: 2 getid: "7" bases { baseid: "7" userid: "7" })"));
    player.waitFrames(2);
    EXPECT_FALSE(MAPROOM::_viewBaseObject);
    EXPECT_FALSE(BASE::_loading);
}
