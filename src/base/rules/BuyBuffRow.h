#pragma once

#include "core/rules/Table.h"

/// One purchase of the attack buff in a fight against the world boss.
struct BuyBuffRow {
    int cnt = 0;                  ///< 1 for the first purchase
    int price = 0;                ///< in credits
    int BuyAttackBUFFLiftNum = 0; ///< the raise in percent after it, with all earlier ones

    static constexpr std::string_view table = "BuyBuffSet";
    static Columns<BuyBuffRow> columns() {
        return {{"cnt", &BuyBuffRow::cnt},
                {"price", &BuyBuffRow::price},
                {"BuyAttackBUFFLiftNum", &BuyBuffRow::BuyAttackBUFFLiftNum}};
    }
};
