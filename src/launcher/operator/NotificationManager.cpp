/*
 * Makes the reminders to come back and leaves storing and ordering them to the cache. Each time
 * the application is activated the cache reloads, which drops the reminders that have come due
 * meanwhile.
 */
#include "launcher/operator/NotificationManager.h"

#include "core/text/Locales.h"
#include "launcher/operator/DeviceTime.h"
#include "platform/device/Device.h"

using namespace platform;

namespace {

constexpr int comeBackCalls = 10;

NotificationItem comeBackCall(std::chrono::seconds delay, const std::string& specialId) {
    return {.type = std::string(NotificationManager::TipForUse),
            .message = Locales::Get("nt_longtimeuse"),
            .specialId = specialId,
            .absolutTime = unixSeconds() + delay.count()};
}

} // namespace

NotificationManager& NotificationManager::getInstance() {
    static NotificationManager instance;
    return instance;
}

NotificationManager::NotificationManager() {
    Device::events().addEventListener(Device::activate, [this] { _cache.reload(); });
}

void NotificationManager::sendLocalNotification(Type type, std::chrono::seconds delay, const std::string& specialId) {
    // Other types are ignored without a word.
    if (type == TipForUse)
        _cache.modifyNotificationItem(comeBackCall(delay, specialId));
}

void NotificationManager::notifictionForLongNotUse() {
    std::vector<NotificationItem> calls;
    // The calls fall due after 3, 6 and so on up to 30 days. Their numbers make the keys
    // "tipforUse1" to "tipforUse10", so calling this again moves the same ten instead of adding
    // more.
    for (int number = 1; number <= comeBackCalls; ++number)
        calls.push_back(comeBackCall(number * TimeIntervalForUse, std::to_string(number)));
    _cache.modifyNotificationItems(calls);
}
