#pragma once

#include "battle/drills/GOGOBAR.h"
#include "core/Action.h"

/// The drill itself. Nothing of its battle is saved; afterwards the base is loaded as it was.
namespace GOGOBAR {

/// `then` runs before the countdown begins, if it does.
void Send(const Action& then = {});
/// The remaining attackers fall.
void End();
/// With every base load: whatever drill there was is over.
void resetYanxiMode();
void runDrill();

/// From the countdown until the base is loaded again.
bool isDrilling();

inline bool _attacking = false;  ///< counting down or running
inline bool _attackOver = false; ///< ended, and its pop-up is due
inline bool YanxiMode = false;   ///< from the launch until the base is loaded again

inline bool canSend() {
    return attackCost() > 0 && attackCost() <= _musk && !YanxiMode;
}

} // namespace GOGOBAR
