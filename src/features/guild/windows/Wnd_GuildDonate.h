#pragma once

#include "features/guild/windows/GuildParts.h"

/// Metal, oil and credits for the guild: a column for each, with today's limit and what an amount would earn.
class Wnd_GuildDonate : public GuildWorkWindow {
public:
    Wnd_GuildDonate() : GuildWorkWindow("QVGuildDonatePanel") {}

    /// Of how many the player may still give today.
    static int getRedTopNum();
    static void closeWnd() { WindowManager::getInstance().closeWindow(WindowManager::QVGuildDonate); }

private:
    void excuteBeforeOpen() override;
    void connectColumn(Donated kind);

    void updatePanel();
    void updateColumn(Donated kind);
    void onDonateNumChange(Donated kind);
    void onClickDonate(Donated kind);

    platform::TextField& fieldOf(Donated kind, const std::string& name) const;
    /// 0 for the placeholder.
    std::int64_t typedAmount(Donated kind) const;
};
