/*
 * Registers a guest's name and password through a chain of three requests: server information,
 * socket address, then the form itself. Each step starts the next only when it succeeds, and every
 * failure ends in `fail`, which shows a text and frees the buttons for another try. Only the reply
 * "ok" stores the account and leads on to the servers.
 */
#include "launcher/windows/Wnd_NewRegister.h"

#include "core/global/Player.h"
#include "launcher/GMainLoader.h"
#include "launcher/GlobalConfig.h"
#include "launcher/account/LoginRecord.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/web/AccountServer.h"

#include <algorithm>

using namespace platform;

namespace {

struct Refusal {
    std::string_view reply;
    std::string_view textKey;
};

constexpr Refusal refusals[] = {
    {"error on mail exist", "register_error_mailAreadyUse"},
    {"error on user already regist", "register_error_openIdAreadyUse"},
    {"error on accout create", "register_error_registerMailFail"},
    {"error on account bind", "register_error_bindingMailFail"},
};
constexpr std::string_view anyOtherFailure = "account_registered";

// Replies are compared whole: "error on mail exist" gives "register_error_mailAreadyUse", while an
// empty or unlisted reply gives `anyOtherFailure`. The result points at a literal, so it does not
// depend on the life of `reply`.
std::string_view textKeyOf(std::string_view reply) {
    const Refusal* refusal = std::ranges::find(refusals, reply, &Refusal::reply);
    return refusal == std::end(refusals) ? anyOtherFailure : refusal->textKey;
}

} // namespace

void Wnd_NewRegister::excuteBeforeOpen() {
    _input.takeFocus();
    onClick("zhuce", &Wnd_NewRegister::submit);
    onClick("cancel", [this] {
        slideTo(GlobalConfig::UseNewLogin ? WindowManager::NewLoginWindow : WindowManager::FastLoginWindow,
                Side::Right);
    });
}

void Wnd_NewRegister::submit() {
    if (!_input.check())
        return;
    // The buttons stay off through all three requests, so no second chain can start beside the
    // first.
    setEnabled({"zhuce", "cancel"}, false);
    ServerInfo::requestServerInfo(
        this, [this] { askForGuestId(); }, [this](int) { fail(anyOtherFailure); });
}

/// The id to which the name is bound comes with the socket address.
void Wnd_NewRegister::askForGuestId() {
    ServerInfo::requestSocketInfo(
        this, [this] { postRegistration(); }, [this] { fail(anyOtherFailure); });
}

void Wnd_NewRegister::postRegistration() {
    // `name` and `mima` are the copies made by `check`, so typing during the earlier requests does
    // not change what is sent. The id is read only now because it arrived with the previous
    // answer.
    const Json form{{"name", _input.name}, {"pass", _input.mima}, {"bind", BASE::_myOnlyUid}};
    HttpRequest::postRequest(GLOBAL::registerUrl(), form, this, [this](const std::string& reply) { onReply(reply); });
}

void Wnd_NewRegister::onReply(const std::string& reply) {
    if (reply != "ok")
        return fail(textKeyOf(reply));
    // The input is read before `closeWindow`, since the window may not outlast it; after that only
    // the launcher is used.
    LoginRecord::keepAccount(_input.name, _input.mima);
    GLOBAL::emailStr = _input.name;
    ServerInfo::setLoginWay(ServerInfo::RegistLoginWay);
    closeWindow();
    GLOBAL::_mainLoader->showServerLoginWindow();
}

void Wnd_NewRegister::fail(std::string_view textKey) {
    GLOBAL::_mainLoader->endWaiting();
    _input.showMessage(textKey);
    setEnabled({"zhuce", "cancel"}, true);
}
