/*
 * Finds who answers a web request. The constructor lets each function in `features` add its rows
 * to `_rows`; `answer` then tries the row of the exact path, the row of its folder, and last an
 * installed file. Rows come before files, so a script can stand in for an asset, as the one for
 * /assets/config.xml does.
 */
#include "server/web/Endpoints.h"

#include "platform/foundation/Numbers.h"
#include "platform/storage/Folders.h"
#include "server/Server.h"

#include <ranges>

namespace server {
namespace {

constexpr void (*features[])(Endpoints&) = {
    addLauncherEndpoints, addAccountEndpoints, addRankEndpoints,  addReportEndpoints,
    addSessionEndpoints,  addSocialEndpoints,  addStoreEndpoints,
};

constexpr std::pair<const char*, const char*> contentTypes[] = {
    {".html", "text/html"},
    {".png", "image/png"},
    {".jpg", "image/jpeg"},
    {".ogg", "audio/ogg"},
    {".xml", "text/xml"},
    {".json", "application/json"},
    {".txt", "text/plain; charset=utf-8"},
};

std::string contentTypeOf(const std::string& path) {
    for (const auto& [ending, type] : contentTypes) {
        if (path.ends_with(ending))
            return type;
    }
    return "application/octet-stream";
}

HttpServer::Answer staticFile(const std::string& path) {
    auto content = path.starts_with("/assets/") ? platform::Folders::readInstalled(path.substr(1)) : std::nullopt;
    if (!content)
        return Endpoints::notFound();
    return {.contentType = contentTypeOf(path), .body = std::move(*content)};
}

} // namespace

Session* sessionOfCaller(Server& server, const HttpServer::Request& request) {
    const Account* account = server.accounts().withId(request.field("u"));
    const std::int64_t playerId = platform::parseInteger(request.field("uid")).value_or(0);
    // `players` is keyed by realm, so the player's id is looked for among the values. Without this
    // check the owner of one account could act for a player of another.
    if (!account || std::ranges::count(std::views::values(account->players), playerId) == 0)
        return nullptr;
    return server.sessionOf(playerId);
}

Endpoints::Endpoints() {
    for (const auto addRows : features)
        addRows(*this);
}

HttpServer::Answer Endpoints::answer(Server& server, const HttpServer::Request& request) const {
    auto row = _rows.find(request.path);
    // /a/b looks up "/a/" here, slash included, while /a/b/c looks up "/a/b/" and not "/a/".
    if (row == _rows.end())
        row = _rows.find(request.path.substr(0, request.path.rfind('/') + 1));
    return row == _rows.end() ? staticFile(request.path) : row->second(server, request);
}

} // namespace server
