/*
 * Checks a form with an account and a birthday, posts it and closes the window without waiting for
 * the reply. The reply goes to a free function that uses shared objects and not the window.
 */
#include "features/social/windows/Wnd_UserDrelkSubmit.h"

#include "core/global/Player.h"
#include "core/global/VipInfo.h"
#include "core/text/Locales.h"
#include "features/store/ConvertFunc.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/web/HttpRequest.h"
#include "platform/foundation/Numbers.h"
#include "ui/TextTipManager.h"

using namespace platform;

namespace {

constexpr std::size_t BirthCharNum = 4;

/// The form has closed by now. A failure takes nothing from one who has joined before.
void submitCallBack(const std::string& reply) {
    if (reply == "ok")
        VipInfo::getInstance().setIsJoinVipClub(true);
    TextTipManager::getInstance().addTip(Locales::Get(reply == "ok" ? "submitInfo_suc_VIP" : "submitIngo_fail_VIP"));
}

} // namespace

Wnd_UserDrelkSubmit::Wnd_UserDrelkSubmit() : Wnd_Base({.windowClassName = "USERDRELKSUBMITWINDOW"}) {}

void Wnd_UserDrelkSubmit::excuteBeforeOpen() {
    // The hint goes once the player enters the field.
    addTargetEvent(part("birth_tf"), FocusEvent::focusIn, [this] { part("birthHint").setVisible(false); });
    onClick("submitBtn", &Wnd_UserDrelkSubmit::submitDrelkNum);
}

void Wnd_UserDrelkSubmit::submitDrelkNum() {
    // One complaint shows at a time, and the form stays open with its text.
    if (const std::string tip = complaint(); !tip.empty())
        return TextTipManager::getInstance().addTip(tip);
    // Both values travel in one field, parted by a comma: "abc" and "0412" become "abc,0412".
    const std::string account = field("Drelk_tf").text() + ',' + field("birth_tf").text();
    // The request has no owner, since the window closes right below and the reply must still reach
    // `submitCallBack`.
    HttpRequest::postRequest(EnvironmentParameter::gamePreUrl() + "update_account.php",
                             {{"uid", BASE::_myOnlyUid}, {"account", account}}, Owner::none(), submitCallBack);
    closeWindow();
}

std::string Wnd_UserDrelkSubmit::complaint() const {
    const std::string& birthday = field("birth_tf").text();
    if (field("Drelk_tf").text().empty())
        return Locales::Get("needInputDrelk_VIP");
    if (birthday.empty())
        return Locales::Get("needInputBirth_VIP");
    // The length is tested on the text because the number loses a leading zero: "0412" becomes
    // 412, while "412" typed as such is refused for its three characters. Text that can't be
    // parsed counts as 0.
    const bool isDate = birthday.size() == BirthCharNum &&
                        ConvertFunc::checkDateError(static_cast<int>(parseInteger(birthday).value_or(0)));
    return isDate ? "" : Locales::Get("birthInputError_VIP");
}
