#pragma once

#include "core/rules/Table.h"

/// What a bonus of capacity is added to.
enum class CapacityKind { Ground, Air, Attack };

/// One row of the VIP table: the privileges of a level.
struct VipLevel {
    int level = 0;
    int feast_add = 0;           ///< military feasts beyond the one of each day
    int defence_extra_count = 0; ///< free strategies beyond the one of each defence event
    int capacity_0 = 0;          ///< housing for ground units
    int capacity_1 = 0;          ///< housing for aircraft
    int capacity_2 = 0;          ///< troops in one attack
    int lianmeng = 0;            ///< which guild privilege; 0 is none

    int getCapacityBuf(CapacityKind kind) const {
        return kind == CapacityKind::Ground ? capacity_0 : kind == CapacityKind::Air ? capacity_1 : capacity_2;
    }

    static constexpr std::string_view table = "VIPData";
    static Columns<VipLevel> columns() {
        return {{"level", &VipLevel::level},
                {"feast_add", &VipLevel::feast_add},
                {"defence_extra_count", &VipLevel::defence_extra_count},
                {"capacity_0", &VipLevel::capacity_0},
                {"capacity_1", &VipLevel::capacity_1},
                {"capacity_2", &VipLevel::capacity_2},
                {"lianmeng", &VipLevel::lianmeng}};
    }
};
