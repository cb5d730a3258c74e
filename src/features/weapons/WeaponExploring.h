#pragma once

#include <cstdint>

namespace wire {
class RseWPCBaseOpen;
class RseWPCExplore;
} // namespace wire

enum class ExploreType;
struct WeaponSearchSceneData;

/// The weapon centre's explorations.
namespace WeaponCenterSystem {

/// Opens the weapon centre, if it is closed.
void processBaseData(const wire::RseWPCBaseOpen& answer);
/// Counts down to the next free exploration.
void tick();

void changeSceneByIndex(int index);
/// Null if the table lacks it.
const WeaponSearchSceneData* currentSceneData();
int getSceneLeftExploreCount(int sceneId);
std::int64_t secondsToNextFree(int sceneId);
// The same two of the current scene.
int getCurrentSceneLeftExploreCount();
std::int64_t getCurrentSceneFreeCountLeftTime();
/// The switch by which the current scene's cards are spent before credits; null for a scene without cards.
const bool* cardPreference();

/// In the current scene. `option` is which of its three offers is paid for.
void exploreOpt(int option, ExploreType type);
void processExplore(const wire::RseWPCExplore& answer);

inline int currentSceneIndex = 0;
inline bool isUseFactoryCardFirst = true;
inline bool isUseLabelCardFirst = true;
inline void setUseFactoryCardFirst() {
    isUseFactoryCardFirst = !isUseFactoryCardFirst;
}
inline void setUseLabelCardFirst() {
    isUseLabelCardFirst = !isUseLabelCardFirst;
}
void forgetFinds();

} // namespace WeaponCenterSystem

namespace GLOBAL {

inline int yesterdayExploreNum = 0, todayExploreNum = 0;

} // namespace GLOBAL
