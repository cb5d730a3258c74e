#pragma once

#include "features/weapons/rules/WeaponTables.h"

/// The client's copy, read when it is first asked for.
const WeaponTables& weaponTables();

// For those who only name a find. Each gives null for an id that its table lacks.

struct WeaponComponentData {
    static const WeaponFind* getComponentDataById(int id) { return weaponTables().find(WeaponKind::Component, id); }
};

struct EmblemData {
    static const WeaponFind* getEmblemDataById(int id) { return weaponTables().find(WeaponKind::Signet, id); }
};

struct BookData {
    static const WeaponFind* getBookDataById(int id) { return weaponTables().find(WeaponKind::Book, id); }
};
