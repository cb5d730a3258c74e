/*
 * Shows the bag, the line-up and the two compose slots of one `WeaponBag`, and turns taps into
 * calls on it. The panel keeps little state of its own: the bag page, the chosen label and the
 * part that is in flight. Taps change the bag, and its `changed` event leads to `setShow`, which
 * redraws everything from the bag. A tap in the bag picks an item, a tap on an empty slot places
 * it, and a double click on a filled slot takes it out. The `composed` event starts the animation,
 * which ends with the build tip.
 */
#include "features/weapons/windows/WeaponItemPanel.h"

#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "features/generals/AdmiralLineUps.h"
#include "features/weapons/BookSystem.h"
#include "features/weapons/WeaponTexts.h"
#include "platform/layout/Controls.h"
#include "platform/time/Tween.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

namespace {

/// By `WeaponKind`.
constexpr std::string_view itemPanelSymbols[] = {"WeaponComponentPanel", "WeaponSignetPanel", "WeaponBookPanel"};

// Two empty entries do not match, so empty cells stay unmarked while nothing is picked.
bool isSameCopy(const WeaponBag::Entry& one, const WeaponBag::Entry& other) {
    return one && other && one->info.id == other->info.id;
}

/// Along one axis: a tip overlaps a fifth of its cell, on the side that has more room.
double tipPlace(double cellStart, double cellLength, double tipLength, double room) {
    // In a room of 500, a cell of 50 at 100 puts a tip of 200 at 140, past most of the cell. With
    // the cell at 400 the tip starts at 210 and ends at 410, again over 10 of the cell's 50.
    const double place = cellStart < room / 2 ? cellStart + 0.8 * cellLength : cellStart + 0.2 * cellLength - tipLength;
    // The lower bound is applied last, so a tip longer than the room starts at 0 and runs over the
    // far end.
    return std::max(std::min(place, room - tipLength), 0.0);
}

} // namespace

WeaponItemPanel::WeaponItemPanel(WeaponKind kind)
    : BasePanel(itemPanelSymbols[static_cast<int>(kind)]), _weapons(WeaponBag::of(kind)) {}

void WeaponItemPanel::initModule() {
    // A symbol without `label1` has no tabs: `_labels` stays empty and no label is selected from
    // here.
    if (!material().find("label1"))
        return;
    // Labels count from 1, like the frames of the picture, so label 1 selects `firstPosition`
    // itself and label 3 the position two after it.
    _labels.emplace(material(), std::vector<std::string_view>{"label1", "label2", "label3"}, [this](int label) {
        part<MovieClip>("positionPicture").gotoAndStop(label);
        _weapons.selectLabelByIndex(WeaponRules::of(_weapons.kind()).firstPosition + label - 1);
    });
    _labels->choose(1);
}

void WeaponItemPanel::registerEvent() {
    using enum WeaponBag::Slot;
    // The handlers keep references to the grids inside the vectors. Adding to or replacing a
    // vector after this point would leave them dangling.
    for (Grid& grid : _bagGrids)
        addTargetEvent(grid.clip(), MouseEvent::click, [this, &grid] { onBagGridTapped(grid); });
    for (Grid& grid : _equipGrids)
        listenTo(
            grid, [this] { _weapons.equipItem(); }, [this, &grid] { _weapons.unEquipItem(*grid.data()); });
    listenTo(
        _mainPart, [this] { _weapons.setCompose(Main); }, [this] { _weapons.cleanCompose(Main); });
    listenTo(
        _secondPart, [this] { _weapons.setCompose(Second); },
        [this] {
            _weapons.cleanCompose(Second);
            std::ranges::for_each(_bagGrids, &Grid::hideComposeMark);
        });

    // The page is the panel's own state and not the bag's, so these two redraw directly instead of
    // waiting for `changed`.
    onClick("lastPageBtn", [this] { changeBagPage(_bagPageIndex - 1); });
    onClick("nextPageBtn", [this] { changeBagPage(_bagPageIndex + 1); });
    onClick("buildPartBtn", [this] { _weapons.sendCompose(); });
    onClick("buildAllBtn", [this] { _weapons.sendComposeAll(); });
    addTargetEvent(_weapons, WeaponBag::changed, &WeaponItemPanel::setShow);
    addTargetEvent(_weapons, WeaponBag::composed, &WeaponItemPanel::composeAnimation);
}

// Names count from 1 and the search stops at the first gap: with `bag1`, `bag2` and `bag4` it
// returns two grids. The member initialisers call it, so it may rely on the base class but not on
// members declared later.
std::vector<WeaponComponentGrid> WeaponItemPanel::gridsNamed(const std::string& stem) const {
    std::vector<Grid> grids;
    while (auto* clip = material().find<MovieClip>(stem + std::to_string(grids.size() + 1)))
        grids.emplace_back(*clip);
    return grids;
}

// ---- Taps ----

void WeaponItemPanel::listenTo(Grid& grid, Action placeHere, Action takeOut) {
    addTargetEvent(grid.clip(), MouseEvent::click, [this, &grid, placeHere = std::move(placeHere)] {
        // Read before `placeHere`, which may fill the grid. Otherwise the tap that places an item
        // could also open its tip.
        const bool wasEmpty = !grid.data();
        if (wasEmpty)
            placeHere();
        // This drops the picked item, so it must follow `placeHere`, which needs the pick. It also
        // hides the tip, so it must come before `showPartTip`.
        stopProcessEmptyGrid();
        if (!wasEmpty)
            showPartTip(grid);
    });
    addTargetEvent(grid.clip(), MouseEvent::doubleClick, [this, &grid, takeOut = std::move(takeOut)] {
        stopProcessEmptyGrid();
        if (grid.data())
            takeOut();
    });
}

// A tap on an empty cell does nothing here, and an earlier pick stays.
void WeaponItemPanel::onBagGridTapped(Grid& grid) {
    if (const WeaponBag::Entry entry = grid.data()) {
        _weapons.dragItem(*entry);
        showPartTip(grid);
    }
}

// Compares addresses, so only the clip of a grid itself matches, not a child inside it.
bool WeaponItemPanel::hasGrid(const DisplayObject& object) const {
    const auto isIt = [&](const Grid& grid) { return &grid.clip() == &object; };
    return isIt(_mainPart) || isIt(_secondPart) || std::ranges::any_of(_bagGrids, isIt) ||
           std::ranges::any_of(_equipGrids, isIt);
}

void WeaponItemPanel::stopProcessEmptyGrid() {
    part("partTip").setVisible(false);
    _weapons.dropItem();
}

// Any number may be passed, since `showBag` brings it back into range.
void WeaponItemPanel::changeBagPage(int page) {
    _bagPageIndex = page;
    showBag();
}

// ---- Showing ----

void WeaponItemPanel::setShow() {
    showBag();
    showLineUp();
    showComposeSlots();
    if (_weapons.kind() == WeaponKind::Book)
        updateAbilityDesc();
}

void WeaponItemPanel::showBag() {
    // A bag that is not there yet is drawn as empty cells, but without the empty note and the page
    // text, which are for a known bag.
    const WeaponEntries bag = _weapons.bag() ? WeaponEntries(*_weapons.bag()) : WeaponEntries();
    // Rounds up: 10 entries give 18 / 9 = 2 pages. An empty bag gives 0, which is raised to 1 so
    // that the clamp below has a valid range.
    const int pages = std::max((int(bag.size()) + BAG_COUNT_PER_PAGE - 1) / BAG_COUNT_PER_PAGE, 1);
    // The bag can shrink between two draws. If 9 entries are left while the second page shows, the
    // index falls from 1 to 0.
    _bagPageIndex = std::clamp(_bagPageIndex, 0, pages - 1);

    for (int index = _bagPageIndex * BAG_COUNT_PER_PAGE; Grid & grid : _bagGrids) {
        const WeaponBag::Entry entry = index < std::ssize(bag) ? WeaponBag::Entry(bag[index]) : std::nullopt;
        grid.show({.entry = entry,
                   .isMarked = isSameCopy(entry, _weapons.currentPickCom()),
                   .isInCompose = isSameCopy(entry, _weapons.mainPart()) || isSameCopy(entry, _weapons.secondPart())});
        ++index;
    }
    part("emptyNote").setVisible(_weapons.bag() && bag.empty());
    field("pagetf").setText(_weapons.bag() ? std::to_string(_bagPageIndex + 1) + "/" + std::to_string(pages) : "");
    part<Button>("lastPageBtn").setEnabled(_bagPageIndex > 0);
    part<Button>("nextPageBtn").setEnabled(_bagPageIndex < pages - 1);
}

void WeaponItemPanel::showLineUp() {
    const std::optional<int> openCount = _weapons.getCurrentComCount();
    const WeaponEntries equipped = openCount ? _weapons.getCurrentEquipComList() : WeaponEntries();
    for (int slot = 0; Grid & grid : _equipGrids) {
        // While the count is unknown no slot counts as closed. With a count of 3, the slots from
        // index 3 on are closed.
        const bool isClosed = openCount && slot >= *openCount;
        if (slot < std::ssize(equipped))
            grid.show({.entry = equipped[slot], .isEquipped = true});
        else
            grid.show({.isMarked = _weapons.currentPickCom() && !isClosed, .isClosed = isClosed});
        ++slot;
    }
}

void WeaponItemPanel::showComposeSlots() {
    const WeaponBag::Entry &pick = _weapons.currentPickCom(), &main = _weapons.mainPart(),
                           &second = _weapons.secondPart();
    _mainPart.show({.entry = main, .isMarked = pick && !main});
    // The second slot invites the pick only once the main part is set, and not if the pick is that
    // very copy. Its picture stays hidden during the flight, so a redraw in between does not show
    // the part twice.
    _secondPart.show(
        {.entry = second, .isMarked = pick && main && !second && !isSameCopy(pick, main), .hasPicture = !_flyingPart});
    part<Button>("buildPartBtn").setEnabled(_weapons.canCompose());
    part<Button>("buildAllBtn").setEnabled(_weapons.canComposeAll());
}

/// What the posted generals have together, and what the books add to it.
void WeaponItemPanel::updateAbilityDesc() {
    const int posted = AdmiralSystem::getPosAdmiralCount();
    GlobalFunction::setHtmlTextByKey(&field("adminDesc_tf"), "weaponBookCurrentAdmiral", posted,
                                     AdmiralSystem::getAllowedPosCount());
    const auto totals = AdmiralSystem::getAllAdmiralAbility();
    // The bonus counts once for each posted general: an addition of 5 with 3 posted shows as "+
    // 15". The loop walks the totals and the additions in step, so both must have the same order.
    for (int ability = 0; const int add : BookSystem::getAbilityAdd()) {
        const std::string number = std::to_string(ability);
        GlobalFunction::setHtmlTextByKey(&field("ability_" + number), "weaponBookTotalAbility" + number,
                                         GLOBAL::FormatNumber(double(totals[ability])) + " + " +
                                             GLOBAL::FormatNumber(double(add * posted)));
        ++ability;
    }
}

// The grid must hold an entry, as it is read without a check; both callers test for one first.
void WeaponItemPanel::showPartTip(const Grid& grid) {
    TextField& text = field("partTip.contenttf");
    text.setHtmlText(WeaponTexts::processComTip(*grid.data()));
    // The plate is fitted after the text is set and before the tip is measured below, since its
    // height depends on both.
    part("partTip.plate").setHeight(text.height() + text.y()); // its last line is empty

    DisplayObject& tip = part("partTip");
    const Rect cell = grid.clip().boundsIn(material()), room = part("room").boundsIn(material());
    tip.setPosition({tipPlace(cell.x, cell.width, tip.width(), room.width),
                     tipPlace(cell.y, cell.height, tip.height(), room.height)});
    tip.setVisible(true);
}

/// The second part floats over to the main part.
void WeaponItemPanel::composeAnimation() {
    // With no picture to move, the build tip comes at once.
    if (!_secondPart.data() || !_secondPart.showsPicture())
        return _weapons.showBuildTip();
    const Rect from = _secondPart.holder().boundsIn(material()), to = _mainPart.holder().boundsIn(material());
    Holder& flying = material().add<Holder>(Size{from.width, from.height}, Fit::Cover);
    RemotePicture::show(flying, _secondPart.data()->dropItem->picture);
    flying.setPosition({from.x, from.y});
    // The flying picture passes over the slots and must not catch taps meant for them.
    flying.setMouseEnabled(false);
    flying.setMouseChildren(false);
    // Set before the tween starts, because `showComposeSlots` reads it to keep the second picture
    // hidden. It is cleared on completion, before the build tip is shown.
    _flyingPart = &flying;
    _secondPart.show({.entry = _secondPart.data(), .hasPicture = false});

    Tween::to(this, &flying, 2s).x(to.x).y(to.y).alpha(0.5).onComplete([this, &flying] {
        flying.removeFromParent();
        _flyingPart = nullptr;
        _weapons.showBuildTip();
    });
}
