/*
 * Lists the time-limited packages with their prices, limits and items, and sends a purchase when a
 * row's button is clicked. DefenceData holds the packages; each update takes a copy, and the
 * scroll set fills and connects its rows from that copy. Filling and connecting walk a package's
 * items through one helper, so a card's picture and its tip belong to the same item.
 */
#include "features/defence/windows/Wnd_DefenceDiscount.h"

#include "core/GlobalConsts.h"
#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "features/defence/DefenceClass.h"
#include "features/defence/windows/EventParts.h"
#include "features/store/ItemNames.h"
#include "platform/foundation/Numbers.h"
#include "platform/layout/Controls.h"
#include "ui/WindowManager.h"
#include "ui/controls/TipAt.h"

using namespace platform;

namespace {

using DiscountPackage = wire::TimeLimitDiscountPackageDetails;

constexpr int MaxCard_PerItem = 5;

void forEachPackageItem(MovieClip& row, const DiscountPackage& package, auto visit) {
    const std::vector<GotItem> items = itemsOf(package.iteminfo());
    // Cards run from item0 to item4. A package of seven items shows its first five, and one of two
    // leaves the other three cards untouched.
    for (int index = 0; index < std::min(MaxCard_PerItem, int(items.size())); ++index)
        visit(row.get<Sprite>("item" + std::to_string(index)), items[index]);
}

void setDefenceDiscountItemShow(MovieClip& row, const DiscountPackage& package) {
    row.get<TextField>("newPrice_tf").setText(Locales::Get("currentPrice", positional(package.newprice())));
    row.get<TextField>("oldPrice_tf").setText(Locales::Get("listPrice", positional(package.oldprice())));
    row.get<TextField>("gate_tf").setText(Locales::Get("gateLimitCouldBuy", positional(package.gate())));
    row.get<TextField>("buyNum_tf")
        .setText(Locales::Get("buyNumLimit", positional(package.alreadybuytimes(), package.buytimes())));
    forEachPackageItem(row, package, [](Sprite& card, const GotItem& item) {
        card.setVisible(true);
        showGotItem(card, item);
    });

    // The wave is tested first: at wave 7 a package with gate 10 gets a dark button, whatever has
    // been bought. Once the gate is reached, 2 bought of 2 greys the whole row. Both are looks
    // only, and the click still sends its request.
    if (DefenceData::nowWave < package.gate())
        row.get<PaintedButton>("get_btn").setTone("dark");
    else if (package.alreadybuytimes() >= package.buytimes())
        row.setFilters({GlobalConsts::FILTER_COLOR_GREY});
}

} // namespace

Wnd_DefenceDiscount::Wnd_DefenceDiscount() : Wnd_Base({.windowClassName = "DEFENCEDISCOUNTWINDOW"}) {}

Wnd_DefenceDiscount* Wnd_DefenceDiscount::opened() {
    return WindowManager::getInstance().getCurrentWindowOpened<Wnd_DefenceDiscount>(
        WindowManager::DefenceDiscountWindow);
}

void Wnd_DefenceDiscount::excuteBeforeOpen() {
    setTimeLeftShow();
    updateGoodsItem();
}

void Wnd_DefenceDiscount::setTimeLeftShow() {
    field("time_tf").setText(GLOBAL::ToTime(wholePart(DefenceData::discountEndTime())));
}

void Wnd_DefenceDiscount::updateGoodsItem() {
    // Both callbacks share this copy, which lives as long as they do. Rows made later still match
    // the count given here even if DefenceData's list is replaced; new data shows only after
    // another call.
    const auto packages = std::make_shared<std::vector<DiscountPackage>>(DefenceData::timeLimitDetailsArray);
    _packages.setCards(
        {.symbol = "DefenceDiscountItem",
         .count = int(packages->size()),
         .fill = [packages](MovieClip& row, int index) { setDefenceDiscountItemShow(row, packages->at(index)); },
         .connect = [this, packages](MovieClip& row, int index) { connectPackage(row, packages->at(index)); }});
}

void Wnd_DefenceDiscount::connectPackage(MovieClip& row, const DiscountPackage& package) {
    forEachPackageItem(row, package, [this](Sprite& card, const GotItem& item) {
        // An item without a description gets no click, so no empty tip can appear.
        if (const std::string text = GlobalFunction::getCardDescByID(item.itemId); !text.empty())
            addTargetEvent(card, MouseEvent::click, [&card, text] { showTipAt(card, text); });
    });
    // The request names a package by its gate alone, so one with gate 0 has nothing to be named by
    // and its button stays unconnected.
    if (const int gate = package.gate(); gate != 0)
        addTargetEvent(row.get("get_btn"), MouseEvent::click, [gate] {
            DefenceClass::requestDefenceActive(DefenceProtocol::DEFENCE_BUY_DISCOUNT, {.gate = gate});
        });
}
