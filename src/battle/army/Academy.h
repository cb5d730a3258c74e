#pragma once

#include "base/rules/Level.h"
#include "core/Records.h"
#include "platform/events/EventDispatcher.h"

#include <cstdint>
#include <map>

class BuildingBase;

/// Research on units: it unlocks a type, and then raises its level. The academy researches soldiers, the tech centre
/// all else, each one type at a time.
class Academy {
public:
    struct Research {
        int level = 0;
        int time = 0; ///< seconds left of the next level's research; 0 while none runs
    };

    // ---- The research of the base on the map (Academy.cpp) ----

    /// Riflemen and heavy gunners are unlocked, unless the record says otherwise.
    static void Data(const std::map<int, Research>& research);
    static const std::map<int, Research>& Export() { return _upgrades; }
    /// Once the buildings stand: marks those as busy in which a research runs.
    static void Setup();
    /// A research pauses while its building is missing, or has less than half of its hit points.
    static void Tick(std::int64_t seconds = 1);

    /// 0 while the unit type is locked.
    static int levelOf(int unitType) { return researchOf(unitType).level; }
    static int secondsLeft(int unitType) { return researchOf(unitType).time; }
    /// Whether it is unlocked, or about to be.
    static bool hasBegun(int unitType) { return levelOf(unitType) > 0 || secondsLeft(unitType) > 0; }
    /// The type of that group which is being researched; 0 if none is.
    static int GetUpgradingUnit(int group);
    /// Where that group is researched; null while the base has no such building.
    static BuildingBase* buildingFor(int group);

    // What the server has accepted. The stock in its answer holds, whatever is charged here.
    static void StartUpgrade(int unitType);
    static void CancelUpgrade(int unitType);
    /// Completes it, if it still runs.
    static void FinishUpgradeB(int unitType);
    /// That level was bought, be its research running or not. Does nothing if the type has it already.
    static void InstantUpgradeB(int unitType, int level);

    static inline std::map<int, Research> _upgrades; ///< by unit type

    // ---- The windows, and what they ask and order (AcademyOrders.cpp) ----

    static void Show(BuildingBase& building);
    static void Hide();
    /// Brings the open windows up to date.
    static void Update() { events.dispatchEvent(changed); }

    /// Whether the building that was shown last is fit for the type's next level, be it busy or not.
    static bool CanUpgrade(int unitType);
    /// Of the next level at once.
    static int CreditCost(int unitType);
    /// These only ask the server: for a start, its undoing, the next level at once, and the end of what runs.
    static void sendStartUpgrade(int unitType);
    static void sendCancelUpgrade(int unitType);
    static void InstantUpgrade(int unitType);
    static void sendInstantUpgrade(int unitType, int credits);
    static void FinishUpgrade(int unitType);
    static void sendUpgradeSpeedUp(int unitType, int credits, int seconds);

    static constexpr platform::EventType<> changed{"researchChanged"};
    static inline platform::EventDispatcher events;
    static inline platform::Weak<BuildingBase> _building; ///< that was shown last

private:
    static Research researchOf(int unitType) {
        const auto entry = _upgrades.find(unitType);
        return entry == _upgrades.end() ? Research{} : entry->second;
    }
    /// 0 ends it. The building is busy for as long as it runs.
    static void setSecondsLeft(int unitType, int seconds);
    static void raiseLevel(int unitType);
    static void PopupStreamPost(int unitType);
};

namespace GLOBAL {

inline ByUnitType _playerCreatureUpgrades; ///< research levels of the own academy

} // namespace GLOBAL
