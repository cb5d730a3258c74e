/*
 * Changes the base's name, either with a rename card or to the platform's nickname. `request`
 * checks the name and posts it, and `finish` deals with the reply. `takePlatformName` goes through
 * `ServerInfo::rename` and needs no card. Both ways end in `showNewName`, which stores the name
 * locally.
 */
#include "features/store/Renaming.h"

#include "base/yard/Loading.h"
#include "core/ViewControl.h"
#include "core/global/Modes.h"
#include "core/global/Player.h"
#include "core/text/Locales.h"
#include "features/store/BagInfo.h"
#include "features/store/rules/NameRules.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/GMainLoader.h"
#include "launcher/PlatformManager.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/web/HttpRequest.h"
#include "platform/network/Url.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "ui/WordManager.h"

using namespace platform;

namespace {

// `request` reads this with `at`, which throws on a missing key, so a further kind of refusal
// needs its row here.
const std::map<NameRefusal, const char*> nameRefusals{
    {NameRefusal::Empty, "please_inputName"},         {NameRefusal::TooShort, "modifyName_tooshort"},
    {NameRefusal::TooLong, "modifyName_toolong"},     {NameRefusal::IllegalCharacter, "illegalCharacter"},
    {NameRefusal::BannedWord, "modifyName_badwords"},
};

} // namespace

void Renaming::request(const std::string& name, int cardRecord) {
    if (_isUnderWay)
        return;
    const NameRefusal refusal = whyNotName(name, WordManager::getInstance().isBad(name));
    if (refusal != NameRefusal::None)
        return TextTipManager::getInstance().addTip(Locales::Get(nameRefusals.at(refusal)));

    // This is set only after the name has passed, so a refused name does not block the next try.
    // `finish` clears it.
    _isUnderWay = true;
    GLOBAL::_mainLoader->startWaiting();
    const Json fields{{"u", BASE::_myOnlyUid},
                      {"uid", BASE::_loginID},
                      {"sid", ServerInfo::getNowServerId()},
                      {"name", name},
                      {"mobile", BASE::_mobile}};
    HttpRequest::realyPostRequest(EnvironmentParameter::gamePreUrl() + "setUser.php?" + Url::query(fields), nullptr,
                                  Owner::none(),
                                  [=](const std::string& reply) { finish(reply == "ok", name, cardRecord); });
}

void Renaming::finish(bool isRenamed, const std::string& name, int cardRecord) {
    // The flag, the waiting state and the window are dealt with before the result, so that after a
    // failure the player can ask again.
    _isUnderWay = false;
    GLOBAL::_mainLoader->endWaiting();
    WindowManager::getInstance().closeWindow(WindowManager::ModifyNameWindow);
    if (!isRenamed)
        return TextTipManager::getInstance().addTip(Locales::Get("modifyName_fail"));
    // The card is used only once the name has been accepted, so a failed rename does not cost it.
    BagInfo::getInstance().useCardById(cardRecord, BagOperation::UseCard, 1);
    TextTipManager::getInstance().addTip(Locales::Get("modifyName_succ"));
    showNewName(name);
}

void Renaming::takePlatformName() {
    const std::string nickname = PlatformManager::getName();
    if (nickname.empty())
        return;
    // The base already bears the nickname, so no request is needed and only the local names are
    // brought up to date.
    if (contains(BASE::BaseNameWithRank(), nickname))
        return showNewName(nickname);
    ServerInfo::rename(nickname, Owner::none(), [=](const std::string& answer) {
        if (ServerInfo::hasRenamed(answer))
            showNewName(nickname);
    });
}

/// The player may have gone to another base while the request was under way.
void Renaming::showNewName(const std::string& name) {
    GLOBAL::renameStr = BASE::_myPlayerName = name;
    if (!isHome())
        return;
    // This is the name of the loaded base, so it may change only while that is the player's own.
    BASE::_baseName = name;
    ViewControl::tell(ViewControl::STANDINGCHANGE);
}
