/*
 * The right bar's single operation just calls `notBuiltYet` with its own name.
 */
#pragma once

#include "core/NotBuiltYet.h"

/// The right bar.
class UIRight {
public:
    void updateUnitStanceBtn() { notBuiltYet("UIRight::updateUnitStanceBtn"); }
};
