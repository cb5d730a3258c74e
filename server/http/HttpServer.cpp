/*
 * Reads one HTTP request from each connection, checks it and passes it to the handler with a way
 * to reply. A new socket goes through welcome, which lists it and starts its timer; arriving data
 * then drives read, which parses the head once, waits for the announced body and calls answer. The
 * running timer is also the mark of a client still waiting, which makeRoom goes by. Requests
 * refused while being read get status 400 and never reach the handler.
 */
#include "server/http/HttpServer.h"

#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/network/Url.h"

#include <algorithm>
#include <ranges>

namespace server {

using namespace platform;

namespace {

constexpr std::size_t largestHead = 64 << 10;
constexpr std::int64_t largestBody = 1 << 20;
constexpr int mostFields = 100; ///< in a query or a form; our own client sends a dozen
constexpr std::size_t mostClients = 100;
constexpr Duration patience = 30s;
constexpr std::string_view endOfHead = "\r\n\r\n";

/// Any page in the player's browser can have that send almost anything to this port. The browser says so, or names the
/// page's host, if that is made to lead here. Our own pages send nothing, but may lead to one another.
bool isOfStrangePage(const HttpServer::Request& request) {
    // Cuts off the port, so "localhost:8080" counts as "localhost". A request without a Host
    // header passes this test.
    const std::string host = split(request.header("host"), ":").front(), site = request.header("sec-fetch-site");
    const bool isForUs = host.empty() || host == "127.0.0.1" || host == "localhost";
    // An absent header, "none" and "same-origin" pass; other values, such as "cross-site" and
    // "same-site", don't. An Origin header is refused whatever it says.
    const bool isFromElsewhere = !site.empty() && site != "none" && site != "same-origin";
    return !isForUs || isFromElsewhere || request.headers.contains("origin");
}

/// Nothing if there are too many: each name is compared with all before it.
std::optional<Json> parseFields(std::string_view query) {
    // Counts separators before parsing anything: 99 of them make at most 100 fields and pass, 100
    // are refused.
    return std::ranges::count(query, '&') < mostFields ? std::optional(Url::parseQuery(query)) : std::nullopt;
}

std::optional<HttpServer::Request> parseHead(std::string_view head) {
    const auto lines = split(head, "\r\n");
    const auto words = split(lines.front(), " ");
    if (words.size() != 3 || !words[1].starts_with('/') || !words[2].starts_with("HTTP/1."))
        return std::nullopt;

    const std::string& target = words[1];
    const std::size_t mark = target.find('?');
    // The query is split off before the path is decoded, so an encoded question mark stays part of
    // the path. "/a%20b?x=1" gives the path "/a b" and the field x. Without a mark, substr(0,
    // npos) below takes the whole target.
    auto fields = parseFields(mark == target.npos ? "" : target.substr(mark + 1));
    if (!fields)
        return std::nullopt;
    HttpServer::Request request{
        .method = words[0], .path = Url::decode(target.substr(0, mark)), .fields = std::move(*fields)};
    for (const std::string& line : lines | std::views::drop(1)) {
        const std::size_t colon = line.find(':');
        if (colon == line.npos)
            return std::nullopt;
        // Names are lowered because header() looks them up exactly. If a name is repeated, the
        // last value wins.
        request.headers[toLower(line.substr(0, colon))] = trim(line.substr(colon + 1));
    }
    return isOfStrangePage(request) ? std::nullopt : std::optional(request);
}

/// Nothing if the body is too large, or comes in chunks.
std::optional<std::size_t> bodySizeOf(const HttpServer::Request& request) {
    // A missing length means no body, while one that isn't a number refuses the request. Chunks
    // are refused because read measures a body by this number alone.
    const auto size = parseInteger(request.headers.contains("content-length") ? request.header("content-length") : "0");
    if (!size || *size < 0 || *size > largestBody || request.headers.contains("transfer-encoding"))
        return std::nullopt;
    return *size;
}

} // namespace

// The listener is declared last in the class, so the handler and the client list exist before it
// can call welcome, and outlive it. The bound this means the server must not move.
HttpServer::HttpServer(int port, Handler handler)
    : _handler(std::move(handler)), _listener(port, std::bind_front(&HttpServer::welcome, this)) {}

std::string HttpServer::address() const {
    return "http://127.0.0.1:" + std::to_string(port()) + "/";
}

void HttpServer::welcome(std::unique_ptr<Socket> socket) {
    // Closed clients stay listed until the next connection arrives. Closing often happens inside a
    // client's own callback, where erasing it would destroy the object in use.
    _clients.remove_if([](const Client& earlier) { return !earlier.socket->isConnected(); });
    // The callbacks below keep this reference, which holds because a std::list doesn't move its
    // elements when others come or go.
    Client& client = _clients.emplace_back(std::move(socket));
    client.socket->addEventListener(Socket::data, client.socket.get(), [this, &client] { read(client); });
    client.patience.once(patience, [&client] { client.socket->close(); });
    if (_clients.size() > mostClients)
        makeRoom();
}

void HttpServer::makeRoom() {
    const auto isWaiting = [](const Client& client) { return client.patience.isRunning(); };
    // Clients are appended, so the first one waiting has waited longest. erase() needs a real
    // element: welcome has just started the newest client's timer, so there is one.
    _clients.erase(std::ranges::find_if(_clients, isWaiting)); // the newest, if all others are being answered
}

void HttpServer::read(Client& client) {
    if (!client.request && !readHead(client))
        return;
    // A body may come in pieces, each bringing another call. Without a body, bodySize is 0 and the
    // answer follows at once.
    if (client.socket->received().size() >= client.bodySize)
        answer(client);
}

/// False until it has come. A head that is not acceptable is refused at once.
bool HttpServer::readHead(Client& client) {
    const std::string_view received = client.socket->received();
    const std::size_t size = received.find(endOfHead);
    if (size == received.npos && received.size() <= largestHead)
        return false;
    // If the end is missing after more than 64 KiB, size is npos, the largest value there is, so
    // this same comparison refuses the head.
    client.request = size <= largestHead ? parseHead(received.substr(0, size)) : std::nullopt;
    const auto bodySize = client.request ? bodySizeOf(*client.request) : std::nullopt;
    if (!bodySize) {
        Reply(client.socket.get()).send({.status = 400});
        return false;
    }
    // Once the head is taken off, the bytes received are body alone, which is what read compares
    // with bodySize.
    client.socket->take(size + endOfHead.size());
    client.bodySize = *bodySize;
    return true;
}

void HttpServer::answer(Client& client) {
    const Reply reply(client.socket.get());
    Request& request = *client.request;
    // The handler may reply much later. With the timer stopped, the client is neither cut off
    // meanwhile nor chosen by makeRoom.
    client.patience.stop();
    // More data must not start a second answer.
    client.socket->removeEventListeners(client.socket.get());
    request.body = client.socket->take(client.bodySize);
    if (request.header("content-type").starts_with("application/x-www-form-urlencoded")) {
        const auto form = parseFields(request.body);
        if (!form)
            return reply.send({.status = 400});
        // A posted field replaces one of the same name from the query.
        request.fields.update(*form);
    }
    try {
        _handler(request, reply);
    } catch (...) {
        reply.send({.status = 500});
        throw;
    }
}

std::string HttpServer::Request::header(const std::string& name) const {
    return headers.contains(name) ? headers.at(name) : "";
}

void HttpServer::Reply::send(const Answer& answer) const {
    if (!_client)
        return;
    // HTTP wants the space after the status even though no reason phrase follows.
    _client->send("HTTP/1.1 " + std::to_string(answer.status) + " \r\nContent-Type: " + answer.contentType +
                  "\r\nContent-Length: " + std::to_string(answer.body.size()) + "\r\nConnection: close\r\n\r\n");
    _client->send(answer.body);
    hangUp();
}

void HttpServer::Reply::hangUp() const {
    if (_client)
        _client->close();
}

} // namespace server
