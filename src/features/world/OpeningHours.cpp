/*
 * Compares the game clock with the hours and words the reason for a refusal; the opening moment
 * counts as open, the closing moment as over.
 */
#include "features/world/OpeningHours.h"

#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "core/text/Locales.h"
#include "ui/TextTipManager.h"

std::string OpeningHours::whyClosed() const {
    // Must come first, or a negative opening time would pass for one that lies behind.
    if (timeOpen < 0)
        return Locales::Get("npcGroup_notOpen");
    if (GLOBAL::Timestamp() < timeOpen)
        return Locales::Get("npcGroup_openTime", positional(briefTimeUntil(timeOpen)));
    return GLOBAL::Timestamp() >= timeOver ? Locales::Get("npcGroup_isOver") : "";
}

bool OpeningHours::admit() const {
    const std::string reason = whyClosed();
    if (!reason.empty())
        TextTipManager::getInstance().addTip(reason);
    return reason.empty();
}

std::string briefTimeUntil(std::int64_t moment) {
    return GLOBAL::ToTime(moment - GLOBAL::Timestamp(), {.brief = true});
}
