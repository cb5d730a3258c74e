/*
 * Connects a tree of nodes to a stage: the clock's frames update it, the stage's backdrop draws
 * it, and the stage's mouse events are handed down through it. `start` sets this up later and once
 * only, then reports the outcome as an event. The camera enters only in drawing and in the way
 * from stage to world, so node positions do not depend on it.
 */
#include "platform/scene/Scene.h"

#include "platform/display/Stage.h"
#include "platform/foundation/Log.h"
#include "platform/graphics/Renderer.h"
#include "platform/scene/MouseComponent.h"

#include <ranges>
#include <utility>

namespace platform {
namespace {

/// The update comes after the game's own frame listeners, so that it sees what they have moved.
constexpr int updatePriority = -1000;

bool isAnyWindowOpen() {
    try {
        Renderer::current();
        return true;
    } catch (const std::exception& error) {
        warn(std::string("the scene cannot start: ") + error.what());
        return false;
    }
}

/// Children before their parent, the topmost first. Listeners may rebuild the tree meanwhile.
void deliver(SceneNode& node, EventType<MouseEvent> type, const MouseEvent& event) {
    if (!node.isActive() || !node.visible())
        return;

    // A listener below may dispose of this node, so it is looked at again only if it still lives.
    // The copied list keeps the children alive meanwhile, and one that has left this node is
    // passed over.
    const Weak<SceneNode> undisposed = &node;
    if (node.mouseChildren()) {
        const std::vector<NodePtr> children = node.children();
        for (const NodePtr& child : children | std::views::reverse)
            if (child->parent() == &node)
                deliver(*child, type, event);
    }
    if (!undisposed || !node.mouseEnabled())
        return;
    if (auto* mouse = node.component<MouseComponent>())
        mouse->relayEvent(type, event);
}

} // namespace

Scene& Scene::getInstance() {
    static Scene scene;
    return scene;
}

void Scene::start(Stage& stage) {
    // The stage is held weakly, as it may be gone by then. A further start after a success settles
    // nothing again and just reports `initialised`.
    Clock::soon(this, [this, stage = Weak(&stage)] {
        if (!_initialised && stage && isAnyWindowOpen())
            settleUnder(*stage);
        dispatchEvent(_initialised ? initialised : failed);
    });
}

void Scene::update(Duration elapsed) {
    // A pause passes zero time instead of skipping the call, so world positions still follow nodes
    // that are moved.
    _root.update(_paused ? Duration::zero() : elapsed, {}, {1, 1});
}

void Scene::draw(Renderer& renderer) const {
    _root.draw({.renderer = renderer, .toScreen = worldToStage().onWholePixels(), .smooth = _smooth});
}

void Scene::settleUnder(Stage& stage) {
    _stageCenter = {stage.size().width / 2, stage.size().height / 2};
    _camera.center = _stageCenter;
    // Set before the first frame, so that the time before the start does not count as elapsed.
    _lastFrame = Clock::now();
    _initialised = true;

    Clock::events().addEventListener(Clock::frame, this, &Scene::onFrame, {.priority = updatePriority});
    stage.setBackdrop([scene = Weak(this)](Renderer& renderer) {
        if (scene)
            scene->draw(renderer);
    });
    for (const auto& type : {MouseEvent::mouseDown, MouseEvent::mouseMove, MouseEvent::mouseUp})
        stage.addEventListener(type, this, [this, type](const MouseEvent& event) {
            // The two are equal only if the stage itself was hit; events that come up from objects
            // on the display list stay out of the scene.
            if (event.target() == event.currentTarget())
                deliver(_root, type, event);
        });
}

void Scene::onFrame() {
    // The time is taken even without automatic updates, or switching them on again would bring one
    // huge step.
    const Duration elapsed = Clock::now() - std::exchange(_lastFrame, Clock::now());
    if (_autoUpdate)
        update(elapsed);
}

Matrix Scene::worldToStage() const {
    // With the stage's middle at (480, 320), the camera at (100, 100) and zoom 2, the shift is
    // (280, 120), and the world point (110, 100) shows at (500, 320).
    return Matrix::placing(_stageCenter - _camera.center * _camera.zoom, _camera.zoom, _camera.zoom, 0);
}

} // namespace platform
