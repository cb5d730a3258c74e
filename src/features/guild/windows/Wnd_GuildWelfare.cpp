/*
 * Presents the guild's gifts as cards, each of which is not yet open, locked or unlocked.
 * fillGiftCard picks the state from the guild's level and its unlocked gifts and fills the
 * matching face; connectGift ties the buttons to the requests for unlocking and drawing. Neither
 * request changes the cards itself: redraw follows from guild events, from the reset callback or
 * from an unlock that has run its time. Everything shown is read from ownGuild() and guildCfg() at
 * that moment.
 */
#include "features/guild/windows/Wnd_GuildWelfare.h"

#include "core/functions/Calendar.h"
#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "features/guild/GuildRequest.h"
#include "features/guild/QVGuildInteract.h"
#include "features/store/ItemNames.h"
#include "platform/foundation/Strings.h"
#include "ui/AssistantPopup.h"
#include "ui/controls/Countdown.h"

using namespace platform;

namespace {

constexpr std::size_t kMaxGiftContain = 8;

// Depends on the member's position, so a promotion or demotion changes it during the day.
int giftsADay() {
    return guildCfg().rightsOf(ownGuild().personalInfo().position).giftchangetimes;
}

void fillUnlockedGift(Sprite& face, const QVGuildWelfareCfgItem& gift) {
    std::vector<std::string> lines;
    for (const auto& [itemId, count] : gift.rewardsVec)
        lines.push_back(Locales::counted(GlobalFunction::getCardNameByID(itemId), count));
    // Only ever shortens: resizing straight to 8 would pad a smaller gift with empty lines.
    lines.resize(std::min(lines.size(), kMaxGiftContain));
    face.get<TextField>("txt_contents").setText(join(lines, "\n"));
    GlobalFunction::setTextByKey(&face.get<TextField>("txt_btnchange"), "qv_guild_gift_xx_contri", gift.price);
    // Needs both a draw left today and enough of the player's own contribution; exactly the price
    // is enough.
    face.get<Button>("btn_change")
        .setEnabled(Wnd_GuildWelfare::getRedTopNum() > 0 && ownGuild().personalInfo().contribution >= gift.price);
}

void fillLockedGift(Sprite& face, const QVGuildWelfareCfgItem& gift) {
    const GuildSimpleInfo_Struct& guild = ownGuild().guildSimpleInfo();
    // A smaller number is a higher position: if 3 is the lowest that may unlock, 2 meets the need
    // and 4 does not.
    const int position = ownGuild().personalInfo().position, lowestToUnlock = guildCfg().getLowPositionToUnlock();
    const bool isUnderWay = guild.unlockingGiftLv == gift.giftLv;
    // The order is that of the fields txt_need0 to txt_need3. The third need is about time: it is
    // met while no unlock is running or when the running one is this gift's, so one unlock blocks
    // the other gifts.
    const struct {
        std::string_view key;
        std::string value;
        bool isMet;
    } needs[] = {
        {"qv_guild_gift_reach_honor", GLOBAL::FormatNumber(gift.unlockHonor), guild.guildHonor >= gift.unlockHonor},
        {"qv_guild_gift_xx_guildcontri", GLOBAL::FormatNumber(gift.unlockContri),
         guild.guildContribute >= gift.unlockContri},
        {"qv_guild_unlocktimeneed", GlobalFunction::getHMSByLeftSecond(gift.unlockTime),
         guild.unlockGiftEndTime == 0 || isUnderWay},
        {"qv_guild_pos_reach", GlobalFunction::getGuildRankNameByLevel(lowestToUnlock), position <= lowestToUnlock},
    };
    // Starts from what has no line of its own on the card, and each need in the loop can then only
    // take the permission away.
    bool mayUnlock = !isUnderWay && guildCfg().rightsOf(position).canUnlockWelfare;
    for (int number = 0; const auto& [key, value, isMet] : needs) {
        TextField& line = face.get<TextField>("txt_need" + std::to_string(number++));
        GlobalFunction::setTextByKey(&line, key, value);
        markNeed(line, isMet);
        mayUnlock &= isMet;
    }
    face.get<Button>("btn_unlock").setEnabled(mayUnlock);

    TextField& caption = face.get<TextField>("txt_btnunlock");
    if (isUnderWay && guild.unlockGiftEndTime != 0)
        return Countdown::run(caption, guild.unlockGiftEndTime - GlobalFunction::getServerSecond(),
                              GlobalFunction::getHMSByLeftSecond);
    // The same caption may still carry a countdown from an earlier fill, which would overwrite the
    // plain text.
    Countdown::stop(caption);
    caption.setText(Locales::Get("qv_guild_btn_unlock"));
}

void fillGiftCard(MovieClip& card, int index) {
    const QVGuildWelfareCfgItem& gift = guildCfg().gifts()[index];
    const bool isOpen = gift.openLv <= ownGuild().guildSimpleInfo().guildLevel;
    // Being open is part of being unlocked, so exactly one of the three faces below is visible.
    const bool isUnlocked = isOpen && ownGuild().guildSimpleInfo().unlockedGifts.contains(gift.giftLv);
    card.get<TextField>("txt_name").setText(GlobalFunction::getGuildGiftName(gift.giftLv));
    showGuildGift(card.get<Holder>("picture"), index + 1);
    card.get("picture").setAlpha(isOpen ? 1 : 0.45);
    card.get("padlock").setVisible(!isUnlocked);

    card.get("unopen").setVisible(!isOpen);
    card.get("locked").setVisible(isOpen && !isUnlocked);
    card.get("unlocked").setVisible(isUnlocked);
    // Only the visible face is filled; the hidden ones may hold old texts.
    if (isUnlocked)
        fillUnlockedGift(card.get<Sprite>("unlocked"), gift);
    else if (isOpen)
        fillLockedGift(card.get<Sprite>("locked"), gift);
    else
        GlobalFunction::setTextByKey(&card.get<TextField>("unopen.txt_openlv"), "qv_guild_openlv", gift.openLv);
}

wire::RceGuildOp requestAboutGift(GuildOperation operation, int giftLv) {
    wire::RceGuildOp request = guildRequest(operation);
    request.set_opid(giftLv);
    return request;
}

void requestChange(int giftLv) {
    // Runs on success only. It captures the gift's level and not the window, so the popup does not
    // depend on the window's state.
    const auto handOver = [giftLv](const wire::RseGuildOp&) {
        POPUPS::DisplayZerlbot(Locales::Get("qv_guild_welfare"),
                               Locales::Get("openBox_txt", positional(GlobalFunction::getGuildGiftName(giftLv))),
                               {.button = Locales::Get("btn_ok")});
    };
    sendGuildRequest(requestAboutGift(OPT_BUY_WELFARE, giftLv), {.onSuccess = handOver});
}

} // namespace

int Wnd_GuildWelfare::getRedTopNum() {
    // Kept at 0 when the allowance falls below what was already drawn: 1 a day with 2 drawn gives
    // 0, not -1.
    return std::max(giftsADay() - ownGuild().personalInfo().changeWelfareTimes, 0);
}

void Wnd_GuildWelfare::excuteBeforeOpen() {
    _gifts.turnWith(part<Button>("btn_pagedown"), part<Button>("btn_pageup"));
    _gifts.showPageIn(field("txt_page"));
    // Both callbacks use the card's index on guildCfg().gifts() without a check, so the count must
    // not exceed the size of that list.
    _gifts.setCards({.symbol = "QVGuildGiftItem",
                     .count = guildCfg().getGiftsMaxLv(),
                     .fill = fillGiftCard,
                     .connect = std::bind_front(&Wnd_GuildWelfare::connectGift, this)});
    if (guildCfg().gifts().empty())
        showShare(field("txt_page"), 1, 0);
    redraw();

    countDownToReset([this] { redraw(); });
    // Asks on each frame whether a running unlock has come to its end, and redraws only when one
    // has, so the card changes without waiting for an event.
    addTargetEvent(material(), DisplayObject::enterFrame, [this] {
        if (ownGuild().endGiftUnlockIfDue())
            redraw();
    });
    addTargetEvent(QVGuildInteract::dispatcher, QVGuildInteract::EVENT_UPDATE, &Wnd_GuildWelfare::redraw);
    addTargetEvent(QVGuildInteract::dispatcher, QVGuildInteract::EVENT_GUILDINFO, &Wnd_GuildWelfare::redraw);
    QVGuildInteract::requestUpdateInfo();
}

void Wnd_GuildWelfare::redraw() {
    showFigure(field("txt_contribution"), ownGuild().personalInfo().contribution);
    showShare(field("txt_changetimes"), getRedTopNum(), giftsADay());
    _gifts.refresh();
}

// Kept apart from fillGiftCard, which serves every redraw: listeners added there would pile up and
// send a request several times for one click.
void Wnd_GuildWelfare::connectGift(MovieClip& card, int index) {
    // The handlers keep the gift's level, which is what the server is told, and not the card's
    // index.
    const int giftLv = guildCfg().gifts()[index].giftLv;
    addTargetEvent(card.get("unlocked.btn_change"), MouseEvent::click, [giftLv] { requestChange(giftLv); });
    addTargetEvent(card.get("locked.btn_unlock"), MouseEvent::click,
                   [giftLv] { sendGuildRequest(requestAboutGift(OPT_UNLOCK_WELFARE, giftLv)); });
}
