#pragma once

#include "platform/foundation/Lifetime.h"

#include <functional>
#include <optional>
#include <string>

/// Who has entered the player's code, which is the user id, and whose code the player may still enter.
struct InvitationStatus {
    /// From "3,2,1,0"; a figure that is missing or no number reads 0. Nothing for fewer than three.
    static std::optional<InvitationStatus> parse(const std::string& reply);

    int unrewarded() const { return invitedCt - invitecreditGot; }
    bool mayEnterCode() const;

    int inviteCt = 0;        ///< codes that the player has entered
    int invitedCt = 0;       ///< players who have entered this one's
    int invitecreditGot = 0; ///< how many of those were paid for
    bool invitetimeOut = false;
};

/// The three calls of the operator's script for invitations. No callback comes once its owner is gone.
class Invitations {
public:
    enum class Outcome { Done, EnteredBefore, Failed };

    static void askStatus(platform::Owner owner, std::function<void(std::optional<InvitationStatus>)> then);
    static void takeReward(platform::Owner owner, std::function<void(Outcome)> then);
    static void enterCode(const std::string& code, platform::Owner owner, std::function<void(Outcome)> then);
};
