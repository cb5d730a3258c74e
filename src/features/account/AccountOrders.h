#pragma once

#include "platform/foundation/Lifetime.h"

#include <functional>
#include <string>

struct Registration;

/// What a player can do with the own account in the running game. A request covers the game with the launcher's wait,
/// and its success holds whether or not a window is left to hear of it.
class AccountOrders {
public:
    using Done = std::function<void(bool isAccepted)>;

    /// From the next start on, the device logs in under this name.
    static void switchTo(const std::string& name, const std::string& password, platform::Owner owner, Done done);
    /// Gives the guest's account a name and a password.
    static void enrol(const Registration& form, platform::Owner owner, Done done);

    /// Makes this run a social session. If the social account has another base, offers to leave for that.
    static void bindSocialAccount();
    /// Saves and leaves; the next start logs in through the network.
    static void logInThroughNetwork();

    /// Begins a letter to support that says who writes.
    static void writeHelpMail(const std::string& serverName);
    static void sendFeedback(const std::string& title, const std::string& content, platform::Owner owner, Done done);
};
