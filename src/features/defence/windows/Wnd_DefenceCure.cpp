#include "features/defence/windows/Wnd_DefenceCure.h"

#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitsStats.h"
#include "core/global/Formats.h"
#include "core/global/Wealth.h"
#include "core/text/Locales.h"
#include "features/defence/DefenceClass.h"
#include "features/defence/DefenceManager.h"
#include "features/defence/windows/EventParts.h"
#include "platform/display/Button.h"
#include "platform/foundation/Strings.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"

using namespace platform;

namespace {

/// 0 if nobody needs it.
int priceOfCure(Cure cure) {
    return DefenceManager::getInstance().patientsFor(cure).empty() ? 0 : defence::priceOf(cure, DefenceData::nowWave);
}

/// "Rifleman ×3, Heavy Gunner ×1"
std::string namesOfPatients(Cure cure) {
    std::vector<std::string> names;
    for (const auto& [type, count] : DefenceManager::getInstance().patientsFor(cure))
        names.push_back(Locales::counted(Units::dataOf(type)->name, count));
    return join(names, Locales::joint(","));
}

int getCureArmyCost() {
    return priceOfCure(Cure::Heal);
}

int getLossArmyCost() {
    return priceOfCure(Cure::Revive);
}

void showOffer(Sprite& offer, Cure cure, int price) {
    offer.get<TextField>("patients").setText(namesOfPatients(cure));
    offer.get<TextField>("tNum").setText(GLOBAL::FormatNumber(price));
    offer.get<Button>("bSpeed").setEnabled(price > 0);
}

} // namespace

Wnd_DefenceCure::Wnd_DefenceCure() : Wnd_Base({.windowClassName = "DEFENCE_CURE", .isNeedBlock = true}) {}

void Wnd_DefenceCure::excuteBeforeOpen() {
    onClick("mSpeedCure1.bSpeed", [this] { buy(Cure::Heal); });
    onClick("mSpeedCure2.bSpeed", [this] { buy(Cure::Revive); });
    onClick("bGoOn", &Wnd_DefenceCure::exitToResult);
    field("num3").setText(GLOBAL::FormatNumber(BASE::_credits));
    showOffers();
}

void Wnd_DefenceCure::closeByPlayer() {
    exitToResult();
}

void Wnd_DefenceCure::showOffers() {
    const int toHeal = getCureArmyCost(), toRevive = getLossArmyCost();
    if (toHeal == 0 && toRevive == 0)
        return exitToResult();
    showOffer(part<Sprite>("mSpeedCure1"), Cure::Heal, toHeal);
    showOffer(part<Sprite>("mSpeedCure2"), Cure::Revive, toRevive);
}

/// Medics work on behind the window, so a cure may no longer be needed when it is bought.
bool Wnd_DefenceCure::isStillOffered(Cure cure) {
    if (DefenceData::isOver())
        exitToResult();
    else if (priceOfCure(cure) == 0)
        showOffers();
    else
        return true;
    return false;
}

void Wnd_DefenceCure::buy(Cure cure) {
    const int price = priceOfCure(cure);
    if (!isStillOffered(cure) || !creditsCover(price))
        return;
    const auto confirm = [window = Weak(this), cure] {
        POPUPS::Next();
        if (window && window->isStillOffered(cure))
            DefenceClass::requestRecoveDefenceArmy(cure);
    };
    POPUPS::DisplayZerlbot(Locales::Get("qv_notice_title"), Locales::Get("qv_credit_use_notice", positional(price)),
                           {.button = Locales::Get("btn_ok"), .action = confirm});
}

void Wnd_DefenceCure::exitToResult() {
    closeWindow();
    DefenceClass::leaveHospital();
}
