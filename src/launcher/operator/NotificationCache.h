#pragma once

#include "platform/storage/StoredRecord.h"

#include <memory>
#include <vector>

/// One message that the device is to show while the game is not running.
struct NotificationItem {
    std::string type;
    std::string message;
    std::string specialId;        ///< tells those of one type apart
    std::int64_t absolutTime = 0; ///< Unix time

    std::string key() const { return type + specialId; }
    platform::Json turnToObj() const;
    static NotificationItem getItemFromObj(const platform::Json& stored);
};

/// The device's service for such messages.
class INotificationHelper {
public:
    virtual ~INotificationHelper() = default;

    virtual void clearAllNotification() = 0;
    /// The number on the game's icon.
    virtual void setBadgeNb(int number) = 0;
    virtual void sendLocalNotification(const std::string& text, std::int64_t time, int id) = 0;
};

struct NotificationHelperAdapt {
    /// A desktop shows nothing for a program that is not running, so this build's service does nothing.
    static std::unique_ptr<INotificationHelper> createNotificationHelper();
};

/// The schedule of these messages, which outlasts the run. The device is given all of it anew at each change.
class NotificationCache {
public:
    static constexpr const char* recordName = "com.quorlen.tavelk.localNotifications.t";

    explicit NotificationCache(std::unique_ptr<INotificationHelper> device);

    /// Drops what is past, and tells the device the rest.
    void reload();
    /// Takes the place of the item with the same key.
    void modifyNotificationItem(const NotificationItem& item) { modifyNotificationItems({item}); }
    /// The same with one write to the disk.
    void modifyNotificationItems(const std::vector<NotificationItem>& items);

private:
    std::unique_ptr<INotificationHelper> _device;
    platform::StoredRecord& _schedule = platform::StoredRecord::named(recordName);
};
