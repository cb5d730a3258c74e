/*
 * Puts an ok and a cancel button over a building and turns a press on one of them into the
 * matching action. Both buttons are children of one node, so follow moves them together and the
 * hit test adds the node's position to the button's. The state that follow stores decides both the
 * picture of ok and whether a press on it counts.
 */
#include "buildings/MoveBar.h"

#include "core/global/Handling.h"
#include "core/global/TutorialProgress.h"
#include "display/GAssetManager.h"
#include "display/GMainDisplay.h"
#include "display/GmouseComponent.h"
#include "display/MapCamera.h"
#include "platform/scene/SceneSprite.h"
#include "platform/time/Clock.h"

using namespace platform;

namespace {

constexpr double gapBetweenButtons = 15, barAboveBuilding = 30;

void showOnButton(SceneNode& button, const std::string& picture) {
    button.addComponent<SceneSprite>().setTexture(GAssetManager::_mainAsset->texture(picture));
}

// Needs showOnButton to have run on this button, as neither the sprite nor its texture is tested
// for null.
Size sizeOfButton(const SceneNode& button) {
    return button.component<SceneSprite>()->texture()->region().size();
}

// Takes the button's position as its middle: a 50 by 40 button at (100, 60) on the map spans 75 to
// 125 and 40 to 80.
Rect boundsOfButton(const SceneNode& button) {
    const auto [width, height] = sizeOfButton(button);
    const Point middle = button.parent()->position() + button.position();
    return {middle.x - width / 2, middle.y - height / 2, width, height};
}

} // namespace

MoveBar::MoveBar(Actions actions)
    : _actions(std::move(actions)), _node(SceneNode::create("move bar")),
      okBtn(_node->addChild(SceneNode::create("ok"))), cancelBtn(_node->addChild(SceneNode::create("cancel"))) {
    showOnButton(*okBtn, "okBtn_disabled");
    showOnButton(*cancelBtn, "cancel");
    const auto [width, height] = sizeOfButton(*okBtn);
    // With a width of 51, (51 + 15) / 2 puts ok at -33 and cancel at 33. Both are placed by the
    // size of ok.
    const Point fromMiddle{std::round((width + gapBetweenButtons) / 2), -barAboveBuilding - height / 2};
    okBtn->setPosition({-fromMiddle.x, fromMiddle.y});
    cancelBtn->setPosition(fromMiddle);

    _node->setMouseEnabled(true);
    _node->addComponent<GmouseComponent>().addEventListener(
        MouseEvent::mouseDown, this, [this](const MouseEvent& press) { onPress(press.position); });
    if (GMainDisplay::GROUND_)
        GMainDisplay::GROUND_->addChild(_node);
}

MoveBar::~MoveBar() {
    _node->removeFromParent();
}

void MoveBar::follow(Point building, Ok ok) {
    _node->setPosition(building);
    _ok = ok;
    showOnButton(*okBtn, ok == Ok::Enabled ? "ok" : "okBtn_disabled");
}

void MoveBar::setVisible(bool visible) {
    _node->setVisible(visible);
}

Rect MoveBar::okBounds() const {
    return boundsOfButton(*okBtn);
}

Rect MoveBar::cancelBounds() const {
    return boundsOfButton(*cancelBtn);
}

// The press arrives in stage coordinates, the bounds are on the map. Cancel counts only once the
// tutorial is completed; a press that hits nothing leaves the flags as they are.
void MoveBar::onPress(Point stagePoint) {
    const Point point = GMainDisplay::stageToMap(stagePoint);
    const bool isOk = _ok == Ok::Enabled && okBounds().contains(point);
    if (!isOk && !(TUTORIAL::_completed && cancelBounds().contains(point)))
        return;
    // Buildings and ground hear this press too, and are to take it neither for a drag nor for a tap.
    GLOBAL::_clickBuild = GLOBAL::movingBuild = true;
    // Handed to the clock instead of called here, since either action may destroy the bar while it
    // is still handling the press.
    Clock::soon(this, isOk ? _actions.ok : _actions.cancel);
}
