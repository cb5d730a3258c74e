#pragma once

#include "ui/BasePanel.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/Tabs.h"

#include <map>

/// The window of a guild's member: the guild itself, its members and its channel. Each panel follows its model.
class Wnd_GuildMain : public Wnd_Base {
public:
    Wnd_GuildMain();

private:
    void excuteBeforeOpen() override;
    void excuteBeforeClose() override;

    void showTab(int tab);
    void lightChatLabel();

    Tabs _tabs{material(), {"label_0", "label_1", "label_2"}, [this](int tab) { showTab(tab); }};
    std::map<int, std::unique_ptr<BasePanel>> _panels; ///< by tab; each is made when it is first shown
};
