// The prepared commanders come for a player who is away.

#include "server/attacks/Raids.h"

#include "harness/Matchers.h"
#include "server/Time.h"
#include "server/army/Army.h"
#include "server/attacks/Attack.h"
#include "server/attacks/Battles.h"
#include "server/attacks/Permission.h"
#include "server/attacks/RaidCourse.h"
#include "server/prepared/Commanders.h"
#include "server/prepared/Newcomer.h"
#include "support/WithAnswers.h"

using namespace std::chrono_literals;

namespace {

/// The player has a base that may be attacked.
class Raids : public WithAnswers {
protected:
    // The raids below are measured against this level: with a player of level 12, raiders have to
    // be of levels 8 to 16.
    Raids() { server::makeCommander(player, {.level = 12}); }

    // Drops the lines before the clock moves, so that the whole span counts as absence. With pass
    // alone the player stays at home and no raid comes.
    void stayAway(std::chrono::hours time) {
        server.dropLines();
        pass(time);
    }
    // Moves the clock in a single jump and then lets the server work out the player's time at
    // once. Tests that need to stop soon after an event call it in small steps instead.
    void pass(std::chrono::hours time) {
        platform::Clock::setDate(platform::Clock::date() + time);
        catchUp(server, player);
    }

    const google::protobuf::RepeatedPtrField<server::Battle>& battles() { return player.war().battles(); }
};

TEST_F(Raids, AreByNeighboursNowAndThenAndFiledForTheNextLoad) {
    const std::int64_t metal = player.metal();
    stayAway(30 * 24h);
    ASSERT_THAT(battles(), SizeIs(Gt(5)));
    // Zero lets the first battle meet the check on the gap, since it began far more than 21,600
    // seconds after the epoch; from the second on, six hours must lie between one beginning and
    // the next.
    std::int64_t before = 0;
    for (const server::Battle& battle : battles()) {
        EXPECT_TRUE(server::isCommander(battle.attacker().id()));
        EXPECT_NEAR(battle.attacker().level(), player.level(), 4);
        EXPECT_GE(battle.began() - before, 6 * 3600);
        EXPECT_TRUE(battle.is_news());
        EXPECT_GE(battle.attacker().events(0).showtype(), 3) << "it begins with a landing";
        before = battle.began();
    }
    EXPECT_GT(player.metal(), metal / 2);

    wire::RseLoad homecoming;
    // Both fields of the load are the player himself, so the answer is the one he gets on coming
    // home, and it must list as many attacks as were filed.
    server.answers().run(&server::Hooks::load, server::Load{player, player}, homecoming);
    EXPECT_THAT(homecoming.attacks(), SizeIs(battles().size()));
}

TEST_F(Raids, LeaveAloneWhoeverIsProtectedOrAtHomeOrStillInTheTutorial) {
    pass(30 * 24h);
    EXPECT_THAT(battles(), IsEmpty());
    // Set only after the first thirty days have passed, and counted from the clock as it stands
    // now; set earlier, it would have run out before the absence that it is to cover.
    player.mutable_base()->set_protected_until(server::unixTime() + 30 * server::secondsInADay);
    stayAway(30 * 24h);
    EXPECT_THAT(battles(), IsEmpty());

    // Protection goes first, so that nothing but the unfinished tutorial can keep the raiders off.
    // The lines are still down from stayAway, which is why pass is enough here.
    player.mutable_base()->clear_protected_until();
    player.set_tutorial_stage(server::tutorialCompleted - 1);
    pass(30 * 24h);
    EXPECT_THAT(battles(), IsEmpty());
}

TEST_F(Raids, ComeSoonerFromThoseWhomThePlayerHasAttacked) {
    // The three attacks filed next take places 0 to 2 among the battles, so the raids begin at
    // place 3, and six battles are the least that shows three of them.
    const server::Player victim = server::commanderWithoutBase(server::commanderId(30));
    for (int attack = 0; attack < 3; ++attack)
        server::fileBattle(player, server::battleBetween(player, victim, server::unixTime()));
    stayAway(10 * 24h);
    ASSERT_THAT(battles(), SizeIs(Ge(6)));
    for (int raid = 3; raid < 6; ++raid)
        EXPECT_EQ(battles()[raid].attacker().id(), victim.id());
    // Three raids have answered three attacks, which leaves none open; in turn they give the
    // player three acts of vengeance of his own.
    EXPECT_EQ(server::unansweredAttacks(player, player.id(), victim.id()), 0);
    EXPECT_EQ(server::vengeanceLeft(player, victim.id()), 3);
}

TEST_F(Raids, CanBeAnsweredAtOnceWhateverTheRaiderHadSuffered) {
    server::Player& victim = server.change(server::commanderId(30));
    server::Player& absent = server.players().create("Erwin");
    server::makeCommander(absent, {.level = 12});
    absent.set_logins(1);
    absent.set_last_login(server::unixTime());
    server::Attack attack;
    *attack.mutable_battle() = server::battleBetween(absent, victim, server::unixTime());
    // Full damage earns the victim a protection of thirty days. The loop below ends after twenty
    // at the latest, so a permission of Vengeance has to override a protection that is still
    // running.
    attack.set_damage(100);
    server::fileBattle(absent, attack.battle());
    server::settleWithDefender(victim, attack, server::unixTime() + 30 * server::secondsInADay);
    ASSERT_EQ(permissionFor(server, absent, victim), AttackPermission::DamageProtection);

    // The one battle at the start is the absent player's own attack, so a second one means that a
    // raid has come.
    for (int day = 0; day < 20 && absent.war().battles_size() == 1; ++day) {
        platform::Clock::setDate(platform::Clock::date() + 24h);
        // Nobody calls catchUp for the absent player here; it is another player's look at his base
        // that brings him up to date.
        ask<wire::RseLoad, wire::RceLoad>("type: 'view' hn: '' h: '' baseid: '" + std::to_string(absent.id()) + "'");
    }
    ASSERT_EQ(absent.war().battles(1).attacker().id(), victim.id());
    EXPECT_EQ(permissionFor(server, absent, victim), AttackPermission::Vengeance);
}

TEST_F(Raids, TakeWhatFallsAndTellItsCourse) {
    // A known army of five riflemen and towers that are all but down let the raiders get through,
    // and make the losses easy to compare.
    player.clear_army();
    for (int unit = 0; unit < 5; ++unit)
        server::enlist(player, UnitTypes::UNIT_FOOT_RIFLE, {});
    for (server::Building& building : *player.mutable_base()->mutable_buildings())
        if (server::propsOf(building).type == BuildingKind::Tower)
            building.set_health(1);
    // A copy, not a reference: the losses are found by comparing it with the player after the
    // raid.
    const server::Player before = player;
    // Steps of one hour end the absence soon after the first raid. One long jump could bring
    // several, and the comparison with the copy would then mix their losses.
    while (battles().empty())
        stayAway(1h);

    const server::Battle& battle = battles()[0];
    // Adds up the numbers of the events whose kind is meant, not the events: two events with 3 and
    // 4 units give 7.
    const auto count = [](const server::Party& side, auto isMeant) {
        int sum = 0;
        for (const wire::FightEquip& event : side.events())
            sum += isMeant(event.showtype()) ? event.num() : 0;
        return sum;
    };
    const int ruins = std::ranges::count_if(player.base().buildings(), [](const server::Building& building) {
        return server::isInRuins(building) && server::propsOf(building).type != BuildingKind::Wall;
    });
    EXPECT_GT(ruins, 5);
    EXPECT_GE(count(battle.defender(), [](int kind) { return kind == 1; }), ruins) << "mines went off too";
    // The report and the army must agree: if two of the five riflemen are gone, the defender's
    // side has to tell of two lost units.
    EXPECT_EQ(unitsLostBy(battle.defender()), before.army().units_size() - player.army().units_size());
    const int landed = count(battle.attacker(), [](int kind) { return kind >= 3; });
    // The raiders pay for their landing, but not with everybody who landed.
    EXPECT_THAT(unitsLostBy(battle.attacker()), testing::AllOf(Gt(0), Lt(landed)));
    EXPECT_GT(battle.defender().metal(), 0);
    EXPECT_GT(player.base().protected_until(), battle.began());
    for (const server::Party* side : {&battle.attacker(), &battle.defender()})
        for (const wire::FightEquip& event : side->events())
            EXPECT_THAT(event.time(), testing::AllOf(Ge(0), Le(300)));
}

TEST_F(Raids, CostHalfAsManyTroopsAsBuildingsAndNobodyWhoIsInABunkerOrCannotBeTrainedAnew) {
    player.mutable_army()->clear_units();
    for (int soldier = 0; soldier < 12; ++soldier)
        server::enlist(player, UnitTypes::UNIT_FOOT_RIFLE, {});
    // The army has been emptied and holds nothing but riflemen so far, so the two sent to the
    // bunker are taken from the twelve and leave ten at risk.
    for (const int place : {0, 1})
        player.mutable_army()->mutable_units(place)->set_bunker(7);
    server::enlist(player, UnitTypes::UNIT_FOOT_KESSARA, {});
    // Damage of 40 percent costs half that share of the troops, 20 percent; of the ten riflemen
    // outside the bunker that makes 2.
    const auto course = server::RaidCourse::imagine(*server.players().find(server::commanderId(3)), player, 40);
    EXPECT_THAT(course.battle.enemyprc().army(), SizeIs(2)); // of ten
}

TEST_F(Raids, FindTheWorkOfTheHourBeforeDone) {
    // A thousand hours in seconds, far more than the wait for a raid, so that no building finishes
    // and its remainder still tells how long it has worked.
    constexpr int work = 1'000 * 3'600;
    const auto isAtWork = [](const server::Building& building) {
        const BuildingKind kind = server::propsOf(building).type;
        return kind != BuildingKind::Tower && kind != BuildingKind::Loot; // which the raid leaves behind
    };
    for (server::Building& building : *player.mutable_base()->mutable_buildings())
        isAtWork(building) ? building.set_work_left(work) : building.set_health(1);
    // Counts the hour that brings the raid as well, because the step follows the body. After 5
    // hours a building must have 3,600,000 - 18,000 = 3,582,000 seconds left.
    int hours = 0;
    for (; battles().empty(); ++hours)
        stayAway(1h);
    for (const server::Building& building : player.base().buildings())
        EXPECT_EQ(building.work_left(), isAtWork(building) ? work - hours * 3'600 : 0);
}

/// Of a hundred raids by commanders of the same level, those in which less than half of the base falls.
int timesHeld(const server::Player& owner) {
    // Made once for all hundred raids, from another seed than the owners below, so that the raider
    // is of equal level without being the owner's double.
    server::Player equal;
    server::makeCommander(equal, {.level = owner.level(), .seed = 99});
    int held = 0;
    for (int raid = 0; raid < 100; ++raid)
        held += server::damageOfRaid(equal, owner) < server::damageOfAFallenBase;
    return held;
}

TEST_F(Raids, AreBeatenOffByAWellKeptBaseAndNotByANeglectedOne) {
    for (int level = 4; level <= 40; level += 4) {
        server::Player owner;
        server::makeCommander(owner, {.level = level, .seed = 7});
        EXPECT_GE(timesHeld(owner), 95) << level;
        // The same owner is measured twice, first as he was made and then with ruins and no army,
        // so the difference comes from neglect and not from another base.
        for (server::Building& building : *owner.mutable_base()->mutable_buildings())
            building.set_health(0);
        owner.clear_army();
        EXPECT_EQ(timesHeld(owner), 0) << level;
    }
}

TEST_F(Raids, AreOftenBeatenOffByAFullArmyAlone) {
    for (const int level : {12, 24, 36}) {
        server::Player owner;
        server::makeCommander(owner, {.level = level, .seed = 7});
        owner.clear_army();
        // With each building in ruins, whatever holds the base is the army.
        for (server::Building& building : *owner.mutable_base()->mutable_buildings())
            building.set_health(0);
        const UnitKind& tank =
            *UnitCatalogue::find(level < 20 ? UnitTypes::UNIT_FOOT_RPG : UnitTypes::UNIT_VEHICLE_TANK2);
        // Enlists while one more unit still fits. With 12 places free and 5 needed for each, it
        // takes two and stops at the 2 left over.
        while (server::freeHousing(owner, tank) >= tank.storage)
            server::enlist(owner, tank.id, {});
        EXPECT_GE(timesHeld(owner), 25) << level;
    }
}

TEST_F(Raids, MeetGarrisonWallsMinesAndAFittingStance) {
    const double bare = server::strengthOf(player);
    // Each change is made to a fresh copy in the normal stance, so that changes do not add up and
    // a stance set by the change itself prevails.
    const auto strengthWith = [&](auto change) {
        server::Player other = player;
        other.set_stance(UnitTypes::STANCE_NORMAL);
        change(other);
        return server::strengthOf(other);
    };
    const auto garrison = [](server::Player& owner) {
        for (int tank = 0; tank < 10; ++tank)
            server::enlist(owner, UnitTypes::UNIT_VEHICLE_TANK1, {});
    };
    const double manned = strengthWith(garrison);
    EXPECT_GT(manned, bare);
    // Both stances are compared with the same garrison in the normal stance, not with the bare
    // base, so that nothing but the stance can make the difference.
    EXPECT_GT(strengthWith([&](server::Player& owner) { garrison(owner), owner.set_stance(2); }), manned);
    EXPECT_LT(strengthWith([&](server::Player& owner) { garrison(owner), owner.set_stance(1); }), manned);
    for (const BuildingType type : {BuildingType::GunTurret, BuildingType::Wall, BuildingType::Mine}) {
        const auto build = [&](server::Player& owner) { server::addBuilding(owner, type, {}, 1); };
        EXPECT_GT(strengthWith(build), bare) << numberOf(type);
    }
}

} // namespace
