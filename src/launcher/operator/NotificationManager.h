#pragma once

#include "launcher/operator/NotificationCache.h"

#include <chrono>

/// The device's local reminders. Of all that the game would like to remind of, this edition schedules one kind only:
/// the call to come back.
class NotificationManager {
public:
    using Type = std::string_view;
    static constexpr Type UnitCreate = "unitCreate", BuildingCreate = "buildingCreate",
                          BuildingUpgrade = "buildingUpgrade", BuildingStudy = "buildingStudy",
                          DefenceActivity = "defenceActivity", TipForUse = "tipforUse";
    static constexpr std::chrono::days TimeIntervalForUse{3};

    static NotificationManager& getInstance();

    void sendLocalNotification(Type type, std::chrono::seconds delay, const std::string& specialId = {});
    /// Ten calls to come back, three days apart and counted from now.
    void notifictionForLongNotUse();

private:
    NotificationManager();

    NotificationCache _cache{NotificationHelperAdapt::createNotificationHelper()};
};
