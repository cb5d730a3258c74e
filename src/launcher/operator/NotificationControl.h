#pragma once

#include <string>

struct PushMessage {
    std::string title;
    std::string msg;
    std::string uid; ///< who gets it
};

/// How an edition has push messages sent.
class INotification {
public:
    virtual ~INotification() = default;

    virtual void init(const std::string& userId) = 0;
    virtual void sendMessage(const PushMessage& message) = 0;
};

/// Push messages to other players' devices. The game goes on whatever becomes of them.
class NotificationControl {
public:
    static void initToken();
    static void sendMessage(const PushMessage& message);
};
