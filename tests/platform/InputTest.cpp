/*
 * Drives a stage with simulated taps, drags, keys and SDL events and checks who hears what. The
 * fixture nests a button in a panel on the stage; a shared list collects event type and listener
 * name in order of arrival, and tests compare it as a whole. Input comes through the player or,
 * for the desktop tests, through SDL's queue, which takes effect when the events are delivered.
 */
#include "harness/Player.h"
#include "platform/device/Device.h"
#include "platform/display/Button.h"
#include "platform/display/Shape.h"
#include "platform/runtime/DesktopEvents.h"
#include "platform/text/TextField.h"

using namespace platform;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The fixture is the owner of the listeners it registers, so they can be removed together. The
// player comes first because the references after it are taken from its stage.
struct PointerAndKeys : testing::Test, Tracked {
    harness::Player player{{400, 200}};
    Stage& stage = player.stage();
    Sprite& panel = addBox<Sprite>(stage, "panel", {0, 0, 200, 200});
    Button& button = addBox<Button>(panel, "button", {50, 50, 100, 100});
    std::vector<std::string> heard;

    template <class T>
    static T& addBox(Sprite& parent, std::string name, Rect rect) {
        T& box = parent.add<T>();
        box.setName(std::move(name));
        // With an alpha of 0 the box can be hit but leaves the picture as it was. The rectangle is
        // drawn into a box that stays at the origin, so the button covers 50 to 150 on the stage
        // too.
        box.template add<Shape>().drawRect(rect, {.fill = Color(0, 0)});
        return box;
    }

    void note(Event& event) {
        // The cast holds because listen() accepts display objects only; do not register this
        // method on another kind of dispatcher.
        heard.push_back(std::string(event.type()) + " " + static_cast<DisplayObject*>(event.currentTarget())->name());
    }

    void listen(DisplayObject& object, std::initializer_list<EventType<MouseEvent>> types,
                ListenerOptions options = {}) {
        for (const auto type : types)
            object.addEventListener(type, this, &PointerAndKeys::note, options);
    }
};

} // namespace

TEST_F(PointerAndKeys, AnEventSinksToItsTargetAndRisesAgain) {
    for (DisplayObject* object : std::initializer_list<DisplayObject*>{&button, &panel, &stage}) {
        // Naming the type twice must not make the listener run twice.
        listen(*object, {MouseEvent::click, MouseEvent::click});
        listen(*object, {MouseEvent::click}, {.phase = Phase::Capture});
    }
    player.tap("button");
    // Down through the capture listeners of stage and panel, once at the target, then up again.
    // The button's own capture listener adds no second entry.
    EXPECT_THAT(heard, ElementsAre("click stage", "click panel", "click button", "click panel", "click stage"));
}

TEST_F(PointerAndKeys, PrioritiesAndStopsDecideWhoHears) {
    listen(stage, {MouseEvent::click});
    listen(button, {MouseEvent::click, MouseEvent::mouseDown});
    // Keeps the click from the stage, while the button's other listener still hears it.
    button.addEventListener(MouseEvent::click, [](Event& event) { event.stopPropagation(); }, {.priority = 1});
    // Stops the button's own listener as well. That one was added earlier, so it takes the higher
    // priority to get ahead of it.
    button.addEventListener(MouseEvent::mouseDown, [](Event& event) { event.stopImmediatePropagation(); },
                            {.priority = 1});
    player.tap("button");
    EXPECT_THAT(heard, ElementsAre("click button"));
}

TEST_F(PointerAndKeys, ListenersThatGoDuringADispatchAreNotCalled) {
    auto other = std::make_unique<Tracked>();
    // Runs before the two listeners added below. It takes one away by method, the other through
    // its owner, and finally the tree that is being dispatched to.
    button.addEventListener(MouseEvent::click, [&] {
        button.removeEventListener(MouseEvent::click, this, &PointerAndKeys::note);
        other.reset();
        panel.removeFromParent(); // nobody else holds it
    });
    listen(button, {MouseEvent::click});
    button.addEventListener(MouseEvent::click, other.get(), [] { FAIL(); });
    const Weak<Button> remembered = &button;

    player.tap("button");

    EXPECT_THAT(heard, IsEmpty());
    // The button is gone by now, so the fixture's references to panel and button must not be used
    // any more.
    EXPECT_FALSE(remembered);
}

TEST_F(PointerAndKeys, InputIsSwitchedOffForAnObjectAndItsChildrenApart) {
    struct Case {
        bool own, children;
        std::string onButton, besideButton;
    };
    // Switching off the children hands their hits to the panel. Switching off the panel itself
    // lets hits beside the button fall through to the stage.
    for (const Case& each : {Case{true, true, "button", "panel"}, Case{false, true, "button", "stage"},
                             Case{true, false, "panel", "panel"}, Case{false, false, "stage", "stage"}}) {
        panel.setMouseEnabled(each.own);
        panel.setMouseChildren(each.children);
        EXPECT_EQ(stage.targetAt({100, 100}).name(), each.onButton);
        EXPECT_EQ(stage.targetAt({10, 10}).name(), each.besideButton);
    }
}

TEST_F(PointerAndKeys, RollingCountsChildrenAsPartOfTheirParent) {
    listen(panel, {MouseEvent::rollOver, MouseEvent::rollOut});
    listen(button, {MouseEvent::rollOver, MouseEvent::rollOut});
    for (const Point point : {Point{10, 10}, {100, 100}, {300, 100}})
        player.input().move(point);
    // Going from panel to button does not count as leaving the panel. On the way out the inner
    // object is told first.
    EXPECT_THAT(heard, ElementsAre("rollOver panel", "rollOver button", "rollOut button", "rollOut panel"));
}

TEST_F(PointerAndKeys, AClickNeedsPressAndReleaseOnAnEnabledButton) {
    listen(button, {MouseEvent::click, MouseEvent::doubleClick});
    // Pressed on the button and released beside it, then the reverse: neither is a click.
    player.drag({100, 100}, {10, 10});
    player.drag({10, 10}, {100, 100});

    player.input().press({100, 100});
    EXPECT_EQ(button.look(), Button::Look::Down);
    // The pointer stays where it is, so the look falls back to Over, and the release that follows
    // brings no click.
    player.input().cancelClick();
    EXPECT_EQ(button.look(), Button::Look::Over);
    player.input().release({100, 100});

    button.setEnabled(false);
    player.tap("button");
    EXPECT_THAT(heard, IsEmpty());

    button.setEnabled(true);
    player.tap("button");
    // Keeps the next tap from pairing with the last one. Of three clicks only the final two make a
    // double click, which is told after the click itself.
    player.wait(1s);
    player.tap("button");
    player.tap("button");
    EXPECT_THAT(heard, ElementsAre("click button", "click button", "click button", "doubleClick button"));
}

TEST_F(PointerAndKeys, ADragStaysWithinItsLimits) {
    panel.setScaleX(2);
    // The negative height lets y run from -30 to 0.
    button.addEventListener(MouseEvent::mouseDown, [&] { button.startDrag(Rect{0, 0, 100, -30}); });
    stage.addEventListener(MouseEvent::mouseUp, [&] { button.stopDrag(); });

    player.drag({200, 100}, {240, 0});
    player.input().move({0, 0});

    // The panel is scaled by 2, so 40 on the stage are 20 for the button; the way up of 100 is
    // held at 30. The last move comes after the release and changes nothing.
    EXPECT_EQ(button.position(), (Point{20, -30}));
}

TEST_F(PointerAndKeys, TheBackKeyLeavesUnlessItIsKeptFromIt) {
    stage.addEventListener(KeyboardEvent::keyDown, this, [](Event& event) { event.preventDefault(); });
    player.press(Key::Back);
    EXPECT_EQ(Device::exitCode(), std::nullopt);

    stage.removeEventListeners(this);
    player.press(Key::Back);
    EXPECT_EQ(Device::exitCode(), 0);
}

TEST_F(PointerAndKeys, TheBackKeyPressesTheForemostButtonThatClosesSomething) {
    button.setCloses(true);
    button.addEventListener(MouseEvent::click, [this] { panel.removeFromParent(); });
    Sprite& dialog = addBox<Sprite>(stage, "dialog", {0, 0, 400, 200});
    Button& cross = addBox<Button>(dialog, "cross", {300, 0, 50, 50});
    cross.setCloses(true);
    stage.addEventListener(KeyboardEvent::keyDown, this, [this](Event& event) {
        event.preventDefault();
        heard.push_back("asked whether to leave");
    });

    // The cross is foremost and gets the press, but nothing listens to it yet.
    player.press(Key::Back);
    EXPECT_TRUE(player.sees("panel")) << "the dialog refuses to close, and covers the other button";
    // The dialog goes on the press already. The rest of that click must not reach the button
    // underneath, which would close the panel with the same key.
    cross.addEventListener(MouseEvent::mouseDown, [&dialog] { dialog.removeFromParent(); });
    dialog.setMouseChildren(false);
    player.press(Key::Back);
    EXPECT_TRUE(player.sees("dialog")) << "it takes no input yet";
    dialog.setMouseChildren(true);
    player.press(Key::Back);
    EXPECT_TRUE(player.sees("panel") && !player.sees("dialog"));
    player.press(Key::Back);
    EXPECT_FALSE(player.sees("panel"));
    // The key presses so far were used up before the stage's listener heard them, even the two
    // that closed nothing.
    EXPECT_THAT(heard, IsEmpty());
    player.press(Key::Back);
    EXPECT_EQ(heard.size(), 1);
}

TEST_F(PointerAndKeys, TheMouseWithTheControlKeySpreadsTwoFingers) {
    std::map<int, Point> fingers;
    for (const auto type : {TouchEvent::touchBegin, TouchEvent::touchMove})
        stage.addEventListener(type, [&](TouchEvent& touch) { fingers[touch.touchPointID] = touch.position; });
    DesktopEvents desktop(stage);
    // Sends one event through SDL's queue and measures the gap between the fingers; at() throws if
    // either finger was not reported.
    const auto spreadAfter = [&](SDL_Event event) {
        SDL_PushEvent(&event);
        desktop.deliver();
        return (fingers.at(0) - fingers.at(1)).length();
    };
    // SDL's mouse events carry no modifier keys, so the key is set in SDL's global state.
    SDL_SetModState(KMOD_LCTRL);

    const double atPress = spreadAfter(
        {.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .state = SDL_PRESSED, .x = 300, .y = 100}});

    // The mouse goes 30 to the right and the gap grows by 60, so the second finger moves as far
    // the other way.
    EXPECT_EQ(spreadAfter({.motion = {.type = SDL_MOUSEMOTION, .x = 330, .y = 100}}), atPress + 60);
}

TEST_F(PointerAndKeys, InAResizedWindowThePictureKeepsItsShapeAndTapsStillLand) {
    button.add<Shape>().drawRect({50, 50, 100, 100}, {.fill = Color(0xff0000)});
    const ImagePtr before = player.picture();
    // SDL numbers windows from 1; this relies on the player's window being the first.
    SDL_Window* window = SDL_GetWindowFromID(1);
    ASSERT_TRUE(window);
    DesktopEvents desktop(stage);
    SDL_SetWindowSize(window, 800, 600);
    desktop.deliver();
    EXPECT_EQ(harness::difference(*before, *player.picture()), 0);

    // Twice as large, with a black band of 100 above and below.
    std::vector<Point> presses;
    button.addEventListener(MouseEvent::mouseDown, [&](MouseEvent& press) { presses.push_back(press.position); });
    // The point maps to 280 / 2 = 140 and (380 - 100) / 2 = 140, which is on the button.
    SDL_Event press{.button = {.type = SDL_MOUSEBUTTONDOWN,
                               .windowID = SDL_GetWindowID(window),
                               .button = SDL_BUTTON_LEFT,
                               .state = SDL_PRESSED,
                               .x = 280,
                               .y = 380}};
    SDL_PushEvent(&press);
    desktop.deliver();
    EXPECT_THAT(presses, ElementsAre(Point{140, 140}));
}

TEST_F(PointerAndKeys, TheKeyboardIsReadyForAFieldThatCodeHasFocused) {
    DesktopEvents desktop(stage);
    // Delivery without a focused field has to leave text input off.
    SDL_Event anything{.type = SDL_USEREVENT};
    SDL_PushEvent(&anything);
    desktop.deliver();
    EXPECT_FALSE(SDL_IsTextInputActive());

    TextField& field = stage.add<TextField>();
    field.setEditing(Editing::Type);
    field.takeFocus();
    // No event is pushed this time; the focus alone must switch text input on.
    desktop.deliver();

    EXPECT_TRUE(SDL_IsTextInputActive()); // or the first letter would be lost
}
