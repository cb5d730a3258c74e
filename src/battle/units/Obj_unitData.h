#pragma once

#include "battle/rules/UnitCatalogue.h"

#include <map>
#include <string>

/// A unit type as the player reads of it: the catalogue's row with the texts of the language pack.
struct Obj_unitData : UnitKind {
    /// Of the pop-up that celebrates a research, and of the post that shares it.
    struct Feed {
        std::string title;
        std::string body;
    };

    /// With all bonuses of that side. Level 0 is the present one, which for those who attack the own base is 1.
    double GetProperty(UnitStat stat, int level = 0, Side side = Side::Defender) const;

    std::string name;
    std::string description;
    std::map<int, Feed> stream; ///< by the research level that was reached
};
