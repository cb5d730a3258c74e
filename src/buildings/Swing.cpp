/*
 * Scales a node up and down without end by chaining tweens, each of which starts the next with its
 * two ends swapped, so 1 to 1.2 is followed by 1.2 to 1.
 */
#include "buildings/Swing.h"

#include "platform/scene/SceneNode.h"
#include "platform/time/Tween.h"

using namespace platform;

namespace {

void swingBetween(SceneNode& node, double from, double to) {
    Tween::to(&node, &node, 1s).scale(to).ease(Ease::inOut(Ease::Quadratic)).onComplete([&node, from, to] {
        swingBetween(node, to, from);
    });
}

} // namespace

void startSwing(SceneNode& node, double peak) {
    // Clears an earlier swing first, or two chains would both set the scale.
    stopSwing(node);
    swingBetween(node, 1, peak);
}

// Cancels whatever tweens run under this node, not just the swing, and puts the scale back to 1.
void stopSwing(SceneNode& node) {
    Tween::cancelAll(&node);
    node.setScale(1, 1);
}
