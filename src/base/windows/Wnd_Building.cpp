/*
 * Lists the buildings of a tab as cards and turns a click into a building to be placed. Choosing a
 * tab rebuilds the list of offers, and the strip's callbacks then fill and connect the cards from
 * it by index. A click ends in build, which tidies the storage, puts the offer through its checks
 * and starts the placing, either directly or after a purchase with credits. While the tutorial
 * runs, the current lesson decides which card and which tabs respond.
 */
#include "base/windows/Wnd_Building.h"

#include "base/yard/Buildings.h"
#include "base/yard/Figures.h"
#include "base/yard/Placing.h"
#include "buildings/BuildingBase.h"
#include "buildings/Buildings.h"
#include "buildings/rules/BuildingRules.h"
#include "core/global/TutorialProgress.h"
#include "features/store/StoreItemMd.h"
#include "features/store/StorePurchases.h"
#include "platform/layout/Controls.h"

using namespace platform;

namespace {

std::vector<BuildingOffer> offersIn(BuildingGroup group) {
    std::vector<BuildingOffer> offers;
    // A type is listed if it belongs to the group and has a cost for its construction. A blocked
    // type still appears while at least one of it lies in the storage. The offers keep level 0,
    // which makes them constructions.
    for (const BuildingProps& props : BuildingCatalogue::rows())
        if (props.group == group && props.costFrom(0) && (!props.block || BASE::BuildingStorageCount(props.id) > 0))
            offers.push_back({.type = props.id});
    // Types with the same order keep the sequence they have in the catalogue, so the cards do not
    // change places between openings.
    std::ranges::stable_sort(offers, {},
                             [](const BuildingOffer& offer) { return BuildingCatalogue::of(offer.type).order; });
    return offers;
}

/// What the server grants beyond the catalogue's count does not unlock a type.
bool isLocked(const BuildingOffer& offer) {
    const int allowed =
        BuildingRules::quantityLimit(BuildingCatalogue::of(offer.type), commandCentreLevel(BASE::yard()));
    // Either reason is enough: a limit of 0 locks the type even if its requirements are met.
    return allowed < 1 || !offer.unmetRequirements().empty();
}

void fillCatalogueCard(MovieClip& card, const BuildingOffer& offer) {
    // This limit is not the one isLocked works with, so a locked card can still show a limit above
    // 0.
    const int built = countIn(BASE::yard(), offer.type), limit = Buildings::getQuantityLimitOfBld(offer.type);
    const bool locked = isLocked(offer);
    card.get<TextField>("title").setText(Buildings::nameOf(offer.type));
    card.get<TextField>("about").setText(Buildings::descriptionOf(offer.type));
    card.get<TextField>("count").setText(std::to_string(built) + '/' + std::to_string(limit));
    // Level 1 is what construction yields, so the card shows that and not the offer's starting
    // level of 0.
    showBuildingPicture(card.get<Holder>("picture"), offer.type, 1, locked ? PictureLook::Locked : PictureLook::Plain);
    card.get("lock").setVisible(locked);
    offer.showCosts(card);
}

} // namespace

void Wnd_Building::excuteBeforeOpen() {
    showCounters();
    // The counters double as ways into the store, but not while a lesson is set.
    for (const auto& [counter, tab] : {std::pair("metalCounter", STORE::Tab::Metal), {"oilCounter", STORE::Tab::Oil}})
        onClick(counter, [this, tab = tab] {
            if (_tutorialStep == 0)
                STORE::ShowB(tab);
        });

    _strip.setScrollable(TUTORIAL::_completed);
    part("pager").setVisible(TUTORIAL::_completed);
    _strip.turnWith(part<Button>("pager.prevBtn"), part<Button>("pager.nextBtn"));

    const auto [label, wanted] = arguments<BuildingWindowArguments>();
    // The tab comes first, because choosing it fills the list that indexOf searches. A wanted type
    // that is not on the tab gives -1, which is raised to 0, the first card.
    gotoTab(static_cast<int>(label));
    _strip.showCard(std::max(indexOf(wanted), 0));
}

void Wnd_Building::showCounters() {
    BASE::showFigures(*this, {.metal = "metalCounter.tf",
                              .oil = "oilCounter.tf",
                              .power = "powerCounter.tf",
                              .housing = "housingCounter.tf",
                              .credits = "creditsCounter.tf"});
}

void Wnd_Building::setBuildingList(BuildingGroup group) {
    // The list is replaced before the strip gets its cards, since the callbacks below read it by
    // index.
    buildings = offersIn(group);
    _strip.setCards({.symbol = "constructionCard",
                     .count = int(buildings.size()),
                     .fill = [this](MovieClip& card, int index) { fillCatalogueCard(card, buildings[index]); },
                     .connect = [this](MovieClip& card, int index) { connectCard(card, buildings[index]); }});
    // Without a tutored type indexOf gives -1, which becomes page 1. The tutorial's card at index
    // 1 leads to the same page.
    _strip.showPage(std::max(indexOf(tutoredType()), 1)); // the tutorial's card stands second
}

void Wnd_Building::connectCard(MovieClip& card, const BuildingOffer& offer) {
    // The listener copies the offer, because the list it came from is replaced when another tab is
    // chosen.
    addTargetEvent(card.get("bAction"), MouseEvent::click, [this, offer] {
        if (TUTORIAL::_completed || offer.type == tutoredType())
            build(offer, BuildingOffer::Payment::Resources);
    });
    addTargetEvent(card.get("mcInstant.btn"), MouseEvent::click, [this, offer] {
        if (TUTORIAL::_completed)
            build(offer, BuildingOffer::Payment::Credits);
    });
}

/// Nothing is paid before the building is placed. Credits buy one into the storage, and the placing of a stored one
/// carries their price. Who chooses resources after all gives back the one that was not placed.
void Wnd_Building::build(BuildingOffer offer, BuildingOffer::Payment payment) {
    if (TUTORIAL::_completed)
        GLOBAL::_creditCost = offer.instantPrice();
    // One that is on its way to the server is still counted there, and its answer takes it out.
    const bool isOnItsWay = GLOBAL::_newBuilding && GLOBAL::_newBuilding->_type == offer.type;
    // The stored building is removed before CanBuild is asked, so the permission is judged after
    // the removal.
    if (payment == BuildingOffer::Payment::Resources && !isOnItsWay)
        BASE::BuildingStorageRemove(offer.type);
    if (!offer.mayGoAhead(BASE::CanBuild(offer.type), payment, {.owner = this, .accepted = [this] { showCounters(); }}))
        return;

    const bool isInstant = payment == BuildingOffer::Payment::Credits;
    // With credits this runs as a callback after build has returned, so it holds the offer and the
    // flag by value. The flag is set before the building is added, and the window closes last.
    const auto startPlacing = [this, offer, isInstant] {
        GLOBAL::buildInstance = isInstant;
        BASE::addBuildingB(offer.type, BASE::Placing::Forced);
        closeWindow();
    };
    // The window stays open during the purchase, as startPlacing is what closes it.
    if (isInstant)
        return STORE::Purchase(StoreItemMd::CreateBuildBuildingInstant(offer.type), startPlacing);
    GLOBAL::firstBuildPlace = GLOBAL::secondBuildPlace = std::nullopt; // a new chain of walls
    startPlacing();
}

int Wnd_Building::indexOf(BuildingType type) const {
    const auto offer = std::ranges::find(buildings, type, &BuildingOffer::type);
    return offer == buildings.end() ? -1 : int(offer - buildings.begin());
}

// ---- The tutorial ----

void Wnd_Building::tutorialHack(int lesson) {
    _tutorialStep = lesson;
    // The lesson on the barracks leaves the second tab as the one that can be clicked. Any other
    // lesson enables the outer two again.
    for (const char* tab : {"tab1", "tab3"})
        part(tab).setMouseEnabled(lesson != lessonOfBarracks);
}

DisplayObject* Wnd_Building::tutorialButton() const {
    // Callers must expect null: an item that is missing or is no Sprite comes out of the cast as
    // null.
    auto* card = dynamic_cast<Sprite*>(_strip.getItemByIndex(indexOf(tutoredType())));
    return card ? &card->get("bAction") : nullptr;
}

BuildingType Wnd_Building::tutoredType() const {
    return !TUTORIAL::_completed && _tutorialStep == lessonOfBarracks ? BuildingType::Barracks : BuildingType::None;
}
