// The weapons and techs of the veteran and of the prepared commanders.

#include "server/prepared/Arsenals.h"

#include "server/Tables.h"
#include "server/Time.h"
#include "server/weapons/Arsenal.h"

namespace server {
namespace {

/// Signets have no quality: their level stands for it.
struct Grade {
    int quality = 1;
    int level = 1;
};

/// The groups of a kind are taken in turn, so any number will do.
Weapon& addGraded(Player& player, WeaponKind kind, int number, Grade grade) {
    std::vector<const WeaponRow*> rows = weaponTables().rowsOf(kind);
    std::erase_if(rows, [&](const WeaponRow* row) {
        return (kind == WeaponKind::Signet ? row->level : row->quality) != grade.quality;
    });
    std::ranges::sort(rows, {}, &WeaponRow::group);
    // At least one row must be left, since their number is the divisor. With five rows, number 7
    // takes the third.
    const WeaponRow& row = *rows.at(number % rows.size());
    Weapon& weapon = addWeapon(player, row);
    // Experience is given as the difference to what the level asks for, so the weapon lands on
    // that level whatever it began with. A signet got its level with its row.
    if (kind != WeaponKind::Signet)
        gainExperience(weapon, weaponTables().getExpByLevel(row, grade.level) - weapon.exp());
    return weapon;
}

void fillLineUps(Player& player, int emptySlots, const std::function<Grade(int slot)>& gradeFor) {
    for (const WeaponKind kind : weaponKinds) {
        const WeaponRules& rules = WeaponRules::of(kind);
        for (int position = rules.firstPosition; position <= rules.lastPosition; ++position) {
            // If `emptySlots` is as large as the number of slots, nothing is added. The slot also
            // serves as the number of the group, so neighbouring slots get different rows as long
            // as there are enough.
            for (int slot = 0; slot < rules.slotsAt(weaponCentreLevel(player)) - emptySlots; ++slot)
                addGraded(player, kind, slot, gradeFor(slot)).set_position(position);
        }
    }
}

} // namespace

void armCommander(Player& commander) {
    constexpr int levelsForEachGrade = 12, levelsForEachTech = 10;
    // Cleared before the check, so a commander who has no weapon centre ends with an empty
    // arsenal, and arming him twice does not pile up weapons.
    commander.clear_arsenal();
    if (weaponCentreLevel(commander) == 0)
        return;
    // Level 30 gives grade 2; level 5 would give 0 and is raised to 1. The battle techs below have
    // no such floor: level 30 gives 3, level 5 gives 0.
    const int grade = std::clamp(commander.level() / levelsForEachGrade, 1, topQuality);
    fillLineUps(commander, 2, [grade](int) { return Grade{grade, grade}; });
    for (const TechRow& tech : table<TechBattleData>().rows())
        (*commander.mutable_arsenal()->mutable_tech_levels())[tech.ID] = commander.level() / levelsForEachTech;
}

/// Each line-up has a slot or two to fill, and each bag a second page.
void giveVeteranArsenal(Player& player) {
    // Slots 0 and 1 get quality 4 at level 5, slots 2 and 3 quality 3 at level 4.
    fillLineUps(player, 2, [](int slot) { return Grade{4 - slot / 2, 5 - slot / 2}; });
    constexpr Grade inBag[] = {{5, 1}, {4, 3}, {4, 1}, {3, 2}, {3, 1}, {3, 1}, {2, 2},
                               {2, 1}, {2, 1}, {1, 3}, {1, 1}, {1, 1}, {1, 1}};
    for (const WeaponKind kind : weaponKinds) {
        // These get no position, which is what sets them apart from the line-ups.
        for (int number = 6; const Grade grade : inBag)
            addGraded(player, kind, number++, grade);
    }

    Arsenal& arsenal = *player.mutable_arsenal();
    arsenal.set_explored_on(dayOf(unixTime()));
    arsenal.set_explored_that_day(2);
    arsenal.set_explored_the_day_before(15);
    const WeaponSearchSceneData& free = weaponTables().scenes().front();
    (*arsenal.mutable_free_again_at())[free.id] = unixTime() + free.reloadTime * 3 / 2;

    constexpr int battleLevels[] = {4, 2, 1, 0, 3, 9, 10, 2}, productionLevels[] = {5, 2, 1, 0, 3};
    // The levels repeat after eight techs, so the table may have any number of rows.
    for (std::size_t place = 0; const TechRow& tech : table<TechBattleData>().rows())
        (*arsenal.mutable_tech_levels())[tech.ID] = battleLevels[place++ % std::size(battleLevels)];
    // Here the levels are not repeated: the first five rows get one each, and a shorter table
    // makes `at` throw.
    for (std::size_t place = 0; const int level : productionLevels)
        (*arsenal.mutable_tech_levels())[table<TechProduceData>().rows().at(place++).ID] = level;
}

} // namespace server
