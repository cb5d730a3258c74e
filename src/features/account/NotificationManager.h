/*
 * Provides one shared instance, created on the first call to getInstance and kept until the
 * program ends.
 */
#pragma once

#include "core/NotBuiltYet.h"

/// The device's local reminders.
class NotificationManager {
public:
    static NotificationManager& getInstance() {
        static NotificationManager instance;
        return instance;
    }

    void notifictionForLongNotUse() { notBuiltYet("NotificationManager::notifictionForLongNotUse"); }
};
