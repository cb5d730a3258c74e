/*
 * Congratulates the player on a new level and offers to share it. Both buttons end in
 * `finishLevelUp`, which reports the level, moves the pop-up queue on and then shows any level
 * gifts.
 */
#include "game/popups/LevelUpPopup.h"

#include "battle/units/UnitsArmy.h"
#include "core/global/Player.h"
#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "features/social/DailyGifts.h"
#include "features/social/Notify.h"
#include "features/social/SharePopup.h"
#include "ui/GiftWindow.h"
#include "ui/PopupQueue.h"

using namespace platform;

namespace {

void shareLevelUp() {
    Notify::share(Locales::getTranslation("stream_title", "feed", Locales::LEVEL_FEED, positional(BASE::_myPlayerName)),
                  Locales::getBattleFeed("stream_body"));
}

void finishLevelUp(int level) {
    constexpr int levelGiftsTab = 2;
    Notify::StreamPost(Notify::LEVEL, {.lvl = level});
    POPUPS::Next();
    // Comes after `Next`, so the level-up window has made way before the gifts open, and only if
    // there are some to collect.
    if (BASE::levelGiftCount() > 0)
        POPUPS::showGiftWindow(levelGiftsTab);
}

} // namespace

void POPUPS::DisplayLevelUp(int level) {
    constexpr int firstLevelWorthTelling = 3;
    // An unfinished tutorial or level 2 ends here, before the healing, so neither changes the
    // army.
    if (!TUTORIAL::_completed || level < firstLevelWorthTelling)
        return;
    Units::HealArmy();
    DisplayShareWindow(Locales::Get("level_up_title"), Locales::Get("level_up_des", positional(level)),
                       {.button = Locales::Get(Notify::hasFeed() ? "btn_inform_your_followers" : "btn_ok"),
                        .action = [level] { finishLevelUp(level); },
                        .shareAction =
                            [level] {
                                // The feed post comes first; what follows is the same as for the
                                // plain button.
                                shareLevelUp();
                                finishLevelUp(level);
                            }});
}
