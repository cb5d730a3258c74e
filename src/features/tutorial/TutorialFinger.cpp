/*
 * Keeps a pointing hand at a target whose place is asked for again on each frame, so the hand
 * follows things that move. follow first stands the hand with its glove in a fixed pose to see
 * whether it fits on the stage, then applies the jab, and last records the space that both take
 * up.
 */
#include "features/tutorial/TutorialFinger.h"

#include "platform/display/Stage.h"
#include "platform/layout/Layouts.h"
#include "platform/time/Clock.h"
#include "ui/ScaleManager.h"

using namespace platform;

namespace {

/// The artwork points to the left.
double turnOfHand(Anchor anchor) {
    switch (anchor) {
    case Anchor::Right:
    case Anchor::Edge:
        return 0;
    case Anchor::Below:
        return 90;
    case Anchor::Left:
        return 180;
    default:
        // Above and Top both come here: the hand stands over the thing and points down.
        return 270;
    }
}

Point placeOfHand(const Rect& thing, Anchor anchor) {
    // Grows with the screen's scale, so that the hand overlaps by the same share of the artwork.
    const double overlap = 10 * ScaleManager::getInstance().uniformScale();
    const Point middle = thing.center();
    switch (anchor) {
    case Anchor::Above:
        return {middle.x, thing.y + overlap};
    case Anchor::Top:
        return {middle.x, thing.y};
    case Anchor::Below:
        return {middle.x, thing.bottom()};
    case Anchor::Right:
        return {thing.right() - overlap, middle.y};
    case Anchor::Edge:
        return {thing.right(), middle.y};
    default:
        return {thing.x + overlap, middle.y};
    }
}

constexpr double shallowest = 14, deepest = 24;

/// How far the fingertip reaches into the thing. It jabs at it, and never leaves it.
double depthOfTip() {
    constexpr double secondsPerJab = 0.7;
    // The absolute sine repeats every 0.7 seconds: at 0 the tip is 24 deep, at 0.35 it is drawn
    // back to 14, and at 0.7 it is 24 again.
    const double drawnBack = std::abs(std::sin(toSeconds(Clock::now()) * std::numbers::pi / secondsPerJab));
    return std::lerp(deepest, shallowest, drawnBack);
}

} // namespace

TutorialFinger::TutorialFinger(Aim aim) : _aim(std::move(aim)), _hand(addChild(Layouts::make("tutorialHand"))) {
    setName("tutorialFinger");
    setMouseEnabled(false);
    setMouseChildren(false);
    // Places the hand as soon as it is added, without waiting for the next frame.
    addEventListener(addedToStage, this, &TutorialFinger::follow);
    addEventListener(enterFrame, this, &TutorialFinger::follow);
}

void TutorialFinger::follow() {
    const std::optional<Rect> thing = stage() ? _aim.place() : std::nullopt;
    setVisible(thing.has_value());
    _reach = {};
    if (!thing)
        return;

    ScaleManager::getInstance().keepShape(*this);
    // The room is measured with the glove drawn back as far as it goes. Measured in mid-jab, the
    // result could change with the movement, and the hand would jump between two sides.
    _hand.get("glove").setX(-shallowest);
    standAt(*thing, _aim.anchor);
    if (const Rect hand = boundsIn(*stage());
        hand.right() > stage()->size().width || hand.bottom() > stage()->size().height)
        standAt(*thing, Anchor::Top);
    _hand.get("glove").setX(-depthOfTip());
    _reach = thing->united(boundsIn(*stage()));
}

void TutorialFinger::standAt(const Rect& thing, Anchor anchor) {
    // The place is given in stage coordinates, but a position counts in those of the parent.
    setPosition(parent()->globalToLocal(placeOfHand(thing, anchor)));
    _hand.setRotation(turnOfHand(anchor));
}
