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
    } else if (whim < 86) {
        note("a tap anywhere");
        player.tapAt(anywhere());
    } else if (whim < 93) {
        dragSomething();
    } else if (whim < 97) {
        typeSomething();
    } else if (whim == 97) {
        note("the back key");
        player.press(Key::Back);
    } else {
        note("a wait");
        player.wait(fromSeconds(_random.between(2, 12)));
    }
    player.wait(fromSeconds(_random.between(0, 0.7)));

    for (const WindowManager::Name name : WindowManager::getInstance().names())
        if (WindowManager::getInstance().getWindowLabel(name))
            _memory.windows.emplace(name);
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
    const std::vector<Target> choice = targets();
    if (choice.empty())
        return;
    const auto habit = [this](const Target& target) { return std::log2(1 + _memory.tries[target.path]); };
    const double least = habit(*std::ranges::min_element(choice, {}, habit));
    // A close button is tried last, so that a window is seen before it is left.
    const auto weariness = [&](const Target& target) {
        const bool closes = contains(toLower(target.path.substr(target.path.rfind('.') + 1)), "close") ||
                            target.path.ends_with("exit_bt");
        return (closes ? 1.5 : std::min(habit(target) - least, 3.0)) + _random.between(0, 2.5);
    };
    const Target* best = nullptr;
    double lowest = 0;
    for (const Target& target : choice)
        if (const double own = weariness(target); !best || own < lowest)
            std::tie(best, lowest) = std::pair(&target, own);
    ++_memory.tries[best->path];
    note(best->path);
    _game.player.tapAt(best->position);
}

/// Wherever it stands: the map is dragged until it is in sight.
void Monkey::tapBuilding() {
    if (BASE::_buildingsMain.empty())
        return;
    const int number = _random.below(static_cast<int>(BASE::_buildingsMain.size()));
    const std::shared_ptr<BuildingBase> building = std::next(BASE::_buildingsMain.begin(), number)->second;
    const auto place = [&] { return GMainDisplay::mapToStage(building->footprintCentre()); };
    const Point middle = Point{Device::screenSize().width, Device::screenSize().height} * 0.5;
    note("a building");
    for (int drags = 0; drags < 6 && !isOnScreen(place()); ++drags) {
        const Point way = middle - place();
        _game.player.drag(middle, middle + way * std::min(1.0, middle.y / std::hypot(way.x, way.y)));
    }
    if (isOnScreen(place()))
        _game.player.tapAt(place());
}

/// Half of them begin on something, which may be a list.
void Monkey::dragSomething() {
    const std::vector<Target> choice = targets();
    const bool isAimed = !choice.empty() && _random.below(2) == 0;
    note("a drag");
    _game.player.drag(isAimed ? choice[_random.below(static_cast<int>(choice.size()))].position : anywhere(),
                      anywhere(), 200ms);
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
