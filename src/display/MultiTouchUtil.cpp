/*
 * Follows up to two fingers and selects the units in the box between them. Touches that begin or
 * move go to setFinger, those that end to clearFinger, and both pass the new state on to
 * updateRect. That draws the box on the stage and selects on the map, provided that the server's
 * switches, the mode and the open windows permit it. The permission is asked again at each update,
 * so a box can vanish while the fingers are still down.
 */
#include "display/MultiTouchUtil.h"

#include "battle/attacks/AttackKind.h"
#include "battle/attacks/UIManager.h"
#include "battle/drills/DrillRun.h"
#include "battle/units/Units.h"
#include "core/global/Modes.h"
#include "core/global/TutorialProgress.h"
#include "display/MapCamera.h"
#include "display/MapPointer.h"
#include "features/defence/DefenceManager.h"
#include "features/world/rules/PveKinds.h"
#include "platform/display/Shape.h"
#include "platform/display/Stage.h"
#include "session.pb.h"
#include "ui/Layers.h"

#include <algorithm>

using namespace platform;

namespace {

/// A finger that moves no further than this along each axis has not moved.
constexpr double fingerTremble = 5;

Rect spannedBy(Point one, Point other) {
    // The fingers may lie either way round: (30, 10) and (10, 40) give a box at (10, 10) that is
    // 20 wide and 30 high.
    return Rect{one.x, one.y, other.x - one.x, other.y - one.y}.normalized();
}

void selectUnitsIn(const Rect& area) {
    const bool playerAttacks = !isHome();
    for (const auto& unit : Units::_units) {
        // At home the player's units are the defenders, elsewhere the attackers. Whatever fails
        // the test is deselected, so a shrinking box lets units go again.
        if (unit->_attacker == playerAttacks && area.surrounds(unit->figurePosition()))
            unit->Select();
        else
            unit->Deselect();
    }
}

} // namespace

void MultiTouchUtil::multiSelectInit() {
    Stage& stage = Stage::current();
    // The shape is made once and kept when this is called again.
    if (!_rectSprite) {
        _rectSprite = &stage.add<Shape>();
        _rectSprite->setName("selectionBox");
        _rectSprite->setMouseEnabled(false);
    }
    stage.addEventListener(TouchEvent::touchBegin, this, &MultiTouchUtil::setFinger);
    stage.addEventListener(TouchEvent::touchMove, this, &MultiTouchUtil::setFinger);
    stage.addEventListener(TouchEvent::touchEnd, this, &MultiTouchUtil::clearFinger);
    _selecting = false;
}

void MultiTouchUtil::setLocks(const wire::MiscLock& switches) {
    LOCK_All = switches.selectall();
    LOCK_Base = switches.selectbase();
    LOCK_NPC = switches.selectnpc();
    LOCK_NPCGroup = switches.selectarmygroup();
    LOCK_PlayerAttack = switches.selectplayer();
}

// ---- Fingers ----

void MultiTouchUtil::setFinger(const TouchEvent& touch) {
    std::optional<Finger>* slot = slotOf(touch.touchPointID);
    if (slot) {
        // Measured from the last place that was accepted, so slow movement adds up: of two steps
        // of 3 pixels the first is ignored, and the second, now 6 away, counts.
        const Point way = touch.position - (*slot)->location;
        if (std::abs(way.x) <= fingerTremble && std::abs(way.y) <= fingerTremble)
            return;
    } else {
        // A third finger finds no slot and is ignored, but its next move can take one that has
        // become free.
        slot = !_fingers[0] ? &_fingers[0] : !_fingers[1] ? &_fingers[1] : nullptr;
    }
    if (!slot)
        return;
    *slot = {touch.touchPointID, touch.position};
    updateRect();
}

void MultiTouchUtil::clearFinger(const TouchEvent& touch) {
    std::optional<Finger>* slot = slotOf(touch.touchPointID);
    if (!slot)
        return;
    slot->reset();
    // With one finger left this only wipes the box; the units stay selected.
    updateRect();
    // The pointer's release comes after the end of its touch, and is no tap either.
    Clock::soon(this, [this] { _selecting = _selecting && (_fingers[0] || _fingers[1]); });
}

std::optional<MultiTouchUtil::Finger>* MultiTouchUtil::slotOf(int id) {
    for (std::optional<Finger>& slot : _fingers)
        if (slot && slot->id == id)
            return &slot;
    return nullptr;
}

// ---- The box ----

void MultiTouchUtil::updateRect() {
    _rectSprite->clear();
    const auto& [first, second] = _fingers;
    if (!first || !second || !isPermitted())
        return;

    constexpr Point middleOfPixel{0.5, 0.5}; // or the line would be two pixels wide, and pale
    _rectSprite->drawRect(spannedBy(first->location, second->location).roundedOut().moved(middleOfPixel),
                          {.line = 0x00ff00});
    _selecting = true;
    // The first finger may have begun to pan the map before the second came down.
    GMainDisplay::StopMoving();
    // The box is drawn in stage coordinates, but units are compared on the map, so both corners
    // are converted first.
    selectUnitsIn(spannedBy(GMainDisplay::stageToMap(first->location), GMainDisplay::stageToMap(second->location)));
}

bool MultiTouchUtil::isPermitted() const {
    const bool wavesAttack = DefenceManager::getInstance().isStart || GOGOBAR::YanxiMode;
    return LOCK_All != 0 && modePermits() && !wavesAttack && !UIManager::isPlacingTroops() &&
           GLOBAL::_layerWindows->numChildren() == 0 && TUTORIAL::_completed;
}

bool MultiTouchUtil::modePermits() const {
    switch (GLOBAL::_mode) {
    case Mode::Build:
        return LOCK_Base == 1;
    case Mode::Attack:
        return LOCK_PlayerAttack == 1;
    case Mode::WmAttack:
        // The world boss and the jewel battles have no switch of their own; only LOCK_All can
        // forbid the selection there.
        return (GLOBAL::nowNPCType() == campaignBattle && LOCK_NPC == 1) ||
               (GLOBAL::nowNPCType() == npcGroupBattle && LOCK_NPCGroup == 1) || GLOBAL::worldBossState() ||
               GLOBAL::jewelFlag() > 0;
    default:
        return false;
    }
}
