#pragma once

/// The player wants to attack the base that is being looked at. Says what stands in the way, asks where there is
/// something to lose, offers a storm attack on a protected enemy, and else begins.
void orderAttack();
/// Nothing is left of the base.
void WarnDestroyed();
