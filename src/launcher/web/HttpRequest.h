#pragma once

#include "platform/foundation/Json.h"
#include "platform/time/Clock.h"

/// Asks one of the operator's web scripts. The callback runs once, with the reply or with a failure text such as
/// `{"code":"101","desc":"IOError"}`; it does not run once its owner is gone.
///
///     HttpRequest::postRequest(GLOBAL::registerUrl(), {{"name", name}}, this, [this](const std::string& reply) {...});
class HttpRequest {
public:
    using Callback = std::function<void(const std::string& reply)>;

    static constexpr int inputOutputError = 101;
    static constexpr int badStatus = 102;
    static constexpr int timedOut = 103;

    static constexpr platform::Duration usualTimeout = std::chrono::seconds(60);
    /// Whether a request that times out is sent a second time before the callback hears of it.
    enum class Reload { No, Once };

    /// `value` is a record, which goes out as a form; a text, which goes out as it is; or null.
    static void getRequest(const std::string& url, const platform::Json& value, platform::Owner owner,
                           Callback callback, platform::Duration timeout = usualTimeout, Reload reload = Reload::No);
    static void postRequest(const std::string& url, const platform::Json& value, platform::Owner owner,
                            Callback callback, platform::Duration timeout = usualTimeout, Reload reload = Reload::No);
    /// A post to an address that carries the arguments in its query already.
    static void realyPostRequest(const std::string& url, const platform::Json& value, platform::Owner owner,
                                 Callback callback) {
        postRequest(url, value, owner, std::move(callback));
    }

    /// The `code` of a failure text or of a script's own error; 0 if the reply has none.
    static int codeOf(std::string_view reply);
    static bool isUnreachable(std::string_view reply) { return codeOf(reply) == inputOutputError; }
};
