#pragma once

#include "battle/rules/Bonus.h"
#include "platform/foundation/Lifetime.h"

#include <string>

namespace wire {
class RseWPCBaseOpen;
class RseWPCComOpen;
class RseWPCExplore;
class WeaponComInUse;
} // namespace wire

class WeaponCenterPanel;
enum class ExploreType;
struct WeaponSearchSceneData;

/// The weapon centre: its window, its explorations, and what components do for units. The bags and line-ups of
/// components, signets and books are three `WeaponBag`s.
class WeaponCenterSystem {
public:
    // ---- The window (WeaponCenterSystem.cpp) ----

    /// It opens with the server's answer.
    static void openWeaponCenter();
    static void closeWeaponCenter();

    /// Null while it is closed.
    static inline platform::Weak<WeaponCenterPanel> popups;

    // ---- Components ----

    static void setUserInUse(const std::string& playerId, const wire::WeaponComInUse& lineUp);
    static void processComponentData(const wire::RseWPCComOpen& answer);

    /// A unit's value with the bonus of the components that its side has equipped.
    static double getAddAblityResult(const BonusQuery& query, double value);

    /// The name of a component, plain and with the colour of its quality. Empty for an id that the table lacks.
    static std::string getComponentName(int id);
    static std::string getCardNameAll(int id);

    // ---- Exploring (WeaponExploring.cpp) ----

    static void processBaseData(const wire::RseWPCBaseOpen& answer);
    /// Counts down to the next free exploration of the current scene.
    static void tick();

    static void changeSceneByIndex(int index);
    /// Null if the table lacks it.
    static const WeaponSearchSceneData* currentSceneData();
    static int getSceneLeftExploreCount(int sceneId);
    static int secondsToNextFree(int sceneId);
    /// The switch by which the current scene's cards are spent before credits; null for a scene without cards.
    static bool* cardPreference();

    /// In the current scene. `option` is which of its three offers is paid for.
    static void exploreOpt(int option, ExploreType type);
    static void processExplore(const wire::RseWPCExplore& answer);

    static inline int currentSceneIndex = 0;
    static inline bool isUseFactoryCardFirst = true;
    static inline bool isUseLabelCardFirst = true;

private:
    static void showWeaponCenterPanel();
    static void forgetWindow();
    static void forgetFinds();
};

namespace GLOBAL {

inline int yesterdayExploreNum = 0, todayExploreNum = 0;

} // namespace GLOBAL
