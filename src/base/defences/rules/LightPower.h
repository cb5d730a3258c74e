#pragma once

#include "core/rules/Table.h"

/// `opType` of the light-power request.
enum class LightPowerOp { Open = 1, Feed, Query };
/// `ret` of its answer. A refusal has the text "lightTower_err_msg" and its number.
enum class LightPowerResult { Done = 1, NoStock, TowerFull, NoSuchTower, BadRequest };

/// How much light power a prism tower of one level holds and burns.
struct LightPowerData {
    static constexpr int portion = 1000; ///< what one feed asks for

    int lv = 0;
    int uplimit = 0;
    int cost = 0; ///< a minute

    /// At a level that the table lacks, a tower holds and burns nothing.
    static LightPowerData getItemByLv(const Table<LightPowerData>& levels, int level) {
        const LightPowerData* row = levels.find(&LightPowerData::lv, level);
        return row ? *row : LightPowerData{};
    }

    static constexpr std::string_view table = "LightPowerReactionSlice";
    static Columns<LightPowerData> columns() {
        return {{"lv", &LightPowerData::lv}, {"uplimit", &LightPowerData::uplimit}, {"cost", &LightPowerData::cost}};
    }
};
