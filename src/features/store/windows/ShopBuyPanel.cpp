/*
 * Shows one offer at a time and hands it to `_onBuy` when the player agrees. `_offer` is the
 * panel's only state: `show` fills it, `hide` empties it, and the other methods read it in
 * between. What depends on time is rewritten every frame, the rest once in `show`.
 */
#include "features/store/windows/ShopBuyPanel.h"

#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "platform/layout/Controls.h"
#include "platform/time/Clock.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

ShopBuyPanel::ShopBuyPanel(std::function<void(const ShopOffer&)> onBuy)
    : BasePanel("shopBuyPanel"), _onBuy(std::move(onBuy)) {}

void ShopBuyPanel::registerEvent() {
    onClick("closePanel", &ShopBuyPanel::hide);
    onClick("buyBtn", [this] {
        // Copied because `hide` empties `_offer`, and hidden before the callback runs so that the
        // callback may show another offer.
        const ShopOffer chosen = *_offer;
        hide();
        _onBuy(chosen);
    });
    addTargetEvent(Clock::events(), Clock::frame, &ShopBuyPanel::refresh);
}

void ShopBuyPanel::setShow() {
    ShopOffer::showMemberNotice(part<Sprite>("panelNotice"));
    hide();
}

void ShopBuyPanel::show(const ShopOffer& offer) {
    if (_offer)
        return;
    _offer = offer;
    material().setVisible(true);
    field("goodTitle").setText(offer.good().t);
    RemotePicture::show(part<Holder>("goodPicture"), offer.picture());
    field("condition").setText(Locales::Get("vipshop_des", positional(offer.good().viplv)));
    // Without a price the 0 is not seen, as `refresh` hides the cost whenever there is an
    // obstacle.
    field("cost.price").setText(GLOBAL::FormatNumber(offer.price().value_or(0)));
    refresh();
}

void ShopBuyPanel::hide() {
    _offer.reset();
    material().setVisible(false);
}

/// A wait may run out while the panel shows.
void ShopBuyPanel::refresh() {
    // Frames keep coming while the panel is hidden; `description` and `obstacle` need an offer.
    if (!_offer)
        return;
    const bool isWaiting = _offer->secondsToWait() > 0;
    field("description").setHtmlText(description());
    field("condition").setVisible(_offer->isGround() && !isWaiting);
    field("wait").setText(_offer->waitText());
    field("obstacle").setText(obstacle());
    part("cost").setVisible(obstacle().empty());
    part<Button>("buyBtn").setEnabled(!isWaiting && !_offer->needsHigherVip());
}

std::string ShopBuyPanel::description() const {
    const StoreGood& good = _offer->good();
    if (!_offer->isGround())
        return good.d;
    if (_offer->secondsToWait() > 0)
        return Locales::Get("shopped_des1");
    // A ground that lasts 5400 seconds is told as 2 hours.
    return Locales::Get("ground_des", positional(good.t, startedHours(good.availableTimeLen)));
}

std::string ShopBuyPanel::obstacle() const {
    // The order decides which text wins: a wait hides that the good is sold out, and that hides a
    // VIP level that is too low.
    if (_offer->secondsToWait() > 0)
        return Locales::Get("qv_cantbuyagain");
    if (!_offer->price())
        return Locales::Get("str_prob_soldout");
    if (_offer->needsHigherVip() && !ShopOffer::isMember())
        return Locales::Get("viplessgrade_des");
    return {};
}
