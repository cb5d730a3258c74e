#pragma once

/// How the player's troops behave when an enemy comes near.
namespace GLOBAL {

struct StanceChange {
    bool force = false; ///< also if it is the stance that holds
    bool send = true;
};
void setUnitStance(int stance, StanceChange how);
inline void setUnitStance(int stance) {
    setUnitStance(stance, {});
}
/// Normal, aggressive, stand ground, and round again.
void addUnitStance();

inline int unitStance = 0;

} // namespace GLOBAL
