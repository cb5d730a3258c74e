#include "launcher/account/ServerInfo.h"

#include "core/global/Launch.h"
#include "core/global/Player.h"
#include "core/global/VipInfo.h"
#include "core/rules/Values.h"
#include "core/text/Locales.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/GMainLoader.h"
#include "launcher/GlobalConfig.h"
#include "launcher/PlatformManager.h"
#include "launcher/account/LoginRecord.h"
#include "launcher/account/NetWorkInfoManager.h"
#include "launcher/account/PlayTime.h"
#include "launcher/operator/FacebookExtrPlat.h"
#include "launcher/operator/FileLog.h"
#include "launcher/operator/PlayerGuideLog.h"
#include "launcher/operator/TalkingDataGameData.h"
#include "launcher/rules/LocalToken.h"
#include "launcher/web/AccountServer.h"
#include "launcher/web/Outcome.h"
#include "platform/foundation/JsonText.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/network/Url.h"
#include "platform/storage/Credentials.h"

using namespace platform;

namespace {

/// The items of a socket-address reply; `PlatformManager` reads the two after the secret.
enum SocketItem : std::size_t { OnlyUid, Host, Port, UserId, Secret, VipClub = 7, Email = 9, Mobile, SocketItems };

Outcome<int> serverList;
Outcome<> socketAddress;

int integerIn(std::string_view text) {
    return toInt32(toNumber(text));
}

/// The whole id is the guest's only key, and the settings put this name on the screen.
std::string guestName() {
    constexpr std::size_t shownDigits = 4;
    const std::string id = LoginRecord::openid();
    return replaceFirst(Locales::Get("zhanghao_email"), "$", id.substr(id.size() - std::min(id.size(), shownDigits)));
}

void startWaiting() {
    if (GLOBAL::_mainLoader)
        GLOBAL::_mainLoader->startWaiting();
}

/// From items of the form "id:name:state:recommended".
std::vector<ServerRecord> serversIn(const std::vector<std::string>& items) {
    std::vector<ServerRecord> servers;
    for (const std::string& item : items) {
        if (item.empty())
            continue;
        std::vector<std::string> fields = split(item, ":");
        fields.resize(4);
        servers.push_back({integerIn(fields[0]), fields[1], integerIn(fields[2]), integerIn(fields[3])});
    }
    std::ranges::stable_sort(servers, std::greater(), &ServerRecord::fuwuqiId);
    return servers;
}

/// The account's last one. If that is not listed, a recommended one or the newest takes its place.
int serverToOffer(const std::vector<ServerRecord>& servers, int last) {
    const bool isListed = std::ranges::count(servers, last, &ServerRecord::fuwuqiId) > 0;
    return isListed || servers.empty() ? last
                                       : std::ranges::max_element(servers, {}, &ServerRecord::isRecommend)->fuwuqiId;
}

/// The account server words its refusals as "error on ...".
int failureIn(const std::string& reply) {
    if (reply.starts_with("error"))
        return ServerInfo::refused;
    return HttpRequest::isUnreachable(reply) ? HttpRequest::inputOutputError : 0;
}

bool isSocketAddress(const std::vector<std::string>& items) {
    if (items.size() <= Secret || trim(items[Host]).empty())
        return false;
    const std::int64_t port = parseInteger(items[Port]).value_or(0);
    return port > 0 && port <= 65535;
}

void takeSocketAddress(std::vector<std::string> items) {
    items.resize(SocketItems);
    BASE::_myOnlyUid = items[OnlyUid];
    GLOBAL::_ip = EnvironmentParameter::SocketTest ? Deployment::setting("outsideTestHost") : items[Host];
    GLOBAL::_port = integerIn(items[Port]);
    BASE::_loginID = items[UserId];
    BASE::_secret = items[Secret];
    if (!items[Email].empty()) {
        GLOBAL::emailStr = items[Email];
        GLOBAL::notZhuced = false;
    }
    BASE::_mobile = items[Mobile];
    PlayerGuideLog::getInstance().log("userLogin", "getServerInfo");
    if (GlobalConfig::FUNC_GUIBIN_ON)
        VipInfo::getInstance().setIsJoinVipClub(integerIn(items[VipClub]));
}

} // namespace

// ---- The server list ----

void ServerInfo::requestServerInfo(Owner owner, Callback onSuccess, Failure onFailure) {
    serverList = {owner, std::move(onSuccess), std::move(onFailure)};
    withLoginArguments([way = loginWay](Json arguments) {
        if (requestUseJson)
            arguments["json"] = "true";
        const std::string endpoint = GLOBAL::webUrl();
        // A guest's id is all that it takes to play as that guest.
        const std::string who = way == LocalLoginWay ? "guest" : textAt(arguments, "openid");
        FileLog::log("Serverinfo", join({endpoint, who, textAt(arguments, "source")}, ","));
        if (way == OtherLoginWay)
            HttpRequest::realyPostRequest(endpoint + transGetargToString(arguments), postExtrObj, Owner::none(),
                                          onServerList);
        else
            HttpRequest::postRequest(endpoint, arguments, Owner::none(), onServerList);
    });
    startWaiting();
}

void ServerInfo::onServerList(const std::string& reply) {
    // Ahead of the callbacks, which may begin a wait of their own.
    if (GLOBAL::_mainLoader)
        GLOBAL::_mainLoader->endWaiting();
    if (requestUseJson ? readJsonList(reply) : readCommaList(reply))
        serverList.succeed();
    else
        serverList.fail(failureIn(reply));
}

bool ServerInfo::readJsonList(const std::string& reply) {
    const Json list = parseJson(reply);
    const std::string code = textAt(list, "code");
    if (!(code.empty() || code == "0") || !list.contains("serverlist") || !list["serverlist"].is_string())
        return false;

    serverArray = serversIn(split(textAt(list, "serverlist"), ","));
    bindEmail = textAt(list, "email");
    bindFacebook = textAt(list, "platid");
    bindLocal = textAt(list, "local");
    uid = textAt(list, "uid");
    onlyId = textAt(list, "u");
    nowServerId = serverToOffer(serverArray, integerIn(textAt(list, "lastserverid")));
    const std::string playTimeLimit = textAt(list, "addiction_logo");
    if (GLOBAL::_mainLoader)
        GLOBAL::_mainLoader->showWallowtip(playTimeLimit);
    GLOBAL::setIswallow(playTimeLimit);

    if (FacebookExtrPlat::suportFacebook && loginWay == OtherLoginWay) {
        if (bindFacebook.empty())
            bindFacebook = FacebookExtrPlat::instance().openId;
        FacebookExtrPlat::instance().setLoginWithFacebookComplete();
    }
    return true;
}

bool ServerInfo::readCommaList(const std::string& reply) {
    const std::vector<std::string> items = split(reply, ",");
    if (items.size() <= 2)
        return false;
    serverArray = serversIn({items.begin() + 1, items.end() - 1});
    nowServerId = serverToOffer(serverArray, integerIn(items.front()));
    return true;
}

std::vector<int> ServerInfo::getServerIdArray() {
    std::vector<int> ids;
    for (const ServerRecord& server : serverArray)
        ids.push_back(server.fuwuqiId);
    return ids;
}

std::string ServerInfo::getServerNameByServerId(int id) {
    const auto found = std::ranges::find(serverArray, id, &ServerRecord::fuwuqiId);
    return found == serverArray.end() ? "" : found->name;
}

// ---- The socket address ----

void ServerInfo::requestSocketInfo(Owner owner, Callback onSuccess, Callback onFailure) {
    socketAddress = {owner, std::move(onSuccess), std::move(onFailure)};
    postSocketRequest();
}

void ServerInfo::postSocketRequest() {
    withLoginArguments([](Json arguments) {
        arguments["serverid"] = nowServerId;
        TalkingDataGameData::loginData = arguments;
        TalkingDataGameData::loginData.erase("token");
        HttpRequest::realyPostRequest(GLOBAL::webUrl() + transGetargToString(arguments), postExtrObj, Owner::none(),
                                      onSocketAddress);
    });
    startWaiting();
}

void ServerInfo::onSocketAddress(const std::string& reply) {
    const std::vector<std::string> items = split(trim(reply), ",");
    if (!isSocketAddress(items))
        return --reloadCount > 0 ? postSocketRequest() : socketAddress.fail();
    takeSocketAddress(items);
    if (loginWay == LocalLoginWay)
        LoginRecord::noteBase();
    PlatformManager::processOtherArg(items);
    socketAddress.succeed();
}

// ---- Renaming ----

void ServerInfo::rename(const std::string& nickname, Owner owner, HttpRequest::Callback callback) {
    identify([=](Json arguments) {
        arguments["serverid"] = nowServerId;
        arguments["nickname"] = nickname;
        HttpRequest::postRequest(GLOBAL::webUrl(), arguments, owner, callback);
    });
    if (loginWay == RegistLoginWay)
        GLOBAL::emailStr = LoginRecord::username();
    else if (loginWay == LocalLoginWay && GLOBAL::emailStr.empty())
        GLOBAL::emailStr = guestName();
}

/// A failure of the request comes as JSON, which may have as many commas as a yes.
bool ServerInfo::hasRenamed(const std::string& answer) {
    return split(answer, ",").size() > 2 && !answer.starts_with('{');
}

// ---- Who asks ----

/// The credential store takes its time, so the arguments go to a callback.
void ServerInfo::identify(WithArguments then) {
    const auto as = [then](const PlatformAccount& account) {
        then({{"openid", account.openid},
              {"source", account.source},
              {"token", account.token},
              {"version", EnvironmentParameter::getPlatVerision()}});
    };
    switch (loginWay) {
    case LoginWay::Local:
        return as({LoginRecord::openid(), "local", localToken(LoginRecord::openid())});
    case LoginWay::Regist:
        return Credentials::lookUp(LoginRecord::username(), Owner::none(),
                                   [as, name = LoginRecord::username()](const std::optional<std::string>& password) {
                                       as({name, "regist", password.value_or("")});
                                   });
    case LoginWay::Other:
        if (!platAccountInfo)
            throw std::logic_error("没有平台账户信息");
        return as(*platAccountInfo);
    case LoginWay::None:
        throw std::logic_error("没有这种登陆方式");
    }
}

void ServerInfo::withLoginArguments(WithArguments then) {
    identify([then, way = loginWay](Json arguments) {
        if (way != OtherLoginWay) {
            arguments["device"] = EnvironmentParameter::deviceInfo();
            GLOBAL::emailStr = way == LocalLoginWay ? guestName() : textAt(arguments, "openid");
        }
        if (PlatformManager::getFlagByAttr(PlatExtrFlag::SendWifiMac))
            arguments["wifimac"] = NetWorkInfoManager::getWifiMac().value_or("null");
        then(std::move(arguments));
    });
}

std::string ServerInfo::transGetargToString(const Json& fields) {
    return fields.empty() ? "" : "?" + Url::query(fields);
}
