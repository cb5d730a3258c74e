/*
 * Posts name and value pairs together with the player's identity and hands the reply on as JSON.
 * One pass over the pairs yields both a form text and a record; the other two helpers derive from
 * that record, first as text and then split up again. `load` sends the form text, so repeated
 * names go out too.
 */
#include "launcher/web/URLLoaderApi.h"

#include "core/global/GameClock.h"
#include "core/global/Launch.h"
#include "platform/foundation/JsonText.h"
#include "platform/foundation/Strings.h"
#include "platform/network/Http.h"
#include "platform/network/Url.h"

using namespace platform;

namespace {

bool isOfSocialPlatform(const std::string& name) {
    // Has to come before the prefix test, which would otherwise let this name through.
    if (name == "fb_friends")
        return false;
    return name.starts_with("fb_") || name == "fbid" || name == "session" || name == "signed_request";
}

/// The launch record keeps nothing else from then on.
const Json& socialLaunchValues() {
    // Collected aside because the loop still reads the launch record. Running it again changes
    // nothing, as what is left passes the same test.
    Json kept = Json::object();
    for (const auto& [name, value] : GLOBAL::_fbdata.items()) {
        if (isOfSocialPlatform(name))
            kept[name] = value;
    }
    return GLOBAL::_fbdata = kept;
}

} // namespace

URLLoaderApi::HashedData URLLoaderApi::getHashedData(const Pairs& pairs) {
    HashedData data{.record = Json::object()};
    for (const auto& [name, value] : pairs) {
        // Pairs a=1 and a=2 give the text "&a=1&a=2", but a record that holds only a=2.
        data.text += "&" + Url::query({{name, value}});
        data.record[name] = value;
    }
    return data;
}

std::string URLLoaderApi::getHashedString(const Pairs& pairs) {
    return Url::query(getHashedData(pairs).record);
}

Json URLLoaderApi::getHashedObject(const Pairs& pairs) {
    Json record = Json::object();
    for (const std::string& item : split(getHashedString(pairs), "&")) {
        // Values stay encoded and become text: "x y" comes back as "x%20y", and the number 1 as
        // "1".
        if (const std::vector<std::string> sides = split(item, "="); sides.size() == 2)
            record[sides[0]] = sides[1];
    }
    return record;
}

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
        .url = url, .method = Http::Method::Post, .body = getHashedData(pairs).text, .timeout = Duration::zero()};
    Http::send(request, this, [onComplete, onError](const Http::Result& result) {
        // The status plays no part here, and a body that is not JSON reaches `onComplete` as an
        // empty record.
        const bool isAnswered = result.failure == Http::Failure::None;
        if (isAnswered && onComplete)
            onComplete(json_decode(result.body));
        else if (!isAnswered && onError)
            onError();
    });
}
