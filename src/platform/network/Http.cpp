/*
 * Keeps a list of running requests and moves them along step by step. Sending only builds an
 * exchange and adds it to the list; the first use of the list hands the step function to
 * `Network`, which calls it from then on. A step drops the exchanges that are over, lets libcurl
 * work once for the web requests together, then has the remaining ones tell their owners about
 * progress or a result.
 */
#include "platform/network/Http.h"

#include "platform/foundation/Containers.h"
#include "platform/foundation/Log.h"
#include "platform/network/Network.h"
#include "platform/network/Transfer.h"
#include "platform/network/Url.h"
#include "platform/storage/Folders.h"

#include <algorithm>

namespace platform {
namespace {

Http::Result readInstalledFile(std::string_view url) {
    // The query is cut off before decoding, so a question mark that only decoding brings out stays
    // part of the file name.
    auto bytes = Folders::readInstalled(Url::decode(url.substr(0, url.find('?'))));
    return bytes ? Http::Result{.status = 200, .body = std::move(*bytes)} : Http::Result{Http::Failure::InputOutput};
}

/// A request, and who waits for it.
class Exchange {
public:
    Exchange(Http::Request request, Owner owner, Http::Handler handler)
        : _request(std::move(request)), _owner(owner), _handler(std::move(handler)) {
        // Without a transfer the address is a file. It is read in the first `report` and not here,
        // so that the handler cannot run before `send` has returned.
        if (Url::isWeb(_request.url))
            _transfer.emplace(_request);
        if (_request.timeout > Duration::zero())
            _timeout.once(_request.timeout, [this] { end({Http::Failure::TimedOut}); });
    }

    bool isOver() const { return _ended || (!_owner.isAlive() && _request.method == Http::Method::Get); }

    /// Tells the owner what is new, and says whether anything was.
    bool report() {
        if (isOver())
            return false;
        if (!_transfer) {
            end(readInstalledFile(_request.url));
            return true;
        }
        // Progress goes first because it counts the bytes of the body, which `takeResult` moves
        // away.
        const bool advanced = reportProgress();
        const auto result = _transfer->takeResult();
        if (result)
            end(*result);
        return advanced || result;
    }

private:
    bool reportProgress() {
        const Http::Progress progress = _transfer->progress();
        if (std::exchange(_reported, progress) == progress)
            return false;
        tell(_request.onProgress, progress);
        return true;
    }

    void end(const Http::Result& result) {
        // The handler comes last: by then the exchange counts as over, its timer is stopped and
        // the transfer is gone. `result` is held by the caller, so it outlives the transfer.
        _ended = true;
        _timeout.stop();
        _transfer.reset();
        tell(_handler, result);
    }

    void tell(const auto& handler, const auto& news) const {
        if (handler && _owner.isAlive())
            guarded([&] { handler(news); });
    }

    Http::Request _request;
    Owner _owner;
    Http::Handler _handler;
    std::optional<Transfer> _transfer;
    Timer _timeout;
    Http::Progress _reported;
    bool _ended = false;
};

bool stepExchanges();

/// Never destroyed: handlers may hold things that are gone by the time the program ends.
std::vector<std::shared_ptr<Exchange>>& exchanges() {
    static auto* const instance = [] {
        Network::drive(stepExchanges);
        return new std::vector<std::shared_ptr<Exchange>>;
    }();
    return *instance;
}

bool stepExchanges() {
    bool worked = !takeOut(exchanges(), [](const auto& exchange) { return exchange->isOver(); }).empty();
    if (exchanges().empty())
        return worked;
    worked |= Transfer::performAll();
    // Walks over a copy, since a handler may send and so grow the list. The new request gets its
    // first report in the next step.
    for (const auto& exchange : std::vector(exchanges()))
        worked |= exchange->report();
    return worked;
}

} // namespace

void Http::send(Request request, Owner owner, Handler handler) {
    exchanges().push_back(std::make_shared<Exchange>(std::move(request), owner, std::move(handler)));
}

void Http::get(std::string url, Owner owner, Handler handler) {
    send({.url = std::move(url)}, owner, std::move(handler));
}

void Http::post(std::string url, std::string form, Owner owner, Handler handler) {
    send({.url = std::move(url), .method = Method::Post, .body = std::move(form)}, owner, std::move(handler));
}

} // namespace platform
