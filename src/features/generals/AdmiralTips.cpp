/*
 * Shows the tips of generals and skills on the top layer, beside the part they explain. There is
 * at most one tip of each kind, because each show function first hides its predecessor. showBeside
 * creates, places and later ends a tip; the ability texts go through showTipAt instead.
 */
#include "features/generals/AdmiralResLogic.h"

#include "core/global/Screen.h"
#include "features/generals/AdmiralSkillSystem.h"
#include "features/generals/windows/GeneralTips.h"
#include "platform/display/Stage.h"
#include "ui/Layers.h"
#include "ui/ScaleManager.h"
#include "ui/controls/TipAt.h"

using namespace platform;

namespace {

// Weak, because a tip can also be removed by its own listeners, which do not reset these.
Weak<DisplayObject> generalTip, skillTip;

void takeAway(const Weak<DisplayObject>& tip) {
    if (tip)
        tip->removeFromParent();
}

/// To the right of the anchor and level with its top, as far as the screen allows.
Point placeBeside(const Rect& anchor, Size tip) {
    Point place{anchor.x + anchor.width, anchor.y};
    if (place.x + tip.width >= GLOBAL::_gameSize.width)
        place.x = anchor.x - tip.width;
    if (place.y + tip.height > GLOBAL::_gameSize.height) {
        // Aligns the lower edges. On a screen 600 high, an anchor at 280 with height 40 and a tip
        // of 560 give 320 - 560 = -240, so the tip is centred on the anchor instead: 280 + (40 -
        // 560) / 2 = 20.
        place.y = anchor.y + anchor.height - tip.height;
        if (place.y <= 0)
            place.y = anchor.y + (anchor.height - tip.height) / 2;
    }
    return place;
}

/// The tip goes with the next press, once the part that was pressed has acted, or with its anchor.
template <class Tip>
Tip& showBeside(DisplayObject& anchor, const auto&... arguments) {
    Tip& tip = GLOBAL::_layerTop->add<Tip>(arguments...);
    ScaleManager::getInstance().keepShape(tip);
    // The bounds are taken in the top layer's coordinates, because the tip's position counts from
    // there.
    tip.setPosition(placeBeside(anchor.boundsIn(*GLOBAL::_layerTop), {tip.width(), tip.height()}));

    // The closure refers to the tip itself, so it must not run after the tip is destroyed; both
    // listeners are registered under the tip for that reason.
    const auto end = [&tip] { tip.removeFromParent(); };
    Stage::current().addEventListener(MouseEvent::mouseDown, &tip, end);
    anchor.addEventListener(DisplayObject::removedFromStage, &tip, end);
    return tip;
}

} // namespace

void AdmiralResLogic::showAdmiralInfoTip(DisplayObject& anchor, const AdmiralOptData& general, const BooksOf& books) {
    // This has to come first: once generalTip points to the new tip, the old one can no longer be
    // reached from here.
    hideAdmiralInfoTip();
    generalTip = &showBeside<GeneralToolTip>(anchor, general, books);
}

void AdmiralResLogic::showSkillInfoTip(DisplayObject& anchor, const AdmiralOptData& general,
                                       const AdmiralSkillOptData& skill) {
    hideSkillInfoTip();
    skillTip = &showBeside<GeneralSkillInfoTip>(anchor, general, skill);
}

void AdmiralResLogic::hideAdmiralInfoTip() {
    takeAway(generalTip);
}

void AdmiralResLogic::hideSkillInfoTip() {
    takeAway(skillTip);
}

void AdmiralResLogic::showAbilityInfoTip(DisplayObject& anchor, BattleAbility ability) {
    showTipAt(anchor, getAbilityTip(ability, "<br/>"));
}

// Unlike the overload for one ability, this one shows the general's training progress.
void AdmiralResLogic::showAbilityInfoTip(DisplayObject& anchor, const AdmiralOptData& general) {
    showTipAt(anchor, AdmiralSkillSystem::processTrainTip(general));
}
