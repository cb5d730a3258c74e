#pragma once

/// What arrives for the chat, the ticker and the horn. The chat's own managers send its requests.
class ChatExchanges {
protected:
    static void bindHandlers();
};
