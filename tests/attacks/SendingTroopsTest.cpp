// The attack button's questions, the cards, and the finger that drops troops.

#include "attacks/AtTheFront.h"
#include "base/GRID.h"
#include "base/yard/Buildings.h"
#include "base/yard/Damage.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/AttackDeployment.h"
#include "battle/attacks/AttackLoot.h"
#include "battle/attacks/UIBuff.h"
#include "battle/attacks/UIManager.h"
#include "battle/attacks/panel/UI_SendTroops.h"
#include "buildings/BuildingBase.h"
#include "core/global/Armies.h"
#include "core/global/Fights.h"
#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "core/global/Modes.h"
#include "core/global/Settings.h"
#include "core/global/SingleBuildings.h"
#include "core/global/Wealth.h"
#include "display/GMainDisplay.h"
#include "features/store/BagInfo.h"
#include "features/tutorial/TUTORIAL.h"
#include "features/world/CampaignStage.h"
#include "features/world/MAPROOM.h"
#include "game/hud/MainUIs.h"
#include "support/Fights.h"
#include "support/Messages.h"
#include "ui/Layers.h"
#include "ui/TextTipManager.h"
#include "world.pb.h"

using namespace platform;
using enum UnitTypes::Type;

namespace {

class SendingTroops : public AtTheFront {
protected:
    // Leaves a test with the attack panel open and nobody landed. Tests that must change something
    // between scouting and attacking call the three steps themselves.
    void beginWith(const ByUnitType& army) {
        setOutWith(army);
        scout();
        attack();
    }
};

TEST_F(SendingTroops, LeavesTheViewWhereItIs) {
    setOutWith({{UNIT_FOOT_RIFLE, 20}});
    scout();
    player.drag({300, 500}, {700, 250});
    player.wait(1s);
    // The view is read a second after the drag, so that a glide still under way cannot pass for a
    // jump made by the attack.
    const Point view = GMainDisplay::GROUND_->position();
    player.tap("attackPanel.attackBtn");
    player.wait(1s);
    EXPECT_EQ(GMainDisplay::GROUND_->position(), view);
    ATTACK::BucketAdd(UNIT_FOOT_RIFLE);
    // Forty beyond half the map's height lies outside the base, where troops may land. Ten inside
    // the same edge is refused, as a later test shows.
    ATTACK::Spawn(toIso({0, GLOBAL::_mapHeight / 2.0 + 40}));
    charge();
    player.wait(10s);
    EXPECT_EQ(GMainDisplay::GROUND_->position(), view);
}

TEST_F(SendingTroops, ThePanelSinksAwayForTheWaveAndComesBackForTheNext) {
    beginWith({{UNIT_FOOT_RIFLE, 2}});
    const std::string instructions = textOf("desc_tf");
    drop();
    charge();
    player.wait(1s);
    // Here y grows downwards: during the wave the panel's top edge is at 640 or below, and for the
    // next wave the centre of its button is above that line again.
    EXPECT_GE(player.get("areadyMc").boundsIn(player.stage()).y, 640);
    killAttackers();
    player.wait(2s);
    EXPECT_LT(player.centerOf("selectMc.attackBtn").y, 640);
    EXPECT_EQ(textOf("desc_tf"), instructions);
    EXPECT_EQ(TextTipManager::getInstance().tipLayer().numChildren(), 0);
}

TEST_F(SendingTroops, ATapDropsOneAndAHoldAStream) {
    beginWith({{UNIT_FOOT_RIFLE, 20}});
    struct Press {
        Duration held;
        Point slip;
        int dropped;
    };
    // A press of 350 ms is a tap and drops one. One of 450 ms is too long for a tap and too short
    // for the stream, so it drops none. A full second drops three. A slip of 15 is forgiven, while
    // one of 16 turns the press into something else and drops nobody.
    for (const Press& press : {Press{350ms, {}, 1}, {450ms, {}, 0}, {1s, {}, 3}, {1s, {15, 0}, 3}, {1s, {16, 0}, 0}}) {
        const int before = attackersOnMap();
        const Point at = landingGround();
        player.input().press(at);
        // The slip comes before the wait, so the finger is already displaced for the whole time of
        // the hold.
        player.input().move(at + press.slip);
        player.wait(press.held);
        player.input().release(at + press.slip);
        player.wait(300ms);
        EXPECT_EQ(attackersOnMap() - before, press.dropped) << toMilliseconds(press.held) << " ms, " << press.slip.x;
    }
    // The presses above drop 1 + 0 + 3 + 3 + 0 = 7 of the 20 men, which leaves 13 on the card. At
    // 10 places each they take up 70 of the capacity.
    EXPECT_EQ(textOf("card0.face.infoMc.left.bing_tf"), "X13");
    EXPECT_EQ(textOf("areadyMc.num_tf"), "70/" + GLOBAL::FormatNumber(GLOBAL::_attackerMaxCapacity));
}

TEST_F(SendingTroops, TheLandingIsReportedWithItsSideHoweverLateTheGrantComes) {
    setOutWith({{UNIT_FOOT_RIFLE, 2}});
    scout();
    // The delay is set after scouting, so it slows only what the server answers from the attack
    // on.
    server.mischief.delay = 6s;
    attack();
    drop(2);
    charge();
    player.wait(1s);
    ASSERT_THAT(reports, SizeIs(1));
    EXPECT_EQ(reports[0].armydirect(), 8) << "they stand in the south-west";
    // There is one entry for each man landed. Nobody has been killed yet, so the entry must not
    // carry a time of death.
    ASSERT_THAT(reports[0].selfprc().outarmy(), SizeIs(2));
    EXPECT_EQ(reports[0].selfprc().outarmy(0).deadtime(), 0);
}

TEST_F(SendingTroops, AFingerLiftedOverThePanelEndsTheHold) {
    beginWith({{UNIT_FOOT_RIFLE, 20}});
    player.input().press(landingGround());
    // After 550 ms the stream has dropped its first man. The release happens over the panel and
    // not over the ground, and the second that follows would show further men if the hold had not
    // ended.
    player.wait(550ms);
    player.input().release(player.centerOf("desc_tf"));
    player.wait(1s);
    EXPECT_EQ(attackersOnMap(), 1);
}

TEST_F(SendingTroops, NothingLandsInTheBaseOrBeyondTheHousingOrDuringAWave) {
    beginWith({{UNIT_FOOT_RIFLE, 5}, {UNIT_AIR_CHOPPER1, 2}});
    player.tapAt(GMainDisplay::mapToStage(toIso({0, GLOBAL::_mapHeight / 2.0 - 10})));
    // A charge with nobody landed must do nothing: the attack's tick may not start.
    charge();
    EXPECT_EQ(attackersOnMap(), 0);
    EXPECT_FALSE(GLOBAL::attackTickStart);

    // A rifleman takes 10 places. Two of them fill 20, and the third would need 30 of 29, so only
    // two of the three taps land a man.
    GLOBAL::_attackerMaxCapacity = 29;
    drop(3);
    EXPECT_EQ(attackersOnMap(), 2);
    player.tap("card1");
    drop();
    EXPECT_EQ(attackersOnMap(), 3) << "aircraft need no housing";

    // Once the wave has begun, a further tap on the ground adds nobody. The count stays at two
    // riflemen and one helicopter, and the last report lists the same three.
    charge();
    drop();
    player.waitFrames();
    EXPECT_EQ(attackersOnMap(), 3);
    EXPECT_EQ(reports.back().type(), 1);
    EXPECT_EQ(reports.back().selfprc().outarmy_size(), 3);
}

TEST_F(SendingTroops, AGemTrialTakesNoAircraft) {
    setOutWith({{UNIT_AIR_CHOPPER1, 1}, {UNIT_VEHICLE_MAMMOTH, 1}});
    scout();
    // The kind of fight has to be set between scouting and attacking, before the panel is opened
    // with its cards.
    meet(ATTACK::Kind::GemTrial);
    attack();
    player.tap("card0");
    drop();
    EXPECT_EQ(attackersOnMap(), 0);
    player.tap("card1");
    EXPECT_EQ(UIManager::sendTroops()->sendUnitId(), UNIT_VEHICLE_MAMMOTH);

    // The helicopter is still unsent when the mammoth falls. The result must come all the same,
    // because no aircraft could follow; if it were counted as a reserve, the wait would never end.
    drop();
    charge();
    killAttackers();
    waitForResult();
}

TEST_F(SendingTroops, HeavyLossesInEveryThirdStageBringReinforcementsOnce) {
    beginWith({{UNIT_FOOT_RIFLE, 9}});
    GLOBAL::_mode = Mode::WmAttack;
    GLOBAL::_attackerMaxCapacity = 100;
    // Stage 6 is a multiple of three, as the reinforcements require. With a capacity of 100 and 10
    // places for a rifleman, each man lost counts for ten in a hundred.
    GLOBAL::pveLevel = 6;
    // Lands, charges and loses one wave. The two seconds at the end give reinforcements time to
    // arrive, or the panel time to come back for the next call.
    const auto loseWaveOf = [this](int riflemen) {
        drop(riflemen);
        charge();
        killAttackers();
        player.wait(2s);
    };
    loseWaveOf(3);
    EXPECT_EQ(attackersOnMap(), 0) << "30 of 100 is not yet enough";
    // The losses of both waves add up: 30 and then 40 of 100. The limit lies between the two, so
    // this single man brings the reinforcements.
    loseWaveOf(1);
    EXPECT_GT(attackersOnMap(), 0);
    // The stage is noted in the player's record. Killing the reinforcements as well must therefore
    // not bring a second group in the same stage.
    EXPECT_EQ(record().war().reinforced_at(), 6);
    killAttackers();
    player.wait(2s);
    EXPECT_EQ(attackersOnMap(), 0);
}

TEST_F(SendingTroops, ReinforcementsFightOnForThoseWhoHaveAllFallen) {
    beginWith({{UNIT_FOOT_RIFLE, 4}});
    GLOBAL::_mode = Mode::WmAttack;
    GLOBAL::_attackerMaxCapacity = 100;
    GLOBAL::pveLevel = 6;
    // All four men land and fall, so there is no reserve left that could keep the attack alive.
    // The reinforcements have to come before the attack is declared over.
    drop(4);
    charge();
    killAttackers();
    player.wait(2700ms);
    EXPECT_GT(attackersOnMap(), 0);
    EXPECT_FALSE(ATTACK::attackEndPopup);
}

TEST_F(SendingTroops, TheEndOfTheAttackCutsTheAdviserShortAndLeavesTheHudHidden) {
    beginWith({{UNIT_FOOT_RIFLE, 1}});
    drop(1);
    charge();
    TUTORIAL::showSay("Reinforcements are here!");
    ATTACK::End();
    // The wait outlasts the end of the attack, so an adviser who brings the HUD back when he
    // leaves would be noticed.
    player.wait(3s);
    EXPECT_FALSE(GLOBAL::_layerUI->visible());
}

TEST_F(SendingTroops, AHeldFingerHearsOnceThatNoMoreTroopsAreAllowed) {
    beginWith({{UNIT_FOOT_RIFLE, 5}});
    // The capacity is set to what is already used, so not even one man fits.
    GLOBAL::_attackerMaxCapacity = ATTACK::_attackCapacity;
    const Point at = landingGround();
    player.input().press(at);
    player.wait(3s);
    player.input().release(at);
    EXPECT_EQ(attackersOnMap(), 0);
    // After three seconds the first tip has gone. Had the stream raised a tip for each man
    // refused, a later one would still be on the layer.
    EXPECT_EQ(TextTipManager::getInstance().tipLayer().numChildren(), 0) << "another tip has followed the first";
}

TEST_F(SendingTroops, TheMarkerOfAFullBucketDropsItOnFreeGround) {
    beginWith({{UNIT_FOOT_RIFLE, 5}});
    ATTACK::BucketAdd(UNIT_FOOT_RIFLE);
    ATTACK::BucketAdd(UNIT_FOOT_RIFLE);
    ATTACK::BucketUpdate();
    // Men in the bucket no longer count as left, although they have not landed: 5 - 2 = 3.
    EXPECT_EQ(ATTACK::UnitsLeft(UNIT_FOOT_RIFLE), 3);
    // Dragging the marker only moves it, and nobody lands. The tap that follows empties the bucket
    // at the new place, after which the marker is gone.
    player.drag(player.centerOf("dropZone"), {250, 360});
    EXPECT_EQ(attackersOnMap(), 0);
    player.tap("dropZone");
    EXPECT_EQ(attackersOnMap(), 2);
    EXPECT_FALSE(ATTACK::hasDropZone());
}

TEST_F(AtTheFront, TheAttackButtonSaysWhatStandsInTheWay) {
    scout();
    MAPROOM::_originalBaseProtected = 0;
    struct Case {
        BaseObject base;
        std::string_view says;
        std::string offers;
        int mayAttack = 1; ///< the server's flag for everybody
    };
    // The first reason that applies decides the text. A friend or a great gap in level only warns,
    // and the button stays. Protection offers a storm attack against an enemy alone, and an enemy
    // new to the front gets no offer. In the last case the owner's presence outranks both the
    // protection and the server's flag of 0.
    const Case cases[] = {
        {{.attackpermitted = 1, .isFriend = true}, "<b>Ann is your friend", "Attack"},
        {{.attackpermitted = 1, .online = true}, "<b>Ann is in the base", ""},
        {{.attackpermitted = 2}, "far above your level", "Attack"},
        {{.attackpermitted = 5}, "under protection", ""},
        {{.attackpermitted = 5, .isenemy = true}, "under protection", "Storm Attack"},
        {{.attackpermitted = 6, .isenemy = true}, "new to the front", ""},
        {{.attackpermitted = 1}, "ceasefire", "", 0},
        {{.attackpermitted = 5, .online = true}, "<b>Ann is in the base", "", 0},
    };
    for (const Case& each : cases) {
        GLOBAL::_flags["attacking"] = each.mayAttack;
        MAPROOM::_viewBaseObject = each.base;
        // The name holds a tag on purpose: the text must show it as typed and not take it for
        // formatting. The messages use the owner's name without the ending "'s base".
        MAPROOM::_viewBaseObject->basename = "<b>Ann's base";
        player.tap("attackPanel.attackBtn");
        // The window has two layouts with different text fields, so the test reads the one that is
        // shown.
        EXPECT_THAT(textOf(player.sees("info") ? "info" : "simpleInfo"), testing::HasSubstr(each.says));
        EXPECT_EQ(player.sees("rightBtn") ? textOf("rightBtnTf") : "", each.offers) << each.says;
        player.tap("close_btn");
        player.wait(500ms);
    }
    // The window was closed each time and its offer never taken, so no attack may have been
    // requested.
    EXPECT_THAT(attackRequests, testing::IsEmpty());
    player.tap("attackPanel.returnBtn");
    waitForBase();
    EXPECT_EQ(GLOBAL::_mode, Mode::Build);
}

TEST_F(AtTheFront, AStormCardOpensAProtectedEnemy) {
    const int cards = BagInfo::getInstance().getStormAttackCardNum();
    ASSERT_GT(cards, 0);
    // The protection is set on the server before scouting, an hour ahead, so it cannot run out
    // during the test.
    server.change(rival).mutable_base()->set_protected_until(GLOBAL::Timestamp() + 3600);
    scout(rival);
    attack();
    EXPECT_TRUE(record().war().running().battle().is_storm());
    EXPECT_EQ(BagInfo::getInstance().getStormAttackCardNum(), cards - 1);
}

TEST_F(AtTheFront, AtAWorldBossTheNextBuffCanBeOrdered) {
    scout();
    EXPECT_FALSE(player.sees("buyBuffBtn"));
    meet(ATTACK::Kind::WorldBoss);
    GLOBAL::worldBossFlag = 2;
    // The HUD is set up again because the kind of fight changed after scouting, when the button
    // was not there.
    MainUIs::Setup();
    EXPECT_EQ(textOf("buffTipsTx"), "0%");

    std::string orderedFor;
    // The server leaves the order unanswered. This shows that the game does not block the screen
    // while it waits; setBuffNums then takes the place of the answer.
    server.mischief.ignored = {wire::RceBuyBuff::descriptor()};
    server.onRequest = [&](const wire::Message& request) {
        if (const auto* order = dynamic_cast<const wire::RceBuyBuff*>(&request))
            orderedFor = order->npcid();
    };
    player.tap("buyBuffBtn");
    player.tap("rightBtn");
    player.waitFrames();
    EXPECT_EQ(orderedFor, "201");
    EXPECT_FALSE(player.sees("spinner")) << "the battle goes on";
    UIBuff::setBuffNums(1);
    EXPECT_NE(textOf("buffTipsTx"), "0%");
}

TEST_F(SendingTroops, TheAnswerToAResultAddsPrizesAndSkipsUnknownItems) {
    beginWith({{UNIT_FOOT_RIFLE, 1}});
    drop();
    charge();
    retreat();
    waitForResult();
    // Two items are sent, but the game knows only the second. It must move up into the first grid
    // with its count of 2, and the second grid must not appear.
    session().send(make<wire::RseAttack>("type: 3 battleType: 16 metal: 7000 word2Num: 4 word3Num: 9 "
                                         "items { itemid: 1 itemcnt: 5 } items { itemid: 10003 itemcnt: 2 }"));
    player.wait(1200ms);
    EXPECT_EQ(textOf("resourceMc.metal"), "7,000");
    EXPECT_EQ(textOf("fontItem.num"), "x4");
    EXPECT_FALSE(player.sees("snowMc"));
    EXPECT_THAT(textOf("awardGrid_0.count"), testing::HasSubstr("2"));
    EXPECT_FALSE(player.sees("awardGrid_1"));
}

TEST_F(AtTheFront, EachKindOfFightHasItsOwnMeasureOfVictory) {
    scout();
    // Asks about the same damaged base under another mode and kind, so that differences come from
    // the rule alone.
    const auto isWonAs = [](Mode mode, ATTACK::Kind kind) {
        GLOBAL::_mode = mode;
        meet(kind);
        return ATTACK::BaseFlattened();
    };
    // Only the town hall is down. That is enough in the campaign and at the world boss, but not
    // against a player or an NPC group.
    GLOBAL::_bTownhall->_hp = 0;
    EXPECT_FALSE(isWonAs(Mode::Attack, ATTACK::Kind::Player));
    EXPECT_TRUE(isWonAs(Mode::WmAttack, ATTACK::Kind::Campaign));
    EXPECT_FALSE(isWonAs(Mode::WmAttack, ATTACK::Kind::NpcGroup));
    EXPECT_TRUE(isWonAs(Mode::WmAttack, ATTACK::Kind::WorldBoss))
        << "an earlier NPC group has no say at the world boss";

    // The share is reckoned anew before each building, so the loop stops destroying as soon as
    // half is gone. That wins against a player but not in the arena.
    for (const auto& [id, building] : BASE::_buildingsMain)
        if (BASE::GetPercentDamaged() < 50)
            building->_hp = 0;
    EXPECT_TRUE(isWonAs(Mode::Attack, ATTACK::Kind::Player));
    EXPECT_FALSE(isWonAs(Mode::Attack, ATTACK::Kind::Arena));
}

TEST_F(AtTheFront, OnlyAPlayersLootOverfillsTheStores) {
    scout();
    // Looting 300 on top of 900 with room for 1,000 gives 1,000 in the campaign mode, so 100 are
    // kept. Against a player it gives 1,200, so all 300 are kept. The loot itself counts 300 both
    // times.
    for (const auto& [mode, stock] : {std::pair{Mode::WmAttack, 1000}, {Mode::Attack, 1200}}) {
        // Clears the tallies of the round before, without which the second round would count 600
        // looted.
        ATTACK::Setup();
        GLOBAL::_mode = mode;
        GLOBAL::_resources = {.r1 = 900, .r1max = 1000};
        ATTACK::Loot(Resource::Metal, 300, {});
        ATTACK::SaveDeltaLoot();
        EXPECT_EQ(GLOBAL::_resources.r1, stock);
        EXPECT_EQ(ATTACK::_loot.r1, 300);
        EXPECT_EQ(ATTACK::_savedDeltaLoot.r1, stock - 900);
        EXPECT_EQ(ATTACK::_keptLoot.r1, stock - 900) << "which the result tells";
    }
}

} // namespace
