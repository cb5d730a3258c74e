#pragma once

#include "platform/device/Extensions.h"

struct MyGoogleAnaEvent;
struct TongjiEvent;

/// Turns the game's requests for analytics, the offer wall and push messages into calls of the device's extensions.
/// Requests for an extension that the device lacks go unheard.
class EventForwarder : public platform::Tracked {
public:
    /// Offers "connect" with `appId` and `secretKey`.
    static constexpr const char* offerWallExtension = "offerWall";
    /// Offers "register" with `senderId` and `icon`, and reports the status "registered" with the registration id.
    static constexpr const char* pushExtension = "push";

    /// Tells analytics that the program has been started.
    void reportStart();
    void listenTo(platform::EventDispatcher& launcher);

private:
    void onAnalyticsRequest(const TongjiEvent& request);
    void askForReferrer(const TongjiEvent& request);
    void reportReferrer(const MyGoogleAnaEvent& answer);
    void connectOfferWall();
    void registerForPush(const TongjiEvent& request);
    void reportPushToken(const platform::ExtensionStatus& status);

    /// The data of the last request of each kind, kept until the extension answers.
    platform::Json _referrerReport, _pushReport;
};
