#pragma once

#include "support/WithGame.h"

/// Fails for each balance on the HUD or in the bag that differs from the server's, when the own base has just loaded.
void expectBalancesOfServer(Game& game);
