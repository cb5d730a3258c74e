#include "stress/Monkey.h"

#include "base/BASE.h"
#include "buildings/BuildingBase.h"
#include "dispatch/SessionExchanges.h"
#include "display/GMainDisplay.h"
#include "platform/device/Device.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/scene/Scene.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

bool listensToFingers(const DisplayObject& object) {
    return object.hasEventListener(MouseEvent::click) || object.hasEventListener(MouseEvent::mouseDown) ||
           object.hasEventListener(MouseEvent::mouseUp) || object.hasEventListener(TouchEvent::touchBegin) ||
           object.hasEventListener(TouchEvent::touchEnd);
}

bool isOnScreen(Point position) {
    return Rect{0, 0, Device::screenSize().width, Device::screenSize().height}.contains(position);
}

void visitShowing(Sprite& sprite, const std::string& path,
                  const std::function<void(DisplayObject&, const std::string&)>& visit) {
    for (const DisplayObjectPtr& child : sprite.children()) {
        if (!child->visible())
            continue;
        const std::string below = child->name().empty() ? path : path + "." + child->name();
        visit(*child, below);
        if (auto* inner = dynamic_cast<Sprite*>(child.get()))
            visitShowing(*inner, below, visit);
    }
}

} // namespace

void Monkey::act() {
    harness::Player& player = _game.player;
    const int whim = _random.below(100);
    if (whim < 25 && isBare(anywhere())) {
        tapBuilding();
    } else if (whim < 80) {
        tapSomething();
    } else if (whim < 88) {
        note("a tap anywhere");
        player.tapAt(anywhere());
    } else if (whim < 93) {
        note("a drag");
        player.drag(anywhere(), anywhere(), 200ms);
    } else if (whim < 98) {
        typeSomething();
    } else {
        note("a wait");
        player.wait(fromSeconds(_random.between(2, 12)));
    }
    player.wait(fromSeconds(_random.between(0, 0.7)));

    for (const WindowManager::Name name : WindowManager::getInstance().names())
        if (WindowManager::getInstance().getWindowLabel(name))
            _windowsSeen.emplace(name);
}

bool Monkey::hasWayOn() {
    return !targets().empty() || isBare(Point{Device::screenSize().width, Device::screenSize().height} * 0.5);
}

bool Monkey::isBare(Point position) const {
    Stage& stage = _game.player.stage();
    return &stage.targetAt(position) == &stage && Scene::instance().root().mouseChildren();
}

std::vector<Monkey::Target> Monkey::targets() {
    Stage& stage = _game.player.stage();
    std::vector<Target> found;
    visitShowing(stage, "", [&](DisplayObject& object, const std::string& path) {
        if (!listensToFingers(object))
            return;
        const Point middle = object.boundsIn(stage).center();
        const DisplayObject* met = &stage.targetAt(middle);
        while (met && met != &object)
            met = met->parent();
        if (met && isOnScreen(middle))
            found.push_back({path, middle});
    });
    // The tutorial listens to the whole screen.
    if (const DisplayObject* hand = _game.player.find("tutorialFinger.tutorialHand"))
        found.push_back({"where the finger points", hand->localToGlobal({-12, 0})});
    if (_game.player.sees("panel.next"))
        found.push_back({"the tutorial's words", _game.player.centerOf("panel.next")});
    return found;
}

void Monkey::tapSomething() {
    std::vector<Target> choice = targets();
    if (choice.empty())
        return;
    // A close button is tried last, so that a window is seen before it is left.
    const Target* best = nullptr;
    double lowest = 0;
    for (const Target& target : choice) {
        const bool closes = contains(toLower(target.path.substr(target.path.rfind('.') + 1)), "close") ||
                            target.path.ends_with("exit_bt");
        const double weariness = (closes ? 1.5 : std::min(_tries[target.path], 3)) + _random.between(0, 2.5);
        if (!best || weariness < lowest)
            std::tie(best, lowest) = std::pair(&target, weariness);
    }
    ++_tries[best->path];
    note(best->path);
    _game.player.tapAt(best->position);
}

void Monkey::tapBuilding() {
    std::vector<Point> inSight;
    for (const auto& [id, building] : BASE::_buildingsMain)
        if (const Point middle = GMainDisplay::mapToStage(building->footprintCentre());
            isOnScreen(middle) && isBare(middle))
            inSight.push_back(middle);
    note("a building");
    _game.player.tapAt(inSight.empty() ? anywhere() : inSight[_random.below(static_cast<int>(inSight.size()))]);
}

void Monkey::typeSomething() {
    constexpr const char* words[] = {"Ann", "7", "99999999999", "-1", " ", "<b>#v1#", "坦克", "🎖", "' OR %s", "Fox"};
    const char* word = words[_random.below(std::size(words))];
    note(std::string("types ") + word);
    _game.player.press(Key::Tab);
    _game.player.type(word);
}

Point Monkey::anywhere() {
    return {_random.between(0, Device::screenSize().width), _random.between(0, Device::screenSize().height)};
}

void Monkey::note(std::string deed) {
    constexpr std::size_t remembered = 8;
    if (std::getenv("TRAIL"))
        std::fprintf(stderr, "%s\n", deed.c_str());
    _trail.push_back(std::move(deed));
    if (_trail.size() > remembered)
        _trail.pop_front();
}

std::string Monkey::trail() const {
    return join({_trail.begin(), _trail.end()}, "\n");
}

bool hasGameEnded(harness::Player& player) {
    return Device::exitCode() || SessionExchanges::hasGivenUp() || player.sees("alertWindow");
}

int settingOr(const char* variable, int usual) {
    const char* text = std::getenv(variable);
    return static_cast<int>(parseInteger(text ? text : "").value_or(usual));
}
