// What is told of past battles: the alert at the defender's next load, the list of reports, and the events of one.

#include "base.pb.h"
#include "battle.pb.h"
#include "battle/rules/Compass.h"
#include "battle/rules/UnitTypes.h"
#include "buildings/rules/BuildingType.h"
#include "server/Server.h"
#include "server/Time.h"
#include "server/attacks/Battles.h"
#include "server/prepared/Commanders.h"

namespace server {
namespace {

// Sent to the client as the type of a report, so the numbers are part of the protocol.
enum SideInReport { AsAttacker = 1, AsDefender = 2 };

// Changes the viewer's own file while it answers, which is why visits to other bases are turned
// away first.
void alertDefender(const Load& load, wire::RseLoad& answer) {
    if (!load.isOwnBase() || !load.viewer.has_war())
        return;
    for (Battle& battle : *load.viewer.mutable_war()->mutable_battles()) {
        if (!battle.is_news())
            continue;
        // Cleared as it is told, so the next load does not repeat the alert.
        battle.clear_is_news();
        wire::UserLoginReport& alert = *answer.add_attacks();
        alert.set_userid(std::to_string(battle.attacker().id()));
        alert.set_name(battle.attacker().name());
        alert.set_picsquare(battle.attacker().picture());
        alert.set_starttime(static_cast<std::int32_t>(battle.began()));
        // The defender's side adds up the loot before tax, so this is the full loss and not what
        // the attacker gained.
        alert.set_r1(static_cast<std::int32_t>(battle.defender().metal()));
        alert.set_r2(static_cast<std::int32_t>(battle.defender().oil()));
        alert.set_isstrike(battle.is_storm());
    }
}

wire::FightReport reportOf(const Battle& battle, const Player& reader) {
    const Party &attacker = battle.attacker(), &defender = battle.defender();
    // Whoever is not the attacker is taken for the defender, so the battle has to come from the
    // reader's own file.
    const bool hasAttacked = attacker.id() == reader.id();
    // The sums of the two sides can differ: in a fought battle the attacker's is what was left
    // after tax.
    const Party& own = hasAttacked ? attacker : defender;
    wire::FightReport report;
    report.set_type(hasAttacked ? AsAttacker : AsDefender);
    report.set_attacktime(static_cast<std::int32_t>(battle.began()));
    report.set_r1(std::to_string(own.metal()));
    report.set_r2(std::to_string(own.oil()));

    report.set_attackid(std::to_string(attacker.id()));
    report.set_attackname(attacker.name());
    report.set_attacklevel(attacker.level());
    report.set_attackpicsquare(attacker.picture());

    report.set_recoveryid(std::to_string(defender.id()));
    report.set_defencename(defender.name());
    report.set_defencelevel(defender.level());
    report.set_defencepicsquare(defender.picture());
    return report;
}

void listReports(Session& session, const wire::RceFightReprot&) {
    const Player& player = session.player();
    wire::RseFightReprot answer;
    answer.set_destroytime(player.war().bases_destroyed());
    for (const Battle& battle : player.war().battles())
        *answer.add_fightlist() = reportOf(battle, player);
    session.send(answer);
}

/// A battle that is not on the player's file has no events.
void tellEvents(Session& session, const wire::RceFightEquipReprot& request) {
    wire::RseFightEquipReprot answer;
    answer.set_begintime(request.begintime());
    answer.set_attackid(request.attackid());
    answer.set_recoveryid(request.recoveryid());
    for (const Battle& battle : session.player().war().battles()) {
        // A battle has no id of its own here, so its start and both players together pick it out.
        // The ids are compared as text, as the request carries them; one that is no number just
        // matches nothing.
        if (battle.began() == request.begintime() && std::to_string(battle.attacker().id()) == request.attackid() &&
            std::to_string(battle.defender().id()) == request.recoveryid()) {
            *answer.mutable_equiplistattack() = battle.attacker().events();
            *answer.mutable_equiplistdefine() = battle.defender().events();
        }
    }
    session.send(answer);
}

// ---- The veteran's last battles ----

struct PastBattle {
    int hoursAgo;
    int commander;
    SideInReport side;
    std::int64_t metal, oil;
};

// Keep these from the oldest to the newest, since they are filed in this order and the count of
// unanswered attacks follows it. Commander 78 attacks 52 hours ago and is answered 47 hours ago,
// which leaves no vengeance, while 74 and 81 leave one each.
constexpr PastBattle veteranBattles[] = {
    {70, 71, AsAttacker, 1'840'200, 1'322'750}, {52, 78, AsDefender, 912'400, 1'105'300},
    {47, 78, AsAttacker, 2'210'900, 1'976'100}, {29, 74, AsDefender, 143'800, 96'500},
    {21, 69, AsAttacker, 1'204'600, 1'530'050}, {9, 81, AsDefender, 655'250, 471'900},
};

/// The greater the loot, the further the attackers have come.
void retell(Battle& battle, const PastBattle& past) {
    using enum BattleEvent;
    using enum UnitTypes::Type;
    // A loot of 143'800 makes one ruin and 2'210'900 makes six, which is the whole list of ruins.
    // From 2'400'000 on a seventh would be read past its end, so a richer battle needs a longer
    // list.
    constexpr std::int64_t metalForEachRuin = 400'000;
    constexpr int secondsToFirstRuin = 24, secondsForEachRuin = 19, levelOfRuins = 8;
    constexpr BuildingType ruins[] = {BuildingType::OilPump, BuildingType::MetalFactory, BuildingType::GunTurret,
                                      BuildingType::Mortar,  BuildingType::MetalStorage, BuildingType::OilStorage};
    Party &attacker = *battle.mutable_attacker(), &defender = *battle.mutable_defender();
    // Taken from the hours instead of chance, so a battle is told the same way each time. 70 hours
    // give 2, and with it 6 tanks and 10 RPG soldiers.
    const int spread = past.hoursAgo % 4;
    const BattleEvent landing = sentFrom(northInMessages + past.hoursAgo % compassPoints);
    note(attacker, {.event = landing, .type = UNIT_VEHICLE_TANK2, .count = 4 + spread});
    note(attacker, {.event = landing, .type = UNIT_FOOT_RPG, .count = 12 - spread});
    note(defender, {.event = UnitsLost, .second = 14 + spread, .type = UNIT_FOOT_RIFLE, .count = 2 + spread});
    // No more may fall than have landed: the widest spread, 3, lands 9 of this type and loses 8.
    note(attacker, {.event = UnitsLost, .second = 31 + spread, .type = UNIT_FOOT_RPG, .count = 5 + spread});
    for (int n = 0; n <= past.metal / metalForEachRuin; ++n)
        note(defender, {BuildingLost, secondsToFirstRuin + n * secondsForEachRuin, numberOf(ruins[n]), levelOfRuins});
    // Has to come last, as it takes the time of the latest event. The battle of 70 hours ago has
    // five ruins, the last at 24 + 4 * 19 = 100, so the attackers leave in second 100. As 16 units
    // land and at most 8 fall, there is a withdrawal in each of these battles.
    noteWithdrawal(battle);
}

} // namespace

void giveVeteranBattles(Player& veteran) {
    // Totals of a whole career, set apart from the few battles filed below.
    constexpr int attacksMade = 412, basesDestroyed = 287;
    veteran.mutable_war()->set_attacks_made(attacksMade);
    veteran.mutable_war()->set_bases_destroyed(basesDestroyed);
    for (const PastBattle& past : veteranBattles) {
        const Player other = commanderWithoutBase(commanderId(past.commander));
        // Counted back from now, so the battles look recent whenever the veteran is made.
        const std::int64_t began = unixTime() - past.hoursAgo * secondsInAnHour;
        Battle battle =
            past.side == AsAttacker ? battleBetween(veteran, other, began) : battleBetween(other, veteran, began);
        // Both sides get the same sums, so no tax shows in these reports.
        for (Party* side : {battle.mutable_attacker(), battle.mutable_defender()}) {
            side->set_metal(past.metal);
            side->set_oil(past.oil);
        }
        retell(battle, past);
        // The battle is not marked as news, so the next load raises no alert for it.
        fileBattle(veteran, battle);
    }
}

void addFightReportAnswers(Answers& answers) {
    answers.add(listReports, tellEvents);
    answers.hook({.load = alertDefender});
}

} // namespace server
