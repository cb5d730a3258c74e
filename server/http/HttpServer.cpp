#include "server/http/HttpServer.h"

#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/network/Url.h"

#include <ranges>

namespace server {

using namespace platform;

namespace {

constexpr std::size_t largestHead = 64 << 10;
constexpr std::int64_t largestBody = 16 << 20;
constexpr std::string_view endOfHead = "\r\n\r\n";

std::optional<HttpServer::Request> parseHead(std::string_view head) {
    const auto lines = split(head, "\r\n");
    const auto words = split(lines.front(), " ");
    if (words.size() != 3 || !words[1].starts_with('/') || !words[2].starts_with("HTTP/1."))
        return std::nullopt;

    const std::string& target = words[1];
    const std::size_t mark = target.find('?');
    HttpServer::Request request{.method = words[0], .path = Url::decode(target.substr(0, mark))};
    request.fields = Url::parseQuery(mark == target.npos ? "" : target.substr(mark + 1));
    for (const std::string& line : lines | std::views::drop(1)) {
        const std::size_t colon = line.find(':');
        if (colon == line.npos)
            return std::nullopt;
        request.headers[toLower(line.substr(0, colon))] = trim(line.substr(colon + 1));
    }
    return request;
}

/// Nothing if the body is too large, or comes in chunks.
std::optional<std::size_t> bodySize(const HttpServer::Request& request) {
    const auto size = parseInteger(request.headers.contains("content-length") ? request.header("content-length") : "0");
    if (!size || *size < 0 || *size > largestBody || request.headers.contains("transfer-encoding"))
        return std::nullopt;
    return *size;
}

} // namespace

HttpServer::HttpServer(int port, Handler handler)
    : _handler(std::move(handler)), _listener(port, std::bind_front(&HttpServer::welcome, this)) {}

std::string HttpServer::address() const {
    return "http://127.0.0.1:" + std::to_string(port()) + "/";
}

void HttpServer::welcome(std::unique_ptr<Socket> client) {
    _clients.remove_if([](const auto& earlier) { return !earlier->isConnected(); });
    client->addEventListener(Socket::data, client.get(), [this, socket = client.get()] { read(*socket); });
    _clients.push_back(std::move(client));
}

void HttpServer::read(Socket& client) {
    const Reply reply(&client);
    const std::size_t headSize = client.received().find(endOfHead);
    if (headSize == std::string::npos && client.received().size() <= largestHead)
        return;
    auto request = headSize <= largestHead ? parseHead(client.received().substr(0, headSize)) : std::nullopt;
    const auto size = request ? bodySize(*request) : std::nullopt;
    if (!size)
        return reply.send({.status = 400});
    if (client.received().size() < headSize + endOfHead.size() + *size)
        return;

    client.removeEventListeners(&client);
    client.take(headSize + endOfHead.size());
    request->body = client.take(*size);
    if (request->header("content-type").starts_with("application/x-www-form-urlencoded"))
        request->fields.update(Url::parseQuery(request->body));
    try {
        _handler(*request, reply);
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
