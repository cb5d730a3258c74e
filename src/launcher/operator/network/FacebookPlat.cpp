/*
 * Drives the network's extension by named calls and holds the callbacks of one login, one logout
 * and one share until a status event settles them. A login runs in stages: authentication, the
 * player's profile, then the permissions request, whose answer yields the token. Only after that
 * is the account complete and the caller told. A call that the extension does not take fails the
 * login or share at once.
 */
#include "launcher/operator/network/FacebookPlat.h"

#include "core/rules/Values.h"
#include "launcher/operator/FileLog.h"
#include "platform/foundation/JsonText.h"
#include "platform/foundation/Strings.h"

#include <algorithm>

using namespace platform;

namespace {

constexpr const char* ownProfile = "me";
constexpr const char* ownPermissions = "me/permissions";

std::optional<Json> callNetwork(const std::string& function, const Json& arguments = {}) {
    return Extensions::call(FacebookPlat::extensionId, function, arguments);
}

/// The value of the query's first field.
std::string tokenIn(const std::string& query) {
    // For "access_token=abc&limit=5" this gives "abc"; a first field without "=" gives an empty
    // text. The field's name is not looked at.
    const std::vector<std::string> field = split(split(query, "&").front(), "=");
    return field.size() > 1 ? field[1] : "";
}

} // namespace

FacebookPlat& FacebookPlat::getInstance() {
    static FacebookPlat instance;
    return instance;
}

void FacebookPlat::init() {
    // Events are listened to only if the extension took the call.
    if (callNetwork("init", {{"appId", _appId}}))
        Extensions::events(extensionId).addEventListener(Extensions::status, this, &FacebookPlat::onStatus);
}

void FacebookPlat::login(LoggedIn onComplete, Callback onFailure) {
    // Set before any call, since both a refused call and a later event report through it. The
    // account is read when the closure runs, by which time it has been filled in.
    _login = {this, [this, onComplete] { onComplete(_account); }, std::move(onFailure)};
    // A session that is still open skips authentication and goes straight to the profile. No
    // answer counts as no session.
    if (countsAsTrue(callNetwork("isAuthenticated").value_or(false)))
        return askGraph(ownProfile);
    // Only version "3.0.3" goes without "publish_stream"; an unknown version gives an empty text
    // and so asks for it.
    const bool mayPublish = callNetwork("version").value_or("") != "3.0.3";
    const char* permissions = mayPublish ? "user_likes,user_photos,publish_stream" : "user_likes,user_photos";
    if (!callNetwork("authenticate", {{"permissions", permissions}}))
        _login.fail();
}

void FacebookPlat::loginOut(Callback onComplete) {
    _logout = {this, std::move(onComplete), {}};
    callNetwork("logout");
}

void FacebookPlat::share(const FeedEntry& entry, Callback onComplete, Callback onFailure) {
    _share = {this, std::move(onComplete), std::move(onFailure)};
    // The values are told apart by position alone, so their order must stay as it is.
    if (!callNetwork("feedDialog",
                     Json::array({entry.title, entry.comment, "message", entry.summary, entry.link, entry.picture})))
        _share.fail();
}

void FacebookPlat::onStatus(const ExtensionStatus& status) {
    constexpr const char *done = "fb分享完成", *cancelled = "fb分享取消", *failed = "fb分享失败";
    const Json event = parseJson(status.level);
    // The table is built anew for each event because its reactions capture that event. A null
    // `logTag` keeps "requestFailed" out of the log, yet it still fails the login.
    const struct Kind {
        std::string_view code;
        const char* logTag;
        Callback react;
    } kinds[] = {
        {"loggedIn", done, [&] { askGraph(ownProfile); }},      {"loggedOut", done, [&] { _logout.succeed(); }},
        {"loginCancelled", done, [&] { _login.fail(); }},       {"loginFailed", done, [&] { _login.fail(); }},
        {"requestFailed", nullptr, [&] { _login.fail(); }},     {"requestResponse", done, [&] { onResponse(event); }},
        {"dialogCancelled", cancelled, [&] { _share.fail(); }}, {"dialogFailed", failed, [&] { _share.fail(); }},
        {"dialogFinished", done, [&] { _share.succeed(); }},
    };
    const Kind* kind = std::ranges::find(kinds, status.code, &Kind::code);
    if (kind == std::end(kinds))
        return;
    if (kind->logTag) {
        // The network's data may hold the access token anywhere, so the event's name stands in its place.
        const std::string line = "errorCode:" + textAt(event, "errorCode") +
                                 "errorMessage:" + textAt(event, "errorMessage") + "date:" + status.code;
        // A token from an earlier login is masked with "***" wherever it turns up in the line;
        // before the first login there is none to look for.
        FileLog::log(kind->logTag, _account.token.empty() ? line : replaceAll(line, _account.token, "***"));
    }
    kind->react();
}

// Both graph requests answer here, and the path tells which one it is. The profile's answer sets
// off the permissions request, and that one's answer ends the login. Any other path is ignored.
void FacebookPlat::onResponse(const Json& response) {
    const std::string path = textAt(response, "path");
    if (path == ownProfile) {
        const Json profile = response.value("data", Json());
        _account.openId = textAt(profile, "id");
        _account.name = textAt(profile, "name");
        askGraph(ownPermissions);
    } else if (path == ownPermissions) {
        // The token is taken from the query that the response repeats, not from its data.
        _account.token = tokenIn(textAt(response, "query"));
        _login.succeed();
    }
}

// Only sends the question; the answer comes through `onStatus`. Used for login alone, which is why
// a refused call fails `_login`.
void FacebookPlat::askGraph(const char* path) {
    if (!callNetwork("graphRequest", {{"path", path}}))
        _login.fail();
}
