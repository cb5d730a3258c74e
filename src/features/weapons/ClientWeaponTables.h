#pragma once

#include "features/weapons/rules/WeaponTables.h"

/// The client's copy, read when it is first asked for.
const WeaponTables& weaponTables();
