#pragma once

#include "features/social/chat/ChatBox.h"
#include "ui/BasePanel.h"

/// The guild channel as a page of 760 × 380 in another window. It follows the channel by itself, and has a filter
/// that leaves only what the members have said.
class ChatPanel_GuildMainWindow : public BasePanel {
public:
    ChatPanel_GuildMainWindow();

    void changeChatInfo();

private:
    void registerEvent() override;
    void setShow() override { changeChatInfo(); }

    void send();
    void flipFilter();

    ChatBox _box{material(), this, [this] { send(); }};
    bool _isFiltered = false;
};

using ChatPanel_WorldWindow = ChatPanel_GuildMainWindow;
