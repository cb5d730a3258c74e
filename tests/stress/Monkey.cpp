#include "stress/Monkey.h"

#include "battle/attacks/ATTACK.h"
#include "buildings/BuildingBase.h"
#include "buildings/MoveBar.h"
#include "core/GLOBAL.h"
#include "dispatch/SessionExchanges.h"
#include "display/GMainDisplay.h"
#include "platform/device/Device.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/scene/Scene.h"
#include "platform/scene/SceneSprite.h"
#include "ui/WindowManager.h"
#include "ui/controls/Scroller.h"

#include <ranges>
#include <regex>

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
        if (!child->visible())
            continue;
        const std::string below = child->name().empty() ? path : path + "." + child->name();
        visit(*child, below);
        if (auto* inner = dynamic_cast<Sprite*>(child.get()))
            visitShowing(*inner, below, visit);
    }
}

/// Where a finger meets the first picture that shows in it.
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

/// Buildings, heaps and units, and the arrows and buttons around what is being placed.
std::vector<Monkey::Target> thingsOnMap() {
    std::vector<Monkey::Target> things;
    if (!GMainDisplay::GROUND_ || !Scene::instance().root().mouseChildren())
        return things;
    for (const NodePtr& layer : GMainDisplay::GROUND_->children()) {
        const auto& children = layer->children();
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

const Monkey::Deed Monkey::deeds[] = {
    {72, &Monkey::tapSomething}, {5, &Monkey::tapAnywhere},     {4, &Monkey::holdSomething},
    {6, &Monkey::dragSomething}, {5, &Monkey::leafThroughList}, {1, &Monkey::spanBox},
    {4, &Monkey::typeSomething}, {1, &Monkey::goBack},          {2, &Monkey::doNothing},
};

void Monkey::act() {
    int whim = _random.below(100);
    const Deed* deed = deeds;
    while (whim >= deed->weight)
        whim -= deed++->weight;
    const Act duty = dutyOfMoment();
    (this->*(duty && _random.below(4) > 0 ? duty : deed->of))();
    _game.player.wait(fromSeconds(_random.between(0, 0.7)));

    for (const WindowManager::Name name : WindowManager::getInstance().names())
        if (WindowManager::getInstance().getWindowLabel(name))
            _memory.windows.emplace(name);
}

/// Chance alone would hardly ever place a building, or stay for a battle.
Monkey::Act Monkey::dutyOfMoment() {
    return GLOBAL::_newBuilding        ? &Monkey::placeBuilding
           : ATTACK::isBeingPrepared() ? &Monkey::landTroops
           : ATTACK::isRunning()       ? &Monkey::doNothing
                                       : nullptr;
}

bool Monkey::hasWayOn() {
    return isBare(Point{Device::screenSize().width, Device::screenSize().height} * 0.5) || !targets().empty();
}

/// Whether a finger gets through to the map there.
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
    std::ranges::copy_if(thingsOnMap(), std::back_inserter(found),
                         [this](const Target& thing) { return isBare(thing.position); });
    return found;
}

bool Monkey::tap(const std::string& name) {
    for (const Target& target : targets()) {
        if (target.path != name && !target.path.ends_with("." + name))
            continue;
        note(target.path);
        _game.player.tapAt(target.position);
        return true;
    }
    return false;
}

void Monkey::tapSomething() {
    // Of many things of one kind, such as walls or the cards of a list, any will do.
    std::map<std::string, std::vector<Point>> choice;
    for (const Target& target : targets())
        choice[std::regex_replace(target.path, std::regex("card\\d+"), "card")].push_back(target.position);
    if (choice.empty())
        return;
    const auto habit = [this](const std::string& path) { return std::log2(1 + _memory.tries[path]); };
    const double least = habit(*std::ranges::min_element(std::views::keys(choice), {}, habit));
    // A close button is tried last, so that a window is seen before it is left; the sooner, the better it is known.
    const auto weariness = [&](const std::string& path) {
        const bool closes = contains(toLower(path.substr(path.rfind('.') + 1)), "close") || path.ends_with("exit_bt") ||
                            path.ends_with("returnBtn");
        const bool wasInVain = closes && !_trail.empty() && _trail.back() == path;
        return (wasInVain ? 3 : closes ? 1.5 - least : std::min(habit(path) - least, 3.0)) + _random.between(0, 2.5);
    };
    std::map<double, std::string> ranking;
    for (const std::string& path : std::views::keys(choice))
        ranking.emplace(weariness(path), path);
    const std::string& best = ranking.begin()->second;
    ++_memory.tries[best];
    note(best);
    const Weak<DisplayObject> focus = _game.player.input().focus();
    _game.player.tapAt(choice[best][_random.below(static_cast<int>(choice[best].size()))]);
    if (_game.player.input().wantsText() && focus != _game.player.input().focus())
        typeSomething();
}

void Monkey::tapAnywhere() {
    note("a tap anywhere");
    _game.player.tapAt(anywhere());
}

/// Many buttons count on while they are held.
void Monkey::holdSomething() {
    press("a long press", somewhere());
}

void Monkey::press(std::string deed, Point position) {
    note(std::move(deed));
    _game.player.input().move(position);
    _game.player.input().press(position);
    _game.player.wait(fromSeconds(_random.between(0.5, 3)));
    _game.player.input().release(position);
}

void Monkey::dragSomething() {
    note("a drag");
    _game.player.drag(somewhere(), anywhere(), 200ms);
}

/// Several swipes one way, or nobody would see the end of a long list.
void Monkey::leafThroughList() {
    std::vector<Rect> lists;
    visitShowing(_game.player.stage(), "", [&](DisplayObject& object, const std::string&) {
        if (dynamic_cast<Scroller*>(&object))
            lists.push_back(object.boundsIn(_game.player.stage()));
    });
    if (lists.empty())
        return;
    note("swipes");
    const Rect& list = lists[_random.below(static_cast<int>(lists.size()))];
    const Point way = Point{list.width, list.height} * (_random.below(4) == 0 ? 0.4 : -0.4);
    for (int swipes = _random.below(6); swipes >= 0; --swipes) {
        _game.player.drag(list.center() - way, list.center() + way, 200ms);
        _game.player.wait(600ms);
    }
}

/// It is taken elsewhere until it fits.
void Monkey::placeBuilding() {
    for (int drags = 0; drags < 8 && GLOBAL::_newBuilding; ++drags) {
        const MoveBar* bar = GLOBAL::_newBuilding->moveBar();
        if (!bar)
            return;
        note("places a building");
        if (GLOBAL::_newBuilding->canPutDown)
            return _game.player.tapAt(GMainDisplay::mapToStage(bar->okBounds().center()));
        if (const std::optional<Point> middle = middleOf(*GLOBAL::_newBuilding->_mc))
            _game.player.drag(*middle, anywhere());
    }
}

/// Any type, at any place that takes them; now and then they are sent into battle.
void Monkey::landTroops() {
    std::vector<Target> cards = targets();
    std::erase_if(cards, [](const Target& target) { return !target.path.ends_with(".face"); });
    if (!cards.empty())
        _game.player.tapAt(cards[_random.below(static_cast<int>(cards.size()))].position);
    press("lands troops", anywhere());
    if (_random.below(6) == 0)
        tap("selectMc.attackBtn");
}

/// Two fingers select all units between them.
void Monkey::spanBox() {
    note("two fingers");
    Input& input = _game.player.input();
    for (int finger = 0; finger < 2; ++finger)
        input.press(anywhere(), finger);
    for (int finger = 0; finger < 2; ++finger) {
        input.move(anywhere(), finger);
        _game.player.waitFrames();
    }
    for (int finger = 0; finger < 2; ++finger)
        input.release(anywhere(), finger);
}

void Monkey::typeSomething() {
    constexpr const char* words[] = {"Ann",         "Fox", "Muddy Boots", "7",       "20",   "300",  "9000000007",
                                     "99999999999", "-1",  " ",           "<b>#v1#", "坦克", "🎖", "' OR %s"};
    const char* word = words[_random.below(std::size(words))];
    note(std::string("types ") + word);
    if (!_game.player.input().wantsText())
        _game.player.press(Key::Tab);
    _game.player.type(word);
    if (_random.below(2) == 0)
        _game.player.press(Key::Enter);
}

void Monkey::goBack() {
    note("the back key");
    _game.player.press(Key::Back);
}

void Monkey::doNothing() {
    note("a wait");
    _game.player.wait(fromSeconds(_random.between(2, 12)));
}

Point Monkey::somewhere() {
    const std::vector<Target> choice = targets();
    const bool isAimed = !choice.empty() && _random.below(3) > 0;
    return isAimed ? choice[_random.below(static_cast<int>(choice.size()))].position : anywhere();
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
