#pragma once

#include "battle/rules/UnitTypes.h"
#include "features/generals/AdmiralOptData.h"

#include <memory>
#include <string>
#include <vector>

namespace wire {
class AdmiralInuse;
} // namespace wire

/// Who has posted which generals, and what that does in battle.
namespace AdmiralSystem {

using Records = std::vector<std::shared_ptr<wire::AdmiralData>>;

/// Replaces the line-up of that player; "0" is the one who is logged in.
void processAdmiralData(const std::string& userId, const wire::AdmiralInuse& lineUp);
/// In the order of the slots. Null until that player's base was loaded.
const Records* getAdmiralDataById(const std::string& userId);
const Records* getMyAdmiralData();
bool checkHasPostion(int admiralId);
int getPosAdmiralCount();
int getAllowedPosCount();

/// These three leave out generals who are disabled.
Generals getPosAdmiralListByUid(const std::string& userId);
Generals getPosAdmiralList();
Generals getAdmiralList_Ranklist(const std::vector<wire::AdmiralData>& records);

/// Those whom the table knows, also if they are disabled.
Generals known(const Records* records);
Generals enabled(const Records* records);

/// The sums over the own posted generals, without what weapon books add.
ByAbility getAllAdmiralAbility();
/// The share by which that side's posted generals outdo the other's; 0 or more. It is worked out anew only after a
/// line-up has come.
double calcuAdmiralAbilityAdd(BattleAbility ability, TargetKind target, Side side);
void clearAbilityAddData();

} // namespace AdmiralSystem
