/*
 * Holds the small helpers that the guild's windows share: checks of rights, pictures, figures and
 * colours of fields, and the countdown to the daily reset. They read the player's guild through
 * `ownGuild` and the tables through `guildCfg`, and keep no state of their own.
 */
#include "features/guild/windows/GuildParts.h"

#include "core/GameEvent.h"
#include "core/GameNews.h"
#include "core/GlobalConsts.h"
#include "core/functions/Calendar.h"
#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "features/store/ItemNames.h"
#include "ui/TextTipManager.h"
#include "ui/controls/LiveField.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

namespace {

// With a count of 3, "flag" and 2 give "ui/guild/flag2.png", while 0 and 4 give an empty path.
std::string numberedPicture(const std::string& kind, int number, int count) {
    return number >= 1 && number <= count ? "ui/guild/" + kind + std::to_string(number) + ".png" : "";
}

} // namespace

bool checkGuildRight(bool QVGuildPositionCfgItem::*right, std::string_view refusalKey) {
    const QVGuildPositionCfgItem* position = ownGuild().ownPosition();
    // A missing row means that the position is unknown, which is no refusal to tell the player
    // about.
    if (position && !(position->*right))
        showGuildTip(Locales::Get(refusalKey));
    return position && position->*right;
}

void showGuildTip(const std::string& text) {
    TextTipManager::getInstance().addTip(text);
}

std::string GuildUtils::getGuildFlag(int flag) {
    return numberedPicture("flag", flag, guildFlagCount);
}

void GuildUtils::dispatchUpdateRedNumEvent() {
    GlobalReference::dispatcher.dispatchEvent(GameEvent::EVENT_UPDATE_RED_NUM);
}

void showGuildFlag(Holder& holder, int flag) {
    RemotePicture::show(holder, GuildUtils::getGuildFlag(flag));
}

void showOfficeBadge(Holder& holder, int position) {
    RemotePicture::show(holder, numberedPicture("position", position, MaxPosLv));
}

// The number of gifts comes from the table, so a new row there needs a picture of its number too.
void showGuildGift(Holder& holder, int giftLv) {
    RemotePicture::show(holder, numberedPicture("gift", giftLv, guildCfg().getGiftsMaxLv()));
}

void showNameWithRank(TextField& field, const std::string& name, int militaryRank) {
    field.setText(name + GlobalFunction::getRankNameByLevel(militaryRank));
}

void showFigure(TextField& field, std::int64_t number) {
    field.setText(GLOBAL::FormatNumber(static_cast<double>(number)));
}

void showShare(TextField& field, std::int64_t part, std::int64_t whole) {
    field.setText(GLOBAL::FormatShare(static_cast<double>(part), static_cast<double>(whole)));
}

void markNeed(TextField& field, bool isMet) {
    field.setTextColor(isMet ? GlobalConsts::COLOR_WHITE : GlobalConsts::COLOR_RED);
}

void showAttention(TextField& caption, bool isDue) {
    // An empty list takes the glow away again.
    caption.setFilters(isDue ? Filters{GlobalConsts::redGF} : Filters{});
}

void GuildWorkWindow::countDownToReset(std::function<void()> onReset) {
    TextField& line = field("txt_recovertime");
    // The window is held weakly and the line by reference, so the callback relies on not being run
    // after the line is gone.
    LiveField::keep(line, [&line, window = Weak(this), onReset = std::move(onReset)] {
        // Taken before the reset below, so a new reset time shows only from the next call on.
        const std::int64_t left = ownGuild().personalInfo().timeToResetCombatNum - GlobalFunction::getServerSecond();
        // Without the window neither the reset nor `onReset` runs, since `onReset` may use the
        // window.
        if (window && ownGuild().resetDayIfDue())
            onReset();
        // The time left can be past when the call comes, and is shown as nought rather than below
        // it.
        GlobalFunction::setTextByKey(&line, "qv_guild_recover_time",
                                     GlobalFunction::getHMSByLeftSecond(std::max<std::int64_t>(left, 0)));
    });
}

// Work in the window may have changed what the badges count.
void GuildWorkWindow::excuteAfterClose() {
    GuildUtils::dispatchUpdateRedNumEvent();
}
