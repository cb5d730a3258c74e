/*
 * Fetches the operator's address table and spreads it over the static fields of `AddressInfo`. A
 * request stores its callbacks and posts; each reply either fills the fields and succeeds, or
 * counts as a miss and posts again until the limit is reached. The callbacks, the count and the
 * indicator flag are shared, so a later request takes over from one that is still running.
 */
#include "launcher/web/AddressInfo.h"

#include "core/rules/Values.h"
#include "launcher/GMainLoader.h"
#include "launcher/rules/Deployment.h"
#include "launcher/web/HttpRequest.h"
#include "platform/foundation/JsonText.h"

using namespace platform;

namespace {

constexpr Duration timeout = 15s;

constexpr std::pair<const char*, std::string*> addressesByKey[] = {
    {"game", &AddressInfo::Game_PreUrl},
    {"headpic", &AddressInfo::HeadPic_PreUrl},
    {"xmlload", &AddressInfo::XmlLoad_PreUrl},
    {"announcement", &AddressInfo::Announcement_WebSite},
    {"strategy", &AddressInfo::Strategy_WebSite},
    {"url_rank", &AddressInfo::Rank_Url},
    {"pinglun", &AddressInfo::pinglun_PreUrl},
    {"laterialsload", &AddressInfo::MaterialsLoad_PreUrl},
    {"standInStore", &AddressInfo::StandInStore_Url},
};

bool isFetched = false;
bool showsIndicator = false;
int replies = 0;
Outcome<int> outcome;

void store(const Json& set) {
    for (const auto& [key, address] : addressesByKey)
        *address = textAt(set, key);
    // Built from the game address, so it has to come after the loop that sets it.
    AddressInfo::pushToken_Url = AddressInfo::Game_PreUrl + "pushToken.php";
    AddressInfo::acceptsStandInNetwork = set.value("standInNetwork", Json()) == true;

    const std::string eventLog = textAt(set, "event");
    if (eventLog.empty())
        return;
    // Cuts before the first "event": "logs/event.jsp" leaves "logs/", from which
    // "logs/operate.jsp" is made.
    const std::string logPrefix = eventLog.substr(0, eventLog.find("event"));
    AddressInfo::Log_Url = eventLog;
    AddressInfo::OperateLog_Url = logPrefix + "operate.jsp";
    AddressInfo::sourceLog_Url = logPrefix + "qudao.jsp";
}

void post();

void onReply(const std::string& reply) {
    const Json set = parseJson(reply);
    // Failure texts and script errors carry a `code`, a proper table does not. It must also name
    // the game address.
    if (!set.contains("code") && !textAt(set, "game").empty()) {
        store(set);
        isFetched = true;
        return outcome.succeed();
    }
    // With a limit of 3, the first and second misses post again and the third ends the request.
    if (++replies < AddressInfo::MaxRequestNum)
        return post();
    // Only a failure ends the waiting here; after a success the indicator is left showing.
    if (showsIndicator && GLOBAL::_mainLoader)
        GLOBAL::_mainLoader->endWaiting();
    outcome.fail(HttpRequest::isUnreachable(reply) ? HttpRequest::inputOutputError : 0);
}

void post() {
    HttpRequest::postRequest(PlatRequestConfig::urlConfigAddress(), {}, Owner::none(), onReply, timeout);
}

} // namespace

std::string PlatRequestConfig::urlConfigAddress() {
    return addressSet.empty() ? Deployment::setting("internalTestPrefix") + "urlConf.php" : addressSet;
}

std::string PlatRequestConfig::CDN_CacheFiles_PreUrl() {
    return Deployment::address("cachefiles/");
}

void AddressInfo::RequestWebSites(Owner owner, Outcome<int>::Success onSuccess, Outcome<int>::Failure onFailure,
                                  Indicator indicator) {
    outcome = {owner, std::move(onSuccess), std::move(onFailure)};
    if (isFetched)
        return outcome.succeed();

    replies = 0;
    showsIndicator = indicator == Indicator::Shown;
    if (showsIndicator && GLOBAL::_mainLoader)
        GLOBAL::_mainLoader->startWaiting();
    post();
}

std::string AddressInfo::eventLogUrl() {
    return Log_Url.empty() ? Deployment::address("event.jsp") : Log_Url;
}

std::string AddressInfo::tapLogUrl() {
    return OperateLog_Url.empty() ? Deployment::address("btnLog.jsp") : OperateLog_Url;
}
