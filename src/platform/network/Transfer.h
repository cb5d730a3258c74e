#pragma once

#include "platform/network/Http.h"
#include "platform/network/Loopback.h"

#include <curl/curl.h>

namespace platform {

/// Inside this room: one request in libcurl's hands, from its making to its end.
class Transfer {
public:
    /// Moves all transfers along without waiting. Says whether there was anything to do.
    static bool performAll();

    explicit Transfer(const Http::Request& request);
    ~Transfer();
    Transfer(const Transfer&) = delete;

    Http::Progress progress() const;
    /// Once it has ended, and only once.
    std::optional<Http::Result> takeResult();

private:
    template <class Value>
    void set(CURLoption option, Value value) {
        curl_easy_setopt(_handle, option, value);
    }
    void addHeader(const std::string& line);
    void chooseRoute(const std::string& url);
    void announceLocalCalls();
    static std::size_t onBytes(const char* bytes, std::size_t, std::size_t count, Transfer* transfer);

    CURL* _handle = nullptr;
    curl_slist* _headers = nullptr;
    std::optional<Loopback::Call> _call;
    std::string _body;
    std::optional<CURLcode> _outcome;
};

} // namespace platform
