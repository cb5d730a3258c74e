#pragma once

#include "features/guild/windows/GuildParts.h"
#include "ui/controls/ScrollSet.h"

/// What the guild's level has opened, what the next one adds, and what that takes.
class Wnd_GuildLevelUp : public GuildWorkWindow {
public:
    Wnd_GuildLevelUp() : GuildWorkWindow("QVGuildLevelUpPanel") {}

    /// 1 if the guild has what its next level takes, whoever the player is.
    static int getRedTopNum();
    static void closeWnd() { WindowManager::getInstance().closeWindow(WindowManager::QVGuildLevelUp); }

private:
    void excuteBeforeOpen() override;

    void updatePanel();
    void showState(std::string_view headerKey);
    void showUpgrade();
    void showNeeds(const QVGuildCfgItem& next);
    void showWhatIsOpen(int level);
    void showWhatOpens(int level);

    ScrollSet& _positions = ScrollSet::Init(part("mask_openpos"));
    ScrollSet& _gifts = ScrollSet::Init(part("mask_opengift"));
};
