/*
 * Keeps the reminders in a stored record, one JSON object under each item's key, and rebuilds the
 * device's list from that record. A change is first written to the record and then goes through
 * `reload`, so the device is never told of an item that the record does not hold.
 */
#include "launcher/operator/NotificationCache.h"

#include "core/rules/Values.h"
#include "launcher/operator/DeviceTime.h"
#include "platform/foundation/Numbers.h"

#include <algorithm>

using namespace platform;

namespace {

class NotificationHelper_Test : public INotificationHelper {
public:
    void clearAllNotification() override {}
    void setBadgeNb(int) override {}
    void sendLocalNotification(const std::string&, std::int64_t, int) override {}
};

} // namespace

Json NotificationItem::turnToObj() const {
    return {{"type", type}, {"message", message}, {"spId", specialId}, {"time", std::to_string(absolutTime)}};
}

// The time is stored as text. One that cannot be parsed becomes 0, which `reload` takes for past
// and removes.
NotificationItem NotificationItem::getItemFromObj(const Json& stored) {
    return {.type = textAt(stored, "type"),
            .message = textAt(stored, "message"),
            .specialId = textAt(stored, "spId"),
            .absolutTime = parseInteger(textAt(stored, "time")).value_or(0)};
}

std::unique_ptr<INotificationHelper> NotificationHelperAdapt::createNotificationHelper() {
    return std::make_unique<NotificationHelper_Test>();
}

NotificationCache::NotificationCache(std::unique_ptr<INotificationHelper> device) : _device(std::move(device)) {
    reload();
}

void NotificationCache::reload() {
    std::vector<NotificationItem> coming;
    // The loop walks over its own copy, because it removes entries from the record as it goes.
    const Json entries = _schedule.values();
    for (const auto& entry : entries.items()) {
        if (NotificationItem item = NotificationItem::getItemFromObj(entry.value()); item.absolutTime > unixSeconds())
            coming.push_back(std::move(item));
        else
            _schedule.remove(entry.key());
    }
    // Sorted by time, the soonest item gets id 1; items with equal times keep the record's order.
    std::ranges::stable_sort(coming, {}, &NotificationItem::absolutTime);

    // The old list must go first, since the ids are counted from 1 again at each reload.
    _device->clearAllNotification();
    _device->setBadgeNb(0);
    int id = 0;
    for (const NotificationItem& item : coming)
        _device->sendLocalNotification(item.message, item.absolutTime, ++id);
}

void NotificationCache::modifyNotificationItems(const std::vector<NotificationItem>& items) {
    Json entries = Json::object();
    // If two items share a key, the later one wins.
    for (const NotificationItem& item : items)
        entries[item.key()] = item.turnToObj();
    _schedule.setAll(entries);
    reload();
}
