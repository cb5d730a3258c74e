/*
 * Shows the player's VIP level, the progress to the next one, and a row with gift and privileges
 * for each reward that the server sent. Opening it only asks for the information; the answer
 * arrives as an event, and fill copies it into _info, on which rows, countdown and clicks all
 * rely. A click on the gift of the player's own level claims it once the waiting time is over, and
 * otherwise a click shows a tip. The answer to a claim moves the time of the next gift in the same
 * record, which the VIP store shares.
 */
#include "features/store/windows/Wnd_VipClub.h"

#include "core/GameEvent.h"
#include "core/GameNews.h"
#include "core/GlobalConsts.h"
#include "core/functions/Calendar.h"
#include "core/rules/Values.h"
#include "features/store/BUY.h"
#include "features/store/ItemNames.h"
#include "features/store/StoreExchanges.h"
#include "features/store/VIPData.h"
#include "features/store/windows/VipStanding.h"
#include "launcher/GMainLoader.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Controls.h"
#include "ui/Notices.h"
#include "ui/WindowManager.h"
#include "ui/controls/ItemIcon.h"
#include "ui/controls/LiveField.h"
#include "ui/controls/RemotePicture.h"
#include "ui/controls/TipAt.h"

using namespace platform;

namespace {

constexpr int giftIcons = 4;

std::string levelUpLine(const wire::RseVipGet& info) {
    // Only the NoVip and Rising texts take these two values: first the credits still missing, then
    // the level that they lead to.
    const TextValues nextStep = positional(creditsToNextLevel(info), nextVipLevel(info));
    switch (standingIn(info)) {
    case VipStanding::NeedsMembership:
        return Locales::Get("qv_vip_notshardglow");
    case VipStanding::NoVip:
        return Locales::Get("qv_vip_notVipDesc", nextStep);
    case VipStanding::Rising:
        return Locales::Get("qv_vip_nomalVipDesc", nextStep);
    case VipStanding::AtTheTop:
        break;
    }
    return Locales::Get("qv_vip_topVipDesc");
}

// The bar's fill from 0 to 1: 30 paid of 120 needed gives 0.25. A need of 0 would divide by zero,
// so the bar is then full if anything has been paid and empty if not. The cast to double keeps the
// division from being cut to a whole number.
double shareOfNextLevel(const wire::RseVipGet& info) {
    if (info.nextlevelneed() == 0)
        return info.haspayed() > 0 ? 1 : 0;
    return std::clamp(double(info.haspayed()) / info.nextlevelneed(), 0.0, 1.0);
}

/// Items that the table lacks are left out.
std::string cardLines(const wire::VipReward& gift) {
    std::string lines;
    for (const wire::LuckyReward& card : gift.cards()) {
        if (const std::string name = GlobalFunction::getCardNameByID(card.cardid()); !name.empty())
            lines += Locales::counted(name, card.cardnum()) + "\n";
    }
    return lines;
}

void showGiftTip(DisplayObject& place, int level, const wire::VipReward& gift) {
    const std::string heading = Locales::Get("qv_vip_getreward_warning", positional(level));
    // A gift without a single named item shows no tip at all, rather than a lone heading.
    if (const std::string cards = cardLines(gift); !cards.empty())
        showTipAt(place, "<font color=\"#FFFF00\">" + heading + "</font>\n" + cards);
}

std::string privilegeLines(const VipLevel& level) {
    std::string lines;
    if (level.feast_add > 0)
        lines += Locales::Get("qv_VIP_reward3", positional(level.feast_add));
    if (level.defence_extra_count > 0)
        lines += Locales::Get("qv_VIP_reward4", positional(level.defence_extra_count));

    std::vector<std::string> capacities;
    for (const CapacityKind kind : {CapacityKind::Ground, CapacityKind::Air, CapacityKind::Attack}) {
        // The number of the enum value is part of the text's key, so renumbering CapacityKind
        // would pick other texts.
        if (const int bonus = level.getCapacityBuf(kind); bonus > 0)
            capacities.push_back(Locales::Get("qv_VIP_reward5_" + std::to_string(int(kind)), positional(bonus)));
    }
    if (!capacities.empty())
        lines += Locales::Get("qv_VIP_reward5", positional(join(capacities, Locales::joint(","))));
    // Here the value chooses the text instead of being put into it: 2 takes "qv_VIP_reward6_2".
    if (level.lianmeng > 0)
        lines += Locales::Get("qv_VIP_reward6_" + std::to_string(level.lianmeng));
    return lines;
}

std::string rewardText(int level, const wire::VipReward& gift) {
    // The line on the weekly gift is left out when cardLines finds no item that it can name.
    std::string text = cardLines(gift).empty() ? "" : Locales::Get("qv_VIP_rewardweekly", positional(level));
    text += Locales::Get("qv_VIP_reward2", positional(level));
    // A level that the VIP table lacks keeps the lines above and gets no privileges.
    if (const VipLevel* row = VIPData::getVIPDataBylevel(level))
        text += privilegeLines(*row);
    return text;
}

} // namespace

Wnd_VipClub::Wnd_VipClub() : Wnd_Base({.windowClassName = "vipClubWindow"}) {}

void Wnd_VipClub::excuteBeforeOpen() {
    onClick("helpBtn", [this] { showTipAt(part("helpBtn"), Locales::Get("qv_vip_club_helpmsg")); });
    onClick("topUpBtn", [this] {
        // Until the information has come, this button and the store's do nothing.
        if (!_info)
            return;
        BUY::Show();
        closeWindow();
    });
    onClick("storeBtn", [this] {
        if (_info)
            WindowManager::getInstance().openWindow(WindowManager::QVVipStore, _info);
    });
    // The listener is added before the request goes out, so that the answer finds it in place.
    addTargetEvent(GlobalReference::dispatcher, GameEvent::EVENT_GOT_VIP_INFO,
                   [this](ValueEvent<const wire::RseVipGet*>& info) { fill(*info.value); });
    CommunicateWatcher::requestVipInfo(&GMainLoader::cover);
}

// ---- Filling it ----

void Wnd_VipClub::fill(const wire::RseVipGet& info) {
    // A code other than 0 is an error: _info stays as it was and no rows are built.
    if (info.succ() != 0)
        return showErrMsg(info.succ());
    // The event carries only a pointer, so the window makes its own copy. It must be set before
    // the rows are built, as they read their level and gift from it.
    _info = std::make_shared<wire::RseVipGet>(info);
    field("level").setText(Locales::Get("qv_vip_level", positional(info.viplevel())));
    field("progress").setText(progressText(info));
    part<Bar>("bar").setValue(shareOfNextLevel(info));
    field("levelUp").setHtmlText(levelUpLine(info));

    const auto connect = [this](MovieClip& row, int index) {
        DisplayObject& gift = row.get("gift");
        addTargetEvent(gift, MouseEvent::click, [this, &gift, index] { onGift(gift, index); });
    };
    _levels.setCards({.symbol = "vipLevelRow",
                      .count = info.rewards_size(),
                      .fill = [this](MovieClip& row, int index) { fillRow(row, index); },
                      .connect = connect});
}

// Turns a row into a level; rewards are listed upwards from the player's own level. If soundCount
// yields 3, row 0 is level 3 and row 2 is level 5. If it yields 0, the rows start at level 1, the
// first that can be reached. fillRow and onGift both go through here, so that a click means the
// level that the row shows.
int Wnd_VipClub::levelOfRow(int index) const {
    return std::max(soundCount(_info->viplevel()), 1) + index;
}

void Wnd_VipClub::fillRow(MovieClip& row, int index) {
    const int level = levelOfRow(index);
    const wire::VipReward& gift = _info->rewards(index);
    row.get<TextField>("title").setText(Locales::Get("qv_vip_weekgift", positional(level)));
    row.get<TextField>("privileges").setHtmlText(rewardText(level, gift));
    row.get<TextField>("gift.caption").setText(Locales::Get("qv_vip_getreward_warning", positional(level)));
    RemotePicture::show(row.get<Holder>("gift.box"), giftBoxPicture(level));

    // The row names its icons from "card1" on, so place 0 fills "card1". Items after the fourth
    // get no icon, though the reward text still lists them.
    for (int place = 0; place < std::min(gift.cards_size(), giftIcons); ++place) {
        Sprite& icon = row.get<Sprite>("card" + std::to_string(place + 1));
        icon.setVisible(true);
        const wire::LuckyReward& card = gift.cards(place);
        ItemIcon{.picture = GlobalFunction::getCardPathByID(card.cardid()), .count = card.cardnum()}.showIn(icon);
    }

    // Only the player's own level has a countdown. A player at level 0 sees none, since rows start
    // at level 1.
    const bool isOwnLevel = level == _info->viplevel();
    row.get("gift.state").setVisible(isOwnLevel);
    if (TextField& time = row.get<TextField>("gift.state.time"); isOwnLevel)
        LiveField::keep(time, [this, &time] { time.setText(countdownText()); });
}

std::string Wnd_VipClub::countdownText() const {
    const std::int64_t left = _info->nexttime() - GlobalFunction::getServerSecond() + 1;
    if (left < 0)
        return Locales::Get("ui_canGetGift");
    // Days appear only above one full day; exactly SecsPerDay is still shown in hours, minutes and
    // seconds.
    return left > GlobalConsts::SecsPerDay ? GlobalFunction::getDHMByLeftSecond(left)
                                           : GlobalFunction::getHMSByLeftSecond(left);
}

// ---- The gift ----

void Wnd_VipClub::onGift(DisplayObject& gift, int index) {
    const int level = levelOfRow(index);
    const std::int64_t wait = _info->nexttime() - GlobalFunction::getServerSecond();
    // Another level's gift, or one still to wait for, only explains itself. The own gift is
    // requested once its time has passed; in the very second of nexttime neither happens.
    if (level != _info->viplevel() || wait > 0)
        showGiftTip(gift, level, _info->rewards(index));
    else if (wait < 0)
        CommunicateWatcher::requestVipGift();
}

void Wnd_VipClub::rseVipGetReward_hd(const wire::RseVipGetReward& answer) {
    if (answer.succ() != 0)
        return showErrMsg(answer.succ());
    // Row 0 is the player's own level only from level 1 on. At level 0 rewards(0) belongs to level
    // 1, so it must not be announced as received.
    if (!_info || _info->viplevel() == 0 || _info->rewards().empty())
        return;
    // countdownText and onGift read this time from _info, so the new wait holds for both without
    // rebuilding the rows.
    _info->set_nexttime(answer.nexttime());

    std::string lines;
    for (const wire::LuckyReward& card : _info->rewards(0).cards())
        lines += Locales::counted(GlobalFunction::getCardNameByID(card.cardid()), card.cardnum()) + "\n";
    if (!lines.empty())
        tellVipNews("qv_vip_club_title", Locales::Get("qv_vip_rewarddesc", positional(lines)));
}

void Wnd_VipClub::showErrMsg(int code) {
    // The callback closes the club by its window id and captures no pointer to it, so it does not
    // matter if the club has gone by then.
    tellVipNews("qv_vip_club_title", GlobalFunction::getErrMsgByType(code),
                [] { WindowManager::getInstance().closeWindow(WindowManager::QVVipClub); });
}
