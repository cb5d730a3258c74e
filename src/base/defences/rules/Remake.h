#pragma once

#include "buildings/rules/BuildingType.h"
#include "core/rules/Table.h"

/// One remake level of the mortar tower: what an attempt at it needs and costs, and what it brings.
struct AigoChangeData {
    BuildingType buildId = BuildingType::None;
    int level = 0;
    int reqBuildLevel = 0;
    int reqJunXianLv = 0; ///< the lowest military rank
    int airDamage = 0;    ///< of one shot
    int sucess = 0;       ///< the chance of an attempt, in percent
    bool canFail = false; ///< a failed attempt takes a level away
    int costJunGong = 0;  ///< exploit
    int costCredit = 0;
    int succId = 0;          ///< which text describes the chance
    std::string rebuildCost; ///< the price in credits, as some editions must word it

    static constexpr std::string_view table = "AigoChangeData";
    static Columns<AigoChangeData> columns();
};

/// Remaking a mortar tower, one level at a time, so that it can fire at aircraft.
namespace remake {

using Levels = Table<AigoChangeData>;

/// `type` of the request.
enum class Currency { Exploit, Credits };

/// `err` of the answer. Each has the text "aigo_change_err_" and its number.
enum class Refusal { None, NoSuchTower, AtTopLevel, NoExploit, NoCredits, UnknownCurrency, RankTooLow, TowerTooLow = 8 };

/// Null for level 0, and beyond the highest.
const AigoChangeData* getSkillDataByLevel(const Levels& levels, std::int64_t level);
int getAirDamageByLevel(const Levels& levels, int level);
std::vector<const AigoChangeData*> getDatasUpLevel(const Levels& levels, int level);
/// The row of the highest level; null for an empty table.
const AigoChangeData* getMaxLevelChangeData(const Levels& levels);

int priceOf(const AigoChangeData& next, Currency currency);
/// Whether an attempt at the row may be made. The balances are not asked.
Refusal whyNot(const AigoChangeData* next, int towerLevel, int rank);

} // namespace remake
