/*
 * Prices the two cures after a wave, heal and revive, and sells them through a confirmation
 * pop-up. A price of 0 means that a cure has no patients; when both are 0, the window leaves for
 * the result, even while it is still opening. A purchase is checked again at the click, and its
 * request goes out only from the pop-up's button.
 */
#include "features/defence/windows/Wnd_DefenceCure.h"

#include "core/global/Formats.h"
#include "core/global/Wealth.h"
#include "core/text/Locales.h"
#include "features/defence/DefenceClass.h"
#include "features/defence/DefenceManager.h"
#include "features/defence/windows/EventParts.h"
#include "platform/display/Button.h"
#include "ui/AssistantPopup.h"
#include "ui/PopupQueue.h"
#include "ui/TextTipManager.h"

using namespace platform;

namespace {

/// 0 if nobody needs it.
int priceOfCure(Cure cure) {
    // The price follows the current wave, so it is worked out anew at each call and not kept.
    return DefenceManager::getInstance().hasPatientsFor(cure) ? defence::priceOf(cure, DefenceData::nowWave) : 0;
}

int getCureArmyCost() {
    return priceOfCure(Cure::Heal);
}

int getLossArmyCost() {
    return priceOfCure(Cure::Revive);
}

void showOffer(Sprite& offer, int price) {
    offer.get<TextField>("tNum").setText(GLOBAL::FormatNumber(price));
    offer.get<Button>("bSpeed").setEnabled(price > 0);
}

} // namespace

Wnd_DefenceCure::Wnd_DefenceCure() : Wnd_Base({.windowClassName = "DEFENCE_CURE"}) {}

void Wnd_DefenceCure::excuteBeforeOpen() {
    onClick("mSpeedCure1.bSpeed", [this] { buy(Cure::Heal); });
    onClick("mSpeedCure2.bSpeed", [this] { buy(Cure::Revive); });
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
    showOffer(part<Sprite>("mSpeedCure1"), toHeal);
    showOffer(part<Sprite>("mSpeedCure2"), toRevive);
}

void Wnd_DefenceCure::buy(Cure cure) {
    // The event can end while the window is open, so this is tested before any price.
    if (DefenceData::isOver()) {
        TextTipManager::getInstance().addTip(Locales::Get("defence_over"));
        return exitToResult();
    }
    const int price = priceOfCure(cure);
    if (price == 0) // medics work on behind the window
        return showOffers();
    if (!creditsCover(price))
        return;
    // The confirmation is taken down first, then the request goes out.
    const auto confirm = [cure] {
        POPUPS::Next();
        DefenceClass::requestRecoveDefenceArmy(cure);
    };
    POPUPS::DisplayZerlbot(Locales::Get("qv_notice_title"), Locales::Get("qv_credit_use_notice", positional(price)),
                           {.button = Locales::Get("btn_ok"), .action = confirm});
}

void Wnd_DefenceCure::exitToResult() {
    closeWindow();
    DefenceClass::leaveHospital();
}
