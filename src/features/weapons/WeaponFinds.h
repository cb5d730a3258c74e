#pragma once

#include "core/NotBuiltYet.h"

#include <string>

/// What the rows of the weapon centre's three tables have in common.
struct WeaponFind {
    std::string name; ///< a key of the language pack
};

/// The table of components.
struct WeaponComponentData {
    static const WeaponFind* getComponentDataById(int /*id*/) {
        notBuiltYet("WeaponComponentData::getComponentDataById");
        return nullptr;
    }
};

/// The table of signets.
struct EmblemData {
    static const WeaponFind* getEmblemDataById(int /*id*/) {
        notBuiltYet("EmblemData::getEmblemDataById");
        return nullptr;
    }
};

/// The table of books.
struct BookData {
    static const WeaponFind* getBookDataById(int /*id*/) {
        notBuiltYet("BookData::getBookDataById");
        return nullptr;
    }
};
