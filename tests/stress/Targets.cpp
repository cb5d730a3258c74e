/*
 * Finds the places where a finger has an effect, by walking what is visible now. Windows and
 * controls come from the display tree under the stage, buildings and units from the layers of the
 * map's scene. Both end up in one list of names and positions, and whatever is covered at its
 * middle is left out. The results are a snapshot, so they have to be asked for again once the
 * screen has changed.
 */
#include "display/GMainDisplay.h"
#include "platform/device/Device.h"
#include "platform/display/Stage.h"
#include "platform/scene/MouseComponent.h"
#include "platform/scene/Scene.h"
#include "platform/scene/SceneSprite.h"
#include "stress/Targets.h"
#include "ui/controls/Scroller.h"

using namespace platform;

namespace {

bool listensToFingers(const DisplayObject& object) {
    return object.hasEventListener(MouseEvent::click) || object.hasEventListener(MouseEvent::mouseDown) ||
           object.hasEventListener(MouseEvent::mouseUp) || object.hasEventListener(TouchEvent::touchBegin) ||
           object.hasEventListener(TouchEvent::touchEnd);
}

bool listensToFingers(const SceneNode& node) {
    return node.mouseEnabled() && node.component<MouseComponent>();
}

bool isOnScreen(Point position) {
    return Rect{0, 0, Device::screenSize().width, Device::screenSize().height}.contains(position);
}

void visitShowing(Sprite& sprite, const std::string& path,
                  const std::function<void(DisplayObject&, const std::string&)>& visit) {
    for (const DisplayObjectPtr& child : sprite.children()) {
        // A hidden object hides all that is in it, so its children are not visited either.
        if (!child->visible())
            continue;
        // Nameless objects leave no trace in the path: "next" in a nameless sprite in "panel"
        // becomes ".panel.next". Different objects can therefore share a path.
        const std::string below = child->name().empty() ? path : path + "." + child->name();
        visit(*child, below);
        if (auto* inner = dynamic_cast<Sprite*>(child.get()))
            visitShowing(*inner, below, visit);
    }
}

/// Buildings, heaps and units, and the arrows and buttons around what is being placed.
std::vector<Target> thingsOnMap() {
    std::vector<Target> things;
    if (!GMainDisplay::GROUND_ || !Scene::getInstance().root().mouseChildren())
        return things;
    for (const NodePtr& layer : GMainDisplay::GROUND_->children()) {
        const auto& children = layer->children();
        // One listener is enough, the layer itself or a child, for all children of the layer to
        // count, even those that do not listen themselves.
        if (!listensToFingers(*layer) &&
            std::ranges::none_of(children, [](const NodePtr& child) { return listensToFingers(*child); }))
            continue;
        for (const NodePtr& thing : children)
            if (const std::optional<Point> middle = middleOf(*thing); middle && isOnScreen(*middle))
                things.push_back({"map." + thing->name(), *middle});
    }
    return things;
}

} // namespace

std::vector<Target> targetsOnScreen(harness::Player& player) {
    Stage& stage = player.stage();
    std::vector<Target> found;
    visitShowing(stage, "", [&](DisplayObject& object, const std::string& path) {
        if (!listensToFingers(object))
            return;
        const Point middle = object.boundsIn(stage).center();
        // A touch counts for the object if it meets the object itself or something inside it.
        // Where another window covers the middle, the climb through the parents ends at null
        // without passing the object.
        const DisplayObject* met = &stage.targetAt(middle);
        while (met && met != &object)
            met = met->parent();
        if (met && isOnScreen(middle))
            found.push_back({path, middle});
    });
    // The tutorial listens to the whole screen.
    if (const DisplayObject* hand = player.find("tutorialFinger.tutorialHand"))
        found.push_back({"where the finger points", hand->localToGlobal({-12, 0})});
    if (player.sees("panel.next"))
        found.push_back({"the tutorial's words", player.centerOf("panel.next")});
    // Things on the map know nothing of the windows above them, so those under a window or button
    // are dropped here.
    std::ranges::copy_if(thingsOnMap(), std::back_inserter(found), isBare, &Target::position);
    return found;
}

std::vector<Rect> listsOnScreen() {
    std::vector<Rect> lists;
    visitShowing(Stage::current(), "", [&](DisplayObject& object, const std::string&) {
        if (dynamic_cast<Scroller*>(&object))
            lists.push_back(object.boundsIn(Stage::current()));
    });
    return lists;
}

bool isBare(Point position) {
    // The stage itself is the target only where no other display object takes the touch.
    Stage& stage = Stage::current();
    return &stage.targetAt(position) == &stage && Scene::getInstance().root().mouseChildren();
}

// The node's own picture goes first, then the children in order, each searched to its depth.
// Nothing comes back for a hidden node, whatever its children show, or where no picture is found.
std::optional<Point> middleOf(const SceneNode& node) {
    const auto* sprite = node.component<SceneSprite>();
    if (!node.visible())
        return std::nullopt;
    if (sprite && sprite->texture())
        return node.toWorld().apply(sprite->bounds()).center();
    for (const NodePtr& child : node.children())
        if (const std::optional<Point> middle = middleOf(*child))
            return middle;
    return std::nullopt;
}
