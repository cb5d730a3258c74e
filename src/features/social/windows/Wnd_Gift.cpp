/*
 * Shows the gift pages one at a time and keeps the badges on the tabs. Each change of tab builds a
 * new page and then redraws the badges from the shared counts in `BASE`, so a gift taken on one
 * page is counted at the next change.
 */
#include "features/social/windows/Wnd_Gift.h"

#include "features/social/DailyGifts.h"
#include "launcher/operator/PlayerGuideLog.h"
#include "platform/foundation/Strings.h"

using namespace platform;

Wnd_Gift::Wnd_Gift() : Wnd_Base({.windowClassName = "giftWindow"}) {}

void Wnd_Gift::excuteBeforeOpen() {
    onClick("close_btn", &Wnd_Gift::closeByPlayer);
    // These two only log the tap. `_tabs` does the switching.
    onClick("dailyBtn", [] { PlayerGuideLog::getInstance().log("dailyRewardClick"); });
    onClick("levelBtn", [] { PlayerGuideLog::getInstance().log("levelRewardClick"); });
    // The level tab stays only while `levelGiftflag` holds a "0".
    if (!contains(BASE::levelGiftflag, "0"))
        _tabs.hide(Levels);
    // Another number makes no choice here, so `_page` can still be null at closing, which is why
    // it is checked there.
    if (const int tab = arguments<int>(); tab == Daily || tab == Levels)
        _tabs.choose(tab);
}

void Wnd_Gift::excuteBeforeClose() {
    BASE::dailyGiftInited = false;
    if (_page)
        _page->clear();
}

void Wnd_Gift::showPage(int tab) {
    Sprite& place = part<Sprite>("page");
    // The old container leaves the artwork before its page is replaced below.
    place.removeChildren();
    if (tab == Daily)
        _page = BasePanel::make<DailyGiftPage>();
    else if (tab == Levels)
        _page = BasePanel::make<LevelGiftPage>();
    else
        _page = BasePanel::make<FriendGiftPage>();
    place.addChild(_page->panelContainer());
    showBadges();
}

/// The chosen tab's page speaks for itself. A badge that has once counted nothing stays away.
void Wnd_Gift::showBadges() {
    const struct {
        // The daily count is 0 or 1: missing data and a gift already taken both give 0.
        Page tab;
        const char* path;
        int count;
    } badges[] = {{Daily, "dailyBtn.flag", BASE::dailyGiftData && !BASE::dailyGiftData->isTaken},
                  {Levels, "levelBtn.flag", BASE::levelGiftCount()},
                  {Friends, "FriendBtn.flag", BASE::friendGiftNum}};
    for (const auto& [tab, path, count] : badges) {
        Sprite& badge = part<Sprite>(path);
        // The chosen tab's badge is made transparent and not invisible, so it can return when
        // another tab is chosen. Only a count of 0 on another tab hides it for good.
        badge.setAlpha(tab == _tabs.chosen() ? 0 : 1);
        badge.get<TextField>("tf").setText(std::to_string(count));
        if (count == 0 && tab != _tabs.chosen())
            badge.setVisible(false);
    }
}
