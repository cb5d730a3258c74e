/*
 * Offers four independent helpers that keep no state: one builds a query string, one places a tip
 * beside its anchor, one words the time an item has left and one checks a month and day.
 */
#include "features/store/ConvertFunc.h"

#include "core/global/Formats.h"
#include "core/global/GameClock.h"
#include "core/global/Screen.h"
#include "core/text/Locales.h"
#include "features/store/rules/BagRules.h"
#include "platform/display/DisplayObject.h"
#include "platform/network/Url.h"
#include "ui/ScaleManager.h"

#include <chrono>

using namespace platform;

std::string ConvertFunc::transGetargToString(const Json& parameters) {
    return parameters.empty() ? "" : "?" + Url::query(parameters);
}

Point ConvertFunc::computeMcPos_BagCardTip(const DisplayObject& anchor, const DisplayObject& tip) {
    const auto inDesign = [&](Point local) {
        return ScaleManager::getInstance().toDesign(anchor.localToGlobal(local));
    };
    Point offset{anchor.width(), 0};
    const Point topRight = inDesign(offset);
    // With a width of 1000, an anchor that ends at 950 and a tip of 100 would reach 1050. The tip
    // then goes to -100, which makes it end at the anchor's left edge.
    if (topRight.x + tip.width() > GLOBAL::_useMaterialSize.width)
        offset.x = -tip.width();
    // Without room below, the bottoms are level instead of the tops.
    if (topRight.y + tip.height() > GLOBAL::_useMaterialSize.height)
        offset.y = anchor.height() - tip.height();
    return inDesign(offset);
}

std::string ConvertFunc::convertTimeEndedDate(std::int64_t gotTime) {
    const std::int64_t left = gotTime + temporaryBagSeconds - GLOBAL::Timestamp();
    // The last second counts as over: exactly 0 left is already out of date.
    if (left <= 0)
        return Locales::Get("bagItem_outDate");
    return Locales::Get("bagItem_TimeLeft", positional(GLOBAL::ToTime(left)));
}

bool ConvertFunc::checkDateError(int monthAndDay) {
    // 431 splits into month 4 and day 31, which `ok` rejects. 229 passes because no year is
    // involved. The limits come first, so the month cannot exceed 12.
    return monthAndDay > 0 && monthAndDay <= 1231 && (std::chrono::month(monthAndDay / 100) / (monthAndDay % 100)).ok();
}
