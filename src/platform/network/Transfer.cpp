/*
 * Runs web requests through one libcurl multi handle that all transfers share. The constructor
 * sets up an easy handle and adds it; `performAll` then moves every transfer along and notes the
 * outcome of those that finished. No handler is called from here: the owner of a transfer asks for
 * `progress` and `takeResult` afterwards. libcurl keeps pointers to the transfer, so it must stay
 * at the same address until it is destroyed.
 */
#include "platform/network/Transfer.h"

#include "platform/foundation/Numbers.h"

#include <utility>

namespace platform {
namespace {

constexpr std::size_t largestAnswer = 256 << 20;
constexpr long connectionsToOneHost = 32;
constexpr long mostRedirections = 5;
/// Time-outs are the clock's business, but libcurl's own for connecting cannot be switched off.
constexpr long longerThanAnyoneWaits = 24 * 60 * 60;

CURLM* multi() {
    static CURLM* const instance = [] {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        CURLM* made = curl_multi_init();
        curl_multi_setopt(made, CURLMOPT_MAX_HOST_CONNECTIONS, connectionsToOneHost);
        return made;
    }();
    return instance;
}

// Asks without sleeping whether a socket is ready or a libcurl timer has run out. A time of 0
// means work right now, as for a handle just added; -1 means that no timer is set. Without this
// check each step would claim to have worked, and `Network::settle` would find no rest.
bool isWorkDue() {
    int readySockets = 0;
    long millisecondsToNextWork = -1;
    curl_multi_wait(multi(), nullptr, 0, 0, &readySockets);
    curl_multi_timeout(multi(), &millisecondsToNextWork);
    return readySockets > 0 || millisecondsToNextWork == 0;
}

/// Empty if the address cannot be understood.
std::string partOf(const std::string& url, CURLUPart part) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parsed(curl_url(), curl_url_cleanup);
    char* found = nullptr;
    curl_url_set(parsed.get(), CURLUPART_URL, url.c_str(), 0);
    curl_url_get(parsed.get(), part, &found, CURLU_DEFAULT_PORT);
    const std::string text = found ? found : "";
    curl_free(found);
    return text;
}

} // namespace

bool Transfer::performAll() {
    if (!isWorkDue())
        return false;
    int count = 0;
    curl_multi_perform(multi(), &count);
    while (const CURLMsg* message = curl_multi_info_read(multi(), &count)) {
        Transfer* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        transfer->_outcome = message->data.result;
        // A call that failed before its request went out never reached the hook that ends the
        // announcement, so it ends here.
        transfer->_call.reset();
    }
    return true;
}

Transfer::Transfer(const Http::Request& request) {
    // Comes before the easy handle, because the first use runs `curl_global_init`.
    CURLM* all = multi();
    _handle = curl_easy_init();
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_URL, request.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_CONNECTTIMEOUT, longerThanAnyoneWaits);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L); // or calling off would wait for the name look-up
    set(CURLOPT_WRITEFUNCTION, &Transfer::onBytes);
    set(CURLOPT_WRITEDATA, this);
    chooseRoute(request.url);

    // The size has to be set before the body is copied: libcurl then copies that many bytes, where
    // it would otherwise stop at the first zero byte.
    if (request.method == Http::Method::Post) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        set(CURLOPT_COPYPOSTFIELDS, request.body.data());
        set(CURLOPT_FRESH_CONNECT, 1L); // when an old connection dies, libcurl sends the request a second time
        addHeader("Content-Type: " + request.contentType);
        // A header without a value removes libcurl's own, so a large body is not held back until
        // the server agrees to take it.
        addHeader("Expect:");
    }
    if (request.caches == Http::Caches::Bypass)
        addHeader("Cache-Control: no-cache");
    set(CURLOPT_HTTPHEADER, _headers);
    curl_multi_add_handle(all, _handle);
}

Transfer::~Transfer() {
    // The header list is freed last, since libcurl uses it without copying.
    curl_multi_remove_handle(multi(), _handle);
    curl_easy_cleanup(_handle);
    curl_slist_free_all(_headers);
}

Http::Progress Transfer::progress() const {
    curl_off_t total = 0;
    curl_easy_getinfo(_handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &total);
    // libcurl gives -1 for an unknown length, which becomes 0.
    return {std::ssize(_body), std::max<curl_off_t>(total, 0)};
}

std::optional<Http::Result> Transfer::takeResult() {
    if (!_outcome)
        return std::nullopt;
    const bool isWhole = std::exchange(_outcome, std::nullopt) == CURLE_OK;
    long status = 0;
    curl_easy_getinfo(_handle, CURLINFO_RESPONSE_CODE, &status);
    // A 404 that breaks off is still returned, with the part of the body that came. A 200 that
    // breaks off is a failure, and so is status 0, when no answer came at all.
    const bool isRefusal = status >= 400; // which counts even if it breaks off
    if (!isWhole && !isRefusal)
        return Http::Result{Http::Failure::InputOutput};
    return Http::Result{.status = static_cast<int>(status), .body = std::move(_body)};
}

void Transfer::addHeader(const std::string& line) {
    _headers = curl_slist_append(_headers, line.c_str());
}

void Transfer::chooseRoute(const std::string& url) {
    const std::string host = partOf(url, CURLUPART_HOST);
    const auto port = static_cast<int>(parseInteger(partOf(url, CURLUPART_PORT)).value_or(0));
    if (Loopback::isThisMachine(host)) {
        set(CURLOPT_NOPROXY, host.c_str());
        announceLocalCalls();
    }
    if (const auto shortCut = Loopback::shortCutTo(host, port))
        return set(CURLOPT_ABSTRACT_UNIX_SOCKET, shortCut->c_str()); // a redirection could not leave it
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, mostRedirections);
}

// libcurl calls the first hook when it has made a socket, before connecting, and the second when
// the connection stands and the request is about to go out. In between `_call` is filled, so
// `Network::settle` keeps waiting. A second socket for the same transfer replaces the call, and
// the count stays right.
void Transfer::announceLocalCalls() {
    set(CURLOPT_SOCKOPTDATA, &_call);
    set(
        CURLOPT_SOCKOPTFUNCTION, +[](void* call, curl_socket_t, curlsocktype) {
            static_cast<std::optional<Loopback::Call>*>(call)->emplace();
            return CURL_SOCKOPT_OK;
        });
    set(CURLOPT_PREREQDATA, &_call);
    set(
        CURLOPT_PREREQFUNCTION, +[](void* call, char*, char*, int, int) {
            static_cast<std::optional<Loopback::Call>*>(call)->reset();
            return CURL_PREREQFUNC_OK;
        });
}

std::size_t Transfer::onBytes(const char* bytes, std::size_t, std::size_t count, Transfer* transfer) {
    // An answer of exactly 268,435,456 bytes still fits; one byte more makes libcurl break off the
    // transfer.
    if (transfer->_body.size() + count > largestAnswer)
        return CURL_WRITEFUNC_ERROR;
    transfer->_body.append(bytes, count);
    return count;
}

} // namespace platform
