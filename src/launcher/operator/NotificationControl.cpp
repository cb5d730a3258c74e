/*
 * Sends a push message as one web request that names the receiver by player id. Both public calls
 * reach the same sender and run inside `guarded`, so trouble in sending is kept from the game code
 * that called.
 */
#include "launcher/operator/NotificationControl.h"

#include "core/global/Player.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/web/HttpRequest.h"
#include "platform/foundation/Log.h"
#include "platform/network/Url.h"

using namespace platform;

namespace {

/// Has the operator's web server do it, which knows the players by their ids.
class NT_Normal : public INotification {
public:
    // There is nothing to register, because each request carries the receiver's id as "alias".
    void init(const std::string&) override {}

    void sendMessage(const PushMessage& message) override {
        constexpr int toOnePlayer = 2;
        const std::string query = Url::query({{"send_type", toOnePlayer},
                                              {"msg_title", message.title},
                                              {"msg_content", message.msg},
                                              {"alias", message.uid}});
        // All fields travel in the address's query and the body is null. With no owner and an
        // empty callback, nobody waits for the outcome.
        HttpRequest::realyPostRequest(
            Url::withQuery(EnvironmentParameter::gamePreUrl() + "pushAndNotification.php", query), nullptr,
            Owner::none(), {});
    }
};

INotification& pushSender() {
    static NT_Normal sender;
    return sender;
}

} // namespace

void NotificationControl::initToken() {
    guarded([] { pushSender().init(BASE::_loginID); });
}

void NotificationControl::sendMessage(const PushMessage& message) {
    guarded([&] { pushSender().sendMessage(message); });
}
