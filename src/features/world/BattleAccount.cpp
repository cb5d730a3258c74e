/*
 * Puts the two event lists of a battle into words: the losses of each side, and one course in
 * which both lists are merged by time. Losses are added up per unit type, while the course words
 * each event on its own. Who reads affects only the course, where it decides which side is named
 * as the reader's own.
 */
#include "features/world/BattleAccount.h"

#include "battle.pb.h"
#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitsStats.h"
#include "buildings/Buildings.h"
#include "buildings/rules/BuildingCatalogue.h"
#include "core/text/Locales.h"
#include "net/WireList.h"

#include <algorithm>
#include <map>

namespace {

/// `showtype` of an event.
enum EventKind { UnitsLost = 0, BuildingLost = 1, Retreat = 2, FirstDirection = 3, OtherUnitsLost = 11 };

constexpr std::string_view _directionsText[] = {"north_dir", "northeast_dir", "east_dir", "southeast_dir",
                                                "south_dir", "southwest_dir", "west_dir", "northwest_dir"};

bool isLossOfUnits(const wire::FightEquip& event) {
    return event.showtype() == UnitsLost || event.showtype() == OtherUnitsLost;
}

// Adds up the losses per type before wording them, so events of 3 and 4 units of one type give a
// single piece with 7. The map also orders the pieces by type number.
std::string lossesIn(const WireList<wire::FightEquip>& events) {
    std::map<int, std::int64_t> lostByType;
    for (const wire::FightEquip& event : events) {
        // Types without unit data are left out here, and the loop below relies on that when it
        // dereferences `dataOf`.
        if (isLossOfUnits(event) && Units::dataOf(event.type()))
            lostByType[event.type()] += event.num();
    }
    std::string pieces;
    for (const auto& [type, count] : lostByType)
        pieces += Locales::Get("battleAttack_0", positional(Units::dataOf(type)->name, count));
    return Locales::Get("lostArms", positional(pieces.empty() ? Locales::Get("no_lose") : pieces));
}

std::string lostBuildingText(const wire::FightEquip& event) {
    const auto type = BuildingType(event.type());
    if (type == BuildingType::Wall || !BuildingCatalogue::find(type))
        return {};
    // For a mine the level selects its kind, counted from 1: level 1 reads "mine0_name". A count
    // below 1 is told as 1.
    if (type == BuildingType::Mine) {
        const std::string kind = Locales::getMineData("mine" + std::to_string(event.level() - 1LL) + "_name");
        return Locales::Get("battleAttack_4", positional(std::max(event.num(), 1), kind));
    }
    if (event.level() <= 0) // it was still under construction
        return Locales::Get("battleAttack_2", positional(1, Buildings::nameOf(type)));
    return Locales::Get("battleAttack_3", positional(event.level(), Buildings::nameOf(type)));
}

std::string happeningIn(const wire::FightEquip& event) {
    // Buildings must be handled first, because their type number belongs to another catalogue than
    // the units looked up below.
    if (event.showtype() == BuildingLost)
        return lostBuildingText(event);
    const Obj_unitData* unit = Units::dataOf(event.type());
    if (!unit)
        return {};
    if (isLossOfUnits(event))
        return Locales::Get("battleAttack_2", positional(event.num(), unit->name));
    // Keeps the index below within the eight directions: kinds 3 to 10 become 0 to 7, so kind 5
    // reads "east_dir".
    if (event.showtype() < FirstDirection || event.showtype() >= FirstDirection + std::ssize(_directionsText))
        return {};
    const std::string direction = Locales::Get(_directionsText[event.showtype() - FirstDirection]);
    return Locales::Get("battleAttack_1", positional(event.num(), unit->name, direction));
}

std::string momentOf(const wire::FightEquip& event) {
    constexpr int lastOfTwoDigits = 99;
    // A tab follows from 100 on; 99 still goes without.
    return Locales::Get("battleTime", positional(event.time())) + (event.time() > lastOfTwoDigits ? "\t" : "");
}

/// Empty for a wall, and for what the catalogues do not know.
std::string showBattleInfo(const wire::FightEquip& event) {
    const std::string happening = happeningIn(event);
    return happening.empty() ? "" : momentOf(event) + happening;
}

std::string sideName(bool isReaders) {
    return isReaders ? Locales::Get("zhanbao_wojun") : Locales::Get("zhanbao_dijun");
}

/// An event of which there is nothing to say still names its side. Only an attacker can retreat, and that always ends
/// the account.
std::string courseOf(const wire::RseFightEquipReprot& events, bool myAttack) {
    // A multimap keeps lines of equal time in the order they were added, so the attacker's events
    // stand before the defender's at the same moment.
    std::multimap<int, std::string> linesByTime;
    std::string closingLine;
    const auto addSide = [&](const WireList<wire::FightEquip>& side, bool isReaders) {
        for (const wire::FightEquip& event : side) {
            // A retreat stays out of the sorted lines, so it closes the account whatever its time.
            // If there are several, the last one read remains. `myAttack` names the attacker in
            // either list.
            if (event.showtype() == Retreat)
                closingLine = momentOf(event) + Locales::Get("battleChetui", {{"v8", sideName(myAttack)}});
            else
                linesByTime.emplace(event.time(),
                                    Locales::Get(isReaders ? "attackMinute" : "defenseMinute",
                                                 {{"v1", showBattleInfo(event)}, {"v8", sideName(isReaders)}}));
        }
    };
    addSide(events.equiplistattack(), myAttack);
    addSide(events.equiplistdefine(), !myAttack);

    std::string account;
    for (const auto& [time, line] : linesByTime)
        account += line;
    account += closingLine;
    return Locales::Get("battleMinuteAll", positional(account.empty() ? Locales::Get("no_lose") : account));
}

} // namespace

BattleAccount::BattleAccount(const wire::RseFightEquipReprot& events, Reader reader)
    : attackerLosses(lossesIn(events.equiplistattack())), defenderLosses(lossesIn(events.equiplistdefine())),
      course(courseOf(events, reader == Reader::Attacker)) {}
