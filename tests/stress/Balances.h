#pragma once

#include "support/WithGame.h"

/// Fails for each balance on the HUD or in the bag, and each count of units and buildings, that differs from the
/// server's. It is for the own base, with no answer on its way.
void expectBalancesOfServer(Game& game);
