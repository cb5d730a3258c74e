#pragma once

#include "features/social/chat/ChatBox.h"
#include "features/social/rules/ChatRules.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/Tabs.h"

/// The three channels, and what a line to the world costs. `ChatSwitch` opens it when the server has named its terms.
class Wnd_Chat : public Wnd_Base {
public:
    Wnd_Chat();

    void setChatFreeTimes();

private:
    void excuteBeforeOpen() override;

    ChatChannel channel() const { return static_cast<ChatChannel>(_tabs.chosen()); }
    void showChannel();
    void changeChatInfo();
    void setCardNum();
    void send();

    Tabs _tabs{material(), {"worldTab", "guildTab", "systemTab"}, [this](int) { showChannel(); }};
    ChatBox _box{material(), this, [this] { send(); }};
};
