#pragma once

#include "net/Message.h"
#include "platform/time/Clock.h"
#include "session.pb.h"

#include <optional>
#include <set>

namespace server {

/// The ways in which the server misbehaves on purpose. Each holds from the moment it is set until it is taken back.
/// To drop the line or refuse connections, see `Server::dropLines` and `Server::closeGamePort`.
struct Mischief {
    /// Every frame goes out so much later.
    platform::Duration delay{};
    /// Frames go out in pieces of so many bytes, each in a turn of its own; 0 sends them whole.
    std::size_t pieceSize = 0;
    /// A frame with an id that no message has goes ahead of each real one.
    bool sendsUnknownIds = false;
    /// Changes each message before it goes out.
    std::function<void(wire::Message&)> spoils;

    /// Login lines get no verdict.
    bool ignoresLogins = false;
    /// Login lines get this verdict, and no login is accepted.
    std::optional<wire::RseAuthState> verdict;

    /// Requests that are neither carried out nor answered: `ignored = {wire::RceInit::descriptor()}`.
    std::set<const wire::MessageClass*> ignored;
    /// Requests at which the line is dropped instead.
    std::set<const wire::MessageClass*> dropsLineAt;
    /// Requests that are carried out, and whose answer is lost with the line.
    std::set<const wire::MessageClass*> dropsLineAfter;

    /// Nothing can be written to the disk.
    bool cannotKeep = false;

    /// Every attack is refused with this code.
    std::optional<int> attackRefusal;
    /// Every request whose answer can say no is refused with this code, and nothing of it is done.
    std::optional<int> refusal;

    /// Every web answer goes out so much later.
    platform::Duration webDelay{};
    /// Web paths at which the server hangs up without an answer: "/ru.war".
    std::set<std::string> deadPaths;
};

} // namespace server
