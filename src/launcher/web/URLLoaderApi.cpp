#include "launcher/web/URLLoaderApi.h"

#include "core/global/GameClock.h"
#include "core/global/Launch.h"
#include "platform/foundation/JsonText.h"
#include "platform/network/Http.h"
#include "platform/network/Url.h"

using namespace platform;

namespace {

bool isOfSocialPlatform(const std::string& name) {
    if (name == "fb_friends")
        return false;
    return name.starts_with("fb_") || name == "fbid" || name == "session" || name == "signed_request";
}

/// The launch record keeps nothing else from then on.
const Json& socialLaunchValues() {
    Json kept = Json::object();
    for (const auto& [name, value] : GLOBAL::_fbdata.items()) {
        if (isOfSocialPlatform(name))
            kept[name] = value;
    }
    return GLOBAL::_fbdata = kept;
}

/// "&a=1&b=x%20y"
std::string formOf(const URLLoaderApi::Pairs& pairs) {
    std::string form;
    for (const auto& [name, value] : pairs)
        form += "&" + Url::query({{name, value}});
    return form;
}

} // namespace

Json URLLoaderApi::json_decode(std::string_view text) {
    const Json value = parseJson(text);
    return value.is_null() ? Json::object() : value;
}

void URLLoaderApi::load(std::string url, Pairs pairs, Completion onComplete, std::function<void()> onError,
                        LaunchData launchData) {
    if (launchData == LaunchData::Yes)
        url += "?ts=" + std::to_string(GLOBAL::Timestamp()) + "&" + Url::query(socialLaunchValues());
    if (!GLOBAL::loginCode.empty())
        pairs.emplace_back("login_code", GLOBAL::loginCode);
    pairs.emplace_back("openid", GLOBAL::openId);
    pairs.emplace_back("openkey", GLOBAL::openKey);
    pairs.emplace_back("pf", GLOBAL::pf);
    pairs.emplace_back("pfkey", GLOBAL::pfkey);

    const Http::Request request{
        .url = url, .method = Http::Method::Post, .body = formOf(pairs), .timeout = Duration::zero()};
    Http::send(request, this, [onComplete, onError](const Http::Result& result) {
        const bool isAnswered = result.failure == Http::Failure::None;
        if (isAnswered && onComplete)
            onComplete(json_decode(result.body));
        else if (!isAnswered && onError)
            onError();
    });
}
