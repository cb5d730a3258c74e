/*
 * Plays whole attacks in the game and compares what posted generals do to units, buildings and
 * panels. Generals are posted in the server's records of both players, and their effect is then
 * read from the client's units, its skill and ability sums, or the text on screen. An attack runs
 * in a fixed order: set out, scout, attack, drop, charge, retreat, wait for the result and return
 * home. Two tests skip the fight and hand a line-up straight to the client.
 */
#include "attacks/AtTheFront.h"
#include "base/yard/Buildings.h"
#include "battle/units/Unit.h"
#include "buildings/BuildingBase.h"
#include "buildings/Buildings.h"
#include "features/generals/AdmiralActions.h"
#include "features/generals/AdmiralLineUps.h"
#include "features/generals/AdmiralSkillSystem.h"
#include "features/weapons/BookSystem.h"
#include "features/world/RankListManager.h"
#include "generals/WithGenerals.h"
#include "platform/foundation/Strings.h"
#include "weapons.pb.h"

namespace {

class GeneralsInBattle : public AtTheFront {
protected:
    static void postOnly(server::Player& commander, std::initializer_list<int> ids) {
        // Clearing the staff also removes the mark of having been welcomed. It is set again so
        // that the player is not given a first general on top of those listed here.
        commander.clear_staff();
        commander.mutable_staff()->set_is_welcomed(true);
        for (const int id : ids) {
            enrol(commander, id);
            commander.mutable_staff()->add_posted(id);
        }
    }

    static Unit& firstAttacker() {
        // The result of the search is used unchecked, so an attacking unit has to be on the field
        // when this is called.
        return **std::ranges::find_if(Units::_units, [](const auto& unit) { return unit->_attacker; });
    }

    struct Fight {
        int riflemansHealth = 0;
        double sappersBlow = 0;
    };
    /// Lands a rifleman at the stranger's, has a sapper blow himself up at the command centre, and goes home again.
    Fight fightOnce() {
        setOutWith({{UnitTypes::UNIT_FOOT_RIFLE, 1}});
        scout();
        attack();
        drop();
        player.waitFrames(2);
        // The health is read before the charge and from the unit's maximum, so damage taken in the
        // fight cannot change it.
        Fight fight{.riflemansHealth = firstAttacker()._maxHealth};
        charge();

        BuildingBase& centre = *BASE::getBuildingsByType(BuildingType::CommandCentre).front();
        const double whole = centre._hp;
        Unit& sapper = *Units::Spawn(Combatant(&centre).centre(), UnitTypes::UNIT_FOOT_BOMBER, UnitTypes::NO_ID,
                                     {.side = Side::Attacker});
        // With a million health he survives the defences until he blows up, so the loss at the
        // centre is his doing.
        sapper._health = sapper._maxHealth = 1'000'000;
        sapper.Order(centre);
        EXPECT_TRUE(player.waitUntil([&] { return centre._hp < whole; }, 10s));
        fight.sappersBlow = whole - centre._hp;

        retreat();
        waitForResult();
        returnHome();
        return fight;
    }
};

/// Pennock has ATK 19, CRT 9, DEF 20 and HP 23, which are 71 points, and gives each rifleman 10 health.
TEST_F(GeneralsInBattle, APostedGeneralChangesTheSameFight) {
    const auto fightWith = [this](std::initializer_list<int> own, std::initializer_list<int> enemy) {
        // Both sides are set up afresh for each fight, or the damage and experience of the last
        // one would count too. The enemy's own generals and weapons are replaced after he has been
        // made, since a prepared commander may bring some.
        foe() = server::commanderWithoutBase(stranger);
        server::makeCommander(foe(), server::asOpponent(record().level(), stranger));
        postOnly(foe(), enemy);
        foe().clear_arsenal();
        record().clear_arsenal();
        record().clear_war();
        postOnly(record(), own);
        return fightOnce();
    };
    const Fight alone = fightWith({}, {});

    const Fight led = fightWith({Pennock}, {});
    // Nobody else is posted, so the total is Pennock's own 71 points, and his ATK adds 19/71, or
    // about 27 percent.
    const double usualBlow = alone.sappersBlow * (1 + 19.0 / 71);
    EXPECT_NEAR(led.riflemansHealth - alone.riflemansHealth, 10, 2);
    // A blow may come out half as strong again by chance, so either value passes.
    EXPECT_THAT(led.sappersBlow, AnyOf(testing::DoubleNear(usualBlow, 3), testing::DoubleNear(usualBlow * 1.5, 3)));

    const Fight resisted = fightWith({}, {Pennock});
    EXPECT_EQ(resisted.riflemansHealth, alone.riflemansHealth);
    // On defence DEF and HP work together: 1.2 * 43 / 71 is about 0.73, which leaves some 27
    // percent of the blow. The riflemen's health does not change, as the enemy's general leads
    // only his own side.
    EXPECT_NEAR(resisted.sappersBlow, alone.sappersBlow * (1 - 1.2 * (20 + 23) / 71), 3);
}

TEST_F(GeneralsInBattle, AGeneralIsWorthLessAgainstSomeTargets) {
    BookSystem::processEmblemInUse({}, "0");
    AdmiralSystem::processAdmiralData(
        "0", make<wire::AdmiralInuse>("admiral { admiralId: 1 useType: 1 finalAtk: 200 } "
                                      "admiral { admiralId: 2 useType: 1 finalAtk: 101 finalHP: 10 }"));
    // Both count for 90 percent against infantry, and for 75 and 70 against aircraft.
    const auto worth = AdmiralSystem::getAbilityAddInUse();
    // The first index is the kind of target, the second the ability. 200 * 0.9 and 101 * 0.9 are
    // added without rounding to whole points, and so are 200 * 0.75 and 101 * 0.7 below.
    EXPECT_DOUBLE_EQ(worth[0][AdmiralTypes::ABILITY_ATK], 180 + 90.9);
    EXPECT_DOUBLE_EQ(worth[2][AdmiralTypes::ABILITY_ATK], 150 + 70.7);
    EXPECT_DOUBLE_EQ(worth[0][AdmiralTypes::ABILITY_HP], 9);
}

TEST_F(GeneralsInBattle, OfOneGroupTheTwoBestSkillsCount) {
    // Three skills raise the health of infantry, with the scores 50, 40 and 50; the fourth is of another group.
    const auto lineUp =
        make<wire::AdmiralInuse>("admiral { admiralId: 1 skill { skillID: 7001 level: 2 } skill { skillID: 7008 } } "
                                 "admiral { admiralId: 2 skill { skillID: 7001 level: 2 } skill { skillID: 7004 level: "
                                 "3 } skill { skillID: 7006 } }");
    // Taken before the line-up is handed over, as the base for the comparison at the end.
    const double wall = Buildings::GetProperty(BuildingType::Wall, BuildingStat::Hp, 1);
    AdmiralSystem::processAdmiralData("0", lineUp);
    const auto add = [](Ability ability, int type, Side side = Side::Defender) {
        return AdmiralSkillSystem::getSkillAdd({ability, UnitTypes::GROUP_FOOT, type, side});
    };
    // The two skills with the score 50 are both 7001 at level 2 and give 40 between them; the one
    // with 40 adds nothing. Flame throwers are infantry too but get nothing, so the skill goes by
    // type of unit and not by group.
    EXPECT_EQ(add(Ability::Health, UnitTypes::UNIT_FOOT_RIFLE), 40);
    EXPECT_EQ(add(Ability::Health, UnitTypes::UNIT_FOOT_FLAME), 0);
    EXPECT_DOUBLE_EQ(add(Ability::Speed, UnitTypes::UNIT_VEHICLE_TANKDRONE), 0.06);
    EXPECT_EQ(add(Ability::Health, UnitTypes::UNIT_FOOT_RIFLE, Side::Attacker), 0)
        << "at home nobody leads the attackers";
    EXPECT_EQ(add(Ability::Health, numberOf(BuildingType::Wall)), 0) << "a unit of the wall's number";
    // The wall does gain when it is asked for as a building, though the same number found nothing
    // as a unit.
    EXPECT_NEAR(Buildings::GetProperty(BuildingType::Wall, BuildingStat::Hp, 1) - wall, 12, 3);
}

TEST_F(GeneralsInBattle, ThePanelComparesAndTheResultShowsTheExperience) {
    const auto pointsOf = [](const server::Player& commander) {
        const wire::AdmiralInuse lineUp = server::lineUpOf(commander);
        int sum = 0;
        for (const wire::AdmiralData& general : lineUp.admiral())
            sum += general.finalatk() + general.finalcrt() + general.finaldef() + general.finalhp();
        return sum * 30;
    };
    setOutWith({{UnitTypes::UNIT_VEHICLE_MEGATANK, 2}});
    scout();
    attack();
    // The comparison closes by itself: it has to be still open after four seconds and gone after
    // five.
    player.wait(4s);
    player.savePicture("generals_compared");
    EXPECT_THAT(textOf("attributeR_0.num_tf"), StartsWith("ATK "));
    EXPECT_EQ(player.get<platform::MovieClip>("attributeL_0.value2").currentLabel(), "lit");
    EXPECT_EQ(player.get<platform::MovieClip>("attributeR_0.value0").currentLabel(), "unlit");

    player.wait(1s);
    EXPECT_FALSE(player.sees("comparePanel"));
    const auto pointsShown = [this](const char* field) {
        // The commas between thousands have to go first, as stoi would read "4,230" as 4.
        return std::stoi(platform::replaceAll(textOf(field), ",", ""));
    };
    EXPECT_GE(pointsShown("pointNumL"), pointsOf(record())) << "weapon books come on top";
    EXPECT_GE(pointsShown("pointNumR"), pointsOf(foe()));
    EXPECT_GT(pointsOf(foe()), 0);
    EXPECT_TRUE(player.sees("goodMy_0"));
    player.savePicture("generals_on_top");
    player.tap("resultPanel.liteR_0");
    EXPECT_EQ(textOf("General_infoTip.name_txt"),
              AdmiralBaseData::getAdmriaDataById(foe().staff().posted(0))->getName());

    drop();
    EXPECT_FALSE(player.sees("General_infoTip"));
    charge();
    player.wait(1s);
    // Read before the towers fall, so that the difference after the battle is what this attack
    // earned her; the result has to show the same number.
    const int before = server::findGeneral(record(), Ravenscar)->exp();
    for (const auto& [id, building] : BASE::_buildingsTowers)
        building->Damage(1'000'000);
    retreat();
    waitForResult();
    EXPECT_FALSE(player.sees("General_Attack"));
    const int won = server::findGeneral(record(), Ravenscar)->exp() - before;
    EXPECT_GT(won, 0);
    EXPECT_EQ(textOf("generalMC.slot2.exptxt"), "+" + std::to_string(won) + " XP");
    player.savePicture("generals_result");
}

TEST_F(GeneralsInBattle, AnEnemyWithoutGeneralsShowsAsManyEmptyPosts) {
    postOnly(record(), {Pennock, Dovric});
    record().clear_arsenal();
    postOnly(foe(), {});
    setOutWith({{UnitTypes::UNIT_FOOT_RIFLE, 1}});
    scout();
    attack();
    player.wait(6s);
    EXPECT_EQ(textOf("pointNumL"), "4,230") << "71 and 70 points, thirty times";
    EXPECT_EQ(textOf("pointNumR"), "0");
    // The enemy's side shows two empty posts to match the two generals opposite, so lite_1 is
    // there and lite_2 is not.
    EXPECT_TRUE(player.sees("resultPanel.liteR_1"));
    EXPECT_FALSE(player.sees("resultPanel.liteR_2"));
    EXPECT_FALSE(player.sees("resultPanel.liteL_2"));

    AdmiralSystem::openAttackPanel();
    EXPECT_FALSE(player.sees("General_Attack")) << "a second start only closes it";
}

TEST_F(GeneralsInBattle, ARankListLeadsToAnotherPlayersGenerals) {
    for (const char* path : {"fightPointMC", "label_2", "card3"}) {
        player.tap(path);
        player.wait(600ms);
    }
    // Records count from 0 like the cards, so at(3) is the row behind card3.
    const RankRecord& row =
        RankListManager::getInstance().getRankInfo(RankKind::BattleGenerals, RankChannel::OwnServer).records.at(3);
    const server::Player& other = *server.players().find(std::stoll(row.uid));
    // Were the row the player's own, the checks below would prove nothing about looking at
    // another's staff.
    ASSERT_NE(&other, &record());
    EXPECT_EQ(textOf("lite_4.name_txt"), AdmiralBaseData::getAdmriaDataById(other.staff().posted(4))->getName());
    EXPECT_FALSE(player.sees("lite_0.btn"));
    player.tap("lite_0.imgContainer");
    EXPECT_EQ(textOf("General_infoTip.abilityValue0"), std::to_string(server::lineUpOf(other).admiral(0).finalatk()));
}

} // namespace
