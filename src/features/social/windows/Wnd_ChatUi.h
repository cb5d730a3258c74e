/*
 * Holds two chat panels for as long as the window lives and switches between them by visibility,
 * so a change of tab rebuilds nothing.
 */
#pragma once

#include "features/social/chat/ChatPanel.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/Tabs.h"

/// Two chat panels under two tabs. No button of this edition opens it.
class Wnd_ChatUi : public Wnd_Base {
public:
    Wnd_ChatUi() : Wnd_Base({.windowClassName = "chatUiWindow"}) {}

private:
    void excuteBeforeOpen() override {
        part<platform::Sprite>("page").addChild(_first->panelContainer());
        part<platform::Sprite>("page").addChild(_second->panelContainer());
        // Runs `showPanel`, which hides the second panel.
        _tabs.choose(1);
    }

    // Both panels are cleared, since the hidden one is alive too.
    void excuteBeforeClose() override {
        _first->clear();
        _second->clear();
    }

    void showPanel(int tab) {
        _first->panelContainer()->setVisible(tab == 1);
        _second->panelContainer()->setVisible(tab == 2);
    }

    // The panels stand before `_tabs` because its callback uses them: members are built in this
    // order and destroyed in reverse.
    const std::unique_ptr<BasePanel> _first = BasePanel::make<ChatPanel_GuildMainWindow>();
    const std::unique_ptr<BasePanel> _second = BasePanel::make<ChatPanel_WorldWindow>();
    Tabs _tabs{material(), {"tab1", "tab2"}, [this](int tab) { showPanel(tab); }};
};
