#pragma once

#include "server/http/HttpServer.h"

namespace server {

class Server;
class Session;

/// What the server answers on its web port: its scripts by their paths, and the files of `assets/` under "/assets/".
/// A feature has one file in this folder, which ends in a function that adds its rows; that function is declared below
/// and listed in Endpoints.cpp.
class Endpoints {
public:
    using Script = std::function<HttpServer::Answer(Server&, const HttpServer::Request&)>;

    /// Starts with the rows of all features.
    Endpoints();

    /// Replaces an earlier row, and hides a file of the same path. A path has its leading slash: "/ru.war".
    /// One that ends in a slash answers for all that lies directly below it.
    void set(const std::string& path, Script script) { _rows[path] = std::move(script); }

    HttpServer::Answer answer(Server& server, const HttpServer::Request& request) const;
    static HttpServer::Answer notFound() { return {.status = 404, .body = "Not found"}; }

private:
    std::map<std::string, Script> _rows;
};

/// Null unless the player "uid" is logged in and belongs to the account "u", whose id only its owner knows.
Session* sessionOfCaller(Server& server, const HttpServer::Request& request);

void addLauncherEndpoints(Endpoints& endpoints);
void addAccountEndpoints(Endpoints& endpoints);
void addRankEndpoints(Endpoints& endpoints);
void addReportEndpoints(Endpoints& endpoints);
void addSessionEndpoints(Endpoints& endpoints);
void addSocialEndpoints(Endpoints& endpoints);
void addStoreEndpoints(Endpoints& endpoints);

} // namespace server
