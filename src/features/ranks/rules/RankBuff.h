#pragma once

#include "battle/rules/Bonus.h"
#include "core/rules/Table.h"

/// Percentages of ranks and gems are counted in hundredths: this is 100 %.
constexpr int wholeInHundredths = 10'000;

/// What a rank skill, a marshal skill or a combination effect does, and to whom.
struct RankBuff {
    Ability ability = Ability::None;
    int targetGroup = 0; ///< as in a `BonusQuery`; 0 is any
    int targetID = 0;    ///< a type of unit or building; 0 is any
    double bufNum = 0;   ///< is added first
    int bufPer = 0;      ///< in hundredths of a percent

    bool matches(const BonusQuery& query) const;
    /// The number under which tables and texts list its ability.
    int type() const;
    /// False for a cell that is no number. A number that is no ability gives a buff that matches nothing.
    bool readType(std::string_view cell);
};

/// The value with all of the buffs that match: their amounts add up, and so do their percentages.
double raisedBy(std::span<const RankBuff> buffs, const BonusQuery& query, double value);

/// The columns of a row that has a member `buff`, after its own.
template <class Row>
Columns<Row> withBuffColumns(Columns<Row> columns) {
    using Cell = std::string_view;
    columns.insert(columns.end(),
                   {{"type", +[](Cell cell, Row& row) { return row.buff.readType(cell); }},
                    {"targetGroup", +[](Cell cell, Row& row) { return readCell(cell, row.buff.targetGroup); }},
                    {"targetID", +[](Cell cell, Row& row) { return readCell(cell, row.buff.targetID); }},
                    {"bufNum", +[](Cell cell, Row& row) { return readCell(cell, row.buff.bufNum); }},
                    {"bufPer", +[](Cell cell, Row& row) { return readCell(cell, row.buff.bufPer); }}});
    return columns;
}
