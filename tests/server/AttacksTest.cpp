// Attacks as the server sees them: granted or refused, booked report by report, and closed however they end.

#include "base/yard/Damage.h"
#include "base/yard/Loading.h"
#include "harness/Matchers.h"
#include "server/Time.h"
#include "server/army/Army.h"
#include "server/army/Remains.h"
#include "server/attacks/Attack.h"
#include "server/attacks/Battles.h"
#include "server/base/Health.h"
#include "server/prepared/Commanders.h"
#include "server/store/Bag.h"
#include "support/BareLine.h"
#include "support/WithAnswers.h"
#include "support/WithGame.h"
#include "ui/PopupQueue.h"

using namespace std::chrono_literals;

namespace {

/// A newcomer with two riflemen, and another without protection who has one, 10,000 metal and 5,000 oil.
/// Building 0 of a starter base is its command centre, and 1 a metal factory that holds 1,500.
class Attacks : public WithAnswers {
protected:
    // With a newcomer's protection the foe would be refused as a target, so it is cleared first.
    // The units enlisted here are the ones that reports call 30000 and 30001, counted separately
    // for each owner.
    Attacks() {
        foe.mutable_base()->clear_protected_until();
        foe.set_metal(10'000);
        foe.set_oil(5'000);
        for (server::Player* owner : {&player, &player, &foe})
            server::enlist(*owner, UnitTypes::UNIT_FOOT_RIFLE, {});
    }

    // The blank at the end matters, since callers append further fields to this text.
    static std::string baseId(std::int64_t id) { return "baseid: '" + std::to_string(id) + "' "; }
    wire::RseLoad scout(std::int64_t id) {
        return ask<wire::RseLoad, wire::RceLoad>(baseId(id) + "type: 'view' hn: '' h: ''");
    }
    // Looks at the base before it asks, because an attack needs a fresh view of its target. That
    // visit also closes an attack that is still running, so tests that want to see the bare
    // request refused have to send it themselves.
    wire::RseAttack start(std::int64_t id, const std::string& more = {}) {
        scout(id);
        return ask<wire::RseAttack, wire::RceAttack>(baseId(id) + "type: 1 " + more);
    }
    // A report has no answer to wait for, so time is given to the server here before the test
    // looks at the records.
    void report(const std::string& fields) {
        Transport::Send(make<wire::RceBattleModif>(fields));
        wait();
    }
    // One unit ashore is what makes an attack count: it can then be filed, use up vengeance and
    // fill the daily limit.
    void land() { report("type: 1 selfPrc { outArmy { id: 30000 health: 50 } }"); }
    wire::RseAttack finish(int type) { return ask<wire::RseAttack, wire::RceAttack>("type: " + std::to_string(type)); }
    // Asks how the foe is shown to the player. In these tests 1 is open to attack, 4 open with
    // vengeance due, 6 protected and 7 under attack.
    int permission() {
        const auto found =
            ask<wire::RseGet, wire::RceGet>("baseid: '0' type: 2 getid: '" + std::to_string(foe.id()) + "'");
        return found.bases(0).attackpermitted();
    }
    // Works on a copy: revert() replaces it with what was last kept, so the live record stays as
    // it is and the two can be compared.
    server::Player onDisk(std::int64_t id) {
        server::Player record = *server.players().find(id);
        server.players().revert(record);
        return record;
    }

    const std::string centreFalls = "damage: 60 enemyPrc { build { id: 0 hp: 0 destroytime: 40 } }";
    // Refers to the server's own record, so changes made through it are what the server sees. It
    // is set up before the constructor's body runs, which already uses it.
    server::Player& foe = server.players().create("Erwin");
};

TEST_F(Attacks, ABattleIsBookedOnBothRecordsAndToldToBoth) {
    const wire::RseAttack grant = start(foe.id());
    ASSERT_TRUE(grant.canattack());
    EXPECT_EQ(grant.tax(), 10);
    EXPECT_EQ(permission(), 7);

    // The unit -1 does not exist and must be passed over; the event list further down counts two
    // units landed, not three.
    report("type: 1 armydirect: 8 selfPrc { outArmy { id: 30000 health: 50 } outArmy { id: 30001 health: 50 } outArmy "
           "{ id: -1 } }");
    // Leaves each side with one death, one attacking unit wounded and one building damaged but
    // standing. Building 999 is unknown and must not spoil the rest of the report.
    report("selfPrc { outArmy { id: 30000 health: 0 deadtime: 12 } outArmy { id: 30001 health: 7 } }"
           "enemyPrc { army { id: 30000 health: 0 deadtime: 9 } build { id: 1 hp: 0 destroytime: 20 }"
           "           build { id: 2 hp: 11 } build { id: 999 hp: 0 } }");
    report(centreFalls);
    // A fallen building cannot be raised by a later report and then looted again. A second fall
    // would take another fifth, and the foe would have less than 8,000 metal left.
    report("enemyPrc { build { id: 0 hp: 500 } }");
    report(centreFalls);
    EXPECT_EQ(finish(2).type(), 2);

    // Half of the factory's 1,500, and a fifth of the stock for the command centre; a tenth of it all is tax.
    const server::Player attacker = onDisk(player.id()), defender = onDisk(foe.id());
    // The factory yields 750 and the command centre 2,000 metal and 1,000 oil. The defender's
    // stock loses only the latter, 10,000 to 8,000 and 5,000 to 4,000, as the 750 had not been
    // collected yet. The attacker gets nine tenths: 675 + 1,800 metal and 900 oil.
    EXPECT_EQ(attacker.base().protected_until(), 0) << "who attacks gives up the own protection";
    EXPECT_THAT(std::pair(defender.metal(), defender.oil()), Pair(8'000, 4'000));
    EXPECT_THAT(std::pair(attacker.metal(), attacker.oil()), Pair(2'000 + 675 + 1'800, 2'000 + 900));
    ASSERT_THAT(attacker.army().units(), SizeIs(1));
    EXPECT_EQ(server::healthOf(attacker, attacker.army().units(0)), 7);
    EXPECT_THAT(defender.army().units(), IsEmpty());
    EXPECT_EQ(defender.base().buildings(1).stored(), 0) << "what nobody carries off is lost";
    EXPECT_EQ(defender.base().buildings(2).health(), 11);
    EXPECT_EQ(defender.base().protected_until(), server::unixTime() + 8 * 3'600);
    EXPECT_EQ(permission(), 6) << "it ends within a newcomer's first days";

    const auto list = ask<wire::RseFightReprot, wire::RceFightReprot>();
    ASSERT_THAT(list.fightlist(), SizeIs(1));
    const wire::FightReport& row = list.fightlist(0);
    EXPECT_THAT(std::tuple(list.destroytime(), row.type(), row.defencename(), row.r1()),
                FieldsAre(1, 1, "Erwin", "2475"));
    // The details are asked for with the time and both ids from the row, so the list has to be
    // fetched first.
    const auto detail = ask<wire::RseFightEquipReprot, wire::RceFightEquipReprot>(
        "begintime: " + std::to_string(row.attacktime()) + " attackID: '" + row.attackid() + "' recoveryID: '" +
        row.recoveryid() + "'");
    // Flattens each event to time, showtype, type and number, so that a whole list can be compared
    // at once.
    const auto linesOf = [](const auto& events) {
        std::vector<std::array<int, 4>> lines;
        for (const wire::FightEquip& event : events)
            lines.push_back({event.time(), event.showtype(), event.type(), event.num()});
        return lines;
    };
    using Lines = std::vector<std::array<int, 4>>;
    // Both units landed in one report and share a line with the number 2; the death at second 12
    // has its own.
    EXPECT_EQ(linesOf(detail.equiplistattack()), (Lines{{0, 8, 2, 2}, {12, 0, 2, 1}}));
    // The command centre was reported fallen twice but is listed once, at second 40.
    EXPECT_EQ(linesOf(detail.equiplistdefine()), (Lines{{9, 0, 2, 1}, {20, 1, 1, 1}, {40, 1, 14, 1}}));

    // The foe loads his own base twice. The first load tells of the attack and uses the news up,
    // so the second has none.
    wire::RseLoad homecoming, nextLoad;
    server.answers().run(&server::Hooks::load, server::Load{foe, foe}, homecoming);
    server.answers().run(&server::Hooks::load, server::Load{foe, foe}, nextLoad);
    ASSERT_THAT(homecoming.attacks(), SizeIs(1));
    // The defender reads the loss before tax, 750 + 2,000 = 2,750, where the attacker's list shows
    // 675 + 1,800 = 2,475.
    EXPECT_THAT(std::pair(homecoming.attacks(0).name(), homecoming.attacks(0).r1()), Pair(player.name(), 2'750));
    EXPECT_THAT(nextLoad.attacks(), IsEmpty());
}

TEST_F(Attacks, AReportThatCannotBeKeptIsInNeitherRecord) {
    // Puts the foe on disk first, so that there is a kept state to compare with at the end.
    server.keep({&foe});
    start(foe.id());
    // Listening starts after the attack was granted, so the one verdict counted belongs to the
    // report that could not be kept.
    const auto verdicts = listenFor<wire::RseAuthState>();
    server.mischief.cannotKeep = true;
    report(centreFalls);
    EXPECT_THAT(*verdicts, SizeIs(1));
    // The loot was not booked in memory either: both balances are those from before the report, so
    // memory and disk still agree.
    EXPECT_THAT(std::pair(player.metal(), foe.metal()), Pair(2'000, 10'000));
    EXPECT_EQ(onDisk(foe.id()).metal(), 10'000);
}

TEST_F(Attacks, AreRefusedWithTheirReasonAndBookNothing) {
    const server::Player sound = foe;
    const auto protect = [&](int days) { foe.mutable_base()->set_protected_until(server::unixTime() + days * 86'400); };
    const auto ruin = [&] {
        for (server::Building& building : *foe.mutable_base()->mutable_buildings())
            building.set_health(0);
    };
    // Each case gives what to prepare, what to add to the request and the code expected. One day
    // of protection gives 5 and nine days 6. A storm card changes only the latter, to 13, because
    // this foe has never attacked the player.
    const struct {
        std::function<void()> prepare;
        std::string request;
        int code;
    } cases[] = {
        {[&] { protect(1); }, "", 5},
        {[&] { protect(1); }, "costStrikecmd: true", 5},
        {[&] { protect(9); }, "", 6},
        {[&] { protect(9); }, "costStrikecmd: true", 13},
        {ruin, "", 7},
        {[&] { player.set_level(foe.level() + 11); }, "", 9},
        {[] {}, "battleType: 13", 18},
        {[] {}, "battleType: 99", 14},
        {[&] { server.mischief.attackRefusal = 2; }, "", 2},
    };
    for (const auto& [prepare, request, code] : cases) {
        // Only the foe is put back. The player's raised level and the mischief stay set once their
        // case has run, so the order of the cases matters.
        foe = sound;
        prepare();
        const wire::RseAttack answer = start(foe.id(), request);
        EXPECT_THAT(std::pair(answer.canattack(), answer.errorid()), Pair(false, code));
        // Reports and the end of a refused attack are sent all the same: they are answered but
        // must not touch the foe's stock.
        report(centreFalls);
        EXPECT_EQ(finish(3).type(), 3);
        EXPECT_EQ(foe.metal(), 10'000);
    }
    // Without this reset the forced refusal 2 would hide the 11 for attacking one's own base.
    server.mischief = {};
    EXPECT_EQ(start(player.id()).errorid(), 11);
    EXPECT_THAT(player.war().battles(), IsEmpty());
    EXPECT_GT(player.base().protected_until(), server::unixTime());
}

// The limit itself: ten levels above the foe are still allowed, while the eleven in the table of
// refusals are not.
TEST_F(Attacks, ReachTenLevelsDown) {
    player.set_level(foe.level() + 10);
    EXPECT_TRUE(start(foe.id()).canattack());
}

TEST_F(Attacks, OnOneBaseAreFiveADayAndOneAtATime) {
    for (int attack = 0; attack < 5; ++attack) {
        // No attack is finished here: the look at the base that comes with the next start closes
        // the one before. Each has landed, as it would not count towards the five otherwise.
        ASSERT_TRUE(start(foe.id()).canattack());
        land();
    }
    // Asked without another look, so the fifth attack is still running and the answer is 8. The
    // start below closes it and then meets the daily limit, 10. The extra parentheses keep the
    // comma between the template arguments from splitting the macro's.
    EXPECT_EQ((ask<wire::RseAttack, wire::RceAttack>(baseId(foe.id()) + "type: 1").errorid()), 8);
    EXPECT_EQ(start(foe.id()).errorid(), 10);
}

TEST_F(Attacks, OnABaseThatHasChangedSinceTheScoutingNeedAnotherLook) {
    // Leaves out the scouting on purpose, since start() would refresh the view and the refusal
    // could never be seen.
    const auto attack = [&] { return ask<wire::RseAttack, wire::RceAttack>(baseId(foe.id()) + "type: 1").errorid(); };
    BareLine rommy(server, "Rommy");
    // Rommy goes to the base before the player scouts it, so that only the attack itself lies
    // between the player's look and his request.
    rommy.send<wire::RceLoad>(baseId(foe.id()));
    scout(foe.id());
    rommy.send<wire::RceAttack>(baseId(foe.id()) + "type: 1");
    rommy.send<wire::RceBattleModif>("damage: 20 enemyPrc { build { id: 1 hp: 0 destroytime: 20 } }");
    rommy.send<wire::RceAttack>("type: 3");
    EXPECT_EQ(attack(), 1) << "what the player sees of it is gone";
    EXPECT_EQ(start(foe.id()).errorid(), 0);
    finish(3);

    scout(foe.id());
    std::make_unique<BareLine>(server, foe).reset();
    // For a minute after his line is lost the owner counts as online and the refusal would be 4.
    // After 61 seconds only the outdated view is left as a reason.
    wait(61s);
    EXPECT_EQ(attack(), 1) << "its owner has been there";
}

TEST_F(Attacks, SpareWhoeverHasOnlyLostHisLine) {
    const auto isOnline = [&] {
        return ask<wire::RseGet, wire::RceGet>("baseid: '0' type: 2 getid: '" + std::to_string(foe.id()) + "'")
            .bases(0)
            .online();
    };
    std::make_unique<BareLine>(server, foe).reset();
    wait(50s);
    // Neither the query nor the refused attack may bring the foe's record up to date; his clock
    // has to stand still until he is back or counts as gone.
    const std::int64_t lastSecond = foe.clock();
    EXPECT_TRUE(isOnline());
    EXPECT_EQ(start(foe.id()).errorid(), 4);
    EXPECT_EQ(foe.clock(), lastSecond) << "what this time brings, his client has to hear";
    // Together with the 50 seconds above this makes the full minute after which he is offline and
    // can be attacked.
    wait(10s);
    EXPECT_FALSE(isOnline());
    EXPECT_EQ(start(foe.id()).errorid(), 0);

    auto line = std::make_unique<BareLine>(server, foe);
    line->send<wire::RceLoad>(baseId(player.id()));
    line.reset();
    EXPECT_FALSE(isOnline()) << "away from home a lost line ends the game";
}

TEST_F(Attacks, AStormCardBreaksTheProtectionOfARivalAndComesBackIfNobodyLands) {
    foe.mutable_base()->set_protected_until(server::unixTime() + 9 * 86'400);
    // Files an attack by the foe on the player, which makes him a rival. Without it the card would
    // be refused with 13; now only the card itself is lacking, which gives 12.
    server::fileBattle(player, server::battleBetween(foe, player, server::unixTime()));
    EXPECT_EQ(start(foe.id(), "costStrikecmd: true").errorid(), 12);

    server::putIntoBag(player, {10003, 2});
    const wire::RseAttack grant = start(foe.id(), "costStrikecmd: true");
    EXPECT_THAT(std::pair(grant.canattack(), grant.attackratio()), Pair(true, 100));
    // The card leaves the bag when the attack is granted, not when somebody lands, and so it has
    // to be given back at the end.
    EXPECT_EQ(server::itemCount(player, 10003), 1);
    finish(3);
    EXPECT_EQ(server::itemCount(player, 10003), 2);

    foe.mutable_base()->clear_protected_until();
    start(foe.id(), "costStrikecmd: true");
    finish(3);
    EXPECT_EQ(server::itemCount(player, 10003), 2) << "none was needed";
}

TEST_F(Attacks, ALightOneDoesNotShortenTheProtectionThatItsCardHasBroken) {
    const std::int64_t protectedUntil = server::unixTime() + 9 * server::secondsInADay;
    foe.mutable_base()->set_protected_until(protectedUntil);
    server::fileBattle(player, server::battleBetween(foe, player, server::unixTime()));
    server::putIntoBag(player, {10003, 1});
    ASSERT_TRUE(start(foe.id(), "costStrikecmd: true").canattack());
    land();
    report("damage: 30");
    finish(3);
    // After a heavy attack the base gets eight hours from now. Here that would cut nine days
    // short, so 30 damage has to leave the old date alone.
    EXPECT_EQ(foe.base().protected_until(), protectedUntil);
    EXPECT_EQ(player.exploit(), 0) << "only a base that falls brings honours";
}

TEST_F(Attacks, VengeanceCanBeTakenOnceForEachAttackSuffered) {
    const auto vengeanceLeft = [&] {
        return ask<wire::RseGet, wire::RceGet>("baseid: '0' type: 2 getid: '" + std::to_string(foe.id()) + "'")
            .bases(0)
            .retaliatecount();
    };
    // An attack made before any was suffered earns no credit: the two filed below still give two
    // acts of vengeance. With the three in the loop it makes four landings, which stays under the
    // daily five.
    start(foe.id());
    land();
    finish(3);
    EXPECT_THAT(std::pair(vengeanceLeft(), permission()), Pair(0, 1));
    for (int attack = 0; attack < 2; ++attack)
        server::fileBattle(player, server::battleBetween(foe, player, server::unixTime()));
    for (const int left : {2, 1, 0}) {
        // The count is read before each attack, so it falls 2, 1, 0 as the landed ones use it up.
        // The bonus of 100 ends with it, and the foe goes from 4 back to 1.
        EXPECT_THAT(std::pair(vengeanceLeft(), permission()), Pair(left, left > 0 ? 4 : 1));
        EXPECT_EQ(start(foe.id()).attackratio(), left > 0 ? 100 : 0);
        land();
        finish(3);
    }
}

TEST_F(Attacks, WithoutALandingAreNone) {
    server::fileBattle(player, server::battleBetween(foe, player, server::unixTime()));
    // Six rounds are one more than the daily limit, so the last start shows that attacks without a
    // landing are not counted.
    for (int attack = 0; attack < 6; ++attack) {
        EXPECT_EQ(start(foe.id()).attackratio(), 100) << "vengeance is not used up";
        report("type: 1 damage: 60"); // it is from an earlier fight
        EXPECT_EQ(finish(2).type(), 2);
    }
    EXPECT_GT(player.base().protected_until(), server::unixTime());
    EXPECT_EQ(player.exploit(), 0);
    EXPECT_EQ(player.war().bases_destroyed(), 0);
    // The one battle is the suffered attack filed at the top.
    EXPECT_THAT(player.war().battles(), SizeIs(1));
    EXPECT_THAT(foe.war().battles(), IsEmpty());
}

TEST_F(Attacks, OnlyThoseWhoAreLeftWithdraw) {
    const std::string landing = "type: 1 selfPrc { outArmy { id: 30000 health: 50 } }",
                      death = "selfPrc { outArmy { id: 30000 health: 0 deadtime: 12 } }";
    // Both courses land the same unit first. Reporting it ashore again must not make a second
    // withdrawal, and a unit that has died afterwards makes none.
    for (const auto& [course, withdrawals] : {std::pair{landing, 1}, {death, 0}}) {
        start(foe.id());
        report(landing);
        report(course);
        finish(3);
        // The newest battle stands last, so the reverse iterator picks the one just finished.
        const auto& events = player.war().battles().rbegin()->attacker().events();
        EXPECT_EQ(std::ranges::count(events, 2, &wire::FightEquip::showtype), withdrawals);
    }
}

TEST_F(Attacks, ALostLineClosesOneWithWhatWasReported) {
    start(foe.id());
    // No landing is reported, yet the battle gets filed: a fallen building is enough, where a mere
    // damage figure is not.
    report(centreFalls);
    server.dropLines();
    EXPECT_EQ(server::attackerOf(server, foe.id()), nullptr);
    EXPECT_FALSE(onDisk(player.id()).war().has_running());
    // A fifth of 10,000 less the tenth for tax is 1,800, on top of the 2,000 the player began
    // with.
    EXPECT_EQ(onDisk(player.id()).metal(), 3'800);
    EXPECT_THAT(onDisk(foe.id()).war().battles(), SizeIs(1));
}

TEST_F(Attacks, TheServerEndsOneThatLastsTooLong) {
    start(foe.id());
    land();
    const auto answers = listenFor<wire::RseAttack>();
    // Moves the beginning back instead of waiting. After two seconds the attack is 659 seconds old
    // and goes on; after four it is 661 and has been closed, without the client asking.
    player.mutable_war()->mutable_running()->mutable_battle()->set_began(server::unixTime() - 657);
    wait(2s);
    EXPECT_THAT(*answers, IsEmpty());
    wait(2s);
    ASSERT_THAT(*answers, SizeIs(1));
    EXPECT_EQ(answers->front().type(), 5);
    EXPECT_THAT(foe.war().battles(), SizeIs(1));
}

TEST_F(Attacks, ACommanderKeepsTheDamageUntilTheProtectionEnds) {
    server::Player& commander = server.change(server::commanderId(3));
    const std::int64_t metal = commander.metal();
    ASSERT_TRUE(start(commander.id()).canattack());
    // Looked up by its type, since a commander's base need not number its buildings as the starter
    // base does.
    const int centre = server::findBuilding(commander, BuildingType::CommandCentre)->id();
    report("damage: 30 enemyPrc { build { id: " + std::to_string(centre) + " hp: 0 } }");
    finish(3);
    EXPECT_EQ(onDisk(commander.id()).metal(), metal - metal / 5);
    EXPECT_EQ(start(commander.id()).errorid(), 6);

    // An hour on the commander can be attacked again, and by then the stock is full and the
    // building whole. A building without a health value is undamaged.
    platform::Clock::setDate(platform::Clock::date() + 1h);
    EXPECT_TRUE(start(commander.id()).canattack());
    EXPECT_EQ(commander.metal(), metal);
    EXPECT_FALSE(server::findBuilding(commander, centre)->has_health());
}

TEST_F(Attacks, AComputerBaseIsMadeAnewAndItsFeatureHearsOfItsFall) {
    constexpr int outpost = 7'777;
    // Static, so that the hooks can write to it without capturing anything.
    static std::vector<std::tuple<std::int64_t, int, int, bool>> outcomes;
    server.answers().hook(
        {.computerBase = [](server::Server&, const server::Player&, std::int64_t id) -> std::optional<server::Player> {
             server::Player owner;
             server::addBuilding(owner, BuildingType::CommandCentre, {}, 1);
             owner.set_metal(1'000'000);
             return id == outpost ? std::optional(owner) : std::nullopt;
         },
         .attackEnded =
             [](server::Server&, const server::Outcome& outcome, wire::RseAttack&) {
                 outcomes.emplace_back(outcome.baseId, outcome.damage, outcome.destroyed, outcome.hasFallen);
             }});

    const std::string halfInRuins = "damage: 45";
    // The base is said to be at 45 damage when the attack starts. The first round reports the same
    // 45 and has achieved nothing, whatever finish(2) claims. The second reaches 60, of which 15
    // are its own.
    EXPECT_EQ(start(outpost, halfInRuins).tax(), 0);
    report(halfInRuins);
    finish(2);
    start(outpost, halfInRuins);
    report(centreFalls);
    finish(2);
    EXPECT_THAT(outcomes, ElementsAre(FieldsAre(outpost, 0, 0, false), FieldsAre(outpost, 60, 15, true)))
        << "a win must have been reported, and only what it has destroyed counts";
    EXPECT_EQ(player.metal(), server::storageCaps(player).metal) << "what the stores have no room for is lost";
    EXPECT_GT(player.base().protected_until(), server::unixTime());
    EXPECT_THAT(player.war().battles(), IsEmpty());
    // The hook makes the base afresh for each look, so the stock is whole again although the
    // centre has just been looted.
    EXPECT_EQ(scout(outpost).rescur(0), "1000000");
}

TEST_F(Attacks, AStageOfAnArmyGroupCountsForTheTurnInWhichItsBattleBegan) {
    constexpr std::int64_t turn = 3 * server::secondsInADay, groups = 4, firstOfFirst = 3101, firstOfSecond = 3201;
    constexpr int itsEventIsOver = 19;
    // Rounds up to the next full cycle and adds one turn, so the moment always lies ahead. A cycle
    // is 4 * 259,200 = 1,036,800 seconds; at 1,500,000 the next one begins at 2,073,600 and its
    // first turn ends at 2,332,800.
    const std::int64_t endOfFirst = (server::unixTime() / (groups * turn) + 1) * groups * turn + turn;
    const auto setClockTo = [](std::int64_t moment) {
        platform::Clock::setDate(std::chrono::sys_seconds(std::chrono::seconds(moment)));
    };
    // Begins six seconds before the turn ends and reports two seconds after it, so the battle
    // spans the change of groups.
    setClockTo(endOfFirst - 6);
    ASSERT_TRUE(start(firstOfFirst).canattack());
    setClockTo(endOfFirst + 2);
    report("damage: 100");
    // Read after the report, so the difference is only what closing the attack pays.
    const std::int64_t metal = player.metal();
    finish(2);
    EXPECT_GE(player.metal(), metal + 10'000);

    ASSERT_TRUE(start(firstOfSecond).canattack()) << "the next group has lost nothing yet";
    report("damage: 99");
    finish(2);
    EXPECT_NE(session().goTo(firstOfSecond), nullptr) << "one that still stands in part is not won";
    // Scouted while the second group's turn still runs, asked for after it is over. The request
    // goes without a new look, so the refusal has to come from the attack itself.
    setClockTo(endOfFirst + turn - 6);
    scout(firstOfSecond);
    setClockTo(endOfFirst + turn + 100);
    const auto refusal = ask<wire::RseAttack, wire::RceAttack>(baseId(firstOfSecond) + "type: 1");
    EXPECT_THAT(std::tuple(refusal.canattack(), refusal.errorid()), FieldsAre(false, itsEventIsOver));
}

TEST_F(Attacks, TheProgressAtWhichReinforcementsCameIsKept) {
    ask<wire::RseSetReinforce, wire::RceSetReinforce>("id: 3");
    EXPECT_EQ((ask<wire::RseGetReinforce, wire::RceGetReinforce>().id()), 3);
}

TEST(Remains, AreThoseOfTheLastFiftyWhoFell) {
    server::Base battlefield;
    server::Soldier rifleman;
    rifleman.set_type(UnitTypes::UNIT_FOOT_RIFLE);
    // Each fallen soldier carries his number as position. Of 0 to 59 the first ten are dropped, so
    // the oldest that is left has 10.
    for (int number = 0; number < 60; ++number)
        server::leaveRemains(battlefield, rifleman, make<wire::Army>("Y: 0 X: " + std::to_string(number)));
    ASSERT_THAT(battlefield.remains(), SizeIs(50));
    EXPECT_EQ(battlefield.remains(0).x(), 10);
}

TEST(AttacksAcrossRuns, OneThatTheProgramDiedInIsClosedAtTheNextLogin) {
    constexpr std::int64_t target = server::commanderId(3);
    harness::inEarlierRun([] {
        Game game;
        game.startSession();
        // The attack is begun within change() and never ended, so the earlier run leaves it open
        // in the records.
        game.session().change([&] {
            // beginAttack() is given no target; it takes the base at which the session stands.
            game.session().goTo(target);
            ASSERT_EQ(beginAttack(game.session(), server::StormCard::No), AttackRefusal::None);
            followReport(game.session(), make<wire::RceBattleModif>("damage: 5 enemyPrc { build { id: 0 hp: 0 } }"));
        });
    });
    Game game;
    // Logging in is what closes the attack: the damage reported before stays, the battle is filed
    // and nobody is left as attacker.
    game.startSession();
    const server::Player& commander = *game.server.players().find(target);
    EXPECT_TRUE(server::isInRuins(commander.base().buildings(0)));
    EXPECT_THAT(commander.war().battles(), SizeIs(1));
    EXPECT_EQ(server::attackerOf(game.server, target), nullptr);
}

TEST(AttacksAcrossRuns, ADefenderWhoComesHomeEndsOneAndFindsTheDamageAndTheAlert) {
    harness::inEarlierRun([] { Game().startSession(); });
    Game game;
    // Picked before Erwin is created, so that the first record cannot be his.
    server::Player& defender = game.server.change(game.server.players().all().begin()->first);
    server::Player& attacker = game.server.players().create("Erwin");
    server::Battle& battle = *attacker.mutable_war()->mutable_running()->mutable_battle();
    battle = server::battleBetween(attacker, defender, server::unixTime());
    // The battle is written by hand, so the landing has to be noted as well; an attack without one
    // would be dropped instead of filed.
    server::note(*battle.mutable_attacker(), {.event = server::BattleEvent::UnitsSent});
    // The damage is set directly as no report is sent, and it is what makes the base count as
    // harmed on arrival.
    server::findBuilding(defender, 0)->set_health(1);

    game.enterBase();
    EXPECT_FALSE(attacker.war().has_running());
    ASSERT_THAT(BASE::_attackerArray, SizeIs(1));
    EXPECT_EQ(BASE::_attackerArray[0].name, "Erwin");
    EXPECT_TRUE(POPUPS::_open);
    EXPECT_FALSE(BASE::IsUnharmed());
}

} // namespace
