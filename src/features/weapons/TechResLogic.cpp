/*
 * Joins one row of the tech tables with the own player's level in it, and turns both into texts
 * and into the answer whether a level can be reached. The conditions come from the row itself,
 * which is handed the player's rank and a way to look up researched levels. The same obstacles
 * decide `checkIfCanUpgrade` and fill `getUpgradeCondition`, so the two agree.
 */
#include "features/weapons/TechResLogic.h"

#include "battle/army/Academy.h"
#include "core/global/Formats.h"
#include "core/global/Player.h"
#include "core/text/Locales.h"
#include "features/ranks/RankRecords.h"
#include "features/weapons/TechSystem.h"
#include "features/weapons/WeaponTexts.h"
#include "platform/foundation/Numbers.h"

namespace {

std::string nameOfUnitType(int type) {
    return Locales::getUnitsInfo("unit" + std::to_string(type) + "_name");
}

} // namespace

// The level is read once, here. An object that outlives an upgrade still tells the old level, so
// make a new one after `TechSystem::upgraded`. The row is held by reference and must outlive the
// object.
TechResLogic::TechResLogic(const TechRow& tech)
    : _tech(tech), _level(TechSystem::getInstance().getTechLevel(BASE::_loginID, tech.ID)) {}

std::string TechResLogic::getUpgradeCondition(int level) const {
    // Both obstacles can stand at once, and each gives a line that ends in a line break. The text
    // is empty if nothing stands in the way.
    const TechRow::Obstacles obstacles = obstaclesTo(level);
    std::string lines;
    if (obstacles.rank) {
        const std::string rank = Locales::Get("military_rank_name_" + std::to_string(_tech.getNeedRankLevel(level)));
        lines += Locales::Get("tech_needRank", positional(rank)) + "\n";
    }
    if (obstacles.research) {
        lines += Locales::Get("tech_needArmy", {{"unitName", nameOfUnitType(_tech.getNeedArmyType(level))},
                                                {"unitLevel", _tech.getNeedArmyLevel(level)}}) +
                 "\n";
    }
    return lines;
}

std::string TechResLogic::name() const {
    // For a production tech `addType` is the unit type it works on, so it bears that unit's name.
    return _tech.group == TechRow::Production ? nameOfUnitType(_tech.addType)
                                              : Locales::Get("tech_name_" + std::to_string(_tech.ID));
}

std::string TechResLogic::getAddDesc(int level) const {
    if (level <= 0)
        return {};
    // Callers may ask for the level after the last; the cap makes that describe the last one.
    const double value = _tech.getAddValue(std::min(level, _tech.maxLevel));
    // Battle techs are kept in hundredths of a percent, so 1250 is shown as 12.5. Production
    // values are a time instead.
    if (_tech.group != TechRow::Production)
        return Locales::Get("tech_desc_" + std::to_string(_tech.ID),
                            positional(WeaponTexts::withTwoDecimals(value / 100)));
    return Locales::Get("tech_desc_produce",
                        {{"unitName", name()}, {"time", GLOBAL::ToTime(platform::wholePart(value), {.brief = true})}});
}

std::string TechResLogic::getTotalDesc(int level) const {
    std::string lines = getAddDesc(level);
    if (const int metal = _tech.getExtraMedal(std::min(level, _tech.maxLevel)); metal > 0)
        lines += "\n" + Locales::Get("tech_extraMedal", positional(metal));
    if (const int oil = _tech.getExtraOil(std::min(level, _tech.maxLevel)); oil > 0)
        lines += "\n" + Locales::Get("tech_extraOil", positional(oil));
    return lines;
}

TechRow::Obstacles TechResLogic::obstaclesTo(int level) const {
    return _tech.obstaclesTo(level, MilitaryRankManager::ownRank(), Academy::levelOf);
}
