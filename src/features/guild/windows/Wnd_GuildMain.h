#pragma once

#include "ui/Wnd_Base.h"
#include "ui/controls/Tabs.h"

class BasePanel;
class ChatPanel_GuildMainWindow;
class MemberPanel_GuildMainWindow;
class MyGuildPanel_GuildMainWindow;

/// The window of a guild's member: the guild itself, its members and its channel.
class Wnd_GuildMain : public Wnd_Base {
public:
    Wnd_GuildMain();
    ~Wnd_GuildMain() override;

    // Each brings a panel up to date that has been shown. The window does so itself when the guild changes.
    void updateMyPanel();
    void updateMemberPanel();
    /// Lights the caption if a line waits. The lines themselves come by their own way.
    void updateChatPanel();

private:
    void excuteBeforeOpen() override;
    void excuteBeforeClose() override;

    void showTab(int tab);
    BasePanel& panelOf(int tab);

    Tabs _tabs{material(), {"label_0", "label_1", "label_2"}, [this](int tab) { showTab(tab); }};
    // Each is made when it is first shown.
    std::unique_ptr<MyGuildPanel_GuildMainWindow> _myPanel;
    std::unique_ptr<MemberPanel_GuildMainWindow> _memberPanel;
    std::unique_ptr<ChatPanel_GuildMainWindow> _chatPanel;
};
