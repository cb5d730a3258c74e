#pragma once

#include "platform/foundation/Json.h"
#include "platform/network/Listener.h"
#include "platform/time/Clock.h"

#include <list>
#include <map>
#include <optional>

namespace server {

/// As much of HTTP as our own client speaks: one request and one answer on each connection, on loopback only.
/// Whoever connects gets half a minute for his request; when too many wait, the longest waiting makes room.
///
///     HttpServer web(port, [](const HttpServer::Request& request, HttpServer::Reply reply) {
///         reply.send({.body = "Hello from " + request.path});
///     });
class HttpServer {
public:
    struct Request {
        std::string method;
        std::string path;                           ///< decoded, with its leading slash and without the query
        std::map<std::string, std::string> headers; ///< by their names in lower case
        std::string body;
        platform::Json fields; ///< of the query and of a posted form, all as texts

        /// Empty if there is none of this name.
        std::string header(const std::string& name) const;
        std::string field(const std::string& name) const { return fields.value(name, ""); }
    };

    struct Answer {
        int status = 200;
        std::string contentType = "text/plain; charset=utf-8";
        std::string body;
    };

    /// The way back to one client, to be used now, later or never. It does nothing once that client is gone.
    class Reply {
    public:
        explicit Reply(platform::Socket* client) : _client(client) {}

        void send(const Answer& answer) const;
        /// Drops the line without an answer.
        void hangUp() const;

    private:
        platform::Weak<platform::Socket> _client;
    };

    using Handler = std::function<void(const Request&, Reply)>;

    /// Throws `std::runtime_error` if the port cannot be had. A handler that throws answers with status 500.
    HttpServer(int port, Handler handler);

    int port() const { return _listener.port(); }
    /// "http://127.0.0.1:PORT/"
    std::string address() const;

private:
    /// A connection, and what has come of its request.
    struct Client {
        explicit Client(std::unique_ptr<platform::Socket> connection) : socket(std::move(connection)) {}

        std::unique_ptr<platform::Socket> socket;
        std::optional<Request> request; ///< once its head has come
        std::size_t bodySize = 0;
        platform::Timer patience; ///< runs until the request is whole
    };

    void welcome(std::unique_ptr<platform::Socket> socket);
    void makeRoom();
    void read(Client& client);
    bool readHead(Client& client);
    void answer(Client& client);

    Handler _handler;
    std::list<Client> _clients;
    platform::Listener _listener;
};

} // namespace server
