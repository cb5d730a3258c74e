#pragma once

/// What arrives for the chat, the ticker and the horn. The chat's own managers send its requests.
namespace CommunicateWatcher {

/// Its rows of the handler table.
void bindChatHandlers();

} // namespace CommunicateWatcher
