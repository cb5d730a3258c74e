/*
 * Turns taps into selections and orders. One listener finds the unit in front under the finger and
 * hands it the tap; Select() marks units, and the Order functions pass a goal to the marked ones
 * through orderSelected(). As one tap may reach several listeners, _selected and _lastOrder tell
 * whether it has been used already. The tutorial can block or narrow all this through Flag().
 */
#include "battle/units/UnitsOrders.h"

#include "base/defences/rules/Garrison.h"
#include "base/yard/Buildings.h"
#include "base/yard/Placing.h"
#include "base/yard/Saving.h"
#include "battle/attacks/AttackDeployment.h"
#include "battle/paths/GridPoints.h"
#include "battle/rules/Training.h"
#include "battle/units/Units.h"
#include "battle/units/UnitsStats.h"
#include "buildings/BuildingBase.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "core/sound/SOUNDS.h"
#include "display/GMainDisplay.h"
#include "display/MapCamera.h"
#include "platform/scene/MouseComponent.h"

namespace {

// Empty until the first order, which therefore cannot be taken for a repeat.
std::optional<platform::Duration> _lastOrder;

constexpr struct {
    std::string_view key;
    // A reference, so that writing through the table changes the flag itself.
    bool& flag;
} tutorialFlags[] = {
    {"blockorders", Units::_blockOrders},
    {"blockselect", Units::_blockSelect},
    {"blockattackingbuildings", Units::_blockAttackingBuildings},
    {"nurfenemy", Units::_nurfEnemy},
};

bool anyUnit(const Unit&) {
    return true;
}

bool fitsIntoBunker(const Unit& unit) {
    return garrison::admits(unit._unitData);
}

bool goesToJunkyard(const Unit& unit) {
    return training::isScrappable(unit._unitData);
}

platform::Point doorOf(const BuildingBase& building) {
    return building.position() + platform::Point{0, 50};
}

/// Not over a new building, whose buttons may lie on them. At home the tutorial allows it only where it teaches to
/// select, and then to give an order.
bool unitsTakeTaps() {
    if (GLOBAL::_newBuilding && GLOBAL::_newBuilding->moveBar())
        return false;
    return TUTORIAL::_completed || !isHome() ||
           TUTORIAL::isWithin(TutorialStage::attackRaiders, TutorialStage::finishRaiders);
}

bool isDrawnOver(const Unit& one, const Unit& other) {
    const platform::Point here = one.figurePosition(), there = other.figurePosition();
    // Compared in this order: the greater height wins, then the greater y, then the greater x. A
    // unit higher up is thus in front of one on the ground, wherever they are.
    return std::tuple(one._height, here.y, here.x) > std::tuple(other._height, there.y, there.x);
}

/// A tap means what one sees there: a building, not the tank behind its roof.
bool isBehindBuilding(const Unit& unit, platform::Point tapOnStage) {
    // The box is asked before the pixel, and a clear pixel within it lets the tap through to the
    // unit.
    return unit._height <= 0 && std::ranges::any_of(BASE::_buildingsAll, [&](const auto& entry) {
               const BuildingBase& building = *entry.second;
               const BuildingDisplay& look = building._buildingDisplay;
               return building.y() + building._middle > unit.figurePosition().y && look.isDrawn() &&
                      building._mc->visible() && look._renderState != BuildingState::Destroyed &&
                      look.boxContains(tapOnStage) && look.pixelIsSet(tapOnStage);
           });
}

/// One tap reaches several listeners; only the first of them may give an order.
bool orderSelected(const auto& isMeant, const auto& order) {
    constexpr platform::Duration oneTap = std::chrono::milliseconds(100);
    // Select() sets _selected, and it holds until the end of the next Units::Tick(). Apart from
    // that, an order 40 milliseconds after the last is refused, and one after 150 goes through.
    const bool isSameTap = Units::_selected || (_lastOrder && platform::Clock::now() - *_lastOrder < oneTap);
    if (Units::_blockOrders || ATTACK::hasDropZone() || isSameTap)
        return false;
    // Noted even if no selected unit turns out to be meant, so the tap is used up either way.
    _lastOrder = platform::Clock::now();

    bool isAnyOrdered = false;
    // The order must not add units to the list or take any off, as that would break the loop.
    for (const auto& unit : Units::_units) {
        if (!unit->_selected || !isMeant(*unit))
            continue;
        order(*unit);
        isAnyOrdered = true;
    }
    if (isAnyOrdered && isHome() && TUTORIAL::_completed)
        BASE::Save();
    return isAnyOrdered;
}

} // namespace

void Units::Flag(std::string_view key, bool on) {
    // An unknown key changes nothing.
    for (const auto& [name, flag] : tutorialFlags)
        if (name == key)
            flag = on;
}

void Units::Flag(std::string_view key, const std::optional<Circle>& circle) {
    // An empty circle lifts the limit.
    if (key == "ordercircle")
        _orderCircle = circle;
}

// ---- Selection ----

/// One node listens for all units, since of those that overlap the finger means only the one in front.
void Units::listenForTaps() {
    static platform::Weak<platform::SceneNode> listener; // goes with each base's map
    // The weak pointer empties when the node goes, so the first unit listed on the next map makes
    // a new listener.
    if (listener)
        return;
    listener = GMainDisplay::AIRUNITS_->addChild(platform::SceneNode::create("taps on units"));
    listener->setMouseEnabled(true);
    listener->addComponent<platform::MouseComponent>().addEventListener(
        platform::MouseEvent::mouseDown, [](const platform::MouseEvent& press) {
            const Point tap = GMainDisplay::stageToMap(press.position);
            Unit* tapped = nullptr;
            // Of the units hit, the one in front is kept. isBehindBuilding() is asked last, as it
            // may go through all buildings.
            for (const auto& unit : _units)
                if (unit->isAlive() && unit->isHit(tap) && (!tapped || isDrawnOver(*unit, *tapped)) &&
                    !isBehindBuilding(*unit, press.position))
                    tapped = unit.get();
            // Also cleared here, by a press that hits no unit.
            hasTakenPress = tapped && unitsTakeTaps();
            if (hasTakenPress)
                tapped->onMouseClick(tap);
        });
}

/// A tap selects a unit alone, unless it was alone already: then it lets go of it.
void Units::Select(Unit& tapped, Selection how) {
    if (_blockSelect)
        return;
    _selected = true;
    // Counted before the loop below changes the marks.
    const bool wasAlone = tapped._selected && std::ranges::count(_units, true, &Unit::_selected) == 1;
    const Side playersSide = isHome() ? Side::Defender : Side::Attacker;

    bool isAnySelected = false;
    for (const auto& unit : _units) {
        if (!unit->_visible || unit->side() != playersSide)
            continue;
        // For a whole type wasAlone is not asked, so a second tap that means the type marks it
        // even if the unit was alone.
        const bool isMeant =
            how == Selection::WholeType ? unit->_type == tapped._type : unit.get() == &tapped && !wasAlone;
        isMeant ? unit->Select() : unit->Deselect();
        isAnySelected |= isMeant;
    }
    if (isAnySelected)
        SOUNDS::PlayFromUnitPack(tapped._type, UnitSound::VoSelect);
}

void Units::Deselect() {
    if (_blockSelect)
        return;
    for (const auto& unit : _units)
        unit->Deselect();
}

// ---- Orders ----

bool Units::Order(Point goal) {
    // The width is the diameter: with 200, a goal more than 100 from the centre is refused, and
    // the tap is not used up.
    if (_orderCircle && PATHING::QuickDistance(goal, _orderCircle->centre) > _orderCircle->width / 2)
        return false;
    return orderSelected(anyUnit, [&](Unit& unit) { unit.Order(goal); });
}

bool Units::Order(BuildingBase& target) {
    return orderSelected(anyUnit, [&](Unit& unit) { unit.Order(target); });
}

bool Units::Order(Unit& target) {
    return orderSelected(anyUnit, [&](Unit& unit) { unit.Order(target); });
}

bool Units::OrderBunker(const BuildingBase& bunker, const Unit::OnArrival& enter) {
    return orderSelected(fitsIntoBunker, [&](Unit& unit) { unit.Order(doorOf(bunker), enter); });
}

Units::ScrapSummary Units::UnitsScrapable() {
    // The tap on the junkyard is not to send them anywhere yet.
    _lastOrder = platform::Clock::now();
    ScrapSummary summary;
    for (const auto& unit : _units) {
        if (!unit->_selected || !goesToJunkyard(*unit))
            continue;
        ++summary.count;
        // Fractions are cut for each unit, so two costs of 10.5 add up to 20.
        summary.r1 += platform::wholePart(GetProperty(unit->_type, UnitStat::ProductionCostR1));
        summary.r2 += platform::wholePart(GetProperty(unit->_type, UnitStat::ProductionCostR2));
    }
    return summary;
}

bool Units::OrderJunkyard(const BuildingBase& junkyard, const Unit::OnArrival& scrap) {
    // UnitsScrapable() has stamped _lastOrder, so an order within 100 milliseconds of its summary
    // is refused.
    return orderSelected(goesToJunkyard, [&](Unit& unit) { unit.Order(doorOf(junkyard), scrap); });
}
