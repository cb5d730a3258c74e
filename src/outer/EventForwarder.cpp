/*
 * Carries out what the game asks for through `TongjiEvent`, using extensions of the device.
 * `listenTo` subscribes only to the kinds whose extension is present. Analytics requests are
 * looked up by type in a table and carried out at once. Requests for the referrer or for push
 * messages are stored first; the extension's later answer is added to the stored data, and the
 * whole goes to the address that the request named. One request of each of these two kinds is
 * held, so a second one before the answer replaces the first.
 */
#include "outer/EventForwarder.h"

#include "launcher/operator/FileLog.h"
#include "launcher/operator/GoogleAnalyticsHelper.h"
#include "launcher/operator/TongjiEvent.h"
#include "launcher/rules/Deployment.h"
#include "launcher/web/HttpRequest.h"
#include "platform/foundation/Numbers.h"

using namespace platform;

namespace {

constexpr int notificationIcon = 2130837538;

/// The data of a request. A field that is missing, or of another kind, reads as empty or 0.
struct Fields {
    // A reference and not a copy, so a `Fields` must not outlive the data that it reads.
    const Json& data;

    // Presence and kind are tested before the value is read. There is no conversion between kinds:
    // a price sent as the text "9" reads as 0 in `number`, not as 9.
    std::string text(const char* key) const { return has(key) && data[key].is_string() ? data[key] : Json(""); }
    double number(const char* key) const { return has(key) && data[key].is_number() ? data[key] : Json(0); }
    int integer(const char* key) const { return wholePartInt(number(key)); }
    bool has(const char* key) const { return data.contains(key); }
};

std::string campaignAddress() {
    return Deployment::setting("campaignAddress");
}

using Analytics = GoogleAnalyticsHelper;

// Ties the type of a request to a call whose arguments are read from the request by name. A new
// type needs only a new row, since `onAnalyticsRequest` walks the whole table.
constexpr struct {
    std::string_view type;
    void (*call)(Analytics&, Fields);
} analyticsCalls[] = {
    {"sendCampaign",
     [](Analytics& to, Fields of) {
         to.sendCampaign(of.text("trackId"), of.text("screenLabel"), of.text("campaignParam"), campaignAddress());
     }},
    {"createItem",
     [](Analytics& to, Fields of) {
         to.createItem(of.text("trackId"), of.text("transactionId"), of.text("name"), of.text("sku"),
                       of.text("category"), of.number("price"), of.integer("quantity"), of.text("currencyCode"));
     }},
    {"createTransaction",
     [](Analytics& to, Fields of) {
         to.createTransaction(of.text("trackId"), of.text("transactionId"), of.text("affiliation"),
                              of.number("revenue"), of.number("tax"), of.number("shipping"), of.text("currencyCode"));
     }},
    {"sendCustomDimension",
     [](Analytics& to, Fields of) {
         // A key that the request lacks reads as 0 without complaint, so this spelling and the
         // sender's have to agree.
         to.sendCustomDimension(of.text("trackId"), of.integer("custonId"), of.text("value"));
     }},
    {"sendCustomMetric",
     [](Analytics& to, Fields of) {
         to.sendCustomMetric(of.text("trackId"), of.integer("custonId"), of.text("value"));
     }},
    {"sendEvent",
     [](Analytics& to, Fields of) {
         to.sendEvent(of.text("trackId"), of.text("category"), of.text("action"), of.text("label"),
                      of.integer("value"));
     }},
    {"sendView", [](Analytics& to, Fields of) { to.sendView(of.text("trackId"), of.text("screenLabel")); }},
};

} // namespace

void EventForwarder::reportStart() {
    // The analytics instance is used only behind this test, here and, by way of `listenTo`, in the
    // listeners.
    if (!Analytics::isAvailable())
        return;
    Analytics& analytics = Analytics::instance();
    analytics.start();
    analytics.sendCampaign(TrackIdType::EasyType, "Home Screen", "utm_source", campaignAddress());
    analytics.sendView(TrackIdType::EasyType, "Start Screen");
}

void EventForwarder::listenTo(EventDispatcher& launcher) {
    // Tested once, at this call: an extension that turned up later would stay unheard.
    if (Analytics::isAvailable()) {
        launcher.addEventListener(TongjiEvent::tongji, this, &EventForwarder::onAnalyticsRequest);
        launcher.addEventListener(TongjiEvent::googleQudao, this, &EventForwarder::askForReferrer);
    }
    if (Extensions::isPresent(offerWallExtension))
        launcher.addEventListener(TongjiEvent::tapjoy, this, &EventForwarder::connectOfferWall);
    if (Extensions::isPresent(pushExtension))
        launcher.addEventListener(TongjiEvent::GooglePush, this, &EventForwarder::registerForPush);
}

void EventForwarder::onAnalyticsRequest(const TongjiEvent& request) {
    const Fields fields{request.data};
    FileLog::log("googleAnalyticsType", fields.text("type"));
    // A type without a row is only logged. The types in the table all differ, so at most one call
    // is made.
    for (const auto& [type, call] : analyticsCalls) {
        if (type == fields.text("type"))
            call(Analytics::instance(), fields);
    }
}

void EventForwarder::askForReferrer(const TongjiEvent& request) {
    // `reportReferrer` takes the address and the other fields from here, as it reads only the
    // source from the answer.
    _referrerReport = request.data;
    FileLog::log("SendUtmContentTypeStart", "SendUtmContentType");
    // Subscribed before the question is put, so that an answer given at once is not missed.
    Analytics::instance().addEventListener(MyGoogleAnaEvent::SendUtmContentType, this, &EventForwarder::reportReferrer);
    Analytics::instance().getUtmContent();
}

void EventForwarder::reportReferrer(const MyGoogleAnaEvent& answer) {
    _referrerReport["qudao"] = answer.qudao;
    const Fields report{_referrerReport}; // its "u" opens the account, and stays out of the log
    FileLog::log("sourceRequest",
                 "url:" + report.text("url") + ",qudao:" + answer.qudao + ",uid:" + report.text("uid"));
    FileLog::log("getUtmcontentGlobalEnutm_content", answer.qudao);
    // The address is the report's own "url" field, and it is sent along with the rest.
    HttpRequest::getRequest(report.text("url"), _referrerReport, this, {});
}

// Takes nothing from the request: both values come from the settings.
void EventForwarder::connectOfferWall() {
    FileLog::log("tapjoy", "connect");
    Extensions::call(
        offerWallExtension, "connect",
        {{"appId", Deployment::setting("offerWallId")}, {"secretKey", Deployment::setting("offerWallKey")}});
}

void EventForwarder::registerForPush(const TongjiEvent& request) {
    _pushReport = request.data;
    FileLog::log("GooglePush", "register");
    Extensions::events(pushExtension).addEventListener(Extensions::status, this, &EventForwarder::reportPushToken);
    Extensions::call(pushExtension, "register",
                     {{"senderId", Deployment::setting("pushSenderId")}, {"icon", notificationIcon}});
}

void EventForwarder::reportPushToken(const ExtensionStatus& status) {
    // Other statuses change nothing, and the stored request goes on waiting for a later
    // "registered".
    if (status.code != "registered")
        return;
    // With this status, `level` holds the registration id.
    _pushReport["pushToken"] = status.level;
    FileLog::log("Registered with registration id:");
    HttpRequest::postRequest(Fields{_pushReport}.text("url"), _pushReport, this, {});
}
