#pragma once

#include "features/world/rules/ArenaRules.h"

#include <string>

namespace wire {
class ArenaRankUIOpen;
class GetRewardUIOpen;
class MainArenaUIOpen;
class RseArenaOp;
} // namespace wire

/// What some operations carry beside their type.
struct ArenaArguments {
    int credit = 0; ///< the price that the player has accepted
    std::string uid2Challenge;
    int rank2Challenge = 0;
    bool challengeConfirmed = false; ///< the player has accepted that somebody else holds the place now
};

/// The arena: a ladder on which the player challenges full-strength copies of other bases. This is what the client
/// knows of it; the windows draw from here.
class ArenaSystem {
public:
    static ArenaSystem& getInstance();

    void setSwitch(bool isOffered) { arenaLock = isOffered; }
    /// Whether the arena is offered.
    bool lockState() const { return arenaLock; }

    void openMainWindow();
    /// The player waits behind the spinner for those that charge, grant or challenge.
    void sendArenaOpt(ArenaOp operation, const ArenaArguments& arguments = {});
    void processArenaOpt(const wire::RseArenaOp& answer);

    /// Each is empty until the server has sent one.
    const wire::MainArenaUIOpen& getMainInfo() const;
    const wire::ArenaRankUIOpen& getRankInfo() const;
    const wire::GetRewardUIOpen& getRewardInfo() const;

    /// Whether the season runs, by the client's clock.
    bool isOpen() const;
    /// The percent of destruction that wins a fight.
    int winningDamage() const;
    ArenaFreeze freeze() const;
    /// 0 or less without a freeze.
    std::int64_t freezeTimeLeft() const;
    /// What it costs to lift the freeze now.
    int unfreezeCostCredit() const { return freeze().priceWith(freezeTimeLeft()); }

    int needLevel = 1; ///< the lowest base level that may enter

private:
    bool arenaLock = false;
};
