#pragma once

#include "battle/rules/Bonus.h"
#include "core/NotBuiltYet.h"

#include <string>

namespace wire {
class MarshalSkill;
class Prestige;
} // namespace wire

enum class CapacityKind;

/// The player's military rank.
class MilitaryRankManager {
public:
    static void tick() { notBuiltYet("MilitaryRankManager::tick"); }
    /// The value with the bonus of the rank skills, and with that of the marshal skill.
    static double getAddAblityResult(const BonusQuery&, double value) {
        notBuiltYet("MilitaryRankManager::getAddAblityResult");
        return value;
    }
    static double computeMarshalResult(const BonusQuery&, double value) {
        notBuiltYet("MilitaryRankManager::computeMarshalResult");
        return value;
    }
    /// Null if the owner has no record.
    static void setUserMilitaryData(const std::string& /*baseId*/, const wire::Prestige*) {
        notBuiltYet("MilitaryRankManager::setUserMilitaryData");
    }
    static void setMarshalAndCombinationData(const std::string& /*baseId*/, const wire::MarshalSkill&) {
        notBuiltYet("MilitaryRankManager::setMarshalAndCombinationData");
    }
    static std::string getPlayerMilitaryRankName(const std::string& /*userId*/) {
        notBuiltYet("MilitaryRankManager::getPlayerMilitaryRankName");
        return {};
    }
    /// The player's own; 1 without a record.
    static int ownRank() {
        notBuiltYet("MilitaryRankManager::ownRank");
        return 1;
    }
    static int getCapacityBuf(CapacityKind) {
        notBuiltYet("MilitaryRankManager::getCapacityBuf");
        return 0;
    }
    static void openMilitaryRankWindow() { notBuiltYet("MilitaryRankManager::openMilitaryRankWindow"); }

    static inline int exploit = 0;
    static inline int reputation = 0;
};
