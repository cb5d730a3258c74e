#pragma once

// How the guild's model and its windows ask the server. `QVGuildInteract` has put an answer into the model, and has
// shown its error, by the time that a sender hears of it.

#include "features/guild/rules/GuildOperation.h"
#include "guild.pb.h"
#include "platform/foundation/Lifetime.h"

#include <functional>

struct GuildSender {
    platform::Owner owner = platform::Owner::none();
    std::function<void(const wire::RseGuildOp&)> onSuccess;
    /// It was refused, or no answer came.
    std::function<void()> onFailure;
    /// The player does not wait for it, and is not told if it is lost.
    bool isSilent = false;
};

wire::RceGuildOp guildRequest(GuildOperation operation);
void sendGuildRequest(const wire::RceGuildOp& request, const GuildSender& sender = {});
/// The whole of the player's guild, or what a player without one has applied to.
void requestGuildSimpleInfo(const GuildSender& sender);
