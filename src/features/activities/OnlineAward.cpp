/*
 * Keeps the online award and turns its countdown into a fixed second of the server's clock.
 * `setOnlineAwardInfo` stores both and then tells the views; the time left is worked out anew at
 * each question, so nothing has to tick here.
 */
#include "features/activities/OnlineAward.h"

#include "core/ViewControl.h"
#include "core/functions/Calendar.h"
#include "core/text/Locales.h"
#include "features/activities/InnerActivitySystem.h"
#include "tutorial.pb.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"
#include "ui/TextTipManager.h"

#include <limits>

namespace {

std::optional<wire::LuckyOnlineInfo> onlineAward;
std::int64_t onlineAwardDue = std::numeric_limits<std::int32_t>::max();

} // namespace

void GlobalReference::setOnlineAwardInfo(const wire::LuckyOnlineInfo* info) {
    onlineAward = info ? std::optional(*info) : std::nullopt;
    // A negative countdown counts as 0, so the due time is never in the past when it is set.
    if (onlineAward)
        onlineAwardDue = GlobalFunction::getServerSecond() + std::max(onlineAward->countdown(), 0);
    ViewControl::tell(ViewControl::STANDINGCHANGE);
}

const wire::LuckyOnlineInfo* GlobalReference::onlineAwardInfo() {
    return onlineAward ? &*onlineAward : nullptr;
}

bool GlobalReference::onlineAwardCanGet() {
    return GlobalFunction::getServerSecond() > onlineAwardDue;
}

std::int64_t GlobalReference::onlineAwardCanGetTime() {
    if (!onlineAward)
        return -1;
    // The + 1 matches the strict comparison in `onlineAwardCanGet`: due at 100, the answer is 1 at
    // second 100 and 0 at 101.
    return onlineAwardCanGet() ? 0 : onlineAwardDue - GlobalFunction::getServerSecond() + 1;
}

void GlobalReference::showOnlineAward() {
    if (!onlineAward)
        return;
    const std::string text = InnerActivitySystem::getRewardTip(InnerActivitySystem::listOf(onlineAward->rewards()));
    // Holds its own copy of the text, as the popup calls it after this function has returned.
    const auto close = [text] {
        POPUPS::Next();
        TextTipManager::getInstance().addTip(text);
    };
    POPUPS::DisplayZerlbot(Locales::Get("qv_onlinereward"), text,
                           {.button = Locales::Get("btn_ok"), .action = close, .closeAction = close});
}
