// What clients tell the operator: usage, push messages, posts, likes and feedback. Each kind goes into a journal of
// its own in the folder "journals", one JSON record a line. An account's id and a device's token never do.

#include "platform/foundation/Strings.h"
#include "platform/storage/Files.h"
#include "server/Server.h"
#include "server/Time.h"

using namespace platform;

namespace server {
namespace {

struct Report {
    const char* path;
    const char* journal;
    std::vector<const char*> fields;    ///< those that are kept
    const char* accountField = nullptr; ///< must name an account, if there is one
};

const Report reports[] = {
    {"/event.jsp", "funnel", {"uid", "sid", "level", "time", "timeCost", "act1", "act2", "platform"}},
    {"/operate.jsp", "taps", {"uid", "sid", "level", "op", "platform"}},
    {"/btnLog.jsp", "taps", {"uid", "sid", "level", "op", "platform"}},
    {"/qudao.jsp", "referrers", {"uid", "qudao"}},
    {"/pushToken.php", "devices", {"uid", "serverid"}},
    {"/pushAndNotification.php", "pushes", {"alias", "msg_title", "msg_content"}},
    {"/sendFreed.php", "posts", {"uid", "serverid"}, "u"},
    {"/feedback.php", "feedback", {"title", "content"}, "openid"},
};

/// A full journal takes the place of the one before it, so that no client can fill the disk.
bool addToJournal(const std::filesystem::path& file, const Json& line) {
    constexpr std::uintmax_t fullSize = 1 << 20;
    std::error_code noJournalYet;
    if (const auto size = std::filesystem::file_size(file, noJournalYet); !noJournalYet && size > fullSize)
        std::filesystem::rename(file, file.string() + ".old", noJournalYet);
    return Files::append(file, line.dump(-1, ' ', false, Json::error_handler_t::replace) + "\n");
}

HttpServer::Answer keepReport(const Report& report, Server& server, const HttpServer::Request& request) {
    constexpr int longestField = 4000;
    Json line{{"at", unixTime()}};
    if (report.accountField) {
        const Account* account = server.accounts().withId(request.field(report.accountField));
        if (!account)
            return {.body = "error on account"};
        if (account->players.contains(account->lastRealm))
            line["player"] = account->players.at(account->lastRealm);
    }
    for (const char* field : report.fields) {
        if (request.fields.contains(field))
            line[field] = truncateUtf16(request.field(field), longestField);
    }
    const auto file = server.options().folder / "journals" / (std::string(report.journal) + ".log");
    return {.body = addToJournal(file, line) ? "ok" : "error on storage"};
}

/// "1" once the player has liked the game, else "0".
HttpServer::Answer answerLike(Server& server, const HttpServer::Request& request) {
    Account* account = server.accounts().withId(request.field("u"));
    if (!account)
        return {.body = "error on account"};
    if (request.field("type") == "inlike" && !account->hasLiked) {
        server.accounts().change(*account).hasLiked = true;
        server.keep({});
    }
    return {.body = account->hasLiked ? "1" : "0"};
}

} // namespace

void addReportEndpoints(Endpoints& endpoints) {
    for (const Report& report : reports)
        endpoints.set(report.path, std::bind_front(keepReport, std::cref(report)));
    endpoints.set("/sendLike.php", answerLike);
}

} // namespace server
