#pragma once

#include "ui/WindowNames.h"

#include <functional>

/// What the steps of the tutorial wait for. Each is asked on every frame.
namespace TutorialConditions {

std::function<bool()> windowIsOpen(WindowNames::Name window);
std::function<bool()> windowIsClosed(WindowNames::Name window);

/// For a step that the script ends by itself.
bool ConditionFalse();

// The raid
bool ConditionUnitsArriveAtTUTORIALZONE();
bool ConditionAttackerHurt();
bool ConditionKillAllEnemyInBase();

// At home
/// A new building is being placed.
bool ConditionBuilding();
bool ConditionBuildOrUpgradeBuilding();
bool ConditionWorkerFree();
bool ConditionPopupsOpen();
/// Those in the barracks' queue count.
bool ConditionBuilt5RIFLE();
bool ConditionRankLevel2();

// The campaign
bool ConditionSpyNPC();
bool ConditionAttackNPC();
/// Or all that the player has, if those are fewer.
bool ConditionSend5RIFLE();
bool ConditionStartAttack();
/// A building is half destroyed, or no defender is left.
bool ConditionAttackPhase1();
/// Nothing but walls stands, and the result shows.
bool ConditionAttackWin();
bool ConditionHome();

} // namespace TutorialConditions
