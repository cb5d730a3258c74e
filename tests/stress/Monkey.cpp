/*
 * Plays the game by chance, with the taps, drags and keys of a player. act() draws one deed by
 * weight, unless a building to place or a battle takes precedence, then waits a little and
 * remembers which windows it has met. Most deeds aim at what targetsOnScreen finds, or else at any
 * point of the screen. Two memories steer the choice of taps: the count of tries makes a path less
 * inviting, and the trail of the latest deeds shows when a tap was in vain. Chance comes from
 * _random.
 */
#include "stress/Monkey.h"
#include "base/yard/Placing.h"
#include "battle/attacks/AttackCourse.h"
#include "buildings/BuildingBase.h"
#include "buildings/MoveBar.h"
#include "display/MapCamera.h"
#include "game/session/SessionExchanges.h"
#include "platform/device/Device.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "stress/Targets.h"
#include "ui/WindowManager.h"

#include <ranges>
#include <regex>

using namespace platform;

// The weights have to add up to 100, as act() draws from 0 to 99 and its search has no other end.
const Monkey::Deed Monkey::deeds[] = {
    {71, &Monkey::tapSomething},   {5, &Monkey::tapAnywhere}, {4, &Monkey::holdSomething}, {6, &Monkey::dragSomething},
    {5, &Monkey::leafThroughList}, {1, &Monkey::spanBox},     {4, &Monkey::typeSomething}, {1, &Monkey::goBack},
    {1, &Monkey::lookAway},        {2, &Monkey::doNothing},
};

void Monkey::act() {
    int whim = _random.below(100);
    const Deed* deed = deeds;
    // A whim of 78 passes 71 and leaves 7, passes 5 and leaves 2, and 2 is below 4: a long press.
    while (whim >= deed->weight)
        whim -= deed++->weight;
    // A duty is done three times out of four. The fourth leaves room for any other deed in the
    // midst of it.
    const Act duty = dutyOfMoment();
    (this->*(duty && _random.below(4) > 0 ? duty : deed->of))();
    _game.player.wait(fromSeconds(_random.between(0, 0.7)));

    // Comes after the wait, which gives a window that the deed has opened some time to appear.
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
    return isBare(Point{Device::screenSize().width, Device::screenSize().height} * 0.5) ||
           !targetsOnScreen(_game.player).empty();
}

// Takes a full path or its last parts: "attackBtn" finds "selectMc.attackBtn", but not
// "counterattackBtn". If nothing matches, it neither taps nor notes anything.
bool Monkey::tap(const std::string& name) {
    for (const Target& target : targetsOnScreen(_game.player)) {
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
    Choice choice;
    // "card3" and "card12" both count as "card", so that a list of forty cards is one choice and
    // not forty.
    for (const Target& target : targetsOnScreen(_game.player))
        choice[std::regex_replace(target.path, std::regex("card\\d+"), "card")].push_back(target.position);
    if (choice.empty())
        return;
    const std::string path = mostInviting(choice);
    const Point position = choice[path][_random.below(static_cast<int>(choice[path].size()))];
    ++_memory.tries[path];
    // Not before mostInviting, which has to find the previous deed at the end of the trail.
    note(path);

    // Compared after the tap, so that text is typed only when the focus has moved, and not at each
    // tap while a field keeps it. The reference is weak because the tap may destroy the object.
    const Weak<DisplayObject> focus = _game.player.input().focus();
    _game.player.tapAt(position);
    if (_random.below(12) == 0) // impatient players pay twice, if they can
        _game.player.tapAt(position);
    if (_game.player.input().wantsText() && focus != _game.player.input().focus())
        typeSomething();
}

// The lowest sum of weariness and chance wins. The choice must not be empty, as its least tried
// path is looked up at once.
std::string Monkey::mostInviting(const Choice& choice) {
    constexpr double mostWeary = 3;
    // Grows ever more slowly: 0, 1, 3 and 7 tries give 0, 1, 2 and 3.
    const auto habit = [this](const std::string& path) { return std::log2(1 + _memory.tries[path]); };
    const double least = habit(*std::ranges::min_element(std::views::keys(choice), {}, habit));
    const auto weariness = [&](const std::string& path) {
        const std::string name = toLower(path.substr(path.rfind('.') + 1));
        if (!contains(name, "close") && name != "exit_bt" && name != "returnbtn")
            return std::min(habit(path) - least, mostWeary);
        // A window is seen before it is left; the sooner, the better it is known.
        const bool wasInVain = !_trail.empty() && _trail.back() == path;
        // While something is untried, least is 0 and closing weighs 1.5. Once each path has three
        // tries, least is 2 and it weighs -0.5, less than anything else can.
        return wasInVain ? mostWeary : std::max(1.5 - least, -0.5);
    };
    std::map<double, std::string> ranking;
    // Chance adds up to 2.5, which is less than mostWeary: a path tried seven times, at 3 or more,
    // cannot win against an untried one.
    for (const std::string& path : std::views::keys(choice))
        ranking.emplace(weariness(path) + _random.between(0, 2.5), path);
    return ranking.begin()->second;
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
    const std::vector<Rect> lists = listsOnScreen();
    if (lists.empty())
        return;
    note("swipes");
    const Rect& list = lists[_random.below(static_cast<int>(lists.size()))];
    _game.player.input().move(list.center());
    _game.player.input().turnWheel(_random.between(-5, 5));
    // Three times out of four the finger moves up and to the left, towards the end of the list.
    // The way is diagonal, so it serves lists of either direction. In a list 100 wide and 500 high
    // it goes from (40, 200) beyond the centre to as far before it.
    const Point way = Point{list.width, list.height} * (_random.below(4) == 0 ? 0.4 : -0.4);
    // Counts down to 0 inclusive, so there are one to six swipes.
    for (int swipes = _random.below(6); swipes >= 0; --swipes) {
        _game.player.drag(list.center() - way, list.center() + way, 200ms);
        _game.player.wait(600ms);
    }
}

/// It is taken elsewhere until it fits.
void Monkey::placeBuilding() {
    // Eight drags at most, or a base without room would hold the monkey here. The building is
    // looked up anew each time, since it may be gone after a drag.
    for (int drags = 0; drags < 8 && GLOBAL::_newBuilding; ++drags) {
        const MoveBar* bar = GLOBAL::_newBuilding->moveBar();
        if (!bar)
            return;
        note("places a building");
        // The bar's bounds are in coordinates of the map, while a tap needs those of the stage.
        if (GLOBAL::_newBuilding->canPutDown)
            return _game.player.tapAt(GMainDisplay::mapToStage(bar->okBounds().center()));
        if (const std::optional<Point> middle = middleOf(*GLOBAL::_newBuilding->_mc))
            _game.player.drag(*middle, anywhere());
    }
}

/// Any type, at any place that takes them; now and then they are sent into battle.
void Monkey::landTroops() {
    std::vector<Target> cards = targetsOnScreen(_game.player);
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
    // The frames between the moves let the game see each finger move by itself.
    for (int finger = 0; finger < 2; ++finger) {
        input.move(anywhere(), finger);
        _game.player.waitFrames();
    }
    for (int finger = 0; finger < 2; ++finger)
        input.release(anywhere(), finger);
}

void Monkey::typeSomething() {
    // Among them are numbers beyond 32 bits, a negative one, a blank, markup, characters of three
    // and four bytes in UTF-8, and a quote with a format placeholder.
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

/// To another window of the desktop.
void Monkey::lookAway() {
    note("looks away");
    Device::setActive(false);
    _game.player.wait(fromSeconds(_random.between(1, 60)));
    // Without this, all later deeds would meet an inactive game.
    Device::setActive(true);
}

void Monkey::doNothing() {
    note("a wait");
    _game.player.wait(fromSeconds(_random.between(2, 12)));
}

Point Monkey::somewhere() {
    const std::vector<Target> choice = targetsOnScreen(_game.player);
    // Two times out of three it aims at a target, if there is one.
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
    // Keeps the latest eight deeds, while TRAIL prints each one as it happens.
    if (_trail.size() > remembered)
        _trail.pop_front();
}

std::string Monkey::trail() const {
    return join({_trail.begin(), _trail.end()}, "\n");
}

bool hasGameEnded(harness::Player& player) {
    return Device::exitCode() || CommunicateWatcher::hasGivenUp() || player.sees("alertWindow");
}

// The usual value also stands in for a text that is no integer.
int settingOr(const char* variable, int usual) {
    const char* text = std::getenv(variable);
    return static_cast<int>(parseInteger(text ? text : "").value_or(usual));
}
