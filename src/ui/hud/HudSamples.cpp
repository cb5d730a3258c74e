/*
 * Offers popups with made-up contents as samples, under names that start with "popup.". Rows whose
 * popup takes arguments pass them directly; the notice and the attack report first write shared
 * game data and then open the popup.
 */
#include "base/BASE.h"
#include "core/GLOBAL.h"
#include "features/social/NoticeData.h"
#include "ui/POPUPS.h"
#include "ui/samples/Samples.h"

namespace {

void showSampleNotice() {
    NoticeData::getInstance().content =
        "<font color='#f6cf6a' size='22'>Orders from High Command</font><br>The front will be quiet on Tuesday from "
        "04:00 to 05:00 while we service the servers. All bases are protected meanwhile.<br><br>Every commander "
        "receives 50 credits for the trouble.";
    POPUPS::NoticeWindow();
}

void showAttackReport() {
    const Attacker first{.userid = "7", .name = "Reinholt", .lastTime = BASE::_currentTime - 8040, .loot = {48'200, 31'750}};
    // Three kinds of entry side by side: a fully described attacker, one with nothing but the
    // strike flag, and one left at its defaults.
    BASE::_attackerArray = {first, {.isStrike = true}, {}};
    POPUPS::ShowAttackPopup();
}

// The storage row adds 170'000 to the current `r1max`, so its metal is above that limit whatever
// the limit is.
const Samples samples{
    {"popup.notice", showSampleNotice},
    {"popup.levelUp", [] { POPUPS::DisplayLevelUp(12); }},
    {"popup.resources", [] { POPUPS::DisplayGetResources(85, {.metal = 12'400, .oil = 3'150}, [] {}); }},
    {"popup.storage", [] { POPUPS::DisplayOverCapacity({.metal = BASE::_resources.r1max + 170'000}); }},
    {"popup.attacked", showAttackReport},
};

} // namespace
