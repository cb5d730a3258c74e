#pragma once

// What the guild's windows have in common.

#include "features/guild/GuildCfg.h"
#include "features/guild/GuildInfoManager.h"
#include "platform/layout/Controls.h"
#include "ui/WindowManager.h"

inline GuildInfoManager& ownGuild() {
    return GuildInfoManager::getInstance();
}

/// Tells the player with the tip if the own position lacks the right. A position without a row has none, and no tip.
bool checkGuildRight(bool QVGuildPositionCfgItem::*right, std::string_view refusalKey);
void showGuildTip(const std::string& text);

namespace GuildUtils {
/// Its picture; empty if there is no such flag.
std::string getGuildFlag(int flag);
/// Has the own guild's panel count its badges again.
void dispatchUpdateRedNumEvent();
} // namespace GuildUtils

/// Each shows nothing for a number that has no picture.
void showGuildFlag(platform::Holder& holder, int flag);
void showOfficeBadge(platform::Holder& holder, int position);
void showGuildGift(platform::Holder& holder, int giftLv);

/// The name as its owner wrote it, and the military rank directly behind it.
void showNameWithRank(platform::TextField& field, const std::string& name, int militaryRank);
void showFigure(platform::TextField& field, std::int64_t number);
/// "3/5"
void showShare(platform::TextField& field, std::int64_t part, std::int64_t whole);
/// Red unless it is met.
void markNeed(platform::TextField& field, bool isMet);
/// The caption of a tab glows while something waits behind it.
void showAttention(platform::TextField& caption, bool isDue);

/// A window behind one of the buttons of the own guild's panel, whose badges are counted again when it closes.
class GuildWorkWindow : public Wnd_Base {
protected:
    explicit GuildWorkWindow(std::string_view symbol) : Wnd_Base({.windowClassName = symbol}) {}

    /// Keeps the time until the day's counts begin anew in "txt_recovertime", and calls back when they have.
    void countDownToReset(std::function<void()> onReset);

private:
    void excuteAfterClose() override;
};
