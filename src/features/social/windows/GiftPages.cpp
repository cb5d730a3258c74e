/*
 * Runs three pages of gifts: one for each day, one for reached levels and one from friends. They
 * work alike: setShow loads or lays out the rows, a tap on a row whose button shows "take" sends a
 * request, and the outcome comes back later, through a ViewControl event or a call from outside,
 * to show a tip and refresh the rows. What was taken is kept in BASE for days and levels, and in
 * the page's own list for friends. Days, level gifts and icon frames count from 1, rows from 0.
 */
#include "features/social/windows/GiftPages.h"

#include "base/rules/LevelGifts.h"
#include "base/yard/PlayerLevel.h"
#include "core/GlobalConsts.h"
#include "core/ViewControl.h"
#include "core/global/Formats.h"
#include "core/global/Wealth.h"
#include "core/text/Locales.h"
#include "features/social/DailyGifts.h"
#include "features/social/SocialExchanges.h"
#include "features/social/rules/FriendRules.h"
#include "features/social/windows/RewardSlots.h"
#include "features/store/ItemNames.h"
#include "launcher/PlatformManager.h"
#include "launcher/Trading.h"
#include "launcher/edition/HeadPicture.h"
#include "launcher/edition/IplatConfig.h"
#include "launcher/operator/PlayerGuideLog.h"
#include "platform/display/Button.h"
#include "ui/TextTipManager.h"

using namespace platform;

namespace {

void tellOfItems(const std::vector<GotItem>& items) {
    std::string text;
    for (const auto& [id, count] : items)
        text += Locales::counted(GlobalFunction::getCardNameByID(id), count) + "  ";
    TextTipManager::getInstance().addTip(text);
}

void greyOut(DisplayObject& object, bool isGrey) {
    object.setFilters(isGrey ? Filters{GlobalConsts::FILTER_COLOR_GREY} : Filters{});
}

/// Only one frame of the symbol "giftButton" takes a tap.
void onTakeTapped(MovieClip& row, Tracked* page, Action take) {
    MovieClip& state = row.get<MovieClip>("btn");
    state.addEventListener(MouseEvent::click, page, [&state, take = std::move(take)] {
        // The label is read at the tap, since a refresh moves the button to another frame while
        // the listener stays.
        if (state.currentLabel() == "take")
            take();
    });
}

} // namespace

// ---- The daily gift ----

void DailyGiftPage::registerEvent() {
    addTargetEvent(ViewControl::getInstance(), ViewControl::DAILYGIFTRECEIVED, &DailyGiftPage::showDays);
    addTargetEvent(ViewControl::getInstance(), ViewControl::DAILYGIFTSucc, &DailyGiftPage::onTaken);
}

/// The gifts grow with the player's level.
void DailyGiftPage::setShow() {
    // Data already loaded is shown again without a request. A level gained since then, or a gift
    // just taken, forces a new one.
    if (BASE::dailyGiftInited && !BASE::levelupFlag && BASE::dailyGiftData)
        return showDays();
    BASE::levelupFlag = false;
    // Set before the answer is there; the callback takes it back, so that the next showing asks
    // again.
    BASE::dailyGiftInited = true;
    part("waitMc").setVisible(true);
    part("rows").setVisible(false);
    CommunicateWatcher::requestGetloginGift(this, [this] {
        BASE::dailyGiftInited = false;
        part("waitMc").setVisible(false);
    });
}

void DailyGiftPage::showDays() {
    part("waitMc").setVisible(false);
    // setShow hides the rows while it waits, so they are shown again here, when the
    // DAILYGIFTRECEIVED event brings the data.
    _rows.setVisible(true);
    _rows.setCards(
        {.symbol = "dailyGiftItem",
         .count = daysOfLoginGifts,
         .fill = [this](MovieClip& row, int index) { fillDay(row, index + 1); },
         .connect = [this](MovieClip& row, int) { onTakeTapped(row, this, CommunicateWatcher::takeLoginGift); }});
    _rows.ScrollTo(0);
    // Today counts from 1 and rows from 0, so day 3 is row 2.
    _rows.scrollToItem(BASE::dailyGiftData->today() - 1);
}

void DailyGiftPage::fillDay(MovieClip& row, int day) {
    const DailyGifts& gifts = *BASE::dailyGiftData;
    // If today is day 3, day 2 gives -1 and is taken, day 3 gives 0 and can be taken unless it
    // was, day 4 gives 1 and reads "tomorrow", and day 5 reads "later".
    const int daysAhead = day - gifts.today();
    const bool isTaken = daysAhead < 0 || (daysAhead == 0 && gifts.isTaken);
    row.get<TextField>("dayTf").setText(daysAhead == 0 ? Locales::Get("today")
                                                       : Locales::Get("dayCount", {{"day", day}}));
    row.get("dayBg").setVisible(daysAhead == 0);
    row.get<MovieClip>("finishFlag").gotoAndStop(isTaken ? 1 : 2);
    // The arrow points on to the next day, so the last row has none.
    row.get("arrow").setVisible(day < daysOfLoginGifts);
    row.get<MovieClip>("arrow").gotoAndStop(isTaken ? 1 : 2);
    row.get<MovieClip>("btn").gotoAndStop(isTaken          ? "taken"
                                          : daysAhead == 0 ? "take"
                                          : daysAhead == 1 ? "tomorrow"
                                                           : "later");
    showRewardSlots(row.get<Sprite>("itemMc"), gifts.days[day - 1]);
    // Only past days turn grey; today's gift keeps its colours even when taken.
    greyOut(row.get("itemMc"), daysAhead < 0);
}

void DailyGiftPage::onTaken() {
    const DailyGifts& gifts = *BASE::dailyGiftData;
    PlayerGuideLog::getInstance().log("getDailyReward", std::to_string(gifts.daycout));
    // Told before setShow asks for new data, while the gifts at hand are still those just taken.
    tellOfItems(gifts.days[gifts.today() - 1]);
    // Without this, setShow would take its short way and show the old state again.
    BASE::dailyGiftInited = false;
    setShow();
}

// ---- The level gifts ----

namespace {

// Turns the table's entries into the type that the tips and the reward slots share. Number must
// lie between 1 and the size of the table, or at throws.
std::vector<GotItem> itemsOfLevelGift(int number) {
    std::vector<GotItem> items;
    for (const auto& [id, count] : _levelGiftConfig.at(number - 1).items)
        items.push_back({id, count});
    return items;
}

} // namespace

void LevelGiftPage::registerEvent() {
    addTargetEvent(ViewControl::getInstance(), ViewControl::LEVELGIFTSucc, &LevelGiftPage::onTaken);
}

void LevelGiftPage::setShow() {
    constexpr int count = _levelGiftConfig.size();
    const auto connect = [this](MovieClip& row, int index) {
        // The number is noted in the same step that sends it, because the event of success carries
        // none and onTaken needs it.
        onTakeTapped(row, this, [this, index] { CommunicateWatcher::takeLevelGift(_askedFor = index + 1); });
    };
    _rows.setCards({.symbol = "levelGiftItem",
                    .count = count,
                    .fill = [this](MovieClip& row, int index) { fillGift(row, index + 1); },
                    .connect = connect});
    _rows.ScrollTo(0);
    for (int number = 1; number <= count; ++number) {
        // Goes to the lowest gift still waiting to be taken. If there is none, the list stays at
        // its top.
        if (isLevelGiftPending(BASE::levelGiftflag, number, BASE::_baseLevel))
            return _rows.scrollToItem(number - 1);
    }
}

void LevelGiftPage::fillGift(MovieClip& row, int number) {
    const LevelGift& gift = _levelGiftConfig.at(number - 1);
    const bool isTaken = isLevelGiftClaimed(BASE::levelGiftflag, number);
    row.get<MovieClip>("giftIcon").gotoAndStop(number);
    row.get<TextField>("levelLimit").setText(Locales::Get("lvGiftLimit", positional(gift.level)));
    row.get("giftLevel_tf").setVisible(PlatformManager::getFlagByAttr(PlatExtrFlag::HideLevelGiftVaule));
    row.get<TextField>("giftLevel_tf").setText(GLOBAL::FormatNumber(gift.money) + PlatformManager::getMoneyType());
    // The level is tested first, so a gift above the base's level reads "later" whatever its flag
    // says.
    row.get<MovieClip>("btn").gotoAndStop(gift.level > BASE::_baseLevel ? "later" : isTaken ? "taken" : "take");
    showRewardSlots(row, itemsOfLevelGift(number));
    greyOut(row, isTaken);
}

void LevelGiftPage::onTaken() {
    PlayerGuideLog::getInstance().log("getLevelReward", std::to_string(_askedFor));
    tellOfItems(itemsOfLevelGift(_askedFor));
    setShow();
}

// ---- The friends' gifts ----

namespace {

/// Says no with a tip.
bool storesHaveRoom() {
    const Resources& stock = BASE::_resources;
    // Both resources need room, as a single full store is enough to refuse. Taking one gift and
    // taking all pass through this test.
    if (stock.r1 < stock.r1max && stock.r2 < stock.r2max)
        return true;
    TextTipManager::getInstance().addTip(Locales::Get("collectResource_tip"));
    return false;
}

} // namespace

void FriendGiftPage::registerEvent() {
    onClick("lingquAll_bt", [] {
        if (storesHaveRoom())
            CommunicateWatcher::rceLingquAllFriendGift();
    });
}

// Only asks; the rows are built when the list arrives in createFriendWindow.
void FriendGiftPage::setShow() {
    CommunicateWatcher::rceFriendGiftList();
}

void FriendGiftPage::createFriendWindow(const GameFriends& gifts) {
    _gifts.clear();
    for (const wire::GameFriend& giver : gifts)
        _gifts.push_back({giver});
    const auto connect = [this](MovieClip& row, int index) {
        // The giver is copied into the handler, so a tap doesn't reach into _gifts, which is
        // emptied and filled anew with each list.
        onTakeTapped(row, this, [giver = _gifts.at(index).giver] {
            if (storesHaveRoom())
                CommunicateWatcher::rceLingquFriendGift(giver.id(), giver.level());
        });
    };
    _rows.setCards({.symbol = "HAOYOULIBAO_ITEM1",
                    .count = static_cast<int>(_gifts.size()),
                    .fill = [this](MovieClip& row, int index) { fillGift(row, _gifts.at(index)); },
                    .connect = connect});
    part("empty").setVisible(_gifts.empty());
    showWhatIsLeft();
}

void FriendGiftPage::fillGift(MovieClip& row, const Gift& gift) {
    const wire::GameFriend& giver = gift.giver;
    HeadPicture{giver.id(), giver.pic()}.showIn(row.get<Sprite>("icon"));
    row.get<TextField>("content_tf")
        .setHtmlText(Locales::Get("haoyou_libaoneirong", positional(PlayerName{giver.name()}, giver.level())) +
                     Locales::Get("haoyou_libaoneirong2"));
    row.get<MovieClip>("giftIcon").gotoAndStop(friendGiftGrade(giver.level()));
    // Depends on the page's own mark, so the refresh in showWhatIsLeft is enough to change the
    // button after a gift was taken.
    row.get<MovieClip>("btn").gotoAndStop(gift.isTaken ? "taken" : "take");
}

// Marks what the server has granted. The id allFriends matches each gift still open; otherwise id
// and level must both agree, so a gift from the same friend at another level stays open. Each gift
// marked gets its own tip, and those taken before are passed over, so they aren't counted twice.
void FriendGiftPage::showLibaoLingquResult(const std::string& id, int level) {
    for (Gift& gift : _gifts) {
        if (gift.isTaken || !(id == allFriends || (id == gift.giver.id() && level == gift.giver.level())))
            continue;
        gift.isTaken = true;
        // The count is kept apart from this list, so it is held at 0 rather than allowed to go
        // below.
        BASE::friendGiftNum = std::max(BASE::friendGiftNum - 1, 0);
        const std::string amount = GLOBAL::FormatNumber(double(friendGiftAmount(gift.giver.level())));
        TextTipManager::getInstance().addTip(Locales::Get("gift_lingqusuctip", positional(amount, amount)));
    }
    // After taking all, nothing may be left over, even if the count was higher than the number of
    // rows.
    if (id == allFriends)
        BASE::friendGiftNum = 0;
    showWhatIsLeft();
}

void FriendGiftPage::showWhatIsLeft() {
    _rows.refresh();
    // all_of is true for an empty list, so the button is off both when all gifts are taken and
    // when there were none.
    part<Button>("lingquAll_bt").setEnabled(!std::ranges::all_of(_gifts, &Gift::isTaken));
}
