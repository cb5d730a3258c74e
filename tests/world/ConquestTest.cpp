/*
 * Scouts campaign stages, faction bases and neighbours, and checks which base is then loaded and
 * what the server refuses. A test changes the player's record on the server, goes home where the
 * client must learn of it, and travels on through the windows. Arrival means that the mode has
 * changed and loading is over, and only then are the fields of BASE and GLOBAL compared. Campaign
 * stages have their own number as base id, faction bases 1000 plus their level.
 */
#include "base/yard/Loading.h"
#include "battle/attacks/AttackKind.h"
#include "core/global/Fights.h"
#include "features/world/CampaignStage.h"
#include "features/world/MAPROOM.h"
#include "features/world/WMBASE.h"
#include "world/InTheWorld.h"

using namespace std::chrono_literals;

namespace {

class Conquest : public InTheWorld {
protected:
    // Needs the player at home with the hub's button in sight, and ends on the loaded base of the
    // stage after the last one cleared.
    void scoutNextStage() {
        tap("pveBtn");
        tap("card0.enterBtn");
        player.waitFor("current.scoutBtn");
        tap("current.scoutBtn");
        waitForArrival(Mode::WmView);
    }
};

} // namespace

TEST_F(Conquest, AStageIsScoutedUnderItsNameAndOnItsGround) {
    record().mutable_conquests()->set_stages_cleared(3);
    goHome();
    server.mischief.delay = 1500ms; // the own base stays on the map until its save has been answered
    scoutNextStage();
    EXPECT_EQ(BASE::_baseID, "4");
    EXPECT_EQ(BASE::_baseName, "Namsos Road");
    EXPECT_EQ(GLOBAL::pveGround, 1);
    EXPECT_EQ(GLOBAL::nowNPCType(), 1);

    // Scouting is no victory, so the level stays 3, while ground and NPC type must fall back to 0
    // and not cling to the own base.
    goHome();
    EXPECT_EQ(GLOBAL::pveLevel, 3);
    EXPECT_EQ(GLOBAL::pveGround, 0);
    EXPECT_EQ(GLOBAL::nowNPCType(), 0);
}

TEST_F(Conquest, TheServerOpensNoStageButTheNextAndNoFactionBaseInRuins) {
    record().mutable_conquests()->set_stages_cleared(3);
    record().mutable_conquests()->add_fallen_faction_levels(2);
    // With 3 stages cleared, 4 is the one stage open. Of the faction bases, level 2 lies in ruins,
    // so 1002 is refused, while 1000 and 1054 lie just outside the range from 1001 to 1053.
    for (const auto& [baseId, isOpen] : {std::pair{3, false},
                                         {4, true},
                                         {5, false},
                                         {1000, false},
                                         {1001, true},
                                         {1002, false},
                                         {1053, true},
                                         {1054, false}})
        EXPECT_EQ(session().goTo(baseId) != nullptr, isOpen) << baseId;
    // Stage 99 would be next by counting, but there is no stage after the 98th.
    record().mutable_conquests()->set_stages_cleared(98);
    EXPECT_EQ(session().goTo(99), nullptr);
}

TEST_F(Conquest, AFactionBaseBearsItsOwnName) {
    // A name left over from the campaign, which must not appear on a faction base.
    GLOBAL::nowZhanyiName = "The last stage";
    tap("pvpBtn");
    tap("card0.scoutBtn");
    waitForArrival(Mode::WmView);
    EXPECT_EQ(BASE::_baseName, "Desert Jackals");
    EXPECT_EQ(BASE::_factionID, 2);
    EXPECT_FALSE(WMBASE::_bases.empty()) << "the list of the own base's load stays";
}

TEST_F(Conquest, TheFactionsRebuildOvernight) {
    record().mutable_conquests()->add_fallen_faction_levels(2);
    goHome();
    EXPECT_TRUE(WMBASE::_bases.at(0).destroyed);
    // The ruins are looked at again after a whole day, and the second trip home is needed because
    // the list comes with the load of the base.
    platform::Clock::setDate(platform::Clock::date() + 24h);
    goHome();
    EXPECT_FALSE(WMBASE::_bases.at(0).destroyed);
}

TEST_F(Conquest, ANeighbourIsScoutedFromTheList) {
    tap("pvpBtn");
    // Read before the tap, because scouting leaves the list.
    const std::string name = textOf("card3.name");
    tap("card3.scoutBtn");
    waitForArrival(Mode::View);
    EXPECT_EQ(BASE::_roleName, name);
    // While another base is in view, this field still holds the protection of the player's own
    // base.
    EXPECT_EQ(MAPROOM::_originalBaseProtected, record().base().protected_until());
}

TEST_F(WithGame, TheVeteranGoesFromAReportToItsOtherParty) {
    startAsVeteran();
    for (const char* button : {"pvpBtn", "reportsTab"}) {
        player.tap(button);
        player.wait(1s);
    }
    const std::string name = player.textOf("reports.card0.name");
    player.tap("reports.card0.revengeBtn");
    // The mode alone is not enough: the name of the base is compared once loading is over as well.
    ASSERT_TRUE(player.waitUntil([] { return GLOBAL::_mode == Mode::View && !BASE::_loading; }));
    EXPECT_EQ(BASE::_roleName, name);
}
