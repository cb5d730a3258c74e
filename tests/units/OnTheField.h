#pragma once

#include "Battlefield.h"
#include "harness/Player.h"

/// A test on an empty map, during an attack.
class OnTheField : public testing::Test, public Battlefield, public UnitTypes {
protected:
    OnTheField() { setStage(); }

    /// Stands still and holds its fire, whatever is done to it.
    static Unit& frozen(Unit& unit) {
        unit.Disable(1'000'000);
        return unit;
    }
    static double distance(const Unit& unit, Point place) { return PATHING::QuickDistance(unit.position(), place); }
    static int wounds(const Unit& unit) { return unit._maxHealth - unit._health; }

    harness::Player player;
};

/// The same in the player's own base, at peace.
class AtHome : public OnTheField {
protected:
    AtHome() { GLOBAL::_mode = Mode::Build; }
};
