/*
 * Prices, checks and pictures a single step of a building type for the windows that sell it. An
 * offer holds nothing but the type and the level it starts from, so prices and unmet requirements
 * are looked up afresh at every call and follow the current state of the base. The gate is
 * mayGoAhead: true lets the caller proceed, while false means that a message or pop-up has already
 * been shown. For missing resources the path runs through offerTopUp to TopoffResources, and the
 * caller's Afterwards travels along it unchanged.
 */
#include "base/windows/BuildingOffers.h"

#include "base/ShortagePopups.h"
#include "base/yard/Buildings.h"
#include "base/yard/Placing.h"
#include "base/yard/Stock.h"
#include "buildings/Buildings.h"
#include "buildings/rules/BuildingRules.h"
#include "core/global/Formats.h"
#include "core/global/Wealth.h"
#include "core/text/Locales.h"
#include "features/store/PurchaseExchanges.h"
#include "features/store/StorePrices.h"
#include "platform/layout/Controls.h"
#include "ui/Dialogs.h"
#include "ui/TextManager.h"
#include "ui/controls/Price.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

namespace {

void sayWhyNot(const std::string& reason) {
    GLOBAL::Message(reason, {.title = Locales::Get("error_label")});
}

} // namespace

int BuildingOffer::instantPrice() const {
    return BuildingRules::instantPrice(cost(), STORE::terms());
}

std::vector<BuildingRequirement> BuildingOffer::unmetRequirements() const {
    const std::vector<StandingBuilding> yard = BASE::yard();
    // This has to be a copy, because cost() refers into the shared catalogue and the erasing below
    // would otherwise alter it. A requirement of 2 buildings is dropped once countIn gives 2 or
    // more.
    std::vector<BuildingRequirement> unmet = cost().re;
    std::erase_if(unmet, [&](const auto& needed) { return countIn(yard, needed.type, needed.level) >= needed.count; });
    return unmet;
}

void BuildingOffer::showCosts(Sprite& layout) const {
    Price::show(layout.get<TextField>("mcR1"), cost().r1, Price::metal);
    Price::show(layout.get<TextField>("mcR2"), cost().r2, Price::oil);
    TextManager::setResource(layout.get<TextField>("mcTime"), TextManager::Kind::Seconds, cost().time);
    layout.get<TextField>("mcInstant.tf").setText(GLOBAL::FormatNumber(instantPrice()));
}

bool BuildingOffer::mayGoAhead(const Permission& permission, Payment payment, const Afterwards& afterTopUp) const {
    const bool paysResources = payment == Payment::Resources;
    // The first obstacle that applies is the one the player hears of. An error that is merely a
    // lack of resources is passed over here, as the last test answers it with a top-up, or ignores
    // it when credits are paid. A negative top-up amount stops both kinds of payment.
    if (permission.error && !permission.needResource)
        sayWhyNot(permission.errorMessage);
    else if (paysResources && Buildings::waitsForWorker(type))
        POPUPS::DisplayDozerBusy();
    else if (BASE::GetResTopupAmount(type, level) < 0)
        POPUPS::DisplayOverCapacity({.metal = cost().r1, .oil = cost().r2});
    else if (paysResources && permission.needResource)
        offerTopUp(afterTopUp);
    else
        return true;
    return false;
}

void BuildingOffer::offerTopUp(const Afterwards& afterwards) const {
    // The button may be pressed long after this call has returned, so the lambda keeps its own
    // copy of the offer instead of a pointer to it.
    POPUPS::DisplayGetResources(STORE::ResourceToCredits(BASE::GetResTopupAmount(type, level)),
                                {.metal = cost().r1 - BASE::_resources.r1, .oil = cost().r2 - BASE::_resources.r2},
                                [offer = *this, afterwards] { offer.TopoffResources(afterwards); });
}

/// The stock may have changed while the player made up their mind.
void BuildingOffer::TopoffResources(const Afterwards& afterwards) const {
    const std::int64_t missing = BASE::GetResTopupAmount(type, level);
    if (missing <= 0)
        return sayWhyNot(Locales::Get("msg_overcapacity"));
    // The credits follow from the amount found just now, so they can differ from the figure the
    // pop-up showed.
    CommunicateWatcher::sendTopoffResource(type, level, STORE::ResourceToCredits(missing), afterwards);
}

void showBuildingPicture(Holder& holder, BuildingType type, int level, PictureLook look) {
    RemotePicture::show(holder, Buildings::pictureOf(type, level, look));
}
