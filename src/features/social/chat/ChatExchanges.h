#pragma once

struct NoticeData;

/// The chat, the ticker and the horn. The lines of the chat are sent by its own managers.
namespace CommunicateWatcher {

void requestChatConfig();
void sendReadNotice(const NoticeData& notice);

/// Its rows of the handler table.
void bindChatHandlers();

} // namespace CommunicateWatcher
