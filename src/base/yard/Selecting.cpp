/*
 * Turns a tap on a building into a selection, a move or an order to units, depending on the mode
 * and on whose building it is. `BuildingSelect` runs `BuildingDeselect` first, so an open placing,
 * move or rally point choice ends before the next begins. `GLOBAL::_selectedBuilding` and
 * `movingBuildings` are the shared state, and the buildings in them keep their footprints when the
 * others are hidden. Rows are found by stepping from neighbour to neighbour. The shaking of the
 * ground runs apart from this, on its own countdown.
 */
#include "base/yard/Selecting.h"

#include "base/BuildingInfo.h"
#include "base/JUNKYARD.h"
#include "base/yard/Buildings.h"
#include "base/yard/Placing.h"
#include "battle/units/UnitsOrders.h"
#include "buildings/kinds/BuildingProducer.h"
#include "buildings/kinds/Bunker.h"
#include "buildings/kinds/PrismTower.h"
#include "core/global/Handling.h"
#include "core/global/LoggedIn.h"
#include "core/global/Modes.h"
#include "core/global/SingleBuildings.h"
#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "display/GMainDisplay.h"
#include "launcher/edition/DEBUGMESSAGE.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"
#include "ui/TextTipManager.h"

#include <ranges>

using namespace platform;

namespace {

// Calls of `ShakeB` that still move the ground; at 0 or below it rests.
int _shakeCountdown = 0;

// ---- What a tap on a building does ----

void describeForDevelopers(const BuildingBase& building) {
    const auto* tower = building.as<BuildingTower>();
    DEBUGMESSAGE::getInstance().show(building.name() + " type " + std::to_string(numberOf(building._type)) + " id " +
                                     std::to_string(building._id) + " hp " + std::to_string(building._hp) + "/" +
                                     std::to_string(building._hpMax) + " range " +
                                     std::to_string(tower ? tower->_range : 0));
}

// True only if units took the order, which keeps the bunker from being selected as well. A full or
// unavailable bunker gives false, so the tap goes on to select it.
bool sendsUnitsIntoBunker(BuildingBase& building, std::optional<Point> tap) {
    const Weak<Building22> bunker = building.as<Building22>();
    if (!bunker || !bunker->Available() || bunker->housed() >= bunker->capacity())
        return false;
    // The callback holds the bunker weakly and checks it again, since the building may be gone by
    // the time a soldier gets there.
    const bool isOrdered = Units::OrderBunker(building, [bunker](Unit& soldier) {
        if (bunker)
            bunker->UnitEnter(soldier);
    });
    if (isOrdered && tap)
        GMainDisplay::UI_Order_.EnterIn(*tap);
    return isOrdered;
}

// The result tells whether there was something to scrap, not what the player answers. With nothing
// to scrap, the junkyard is selected like other buildings.
bool offersToScrapUnits(const BuildingBase& building) {
    if (building._type != BuildingType::Junkyard || !building.Available())
        return false;
    const Units::ScrapSummary scrap = Units::UnitsScrapable();
    if (scrap.count > 0)
        JUNKYARD::ConfirmPopup(scrap, building._id);
    return scrap.count > 0;
}

void select(BuildingBase& building, BASE::Info info) {
    GLOBAL::_selectedBuilding = &building;
    if (building._class != BuildingKind::Loot)
        building.showFootprint();
    building.Update();
    if (info == BASE::Info::Show)
        BuildingInfo::Show(building);
}

// ---- Rows of like buildings ----

/// A row runs along one axis of the grid, which is a diagonal of the screen.
constexpr BASE::Diagonal rowAxes[][2] = {{BASE::Diagonal::UpLeft, BASE::Diagonal::DownRight},
                                         {BASE::Diagonal::UpRight, BASE::Diagonal::DownLeft}};

/// How far that way leads towards the side, across and down; negative if it leads to the opposite one.
Point leadTowards(BASE::Diagonal side, Point way) {
    using enum BASE::Diagonal;
    // Without a side only the distances count, so neighbours in all four diagonals qualify.
    if (side == Any)
        return {std::abs(way.x), std::abs(way.y)};
    // Screen y grows downwards, so left and up are the negative ways. For a way of (-40, -20),
    // UpLeft gives (40, 20) and DownRight gives (-40, -20), which `getNeighberBuilding` rejects.
    return {side == UpLeft || side == DownLeft ? -way.x : way.x, side == UpLeft || side == UpRight ? -way.y : way.y};
}

// Leaves out the building itself. Each step leads strictly further to the same side, so the walk
// ends.
std::vector<Weak<BuildingBase>> othersInRow(const BuildingBase& building) {
    std::vector<Weak<BuildingBase>> row;
    for (const auto& axis : rowAxes) {
        for (const BASE::Diagonal side : axis)
            for (auto* next = BASE::getNeighberBuilding(building, side); next;
                 next = BASE::getNeighberBuilding(*next, side))
                row.emplace_back(next);
        // The first axis with a neighbour wins. A building with neighbours on both moves along the
        // UpLeft to DownRight one, and the other row stays put.
        if (!row.empty())
            break;
    }
    return row;
}

bool isTakenUp(const BuildingBase* building) {
    return GLOBAL::_selectedBuilding == building ||
           std::ranges::any_of(BASE::movingBuildings, [&](const auto& moving) { return moving == building; });
}

} // namespace

void BASE::BuildingSelect(BuildingBase& building, Info info, std::optional<Point> tap) {
    describeForDevelopers(building);
    BuildingDeselect();
    if (isHome()) {
        // Returning here leaves no building selected, because the old selection was already given
        // up above.
        if (sendsUnitsIntoBunker(building, tap) || offersToScrapUnits(building))
            return;
        select(building, info);
        if (info == Info::Show && TUTORIAL::_completed)
            building.StartMove();
        // Orders and building selection exclude each other at home: once a building is selected,
        // the units no longer are.
        Units::Deselect();
    } else if (building._thread.senderId != 0 && building._thread.senderId == LOGIN::_playerID) {
        // Away from home, a building that the player has sent can be selected but is not taken up.
        // The test for 0 keeps buildings without a sender from matching.
        select(building, info);
    } else if (isAttack(GLOBAL::_mode)) {
        Units::Order(building);
    }
}

void BASE::BuildingDeselect() {
    BuildingInfo::Hide();
    // Has to come before the selection is cleared: it reads `_selectedBuilding` to spare that
    // footprint, which is hidden further down once the move has ended.
    HideFootprints();
    if (GLOBAL::_newBuilding)
        GLOBAL::_newBuilding->Cancel();
    // The selection is emptied before `moveOk` and `Update` run, so whatever they call finds
    // nothing selected.
    if (const GLOBAL::BuildingRef selected = std::exchange(GLOBAL::_selectedBuilding, {})) {
        selected->moveOk();
        selected->Update();
        selected->hideFootprint();
    }
    if (const GLOBAL::BuildingRef choosing = std::exchange(GLOBAL::_rallyPointSelectedBuilding, {})) {
        if (auto* producer = choosing->as<BuildingProducer>())
            producer->CancelRallyPoint();
    }
}

BuildingBase* BASE::getNeighberBuilding(const BuildingBase& building, Diagonal side) {
    // The reach is one and a half footprints, exclusive. At a width of 100, a building 149 across
    // still adjoins and one 150 across does not.
    const int reachX = wholePartInt(1.5 * building.footprint().width);
    const int reachY = wholePartInt(1.5 * building.footprint().height);
    const auto distanceTo = [&](const BuildingBase* other) {
        return (other->position() - building.position()).length();
    };
    BuildingBase* nearest = nullptr;
    for (BuildingBase* other : getBuildingsByType(building._type)) {
        const auto [dx, dy] = leadTowards(side, other->position() - building.position());
        // Both parts must be above 0, which rules out the building itself and those straight
        // beside or below it.
        const bool adjoins = dx > 0 && dx < reachX && dy > 0 && dy < reachY;
        if (adjoins && (!nearest || distanceTo(other) < distanceTo(nearest)))
            nearest = other;
    }
    return nearest;
}

void BASE::MoveInRow(BuildingBase& building) {
    // Selecting may also take the building up, as `BuildingSelect` does at home once the tutorial
    // is completed.
    if (!building.isOnTheMove()) // its pop-up also shows without it being taken up
        BuildingSelect(building);
    if (!building.canPutDown)
        return TextTipManager::getInstance().addTip(Locales::Get("canot_moveInRow_1"));
    // Replaces the former row even if the new one is empty, so no buildings of an earlier move
    // come along.
    movingBuildings = othersInRow(building);
    if (movingBuildings.empty())
        return TextTipManager::getInstance().addTip(Locales::Get("canot_moveInRow_2"));
    building.startMoveInRow();
}

// Clicks stay blocked until `HideFootprints`, which undoes both steps.
void BASE::ShowFootprints() {
    for (const auto& building : _buildingsAll | std::views::values) {
        building->showFootprint();
        building->BlockClicks();
    }
}

void BASE::HideFootprints() {
    const BuildingBase* selected = GLOBAL::_selectedBuilding.get();
    // While a prism tower is selected, the power lines of the other prism towers are removed and
    // its own is left.
    const bool showsOnePrismTower = selected && selected->_type == BuildingType::PrismTower;
    for (const auto& building : _buildingsAll | std::views::values) {
        if (!isTakenUp(building.get()))
            building->hideFootprint();
        if (auto* tower = showsOnePrismTower ? building->as<Building46>() : nullptr; tower && tower != selected)
            tower->removePowerLine();
        building->UnblockClicks();
    }
}

void BASE::ShowAllRanges() {
    tickEach(_buildingsTowers, &BuildingBase::ShowRange);
}

void BASE::HideAllRanges() {
    tickEach(_buildingsTowers, &BuildingBase::HideRange);
}

void BASE::stopSelectTweens() {
    tickEach(_buildingsAll, &BuildingBase::stopSelectEffect);
}

void BASE::Shake(int frames) {
    _shakeCountdown = frames;
}

/// The jolts fade with the countdown, and add up: the ground ends a few pixels off.
void BASE::ShakeB() {
    if (_shakeCountdown <= 0)
        return;
    // Lowered before it is used: `Shake(30)` gives a strength of 2.9 at the first call, 2.8 at the
    // next and 0 at the last.
    const double strength = --_shakeCountdown / 10.0;
    const auto jolt = [&] { return double(wholePart(Random::shared().between(strength, -strength))); };
    if (const NodePtr& ground = GMainDisplay::GROUND_)
        ground->setPosition(ground->position() + Point{jolt(), jolt()});
}
