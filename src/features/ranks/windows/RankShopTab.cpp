/*
 * Lists the buildings sold for exploit, with price and number owned, and starts the placing of one
 * that is bought. Each update rebuilds _offers from the catalogue, the yard and the rank's limits,
 * then hands the strip two callbacks that fill and connect a card by its index. A click on a
 * card's button goes through mayBuy, which either tells the player what is in the way or lets buy
 * go on. The offers are a snapshot, so update must run again for new counts to show.
 */
#include "features/ranks/windows/RankShopTab.h"

#include "base/ShortagePopups.h"
#include "base/yard/Buildings.h"
#include "base/yard/Placing.h"
#include "base/yard/Stock.h"
#include "buildings/Buildings.h"
#include "buildings/rules/BuildingCatalogue.h"
#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "features/ranks/MilitaryRankData.h"
#include "features/ranks/RankRecords.h"
#include "features/ranks/windows/RankParts.h"
#include "platform/layout/Controls.h"
#include "ui/Dialogs.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/RemotePicture.h"
#include "ui/controls/TipAt.h"

using namespace platform;

namespace {

bool isInRankShop(const BuildingProps& props) {
    // A blocked building is still listed as long as at least one of its kind lies in storage.
    return props.group == BuildingGroup::RankShop && props.costFrom(0) &&
           (!props.block || BASE::BuildingStorageCount(props.id) > 0);
}

const BuildingCost& shopPriceOf(BuildingType type) {
    // The list of costs must not be empty, as front has no meaning then. Types on offer have
    // passed the cost check of isInRankShop.
    return BuildingCatalogue::of(type).costs.front();
}

std::string shopTipOf(BuildingType type) {
    return Locales::Get(
        "military_rank_building_tip",
        {{"v1", Buildings::nameOf(type)}, {"v3", shopPriceOf(type).exploit}, {"v4", Buildings::descriptionOf(type)}});
}

} // namespace

RankShopTab::RankShopTab(Wnd_Base& window, Sprite& page) : _window(window), _page(page) {}

void RankShopTab::update(const MilitaryRankData& rank) {
    _page.get<TextField>("rankLine").setText(Locales::Get("military_rank") + Locales::joint(":") + rank.name);
    _page.get<TextField>("exploitLine")
        .setText(Locales::Get("exploit_label") + Locales::joint(":") +
                 GLOBAL::FormatNumber(MilitaryRankManager::exploit));

    // The list is rebuilt in full, so that a second update does not add each building again.
    _offers.clear();
    for (const BuildingProps& props : BuildingCatalogue::rows()) {
        if (isInRankShop(props))
            _offers.push_back({props.id, int(BASE::getBuildingsByType(props.id).size()), rank.limitOf(props.id)});
    }
    // Buildings with the same order keep their sequence from the catalogue. Sorting comes before
    // the cards are set, because the callbacks find their offer by index.
    std::ranges::stable_sort(_offers, {}, [](const Offer& offer) { return BuildingCatalogue::of(offer.type).order; });
    _grid.setCards({.symbol = "MilitaryShopItem",
                    .count = int(_offers.size()),
                    .fill = [this](MovieClip& card, int index) { fillCard(card, _offers[index]); },
                    .connect = [this](MovieClip& card, int index) { connectCard(card, _offers[index]); }});
}

void RankShopTab::fillCard(MovieClip& card, const Offer& offer) {
    card.get<TextField>("name").setText(Buildings::nameOf(offer.type));
    card.get<TextField>("about").setText(Buildings::descriptionOf(offer.type));
    card.get<TextField>("count").setText(std::to_string(offer.owned) + "/" + std::to_string(offer.limit));
    RemotePicture::show(card.get<Holder>("picture"), Buildings::pictureOf(offer.type));
    card.get<TextField>("price").setText(GLOBAL::FormatNumber(shopPriceOf(offer.type).exploit));
}

void RankShopTab::connectCard(MovieClip& card, const Offer& offer) {
    // The offer is captured by value: the reference points into _offers, which the next update
    // clears.
    card.get("buyBtn").addEventListener(MouseEvent::click, this, [this, offer] { buy(offer); });
    card.get("picture").addEventListener(MouseEvent::click, this, [&card, offer] {
        card.get("mark").setVisible(true);
        showTipAt(card.get("picture"), shopTipOf(offer.type));
    });
    // A press anywhere in the window takes the mark away. On the picture itself the press comes
    // before the click, so the mark is hidden first and then shown again. The listener is tied to
    // the card, whose mark it touches.
    _window.material().addEventListener(MouseEvent::mouseDown, &card, [&card] { card.get("mark").setVisible(false); });
}

bool RankShopTab::mayBuy(const Offer& offer) {
    // The permission is fetched once but used in two places: an error other than missing resources
    // is reported early, while missing resources wait until the end of the chain.
    const Permission permission = BASE::CanBuild(offer.type);
    const BuildingCost& price = shopPriceOf(offer.type);
    // The first obstacle found is the only one told, so the order of the checks sets their
    // priority. With 2 owned of 2 allowed the player hears of the limit, even if exploit is short
    // as well.
    if (offer.owned >= offer.limit)
        tellInBox("military_rank_shop", Locales::Get("cannot_build_more"));
    else if (permission.error && !permission.needResource)
        GLOBAL::Message(permission.errorMessage, {.title = Locales::Get("error_label")});
    else if (Buildings::waitsForWorker(offer.type))
        POPUPS::DisplayDozerBusy();
    else if (BASE::GetResTopupAmount(offer.type, 0) < 0)
        POPUPS::DisplayOverCapacity({.metal = price.r1, .oil = price.r2});
    else if (permission.needResource)
        tellInBox("military_rank_shop", Locales::Get("exploit_not_enough"));
    else
        return true;
    return false;
}

/// Nothing is paid before the building is placed.
void RankShopTab::buy(const Offer& offer) {
    if (!mayBuy(offer))
        return;
    // The state of an earlier placement is reset before the new one starts, so that no old
    // position carries over into it.
    GLOBAL::buildInstance = false;
    GLOBAL::firstBuildPlace = GLOBAL::secondBuildPlace = std::nullopt;
    BASE::addBuildingB(offer.type, BASE::Placing::Forced);
    // Reached only after every check has passed. After a refusal the window stays open and the
    // player can choose something else.
    _window.closeWindow();
}
