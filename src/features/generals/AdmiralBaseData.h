#pragma once

#include "features/generals/rules/AdmiralTables.h"

/// The client's tables of generals, read when they are first asked for.
const AdmiralTables& admiralTables();

/// A row of the table of generals, with its texts.
struct AdmiralBaseData : AdmiralRow {
    /// Null if there is none.
    static const AdmiralBaseData* getAdmriaDataById(int id);
    /// Those that are disabled too.
    static const std::vector<AdmiralBaseData>& getAllAdmiralList();

    std::string getName() const;
    std::string getDesc() const;
};

struct AdmiralCountData {
    /// How many generals a player of this level may post.
    static int getCountByUserLv(int level) { return admiralTables().getCountByUserLv(level); }
};
