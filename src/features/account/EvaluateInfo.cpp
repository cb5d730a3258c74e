/*
 * Decides whether the player may be asked to rate the game, asks, and keeps the outcome in the
 * device's login record. The constructor loads the stored state and then applies the operator's
 * switch through `setIsOpenEvaluate`. `showAlert` asks if `showEvaluateWindow` agrees and there is
 * a web address to open. Either button ends in `takeAnswer`, so a refusal counts as an answer too.
 */
#include "features/account/EvaluateInfo.h"

#include "base/yard/PlayerLevel.h"
#include "core/GlobalConsts.h"
#include "core/global/TutorialProgress.h"
#include "core/rules/Values.h"
#include "core/text/Locales.h"
#include "features/account/AccountExchanges.h"
#include "launcher/GMainLoader.h"
#include "launcher/GlobalConfig.h"
#include "launcher/account/LoginRecord.h"
#include "launcher/account/SpecialFunction.h"
#include "launcher/operator/DeviceTime.h"
#include "launcher/web/AddressInfo.h"
#include "platform/device/Device.h"
#include "platform/foundation/Numbers.h"
#include "platform/network/Url.h"

using namespace platform;

namespace {

constexpr const char* promptRecord = "evaluateInfo";

} // namespace

EvaluateInfo& EvaluateInfo::getInstance() {
    static EvaluateInfo instance;
    return instance;
}

EvaluateInfo::EvaluateInfo() {
    // These defaults hold for a first run; fields found in the stored record replace them one by
    // one.
    Json record{{"date", unixMilliseconds()}, {"ignore", 0}, {"isOpen", 0}};
    if (const Json stored = LoginRecord::record().get(promptRecord); stored.is_object())
        record.update(stored);
    _armedAt = wholePart(numberIn(record["date"]));
    _isAnswered = countsAsTrue(record["ignore"]);
    _isArmed = countsAsTrue(record["isOpen"]);
    // Must follow the loading, since it compares the switch with the stored state and writes the
    // result back. Without a main loader the switch counts as off.
    setIsOpenEvaluate(GLOBAL::_mainLoader && GLOBAL::_mainLoader->isSwitchOn("EvaluateFuncSwitch"));
}

/// Not where an answer could not be kept, or the player would be asked in every run.
bool EvaluateInfo::couldShowEvaluate() const {
    return _isArmed && !_isAnswered && unixMilliseconds() > _armedAt &&
           BASE::levelNow().level >= GlobalConsts::EVALUATE_LEVEL_LIMIT && LoginRecord::record().isKept();
}

bool POPUPS::showEvaluateWindow() {
    return TUTORIAL::_completed && GlobalConfig::isOpenEvaluateFunc && EvaluateInfo::getInstance().couldShowEvaluate();
}

void EvaluateInfo::showAlert() {
    if (POPUPS::showEvaluateWindow() && Url::isWeb(AddressInfo::pinglun_PreUrl))
        SpecialFunction::showAlert(
            Locales::Get("evaluate_title"), Locales::Get("evaluate_info_desc"), [this] { goAndRate(); },
            [this] { takeAnswer(); });
}

void EvaluateInfo::setIsOpenEvaluate(bool isOn) {
    // Only the change from off to on clears the answer and sets a new time. With the switch still
    // on, as in a later run, an earlier answer stands.
    if (isOn && !_isArmed) {
        _isAnswered = false;
        _armedAt = unixMilliseconds();
    }
    _isArmed = isOn;
    store();
}

void EvaluateInfo::goAndRate() {
    CommunicateWatcher::reportRating();
    // The answer is stored before the web page is opened, as the player may not come back to the
    // game.
    takeAnswer();
    setEvaluateStatus(true);
    Device::openWebAddress(AddressInfo::pinglun_PreUrl);
}

void EvaluateInfo::takeAnswer() {
    _isAnswered = true;
    store();
}

void EvaluateInfo::store() const {
    // The plus turns each flag into a number, so the record holds 0 or 1 like the defaults in the
    // constructor.
    LoginRecord::record().set(promptRecord, {{"date", _armedAt}, {"ignore", +_isAnswered}, {"isOpen", +_isArmed}});
}
