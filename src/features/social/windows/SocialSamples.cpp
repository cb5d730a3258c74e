/*
 * Registers samples that bring the social windows into a given state without a player. A sample
 * opens its window first and then plays its steps on timers, as taps sent straight to the artwork.
 * The steps find their targets by path at the moment they run, because pages and boxes are put in
 * place only after the opening.
 */
#include "features/social/FriendsTab.h"
#include "features/social/Notify.h"
#include "features/social/Velmar.h"
#include "launcher/GlobalConfig.h"
#include "platform/time/Clock.h"
#include "ui/GiftWindow.h"
#include "ui/WindowManager.h"
#include "ui/samples/Samples.h"

using namespace platform;

namespace {

/// Each step waits a moment for the server's answer to the one before.
void afterAnswers(WindowManager::Name name, int steps, std::function<void(Sprite& artwork)> step) {
    // The window is looked up now and not when the step runs, so it must be open before this is
    // called.
    Wnd_Base* window = WindowManager::getInstance().getCurrentWindowOpened(name);
    // The delays all count from the same moment: step 1 runs after 100 ms and step 2 after 200 ms.
    Clock::after(steps * 100ms, window, [window, step = std::move(step)] { step(window->material()); });
}

auto tapping(std::string path) {
    return [path = std::move(path)](Sprite& artwork) { artwork.get(path).dispatchEvent(MouseEvent::click); };
}

Sample friendsSample(const std::string& variant, FriendsTab tab, std::vector<std::function<void(Sprite&)>> steps = {}) {
    return Sample::onVeteran(std::string(WindowManager::FriendWindow) + variant, [tab, steps] {
        // `Wnd_Friend` hides the invitation tab while this is off and looks at it as it opens, so
        // it is set first. Each friends sample sets it anew, so the value from an earlier one does
        // not carry over.
        GlobalConfig::FUNC_YAOQINGMA_ON = tab == FriendsTab::InvationLabel;
        WindowManager::getInstance().openWindow(WindowManager::FriendWindow, tab);
        for (int number = 1; const auto& step : steps)
            afterAnswers(WindowManager::FriendWindow, number++, step);
    });
}

// The sprite must have a child by now, and the last one must itself be a `Sprite`, since the cast
// to a reference throws otherwise.
Sprite& lastLayerOf(Sprite& sprite) {
    return dynamic_cast<Sprite&>(*sprite.children().back());
}

/// A page or a box lies in its container, which lies in its place.
auto tappingOnPage(std::string path) {
    return [tap = tapping(std::move(path))](Sprite& artwork) {
        tap(lastLayerOf(lastLayerOf(artwork.get<Sprite>("page"))));
    };
}

// Relies on the step before having opened the search box. `Wnd_Friend` adds the container of the
// search to its own artwork last, so the first `lastLayerOf` finds that container and the second
// the box in it.
void searchForTheOldFox(Sprite& artwork) {
    Sprite& boxes = lastLayerOf(lastLayerOf(artwork));
    boxes.get<TextField>("search.input").setText("The Old Fox");
    tapping("search.okBtn")(boxes);
}

Sample giftsSample(const std::string& variant, const char* tab) {
    return Sample::onVeteran(std::string(WindowManager::GiftWindow) + variant, [tab] {
        POPUPS::showGiftWindow();
        afterAnswers(WindowManager::GiftWindow, 1, tapping(tab));
    });
}

void openMembershipAsStranger() {
    Velmar::getInstance().velmarLevel = 0;
    Velmar::getInstance().openVelmarWindow();
}

// A variant is appended to the window's name. The ".found" sample taps the first card at 100 ms,
// which opens the search, and fills in and sends the form at 200 ms.
const Samples socialSamples{
    friendsSample("", FriendsTab::Friends),
    friendsSample(".menu", FriendsTab::Friends, {tappingOnPage("cards.card2")}),
    friendsSample(".search", FriendsTab::Friends, {tappingOnPage("cards.card0")}),
    friendsSample(".found", FriendsTab::Friends, {tappingOnPage("cards.card0"), searchForTheOldFox}),
    friendsSample(".recommended", FriendsTab::Recommended),
    friendsSample(".requests", FriendsTab::Requests),
    friendsSample(".code", FriendsTab::GiftCode),
    friendsSample(".invitation", FriendsTab::InvationLabel),

    giftsSample("", "dailyBtn"),
    giftsSample(".levels", "levelBtn"),
    giftsSample(".friends", "FriendBtn"),

    Sample::onVeteran(std::string(WindowManager::VELMAR_WINDOW), [] { Velmar::getInstance().openVelmarWindow(); }),
    Sample::onVeteran("VelmarWindow.stranger", openMembershipAsStranger),
    Sample::window(WindowManager::UserDrelkSubmitWindow),
    {.name = "popup.share", .open = [] { Notify::Popup(Notify::BUILDINGS, {.uid = 14, .lvl = 5}); }},
};

} // namespace
