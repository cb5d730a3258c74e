#pragma once

#include "base/rules/Resource.h"
#include "features/world/OpeningHours.h"
#include "features/world/rules/NpcGroups.h"

#include <optional>

namespace wire {
class RseBaseChgData;
class RseNPCActive;
} // namespace wire

/// The event in which one army group after the other is fought through its ten stages. Which group it is, and how far
/// the player has come, only the server says.
class NPCGroupSystem {
public:
    static void setGroupBaseData(const wire::RseBaseChgData& event);
    /// Opens its window, or tells the player why not. On the own base only.
    static void open();

    /// Those of the running group.
    static std::vector<NPCGroupCustomData> stages();
    /// Chooses the stage of that number, from 1. False if there is none; then the last choice holds.
    static bool setGroupCustomData(const std::vector<NPCGroupCustomData>& stages, int order);
    /// Asks the server for leave to attack the chosen stage; with that, its base is loaded.
    static void sendAttackerRequset();
    static void processNPCGroupActive(const wire::RseNPCActive& answer);

    /// What the stage under way adds to this value of a defending unit.
    static double getAddNpcGroupValueTwo(const BonusQuery& query, double value);
    /// The fixed prize of the stage that was chosen.
    static std::optional<MetalAndOil> getNpcAwardData();

    static inline int groupID = 0; ///< the group of this period
    static inline int custom = 0;  ///< how many of its stages are cleared
    static inline OpeningHours hours;
    static inline bool InNPCGroup = false; ///< its window comes back whenever the own base is loaded

private:
    static inline std::optional<NPCGroupCustomData> npcCustomData; ///< the stage that was chosen last
};
