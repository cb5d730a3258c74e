#pragma once

#include "features/guild/windows/GuildParts.h"
#include "ui/controls/PagedStrip.h"

/// The guild's gifts, three to a page. An officer unlocks one for all; a member draws it for own contribution.
class Wnd_GuildWelfare : public GuildWorkWindow {
public:
    Wnd_GuildWelfare() : GuildWorkWindow("QVGuildWelfarePanel") {}

    /// The gifts that the player may still draw today.
    static int getRedTopNum();
    static void closeWnd() { WindowManager::getInstance().closeWindow(WindowManager::QVGuildWelfare); }

private:
    void excuteBeforeOpen() override;

    void redraw();
    void connectGift(platform::MovieClip& card, int index);

    PagedStrip& _gifts = PagedStrip::Init(part("gifts"));
};
