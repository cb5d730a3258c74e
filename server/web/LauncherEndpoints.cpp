// What a client fetches on its way to the login and from there to the loading screen. The switch list, the top-up
// catalogue and the operator's pages are plain files of assets/operator/.

#include "launcher/rules/Deployment.h"
#include "platform/foundation/Crypto.h"
#include "platform/foundation/Strings.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "server/Server.h"

using namespace platform;

namespace server {
namespace {

using Request = HttpServer::Request;
using Answer = HttpServer::Answer;

const std::string cacheFolder = "/cachefiles/global_en/cacheconfig/";
/// The tables that clients keep from run to run. The others they download on the game line.
constexpr const char* cachedTables[] = {"Item", "Bag_Expansion"};

Answer configuration(Server& server, const Request&) {
    const std::string installed = Folders::readInstalled("assets/config.xml").value_or("");
    return {.contentType = "text/xml", .body = replaceAll(installed, "${operator}", server.webAddress())};
}

/// What this copy of the game has agreed on with its operator.
Answer privateFile(Server&, const Request&) {
    return Endpoints::notFound();
}

Answer addressSet(Server& server, const Request&) {
    const std::string files = server.assetAddress() + "operator/";
    const Json set{
        {"game", server.webAddress()},
        {"headpic", server.webAddress()},
        {"xmlload", files},
        {"announcement", files + "announcement.html"},
        {"strategy", files + "strategy.html"},
        {"url_rank", server.webAddress() + "rank.php"},
        {"event", server.webAddress() + "event.jsp"},
        {"standInStore", server.webAddress() + "freeTopUp.php"},
        {"standInNetwork", server.offersSocialNetwork},
    };
    return {.contentType = "application/json", .body = set.dump()};
}

/// The server is built with its client, which is therefore the newest; there is no link to another.
Answer newestVersion(Server&, const Request&) {
    return {.body = std::to_string(Deployment::clientVersion) + ","};
}

std::optional<std::string> readTable(const Server& server, const std::string& name) {
    return Files::read(server.options().tables / (name + ".txt"));
}

/// A table's version is its digest, so a change reaches the clients by itself.
Answer cacheList(Server& server, const Request&) {
    std::string rows;
    for (const std::string name : cachedTables) {
        if (const auto table = readTable(server, name))
            rows += "  <asset value=\"" + name + ".dat\" version=\"" + md5(*table).substr(0, 12) + "\"/>\n";
    }
    return {.contentType = "text/xml", .body = "<cacheConfig>\n" + rows + "</cacheConfig>\n"};
}

Answer cachedTable(Server& server, const Request& request) {
    auto table = readTable(server, std::filesystem::path(request.path).stem());
    return table ? Answer{.body = std::move(*table)} : Endpoints::notFound();
}

} // namespace

void addLauncherEndpoints(Endpoints& endpoints) {
    endpoints.set("/assets/deployment.json", privateFile);
    endpoints.set("/assets/config.xml", configuration);
    endpoints.set("/urlConf.php", addressSet);
    endpoints.set("/version.php", newestVersion);
    endpoints.set(cacheFolder + "cacheConfig.xml", cacheList);
    for (const char* name : cachedTables)
        endpoints.set(cacheFolder + name + ".dat", cachedTable);
}

} // namespace server
