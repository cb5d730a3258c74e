/*
 * Keeps the tech levels of the players and derives from them the damage bonuses in battle and the
 * changes to unit production. Levels come in whole with `processTechData` or rise by one with
 * `upgradeTech`; both end in `putIntoForce`, which drops the cached bonuses and has the dependent
 * properties worked out again. Table rows are found by ID, or by type and group, and a level is
 * stored under the row's ID. The battle path runs from `getAddAblityResult` through the cache to
 * `netBonus`, which weighs both sides against each other.
 */
#include "features/weapons/TechSystem.h"

#include "core/global/Modes.h"
#include "core/global/Player.h"
#include "core/rules/Values.h"
#include "core/tables/AssetManager.h"
#include "core/util/ByPlayer.h"
#include "features/BonusOwner.h"
#include "features/generals/AllTechLogic.h"
#include "features/weapons/rules/Techs.h"
#include "ui/WindowManager.h"
#include "weapons.pb.h"

namespace {

ByPlayer<std::map<int, int>> techInfoMap; ///< levels by tech

} // namespace

TechSystem& TechSystem::getInstance() {
    static TechSystem instance;
    return instance;
}

void TechSystem::processTechData(const std::string& playerId, const wire::Tech& levels) {
    // The old levels are thrown away first, so a tech that the message leaves out counts as level
    // 0 afterwards. If a tech is listed twice, `emplace` keeps the first.
    std::map<int, int>& known = techInfoMap[playerId] = {};
    for (const wire::TechInfo& tech : levels.techinfo())
        known.emplace(tech.type(), soundCount(tech.lv()));
    putIntoForce();
}

int TechSystem::getTechLevel(const std::string& playerId, int techId) const {
    const std::map<int, int>& levels = techInfoMap.of(playerId);
    const auto level = levels.find(techId);
    return level == levels.end() ? 0 : level->second;
}

// ---- In battle ----

double TechSystem::getAddAblityResult(Tech type, double value, Side side) {
    // The key holds type and side but no player. When other players take the two sides, the cache
    // must be cleared, or the bonuses of the previous ones stay in use.
    const auto [bonus, isNew] = _techAbilityCache.try_emplace({type, side});
    if (isNew)
        bonus->second = netBonus(type, side);
    // The bonus is in hundredths of a percent: a damage of 200 with a net bonus of 1500 gives 30
    // to add.
    return value * bonus->second / 10'000;
}

double TechSystem::netBonus(Tech type, Side side) const {
    const Side opponent = side == Side::Attacker ? Side::Defender : Side::Attacker;
    // Unit attack is not reduced by the other side. For the other types the opponent's value is
    // taken off: 1000 of one's own against 1500 gives -500, which turns a damage of 200 into an
    // addition of -10.
    const double lost = type == TECH_UNIT_ATTACK ? 0 : getAddValue(type, bonusOwner(opponent), opponent);
    return getAddValue(type, bonusOwner(side), side) - lost;
}

double TechSystem::getAddValueByTypeAndLevel(int type, int group, int level) const {
    const TechRow* tech = getTechDataByType(type, group);
    return tech ? tech->getAddValue(level) : 0;
}

double TechSystem::getAddValue(Tech type, const std::string& playerId, Side side) const {
    const int group = side == Side::Attacker ? TechRow::Attacking : TechRow::Defending;
    // One type can have a row for attacking and another for defending, each with its own ID and so
    // its own level. The side decides which one counts.
    const TechRow* tech = getTechDataByType(type, group);
    return tech ? getAddValueByTypeAndLevel(type, group, getTechLevel(playerId, tech->ID)) : 0;
}

// ---- In production ----

int TechSystem::getProduceUnitTimeLess(int unitType) const {
    return changeFor(unitType).secondsSaved;
}

int TechSystem::getProduceUnitExtraMedal(int unitType) const {
    return changeFor(unitType).extraMetal;
}

int TechSystem::getProduceUnitExtraOil(int unitType) const {
    return changeFor(unitType).extraOil;
}

ProductionChange TechSystem::changeFor(int unitType) const {
    return productionChange(AssetManager::table<TechProduceData>(), unitType,
                            [this](int techId) { return getTechLevel(BASE::_loginID, techId); });
}

// ---- Raising a level ----

void TechSystem::showTechWindow() {
    if (isHome())
        WindowManager::getInstance().openWindow(WindowManager::TECH_WINDOW);
}

std::vector<const TechRow*> TechSystem::getTechDatasByGroup(int group) const {
    std::vector<const TechRow*> techs;
    // Generic because the two tables are of different types. The pointers lead to the rows in the
    // table itself, not to copies.
    const auto takeFrom = [&](const auto& table) {
        for (const TechRow& tech : table.rows()) {
            if (tech.group == group)
                techs.push_back(&tech);
        }
    };
    if (group == TechRow::Production)
        takeFrom(AssetManager::table<TechProduceData>());
    else
        takeFrom(AssetManager::table<TechBattleData>());
    return techs;
}

const TechRow* TechSystem::getTechDataByID(int techId) const {
    for (const int group : {TechRow::Attacking, TechRow::Defending, TechRow::Production}) {
        for (const TechRow* tech : getTechDatasByGroup(group)) {
            if (tech->ID == techId)
                return tech;
        }
    }
    return nullptr;
}

const TechRow* TechSystem::getTechDataByType(int type, int group) const {
    const std::vector<const TechRow*> techs = getTechDatasByGroup(group);
    const auto tech = std::ranges::find(techs, type, &TechRow::addType);
    return tech == techs.end() ? nullptr : *tech;
}

const TechRow* TechSystem::getProduceDataByUnitType(int unitType) const {
    return getTechDataByType(unitType, TechRow::Production);
}

void TechSystem::upgradeTech(int techId) {
    // A tech without an entry starts from 0 here, so its first upgrade makes it level 1.
    ++techInfoMap[BASE::_loginID][techId];
    putIntoForce();
    // Told last, so that listeners already find the new level and an empty cache.
    dispatchEvent(upgraded);
}

void TechSystem::putIntoForce() {
    clearTechAbilityCache();
    AllTechLogic::updateBufProperties();
}
