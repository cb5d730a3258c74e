/*
 * Decides which event icons stand in the HUD, where they stand and what a tap on them does. The
 * icons belong to the layout and are looked up by name. setVisible stores whether they are wanted
 * and sets them all but the invitation; Update and showStanding later refresh some of them. Icons
 * for offers also depend on the tutorial, through isOffering. Some read the visibility of others,
 * for a shared place or a closed-up column, so the order in which they are set matters.
 */
#include "game/hud/EventIcons.h"

#include "battle/units/UnitsOrders.h"
#include "core/functions/Calendar.h"
#include "core/global/GameClock.h"
#include "core/global/Handling.h"
#include "core/global/LoggedIn.h"
#include "core/global/Modes.h"
#include "core/global/Switches.h"
#include "core/text/Locales.h"
#include "features/activities/InnerActivitySystem.h"
#include "features/activities/MonthCard.h"
#include "features/activities/OnlineAward.h"
#include "features/festivals/FestivalActivitySystem.h"
#include "features/social/DailyGifts.h"
#include "features/social/NoticeData.h"
#include "features/social/NoticePopup.h"
#include "features/social/chat/ChatExchanges.h"
#include "features/store/NewShop.h"
#include "features/tutorial/TutorialExchanges.h"
#include "game/hud/HudButtons.h"
#include "game/hud/MainUiAdapt.h"
#include "launcher/GlobalConfig.h"
#include "launcher/PlatformManager.h"
#include "tutorial.pb.h"
#include "ui/GiftWindow.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "ui/controls/OnTap.h"
#include "ui/effects/ButtonEffect.h"

using namespace platform;

namespace {

void showActivities() {
    countTap(TapCode::Activities);
    InnerActivitySystem::openInnerActivityWindow();
}

void showAnnouncement() {
    countTap(TapCode::Announcement);
    WindowManager::getInstance().openWindow(WindowManager::AnnouncementWindow);
}

// Clicks are disabled before the window opens and allowed again 200 ms later. The timer has no
// owner, so it is not tied to this HUD.
void showNotice() {
    Units::Deselect();
    GLOBAL::nextClickDisable = true;
    Clock::after(200ms, Owner::none(), [] { GLOBAL::nextClickDisable = false; });
    POPUPS::NoticeWindow();
}

// The tap is counted whatever follows. A reward that is ready is requested; without any award
// nothing happens; otherwise a tip lists the rewards and the time still to wait.
void collectOnlineReward() {
    countTap(TapCode::OnlineReward);
    if (GlobalReference::onlineAwardCanGet())
        return CommunicateWatcher::requetLuckyOnlineAward();
    const wire::LuckyOnlineInfo* award = GlobalReference::onlineAwardInfo();
    if (!award)
        return;
    const std::string wait = GlobalFunction::getDHMByLeftSecondAdvanced(GlobalReference::onlineAwardCanGetTime());
    const std::string items = InnerActivitySystem::listOf(award->rewards());
    TextTipManager::getInstance().addTip(Locales::Get("qv_onlinereward_tip", positional(items, wait)));
}

} // namespace

// Whether there are newcomer targets is settled once, here, so newTaskOver changing later does not
// affect the icon.
EventIcons::EventIcons(MainUiAdapt& layout)
    : _layout(layout), _hasNewcomerTargets(GlobalConfig::FUNC_FRESH_TARGET_ON && !GLOBAL::newTaskOver) {
    // The heights must be read before closeUpColumn moves an icon, as they are the fixed places of
    // the column from its first to its last.
    for (const char* name : {"newShopIcon", "InneractivityIcon", "giftIcon"})
        _slots.push_back(icon(name).y());
    const bool invites =
        GlobalConfig::FUNC_YAOQINGMA_ON && PlatformManager::getFlagByAttr(PlatExtrFlag::YaoqingOutSide);
    icon("INVITATION_ICON_ACTIVITY").setVisible(invites && isHome() && tutorialAllows()); // for all of the run
    connectTaps();
    GLOBAL::TimeTick.addEventListener(GLOBAL::TIME_EVENT_SECOND, this, &EventIcons::showOnlineRewardTime);
}

// _isShown must be set first, since isOffering reads it for the icons below. The activity and
// announcement icons follow the argument alone and do not wait for the tutorial. Update comes last
// and closes up the column once the activity icon has been set.
void EventIcons::setVisible(bool visible) {
    _isShown = visible;
    icon("InneractivityIcon").setVisible(visible);
    icon("announceIcon").setVisible(visible);
    icon("freshBtn").setVisible(visible && _hasNewcomerTargets);
    setChatIcon();
    setFestivalIcon();
    setOnlineRewardIconVisible();
    Update();
}

void EventIcons::Update() {
    setNewShopIcon();
    updateGiftIcon();
    updateLaba();
}

void EventIcons::showStanding() {
    setOnlineRewardIconVisible();
    updateLaba();
}

void EventIcons::setNewShopIcon() {
    const bool hasNewShop = GLOBAL::_drelkWenhuashu || GLOBAL::_openNewStore;
    icon("newShopIcon").setVisible(isOffering() && hasNewShop && NewShop::isOpen());
    // Needed after each change of this icon: whether it shows decides the place of the ones after
    // it.
    closeUpColumn();
}

void EventIcons::setChatIcon() {
    icon("chatBtn").setVisible(isOffering());
}

// The mark inside the button is set even while the button is hidden, so it is right when the
// button appears.
void EventIcons::setFestivalIcon() {
    icon("newYearBtn").setVisible(isOffering() && FestivalActivitySystem::getIconState());
    icon("newYearBtn.tishi").setVisible(FestivalActivitySystem::isIconRewardState);
}

void EventIcons::setOnlineRewardIconVisible() {
    icon("onlinerewardIcon").setVisible(isOffering() && GlobalReference::hasOnlineAward());
    showOnlineRewardTime();
    // Must follow the change above, because the gift and the month card give way to this icon's
    // visibility.
    updateGiftIcon();
}

void EventIcons::updateLaba() {
    icon("laba").setVisible(isOffering() && NoticeData::getInstance().isNew);
}

// Flashes while the icon is showing, until its first tap sets noShowXinshoutarget.
void EventIcons::UIDonghua() {
    if (!noShowXinshoutarget && icon("freshBtn").isShowing())
        ButtonEffect::flash(icon("freshBtn").get("donghua"));
}

// The icons in the table share one treatment: their taps wait for the tutorial and they get the
// button effect. The month card waits for the tutorial too but gets no effect here; chat, festival
// and invitation use plain onTap.
void EventIcons::connectTaps() {
    const std::pair<const char*, Action> afterTutorial[] = {
        {"newShopIcon", NewShop::showNewShopWindow},
        {"InneractivityIcon", showActivities},
        {"giftIcon", [] { POPUPS::showGiftWindow(); }},
        {"onlinerewardIcon", collectOnlineReward},
        {"announceIcon", showAnnouncement},
        {"laba", showNotice},
        {"freshBtn",
         [this] {
             noShowXinshoutarget = true;
             countTap(TapCode::Newcomer);
             CommunicateWatcher::requestNewTask();
         }},
    };
    for (const auto& [name, action] : afterTutorial) {
        onTapAfterTutorial(icon(name), action);
        ButtonEffect::registEffect(icon(name));
    }
    onTapAfterTutorial(icon("monthCardIcon"), [this] {
        // Remembered so that updateGiftIcon stops offering the card for today's first login. A
        // reward that can be collected still brings it back.
        monthCardIconClicked = true;
        InnerActivitySystem::openInnerActivityWindow(InnerActivitySystem::ACTIVITY_TYPE_MONTHCARD);
    });

    onTap(icon("chatBtn"), CommunicateWatcher::requestChatConfig);
    onTap(icon("newYearBtn"), opens(WindowManager::FestivalActivityWindow));
    onTap(icon("INVITATION_ICON_ACTIVITY"), openInvitations);
    ButtonEffect::registEffect(icon("chatBtn"));
    ButtonEffect::registEffect(icon("newYearBtn"));
}

/// Three icons share one place: the online reward goes before a gift, and a gift before the month card.
void EventIcons::updateGiftIcon() {
    // Reads the visibility that setOnlineRewardIconVisible has just set, so the reward icon must
    // be up to date before this runs.
    const bool isFree = isOffering() && !icon("onlinerewardIcon").visible();
    icon("giftIcon").setVisible(isFree && BASE::isGiftWaiting());

    // On the day's first login the card is due until it is tapped; after that, or on a later
    // login, only while a reward can be collected.
    const bool isCardDue =
        (GlobalReference::todayFirstLogin && !monthCardIconClicked) || GlobalReference::canGetMonthCardReward;
    icon("monthCardIcon")
        .setVisible(isFree && !icon("giftIcon").visible() && GlobalReference::monthCardOpen && isCardDue);
}

// Visible icons take the places in turn. With places at 10, 60 and 110, the shop hidden and
// activities shown, activities go to 10 and the shared place is 60; with both shown it is 110,
// with neither 10. Two icons can use up at most two of the three places, so one is left for the
// shared group.
void EventIcons::closeUpColumn() {
    auto slot = _slots.begin();
    for (const char* name : {"newShopIcon", "InneractivityIcon"})
        if (icon(name).visible())
            icon(name).setY(*slot++);
    // All three get the same height, since updateGiftIcon lets no more than one of them show.
    for (const char* name : {"giftIcon", "onlinerewardIcon", "monthCardIcon"})
        icon(name).setY(*slot);
}

// Runs every second through the listener set in the constructor. A negative time leaves the text
// as it is, 0 shows that the reward can be collected, and more shows the time left.
void EventIcons::showOnlineRewardTime() {
    if (const std::int64_t left = GlobalReference::onlineAwardCanGetTime(); left >= 0)
        icon("onlinerewardIcon")
            .get<TextField>("time_tf")
            .setText(left == 0 ? Locales::Get("gift_lingqu") : GlobalFunction::getHMSBySecond(left));
}

// The common condition for offers: the icons are wanted and the tutorial allows them.
bool EventIcons::isOffering() const {
    return _isShown && tutorialAllows();
}

// The name must exist in the layout, and a dot leads to a child, as in newYearBtn.tishi. Casting
// to a reference throws std::bad_cast if the object is not a Sprite.
Sprite& EventIcons::icon(std::string_view name) const {
    return dynamic_cast<Sprite&>(*_layout.getChidByNameAdapt(name));
}
