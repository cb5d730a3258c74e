#pragma once

#include "platform/time/Clock.h"

#include <cstdint>
#include <functional>
#include <string>

namespace platform {

/// Fetches over HTTP and HTTPS, many at once. An address without a scheme names a file of the application folder.
///
///     Http::get(address, this, [this](const Http::Result& result) { ... });
///     Http::post(address, Url::query({{"uid", uid}}), this, ...);
///
/// The handler is called once, and never before the call has returned. When its owner goes, a GET is called off;
/// a POST is still delivered.
class Http {
public:
    enum class Method { Get, Post };
    enum class Caches { Use, Bypass };

    struct Progress {
        std::int64_t loaded = 0;
        std::int64_t total = 0; ///< 0 while the size is not known

        bool operator==(const Progress&) const = default;
    };

    struct Request {
        std::string url;
        Method method = Method::Get;
        std::string body;
        std::string contentType = "application/x-www-form-urlencoded";
        Caches caches = Caches::Use;
        Duration timeout = 60s; ///< for the whole exchange; zero waits for ever
        std::function<void(Progress)> onProgress;
    };

    /// Why no answer came. An answer that refuses, such as 404, is no failure.
    enum class Failure { None, InputOutput, TimedOut };

    struct Result {
        Failure failure = Failure::None;
        int status = 0;   ///< 0 after a failure
        std::string body; ///< text or bytes

        bool isOk() const { return status >= 200 && status < 300; }
    };

    using Handler = std::function<void(const Result&)>;

    static void send(Request request, Owner owner, Handler handler);
    static void get(std::string url, Owner owner, Handler handler);
    static void post(std::string url, std::string form, Owner owner, Handler handler);
};

} // namespace platform
