#include "server/web/Endpoints.h"

namespace server {
namespace {

/// A running game calls in every twenty minutes, and reads no answer.
HttpServer::Answer onlinePing(Server&, const HttpServer::Request&) {
    return {};
}

} // namespace

void addSessionEndpoints(Endpoints& endpoints) {
    endpoints.set("/ru.war", onlinePing);
}

} // namespace server
