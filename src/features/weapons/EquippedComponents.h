#pragma once

#include "battle/rules/Bonus.h"

#include <string>

namespace wire {
class RseWPCBagComLst;
class RseWPCComOpen;
class RseWPCComOpt;
class WeaponComInUse;
} // namespace wire

/// What components do for units. The bags and line-ups of components, signets and books are three `WeaponBag`s.
namespace WeaponCenterSystem {

void setUserInUse(const std::string& playerId, const wire::WeaponComInUse& lineUp);
/// Its tab has been chosen.
void openComponent();
void processComponentData(const wire::RseWPCComOpen& answer);
void processComponentBagList(const wire::RseWPCBagComLst& bag);
void processComponentOpt(const wire::RseWPCComOpt& answer);

/// A unit's value with the bonus of the components that a player, or the unit's side, has equipped.
double calcuComInUse(const std::string& playerId, int position, Ability ability, double value);
double getAddAblityResult(const BonusQuery& query, double value);

/// The name of a component, plain and with the colour of its quality. Empty for an id that the table lacks.
std::string getComponentName(int id);
std::string getCardNameAll(int id);

} // namespace WeaponCenterSystem
