#pragma once

#include "platform/device/Extensions.h"

struct TrackIdType {
    static constexpr const char* DefaultType = "default";
    static constexpr const char* EasyType = "easy";
};

struct LogLevel {
    static constexpr const char *ERROR = "ERROR", *INFO = "INFO", *VERBOSE = "VERBOSE", *WARNING = "WARNING";
};

/// The extension's answer to `getUtmContent`.
struct MyGoogleAnaEvent : platform::Event {
    static constexpr platform::EventType<MyGoogleAnaEvent> SendUtmContentType{"SendUtmContentType"};

    explicit MyGoogleAnaEvent(std::string referrer) : qudao(std::move(referrer)) {}

    std::string qudao; ///< the install referrer; it may be empty
};

/// The device's analytics extension. Each operation is one command to it; where it is absent, nothing happens.
class GoogleAnalyticsHelper : public platform::EventDispatcher {
public:
    using Text = const std::string&;

    static constexpr const char* extensionId = "com.brivane.googleanalytics";
    /// The extension's one function. It takes the JSON text of a command.
    static constexpr const char* extensionFunction = "pq_googleanalytics_function";

    static GoogleAnalyticsHelper& instance();
    static bool isAvailable() { return platform::Extensions::isPresent(extensionId); }

    void start();
    void stop();
    void setPeriodicDispatch(int dispatchPeriodInSeconds);
    void setManualDispatch();
    void setDryRun(bool dryRun);
    /// One of `LogLevel`.
    void setLogLevel(Text logLevel);

    void sendCampaign(Text trackId, Text screenLabel, Text campaignParam, Text webUrl);
    void sendView(Text trackId, Text screenLabel);
    void sendEvent(Text trackId, Text category, Text action, Text label, int value);
    void sendCustomDimension(Text trackId, int customId, Text value);
    void sendCustomMetric(Text trackId, int customId, Text value);
    void createTransaction(Text trackId, Text transactionId, Text affiliation, double revenue, double tax,
                           double shipping, Text currencyCode);
    void createItem(Text trackId, Text transactionId, Text name, Text sku, Text category, double price, int quantity,
                    Text currencyCode);
    /// The answer comes as `MyGoogleAnaEvent::SendUtmContentType`.
    void getUtmContent();

private:
    GoogleAnalyticsHelper();
    void onStatus(const platform::ExtensionStatus& status);
};
