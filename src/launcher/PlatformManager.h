#pragma once

#include "launcher/edition/IPlatform.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

/// The game's one door to its edition: identity, login and account.
namespace PlatformManager {

using Callback = std::function<void()>;

IPlatform& platformObj();
/// For a test edition, in place of this build's.
void setPlatformObj(std::unique_ptr<IPlatform> edition);
/// Throws `std::logic_error` if the edition object and the edition's configuration disagree on it.
std::string getPlatName();
inline std::string getPlatCode() {
    return platformObj().platCode();
}
/// One of `PlatExtrFlag`.
inline bool getFlagByAttr(const std::string& flag) {
    return platformObj().ExtrFlagObj().contains(flag);
}

inline void init() {
    platformObj().init();
}
inline Callback nomalLogin;
/// The launcher's own login, for an edition that has none.
inline void setNomalLoagin(Callback login) {
    nomalLogin = std::move(login);
}
void startLogin(IPlatform::LoginDone done, Callback retry);
/// Reads the first-login flag and the platform friends from the items of a socket-address reply.
void processOtherArg(const std::vector<std::string>& fields);
/// Dispatched on `events` when that is done.
inline constexpr platform::EventType<> complete{"complete"};
inline platform::EventDispatcher events;

/// The current account, as the settings show it.
std::string getName();
bool suportPlatUserNickname();
bool suportPlatHeadPic();
bool suportPlatFriend();
/// Null in an edition without social information.
PlatformUserInfo* getPlatUserInfo();
inline bool suportQiehuan() {
    return platformObj().suportQiehuan();
}
inline void zhanghaoQiehuan() {
    platformObj().zhanghaoQiehuan();
}
inline std::string getKefu1() {
    return platformObj().getPlatKefu1();
}
inline std::string getKefu2() {
    return platformObj().getPlatKefu2();
}
/// After a social logout: saves, takes no more input, and leaves two seconds later.
void showWaitAfterLogout();

} // namespace PlatformManager
