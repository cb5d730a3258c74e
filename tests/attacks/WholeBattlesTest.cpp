// From the attack button to the own base again, in each way in which an attack can end.

#include "attacks/AtTheFront.h"
#include "base.pb.h"
#include "base/GRID.h"
#include "base/yard/Buildings.h"
#include "base/yard/Damage.h"
#include "base/yard/Saving.h"
#include "base/yard/Stock.h"
#include "base/yard/Switching.h"
#include "battle/attacks/AttackCourse.h"
#include "battle/attacks/AttackDeployment.h"
#include "battle/attacks/AttackLog.h"
#include "battle/attacks/AttackLoot.h"
#include "battle/effects/FX.h"
#include "battle/units/Units.h"
#include "buildings/BuildingBase.h"
#include "core/global/Formats.h"
#include "core/global/Modes.h"
#include "core/global/SingleBuildings.h"
#include "core/global/Wealth.h"
#include "display/MAP.h"
#include "platform/display/MovieClip.h"
#include "platform/foundation/Json.h"
#include "server/attacks/Attack.h"
#include "support/BareLine.h"
#include "ui/Blockers.h"
#include "ui/PopupQueue.h"
#include "ui/TextTipManager.h"

using namespace platform;
using enum UnitTypes::Type;
using testing::ElementsAre;

namespace {

// The kinds of attack request, in the numbers that attackRequests collects in the order of
// sending. Most battles below are judged by this sequence.
constexpr int start = 1, won = 2, withdrawn = 3, timeUp = 4;

class WholeBattle : public AtTheFront {
protected:
    void beginWithRiflemen(int count) {
        setOutWith({{UNIT_FOOT_RIFLE, count}});
        scout();
        attack();
    }
    // The verdict is the label of the frame at which the picture in the result window stands,
    // "victory" or "defeat".
    std::string verdict() { return player.get<MovieClip>("attackResultWindow.mcImage").currentLabel(); }
    // Goes home and compares the server's record with the units in the game. The number covers the
    // survivors and also those who were never landed.
    void expectToComeHomeWith(int units) {
        returnHome();
        EXPECT_EQ(GLOBAL::_mode, Mode::Build);
        EXPECT_TRUE(player.sees("mainMenuBtn"));
        EXPECT_FALSE(record().war().has_running());
        EXPECT_EQ(record().army().units_size(), units);
        EXPECT_EQ(std::ssize(Units::_units), units);
    }
};

TEST_F(WholeBattle, WhatAVictoryShowsIsWhatBothRecordsHold) {
    setOutWith({{UNIT_VEHICLE_MAMMOTH, 6}});
    server::makeCommander(server.change(rival), {.level = 3, .seed = 1});
    scout(rival);
    // The forecast is read while scouting, because looting and the defender's running factories
    // change it afterwards.
    const MetalAndOil promised = BASE::getTotalTookResource();
    attack();
    landWholeArmy();
    charge();
    waitForResult(120s);

    EXPECT_EQ(verdict(), "victory");
    EXPECT_EQ(textOf("destory_tf"), "100%");
    EXPECT_THAT(attackRequests, ElementsAre(start, won));
    // The newest battle is the last in the record.
    const server::Battle battle = *record().war().battles().rbegin();
    ASSERT_GT(ATTACK::_loot.r1, 0);
    EXPECT_EQ(textOf("resourceMc.metal"), GLOBAL::FormatNumber(ATTACK::_loot.r1));
    EXPECT_EQ(textOf("resourceMc.oil"), GLOBAL::FormatNumber(ATTACK::_loot.r2));
    constexpr int rounding = 30;
    // The forecast may be off by one percent, while the figures of both records may differ from
    // the game's only by the small rounding.
    EXPECT_NEAR(ATTACK::_loot.r1, promised.r1, promised.r1 / 100) << "the factories have worked on";
    EXPECT_NEAR(ATTACK::_loot.r2, promised.r2, promised.r2 / 100);
    EXPECT_NEAR(battle.attacker().metal(), ATTACK::_loot.r1, rounding);
    EXPECT_NEAR(battle.attacker().oil(), ATTACK::_loot.r2, rounding);
    // The defender's record holds the loss before the tax and the attacker's the gain after it.
    // With a tax of 10, a loss of 1,000 is a gain of 900.
    EXPECT_NEAR(foe().war().battles().rbegin()->defender().metal() * (100 - GLOBAL::resTax) / 100, ATTACK::_loot.r1,
                rounding);
    const Json log = Json::parse(ATTACK::LogRead());
    EXPECT_EQ(log["loot"]["r1"], ATTACK::_loot.r1);
    // Each event in the log is itself JSON kept as a string, so it is searched as text.
    EXPECT_THAT(log["events"].back()["event"].get<std::string>(), testing::HasSubstr("\"deploy\":6"));

    const std::int64_t metal = GLOBAL::_resources.r1;
    // The attackers are counted before the call begins, while the battle map still stands. The
    // whole army had landed, so they are all who come home.
    expectToComeHomeWith(attackersOnMap());
    EXPECT_NEAR(BASE::_resources.r1, metal, rounding);
}

TEST_F(WholeBattle, ThatIsWonGoesOnUntilThePlayerLeaves) {
    beginWithRiflemen(1);
    drop();
    charge();
    player.wait(3s);
    // Checks before each building whether the base is already flattened, so no more is destroyed
    // than the victory needs.
    for (const auto& building : BASE::_buildingsMain | std::views::values)
        if (!ATTACK::BaseFlattened())
            building->Damage(building->_hp);
    player.wait(5s);
    EXPECT_TRUE(ATTACK::isRunning());
    EXPECT_EQ(TextTipManager::getInstance().tipLayer().numChildren(), 0);
    // A retreat after the victory is reported as won and not as withdrawn.
    retreat();
    waitForResult();
    EXPECT_EQ(verdict(), "victory");
    EXPECT_THAT(attackRequests, ElementsAre(start, won));
}

TEST_F(WholeBattle, MetalThatAFallenStoreLosesIsBookedOnceOnEachSide) {
    beginWithRiflemen(1);
    drop();
    charge();
    // During an attack BASE::_resources is the defender's stock and GLOBAL::_resources the
    // player's own.
    BASE::_resources.r1 = 10'000;
    GLOBAL::techTax = 0; // so that a store loses a tenth
    GLOBAL::resTax = 10;
    const std::int64_t own = GLOBAL::_resources.r1;
    BuildingBase& store = *BASE::getBuildingsByType(BuildingType::MetalStorage).front();
    store.Damage(store._hp);
    // The store loses a tenth of 10,000, which leaves 9,000. Of those 1,000 a tax of 10 percent
    // takes 100, so the player gains 900.
    EXPECT_EQ(BASE::_resources.r1, 9'000);
    EXPECT_EQ(GLOBAL::_resources.r1, own + 900);

    // Saving moves both deltas into their saved twins and leaves the running ones at zero, so loot
    // that comes during the save is counted apart. Once the save has been answered, the saved ones
    // are cleared as well and cannot be booked twice.
    ASSERT_TRUE(BASE::SaveB());
    EXPECT_THAT(std::tuple(BASE::_savedDeltaResources.r1, ATTACK::_savedDeltaLoot.r1), FieldsAre(-1'000, 900));
    EXPECT_THAT(std::tuple(BASE::_deltaResources.r1, ATTACK::_deltaLoot.r1), FieldsAre(0, 0));
    player.wait(2s);
    EXPECT_THAT(std::tuple(BASE::_savedDeltaResources.r1, ATTACK::_savedDeltaLoot.r1), FieldsAre(0, 0));
    EXPECT_EQ(textOf("own.tR1.num"), GLOBAL::FormatNumber(own + 900));
    EXPECT_EQ(textOf("loot.metal.total"), GLOBAL::FormatNumber(BASE::getTotalTookResource().r1));
}

TEST_F(WholeBattle, TheVeteransHeaviestTroopsCanBeatAnEqual) {
    scout(server::commanderId(76));
    // The test means nothing if the levels differ, so it stops here in that case.
    ASSERT_EQ(foe().level(), record().level());
    attack();
    int landed = 0;
    // The army is walked from its last type to its first, and each type lands as one bucket.
    for (const ByUnitType army = ATTACK::tally(); const auto& [type, count] : std::vector(army.rbegin(), army.rend())) {
        for (int i = 0; i < count; ++i)
            ATTACK::BucketAdd(type);
        ATTACK::Spawn(toIso({landed++ % 10 * 30.0 - 150, GLOBAL::_mapHeight / 2.0 + 20}));
    }
    charge();
    for (int second = 0; second < 60 && !ATTACK::BaseFlattened(); ++second)
        player.wait(1s);
    EXPECT_TRUE(ATTACK::BaseFlattened()) << BASE::GetPercentDamaged() << "% destroyed";
}

TEST_F(WholeBattle, IsLostWhenTheLastWaveHasFallen) {
    beginWithRiflemen(2);
    drop();
    charge();
    killAttackers();
    player.wait(2s);
    // One man is still in reserve, so the attack goes back to the preparation and does not end.
    // Only the loss of the second man ends it, and the server is told so as a withdrawal.
    ASSERT_TRUE(ATTACK::isBeingPrepared()) << "the panel comes back for the second man";

    drop();
    charge();
    killAttackers();
    waitForResult();
    EXPECT_EQ(verdict(), "defeat");
    EXPECT_THAT(attackRequests, ElementsAre(start, withdrawn));
    expectToComeHomeWith(0);
}

TEST_F(WholeBattle, TheFallenLieWhereTheyFellForAnHour) {
    // Gathers the bodies from all hours and passes over the other kinds of ground effect.
    const auto bodies = [] {
        std::vector<BodyRecord> all;
        for (const auto& [hour, marks] : FX::effects())
            for (const GroundEffect& mark : marks)
                if (const auto* body = std::get_if<BodyRecord>(&mark))
                    all.push_back(*body);
        return all;
    };
    beginWithRiflemen(3);
    drop(3);
    charge();
    player.wait(2s);
    killAttackers();
    const std::vector<BodyRecord> fallen = bodies();
    // Defenders may have fallen in the two seconds too, so there can be more than three bodies.
    ASSERT_GE(fallen.size(), 3u);
    waitForResult();
    returnHome();
    // The bodies belong to the foreign base: they are gone at home and return unchanged, in
    // whatever order, when that base is scouted again.
    EXPECT_THAT(bodies(), testing::IsEmpty());

    scout();
    EXPECT_THAT(bodies(), testing::UnorderedElementsAreArray(fallen));
    BASE::LoadBase();
    waitForBase();
    Clock::setDate(Clock::date() + 1h);
    scout();
    EXPECT_THAT(bodies(), testing::IsEmpty());
}

TEST_F(WholeBattle, ARetreatSavesTheSurvivorsAndKeepsTheFallenOfBothSides) {
    beginWithRiflemen(3);
    drop(2);
    charge();
    // The defender is taken out of the list before anyone is killed, since a death may alter the
    // list.
    const auto defender = *std::ranges::find_if(Units::_units, [](const auto& unit) { return !unit->_attacker; });
    const int defenders = foe().army().units_size();
    Units::_units.back()->Kill();
    defender->Kill();
    retreat();
    waitForResult();

    EXPECT_THAT(attackRequests, ElementsAre(start, withdrawn));
    EXPECT_EQ(foe().army().units_size(), defenders - 1);
    // Two of three men landed and one of them fell. The survivor and the man who never landed come
    // home.
    expectToComeHomeWith(2);
}

TEST_F(WholeBattle, TheClockEndsIt) {
    beginWithRiflemen(2);
    drop();
    // The countdown is cut to three seconds, so the result has to come within the four allowed.
    ATTACK::_countdown = 3;
    charge();
    waitForResult(4s);
    EXPECT_THAT(attackRequests, ElementsAre(start, timeUp));
    expectToComeHomeWith(2);
}

TEST_F(WholeBattle, MayRunOutWhileTheMachineSleeps) {
    beginWithRiflemen(2);
    drop();
    charge();
    player.wait(2s);
    // The clock leaps eight hours at once, with no ticks in between, so the end must be noticed
    // from the time itself.
    Clock::jumpTo(Clock::now() + 8h);
    waitForResult(4s);
    EXPECT_EQ(verdict(), "defeat");
    returnHome();
    EXPECT_EQ(GLOBAL::_mode, Mode::Build);
    EXPECT_FALSE(record().war().has_running());
}

TEST_F(WholeBattle, EndsWithoutTroopsInRetreat) {
    setOutWith({{UNIT_FOOT_RIFLE, 2}});
    // Two ends without a charge: the player retreats, or sendArmyCount is brought down to 2 and
    // the result must follow by itself within three seconds. In both the man already landed comes
    // home too.
    const std::function<void()> ends[] = {[this] { retreat(); }, [] { ATTACK::sendArmyCount = 2; }};
    for (const auto& end : ends) {
        // The requests pile up over the rounds, so the list is emptied before each.
        attackRequests.clear();
        scout();
        attack();
        drop();
        end();
        waitForResult(3s);
        EXPECT_EQ(verdict(), "defeat");
        EXPECT_THAT(attackRequests, ElementsAre(start, withdrawn));
        expectToComeHomeWith(2);
    }
}

TEST_F(WholeBattle, TheServerCanEndItAndIsThenSentNoResult) {
    beginWithRiflemen(1);
    drop();
    charge();
    // The server closes the battle on its own. The game must show the result but send none, so the
    // start remains the only request.
    session().change([&] { server::endAttack(server, record().id(), server::Ending::ByServer); });
    waitForResult();
    EXPECT_THAT(attackRequests, ElementsAre(start));
    expectToComeHomeWith(1);
}

TEST_F(WholeBattle, EndsWithTheOwnersReturn) {
    server::Player& rommy = server.players().create("Rommy");
    server::makeCommander(rommy, {.level = record().level()});
    // A protected base could not be attacked, so the protection is lifted first.
    rommy.mutable_base()->clear_protected_until();
    setOutWith({{UNIT_FOOT_RIFLE, 1}});
    scout(rommy.id());
    attack();
    drop();
    charge();
    player.wait(2s);
    // The owner's connection is what ends the attack. It is a named variable so that it stays open
    // until the end of the test.
    const BareLine home(server, rommy);
    waitForResult();
    EXPECT_THAT(attackRequests, ElementsAre(start));
    expectToComeHomeWith(1);
}

TEST_F(WholeBattle, ARefusalSaysWhyAndLeadsHome) {
    // Code 1 has a text of its own, while 11 falls back to the general one with the number
    // appended.
    const std::pair<int, std::string> refusals[] = {{1, Locales::Get("base_under_attack_label")},
                                                    {11, Locales::Get("arena_err1") + "11"}};
    for (const auto& [code, text] : refusals) {
        server.mischief.attackRefusal = code;
        scout();
        attack();
        EXPECT_EQ(textOf("info"), text);
        player.tap("rightBtn");
        waitForBase();
        EXPECT_EQ(GLOBAL::_mode, Mode::Build);
    }
    EXPECT_THAT(reports, testing::IsEmpty());
}

TEST_F(WholeBattle, ASilentRefusalIsLeftByRetreating) {
    server.mischief.attackRefusal = 2;
    beginWithRiflemen(1);
    // This refusal opens no window, so the player is left on the battle map and has to find the
    // way out by retreating.
    EXPECT_TRUE(POPUPS::Done());
    retreat();
    waitForResult();
    expectToComeHomeWith(1);
}

TEST_F(WholeBattle, ReportsGoEveryFiveSecondsUntilTheNextLoad) {
    beginWithRiflemen(1);
    player.wait(9s);
    EXPECT_EQ(reports.size(), 2u);
    BASE::LoadBase();
    waitForBase();
    // Six seconds are longer than the interval of five, so a timer that survived the load would
    // add a third report.
    player.wait(6s);
    EXPECT_EQ(reports.size(), 2u);
}

TEST_F(WholeBattle, TheWayHomeIsShutUntilTheLastSaveHasLeft) {
    beginWithRiflemen(1);
    drop();
    charge();
    // The server swallows the save, which therefore stays open while the attack ends. The way home
    // must remain blocked even though the result is already shown.
    server.mischief.ignored = {wire::RceSave::descriptor()};
    BASE::Save(BASE::Urgency::AtOnce);
    retreat();
    waitForResult();
    player.wait(3s);
    EXPECT_TRUE(GLOBAL::BlockerActive());
    server.mischief = {};
    // Once the server answers again, the game must free itself without any action by the player.
    EXPECT_TRUE(player.waitUntil([] { return !GLOBAL::BlockerActive(); }, 20s));
    expectToComeHomeWith(1);
}

TEST(DroppedLine, BothRecordsHoldWhatWasReportedUntilThen) {
    harness::inEarlierRun([] {
        Front front;
        front.setOutWith({{UNIT_FOOT_RIFLE, 3}});
        front.scout();
        front.attack();
        front.drop();
        front.charge();
        Front::killAttackers();
        // Ten times the hit points make sure that the town hall falls at one blow.
        GLOBAL::_bTownhall->Damage(GLOBAL::_bTownhall->_hp * 10);
        // Reports go every five seconds, so this wait lets the losses reach the server before the
        // line drops.
        front.player.wait(5s);
        front.server.dropLines();
        front.player.wait(1s);
    });

    Front front;
    // Three men set out and one was killed. After the new start the two others are at home, the
    // battle is closed, and the loot and the ruined town hall are still recorded.
    EXPECT_EQ(Units::_units.size(), 2u);
    EXPECT_FALSE(front.record().war().has_running());
    EXPECT_GT(front.record().war().battles().rbegin()->attacker().metal(), 0);
    front.scout();
    EXPECT_EQ(GLOBAL::_bTownhall->_hp, 0);
    EXPECT_EQ(server::attackerOf(front.server, Front::stranger), nullptr);
}

TEST(LargeBattle, AsAFilmStrip) {
    Front front({1280, 720});
    front.setOutWith(largeArmy);
    front.scout(server::commanderId(80));
    front.player.wait(1s);
    front.player.savePicture("attack_0_scouting");
    front.attack();
    landWholeArmy();
    front.drop();
    front.player.wait(2s);
    front.player.savePicture("attack_1_landing");
    front.charge();
    for (int shot = 2; shot <= 4; ++shot) {
        front.player.wait(5s);
        const auto attacker = std::ranges::find(Units::_units, Side::Attacker, &Unit::side);
        // The next line looks through the iterator, so the test must stop if no attacker is left.
        ASSERT_NE(attacker, Units::_units.end());
        MAP::FocusTo((*attacker)->position(), {.target = Glide::MapPointToCentre});
        front.player.wait(1s);
        front.player.savePicture("attack_" + std::to_string(shot) + "_battle");
    }
    EXPECT_GT(BASE::GetPercentDamaged(), 0);
    EXPECT_LT(Front::attackersOnMap(), 200);
    front.retreat();
    front.waitForResult();
    front.player.savePicture("attack_5_result");
    EXPECT_NEAR(front.record().war().battles().rbegin()->attacker().metal(), ATTACK::_loot.r1, 100);
}

} // namespace
