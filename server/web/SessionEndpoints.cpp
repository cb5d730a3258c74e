#include "server/web/Endpoints.h"

#include "platform/storage/Folders.h"

namespace server {
namespace {

/// A running game calls in every twenty minutes, and reads no answer.
HttpServer::Answer onlinePing(Server&, const HttpServer::Request&) {
    return {};
}

HttpServer::Answer announcements(Server&, const HttpServer::Request&) {
    return {.contentType = "text/html", .body = platform::Folders::readInstalled("assets/announcement.html").value()};
}

} // namespace

void addSessionEndpoints(Endpoints& endpoints) {
    endpoints.set("/ru.war", onlinePing);
    endpoints.set("/announcement/announcement.html", announcements);
}

} // namespace server
