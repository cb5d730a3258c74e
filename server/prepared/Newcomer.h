#pragma once

#include "features/tutorial/rules/TutorialStages.h"

namespace server {

class Player;

/// The stage from which the tutorial counts as played.
constexpr int tutorialCompleted = TutorialStage::completed;

/// For so many seconds nobody may attack a newcomer who has attacked no other player.
constexpr int newcomersPeace = 3 * 24 * 60 * 60;

/// Gives an empty record all that a player begins with, and no tutorial: see `beginTutorial`.
void makeNewcomer(Player& player);

} // namespace server
