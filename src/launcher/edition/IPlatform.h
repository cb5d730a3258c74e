#pragma once

#include "launcher/edition/ItemsXmlLoaderProxy.h"
#include "launcher/edition/PlatformUserInfo.h"
#include "platform/events/EventDispatcher.h"
#include "platform/foundation/Json.h"

#include <set>

/// What an edition object reports.
struct PlatformEvent {
    static constexpr platform::EventType<platform::ValueEvent<TopUpCatalogue>> getItemDetailComplete{
        "getItemDetailComplete"};
    static constexpr platform::EventType<> shareSuccess{"shareSuccess"};
    static constexpr platform::EventType<> shareFail{"shareFail"};
    /// A top-up has gone through; the value is shown to the player.
    static constexpr platform::EventType<platform::ValueEvent<std::string>> chongziSuccess{"chongziSuccess"};
};

/// All that differs between editions and is more than a switch. The game reaches it through `PlatformManager`.
/// What has a body here is what an edition without that service does.
class IPlatform : public platform::EventDispatcher {
public:
    using LoginDone =
        std::function<void(const std::string& openId, const std::string& token, const platform::Json& extra)>;

    virtual std::string platName() const = 0;
    /// The `source` of its logins, and the ending of its text keys.
    virtual std::string platCode() const = 0;
    /// The flags of `PlatExtrFlag` that are on.
    virtual std::set<std::string> ExtrFlagObj() const { return {}; }
    /// An edition for developers, which may show the debug panel.
    virtual bool isForTesting() const { return false; }

    virtual void init() {}
    /// An edition with a login of its own ends it with one of the two.
    virtual void setLoginFn(LoginDone /*done*/, std::function<void()> /*retry*/) {}
    virtual void login() = 0;
    /// Its own way to switch accounts.
    virtual bool suportQiehuan() const { return false; }
    virtual void zhanghaoQiehuan() {}

    virtual std::string getPlatUserName() const = 0;
    virtual bool suportSocialInfo() const { return false; }
    virtual PlatformUserInfo* getPlatformUserInfo() { return nullptr; }
    virtual bool suportShare() const { return false; }
    virtual void share(const std::string& /*title*/, const std::string& /*comment*/, const std::string& /*summary*/) {}

    /// The catalogue comes as `PlatformEvent::getItemDetailComplete`.
    virtual void getDetailItems() = 0;
    virtual std::string moneyType() const = 0;
    virtual void buyItem(const std::string& productId) = 0;
    virtual void showPayPage() {}

    /// The two texts that say where to get help.
    virtual std::string getPlatKefu1() const = 0;
    virtual std::string getPlatKefu2() const = 0;
    virtual bool suportMoreHelp() const { return false; }
};

struct PlatAdapt {
    /// The edition object of this build.
    static std::unique_ptr<IPlatform> createPlatform();
};
