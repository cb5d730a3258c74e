#pragma once

#include "core/rules/Table.h"

#include <algorithm>

/// How much stronger the enemy of one wave is, as a share, at each difficulty.
struct DefenceCoefficientData {
    int waveNum = 0;
    double cec1 = 0, cec2 = 0, cec3 = 0;

    double at(int difficulty) const {
        return difficulty == 1 ? cec1 : difficulty == 2 ? cec2 : difficulty == 3 ? cec3 : 0;
    }

    static constexpr std::string_view table = "DefenceCoefficient";
    static Columns<DefenceCoefficientData> columns() {
        using Row = DefenceCoefficientData;
        return {{"waveNum", &Row::waveNum}, {"cec1", &Row::cec1}, {"cec2", &Row::cec2}, {"cec3", &Row::cec3}};
    }
};

/// What a place of the day's ranking earns.
struct DefenceRankGiftData {
    int id = 0; ///< the place
    int prestige = 0;
    int military = 0; ///< exploit

    static constexpr std::string_view table = "DefenceGiftData";
    static Columns<DefenceRankGiftData> columns() {
        using Row = DefenceRankGiftData;
        return {{"id", &Row::id}, {"prestige", &Row::prestige}, {"military", &Row::military}};
    }
};

/// What a won wave earns.
struct DefencePassGiftData {
    int passNum = 0;
    int military = 0;
    int prestige = 0;
    int credit = 0;

    static constexpr std::string_view table = "DefenceReward";
    static Columns<DefencePassGiftData> columns() {
        using Row = DefencePassGiftData;
        return {{"passNum", &Row::passNum},
                {"military", &Row::military},
                {"prestige", &Row::prestige},
                {"credit", &Row::credit}};
    }
};

/// The rewards of so many waves, bought in place of fighting them.
struct DefenceFindGiftData {
    int id = 0;
    int wave = 0;
    int cost = 0;
    int prestige = 0;
    int military = 0;

    static constexpr std::string_view table = "DefenseFindGiftCost";
    static Columns<DefenceFindGiftData> columns() {
        using Row = DefenceFindGiftData;
        return {{"id", &Row::id},
                {"wave", &Row::wave},
                {"cost", &Row::cost},
                {"prestige", &Row::prestige},
                {"military", &Row::military}};
    }
};

/// In these tables a later row replaces an earlier one of its number. Null if none has it.
template <class Row>
const Row* rowNumbered(const Table<Row>& table, int Row::*column, int number) {
    const auto& rows = table.rows();
    const auto row = std::ranges::find(rows.rbegin(), rows.rend(), number, column);
    return row == rows.rend() ? nullptr : &*row;
}

/// A wave beyond the table earns what its last one does.
inline DefencePassGiftData passGiftOf(const Table<DefencePassGiftData>& gifts, int wave) {
    int lastWave = 0;
    for (const DefencePassGiftData& gift : gifts.rows())
        lastWave = std::max(lastWave, gift.passNum);
    const auto* gift = rowNumbered(gifts, &DefencePassGiftData::passNum, std::min(wave, lastWave));
    return gift ? *gift : DefencePassGiftData{};
}
