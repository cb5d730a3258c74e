#pragma once

#include "launcher/web/HttpRequest.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

struct ServerRecord {
    int fuwuqiId = 0; ///< shown to the player as this plus one
    std::string name;
    int state = 0; ///< 1 running smoothly, 2 busy, 3 full, 4 under maintenance
    int isRecommend = 0;
};

/// An account of the edition's platform or of the social network.
struct PlatformAccount {
    std::string openid;
    std::string source;
    std::string token;
};

/// The client's one partner of the account server: set the login way, ask for the server list, choose a server, ask
/// for its socket address. Both requests start the launcher's waiting indicator; only the first ends it.
///
/// A request's callbacks replace those of an earlier one of its kind. One of the two is called, once, unless its owner
/// is gone. A request throws `std::logic_error` without a login way, or without the account that the way needs.
class ServerInfo {
public:
    enum class LoginWay { None, Local, Regist, Other };
    static constexpr LoginWay LocalLoginWay = LoginWay::Local;   ///< as a guest, by the device's local id
    static constexpr LoginWay RegistLoginWay = LoginWay::Regist; ///< by the name and password of `LoginRecord`
    static constexpr LoginWay OtherLoginWay = LoginWay::Other;   ///< by a `PlatformAccount`

    using Callback = std::function<void()>;
    /// Hears `HttpRequest::inputOutputError` if the server could not be reached, `refused` if it said no, else 0.
    using Failure = std::function<void(int code)>;
    static constexpr int refused = -1;

    static void setLoginWay(LoginWay way) { loginWay = way; }
    static LoginWay getLoginWay() { return loginWay; }
    static void setPlatAccountInfo(PlatformAccount account) { platAccountInfo = std::move(account); }
    /// Form values that a platform login wants sent along.
    static void setExtrObj(platform::Json values) { postExtrObj = std::move(values); }

    static void requestServerInfo(platform::Owner owner, Callback onSuccess, Failure onFailure);
    /// Both in the same order, the highest id first.
    static const std::vector<ServerRecord>& getServerArray() { return serverArray; }
    static std::vector<int> getServerIdArray();
    /// For samples, in place of a reply.
    static void setServerArray(std::vector<ServerRecord> servers) { serverArray = std::move(servers); }
    /// Empty if it is not listed.
    static std::string getServerNameByServerId(int id);
    /// After the list has come, the server that the account played on last.
    static int getNowServerId() { return nowServerId; }
    static void setServerId(int id) { nowServerId = id; }

    /// Leaves host and port in `GLOBAL`, user id and secret in `BASE`. The first failure of a run is tried again.
    static void requestSocketInfo(platform::Owner owner, Callback onSuccess, Callback onFailure);
    static void rename(const std::string& nickname, platform::Owner owner, HttpRequest::Callback callback);
    /// Whether that answer is a yes.
    static bool hasRenamed(const std::string& answer);

    /// "?a=1&b=x%20y"; empty for an empty record.
    static std::string transGetargToString(const platform::Json& fields);

    static inline bool requestUseJson = false;
    /// From the last server list; empty where the account has none.
    static inline std::string bindEmail, bindFacebook, bindLocal;
    static inline std::string uid;    ///< the account's player on its last server
    static inline std::string onlyId; ///< the account itself

private:
    using WithArguments = std::function<void(platform::Json arguments)>;

    static void identify(WithArguments then);
    static void withLoginArguments(WithArguments then);
    static void onServerList(const std::string& reply);
    static bool readJsonList(const std::string& reply);
    static bool readCommaList(const std::string& reply);
    static void postSocketRequest();
    static void onSocketAddress(const std::string& reply);

    static inline LoginWay loginWay = LoginWay::None;
    static inline std::optional<PlatformAccount> platAccountInfo;
    static inline platform::Json postExtrObj;
    static inline int nowServerId = 0;
    static inline std::vector<ServerRecord> serverArray;
    static inline int reloadCount = 2;
};

namespace GLOBAL {

inline std::string emailStr;   ///< the account as the settings show it
inline bool notZhuced = false; ///< a guest

} // namespace GLOBAL
