#pragma once

#include "features/guild/windows/GuildParts.h"
#include "ui/controls/TextFieldScroll.h"

/// The guild fights that are left today, more for credits, those that were fought, and the search for an enemy.
class Wnd_GuildFight : public GuildWorkWindow {
public:
    Wnd_GuildFight() : GuildWorkWindow("QVGuildFightPanel") {}

    static int getRedTopNum() { return ownGuild().personalInfo().leftFightTimes; }
    static void closeWnd() { WindowManager::getInstance().closeWindow(WindowManager::QVGuildFight); }

private:
    void excuteBeforeOpen() override;

    void redraw();
    void showOffer();

    TextFieldScroll& _history = TextFieldScroll::InitPage(field("ctl_history"));
};
