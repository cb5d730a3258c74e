/*
 * Adds a row for each file of a release, and one that serves the installed configuration with the
 * release announced in it.
 */
#include "server/web/ModuleEndpoints.h"

#include "launcher/rules/ModuleFiles.h"
#include "server/Server.h"

namespace server {
namespace {

const std::string assetPath = "/assets/";

} // namespace

void addModuleEndpoints(Endpoints& endpoints, ModuleRelease release) {
    // The rows share this one copy, which lives as long as any of them does.
    const auto kept = std::make_shared<const ModuleRelease>(std::move(release));
    for (const auto& [path, content] : kept->files()) {
        endpoints.set(assetPath + path, [kept, path](Server&, const HttpServer::Request&) {
            return HttpServer::Answer{.contentType = "application/octet-stream", .body = kept->files().at(path)};
        });
    }
    endpoints.set(assetPath + ModuleFiles::configXmlUrl, [kept](Server& server, const HttpServer::Request&) {
        // Asks the endpoints rather than reading the file, so that the row for config.xml has
        // already put in the operator's address.
        HttpServer::Answer answer = server.endpoints().answer(server, {.path = assetPath + "config.xml"});
        answer.body = kept->announceIn(answer.body);
        return answer;
    });
}

} // namespace server
