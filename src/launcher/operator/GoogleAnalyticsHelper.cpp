/*
 * Turns each operation into a JSON command, whose "method" field names it beside its arguments,
 * and passes the text to the extension's one function. Nothing is returned to the caller: answers
 * arrive later as status events, which `onStatus` sorts by their code. The listener is attached
 * when `instance` is first called, so it is in place before any command can be sent through the
 * helper.
 */
#include "launcher/operator/GoogleAnalyticsHelper.h"

#include "launcher/operator/FileLog.h"
#include "platform/foundation/Log.h"

using namespace platform;

namespace {

/// What support searches the log for.
constexpr const char* reportMark = "func1111";

void send(const std::string& method, const Json& arguments = Json::object()) {
    // Each command leaves two log entries that differ only in their tag. They hold the function's
    // name and the method, not the arguments.
    for (const char* tag : {"callExtensionFunction1", "callExtensionFunction2"})
        FileLog::log(tag, GoogleAnalyticsHelper::extensionFunction + method);
    Json command{{"method", method}};
    // The arguments join "method" at the top level: `sendView` with "default" and "shop" gives an
    // object with method "sendView", trackId "default" and screenLabel "shop". An argument must
    // therefore not itself be called "method", or it would replace the operation's name.
    command.update(arguments);
    Extensions::call(GoogleAnalyticsHelper::extensionId, GoogleAnalyticsHelper::extensionFunction, command.dump());
}

} // namespace

GoogleAnalyticsHelper& GoogleAnalyticsHelper::instance() {
    static GoogleAnalyticsHelper helper;
    return helper;
}

GoogleAnalyticsHelper::GoogleAnalyticsHelper() {
    Extensions::events(extensionId).addEventListener(Extensions::status, this, &GoogleAnalyticsHelper::onStatus);
}

void GoogleAnalyticsHelper::start() {
    send("start");
}

void GoogleAnalyticsHelper::stop() {
    send("stop");
}

void GoogleAnalyticsHelper::setPeriodicDispatch(int dispatchPeriodInSeconds) {
    send("setPeriodicDispatch", {{"dispatchPeriodInSeconds", dispatchPeriodInSeconds}});
}

void GoogleAnalyticsHelper::setManualDispatch() {
    send("setManualDispatch");
}

void GoogleAnalyticsHelper::setDryRun(bool dryRun) {
    send("setDryRun", {{"dryRun", dryRun}});
}

void GoogleAnalyticsHelper::setLogLevel(Text logLevel) {
    send("setLogLevel", {{"logLevel", logLevel}});
}

void GoogleAnalyticsHelper::sendCampaign(Text trackId, Text screenLabel, Text campaignParam, Text webUrl) {
    // This entry and the one after the call bracket the two that `send` writes, so the log shows
    // whether the call to the extension came back.
    FileLog::log("sendCampaignStart", reportMark);
    send("sendCampaign",
         {{"trackId", trackId}, {"screenLabel", screenLabel}, {"campaignParam", campaignParam}, {"webUrl", webUrl}});
    FileLog::log("sendCampaignEnd", reportMark);
}

void GoogleAnalyticsHelper::sendView(Text trackId, Text screenLabel) {
    FileLog::log("sendView", reportMark);
    send("sendView", {{"trackId", trackId}, {"screenLabel", screenLabel}});
}

void GoogleAnalyticsHelper::sendEvent(Text trackId, Text category, Text action, Text label, int value) {
    send("sendEvent",
         {{"trackId", trackId}, {"category", category}, {"action", action}, {"label", label}, {"value", value}});
}

void GoogleAnalyticsHelper::sendCustomDimension(Text trackId, int customId, Text value) {
    send("sendCustomDimension", {{"trackId", trackId}, {"customId", customId}, {"value", value}});
}

// The metric's value travels as text, just as a dimension's does, while `customId` stays a number.
void GoogleAnalyticsHelper::sendCustomMetric(Text trackId, int customId, Text value) {
    send("sendCustomMetric", {{"trackId", trackId}, {"customId", customId}, {"value", value}});
}

void GoogleAnalyticsHelper::createTransaction(Text trackId, Text transactionId, Text affiliation, double revenue,
                                              double tax, double shipping, Text currencyCode) {
    send("createTransaction", {{"trackId", trackId},
                               {"transactionId", transactionId},
                               {"affiliation", affiliation},
                               {"revenue", revenue},
                               {"tax", tax},
                               {"shipping", shipping},
                               {"currencyCode", currencyCode}});
}

// The item carries its `transactionId` and `currencyCode` itself, under the same field names as in
// `createTransaction`; nothing is remembered here between the two calls.
void GoogleAnalyticsHelper::createItem(Text trackId, Text transactionId, Text name, Text sku, Text category,
                                       double price, int quantity, Text currencyCode) {
    send("createItem", {{"trackId", trackId},
                        {"transactionId", transactionId},
                        {"name", name},
                        {"sku", sku},
                        {"category", category},
                        {"price", price},
                        {"quantity", quantity},
                        {"currencyCode", currencyCode}});
}

// The reply comes under the code "sendUtmContent", not under this method's name.
void GoogleAnalyticsHelper::getUtmContent() {
    send("getUtmContent");
}

void GoogleAnalyticsHelper::onStatus(const ExtensionStatus& status) {
    // For these two codes `level` holds a message, which goes to the warnings alone and raises no
    // event.
    if (status.code == "native" || status.code == "error")
        return warn(status.level);
    if (status.code != "sendUtmContent")
        return;
    // Here `level` is the referrer itself. It is logged and passed on even when empty, so
    // listeners must expect an empty `qudao`.
    FileLog::log("sendUtmContent", status.level);
    dispatchEvent(MyGoogleAnaEvent::SendUtmContentType, MyGoogleAnaEvent(status.level));
}
