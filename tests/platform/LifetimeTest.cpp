// What the platform must survive when game code ends things at the worst moment.

#include "harness/Player.h"
#include "platform/layout/Controls.h"
#include "platform/layout/Layouts.h"
#include "platform/network/Http.h"
#include "platform/time/Tween.h"

using namespace platform;

namespace {

constexpr EventType<> knock{"knock"};

/// Stands for a window that a callback has captured, and that tidies up when the callback goes.
std::shared_ptr<void> whenReleased(std::function<void()> destructor) {
    // A shared pointer runs its deleter even when it holds null, and just once, when the last copy
    // goes. Copying the callback therefore does not set it off early.
    return {nullptr, [destructor](void*) { destructor(); }};
}

} // namespace

TEST(Lifetime, WhatAListenerHeldMayChangeTheListenersAsItGoes) {
    EventDispatcher door;
    Tracked leaving, staying, late;
    std::string heard;
    // Runs while the owner's listeners are being removed and enters the same list again, once to
    // remove and once to add.
    door.addEventListener(knock, &leaving, [held = whenReleased([&] {
                                                door.removeEventListeners(&leaving);
                                                door.addEventListener(knock, &late, [&] { heard += "late"; });
                                            })] {});
    door.addEventListener(knock, &staying, [&] { heard += "staying "; });
    // Gives the owner a second listener, so that the removal has more than one to deal with.
    door.addEventListener(knock, &leaving, [] {});

    door.removeEventListeners(&leaving);
    door.dispatchEvent(knock);

    EXPECT_EQ(heard, "staying late");
}

TEST(Lifetime, WhatATweenHeldMayCancelOthersAsItGoes) {
    Tracked window;
    // This tween and the last one let go of something that cancels or starts tweens while finished
    // ones are being cleared away.
    Tween::to(Owner::none(), 0.1s).onComplete([held = whenReleased([&] { Tween::cancelAll(&window); })] {});
    Tween::to(Owner::none(), 0.1s);
    // Lasts 9 s, so after one second it can have stopped only by being cancelled.
    const Tween slide = Tween::to(&window, 9s);
    Tween::to(Owner::none(), 0.1s).onComplete([held = whenReleased([] { Tween::to(Owner::none(), 1s); })] {});

    Clock::advance(1s);

    EXPECT_FALSE(slide.isRunning());
}

TEST(Lifetime, WhatARequestHeldMaySendAnotherAsItGoes) {
    int answers = 0;
    const auto askAgain = [&] { Http::get("missing", Owner::none(), [&](const Http::Result&) { ++answers; }); };
    for (int request = 0; request < 4; ++request)
        Http::get("missing", Owner::none(), [held = whenReleased(askAgain)](const Http::Result&) {});

    Clock::advance(1s);

    // The first four callbacks count nothing. As each is released it sends a follow-up, and those
    // four are answered within the same second.
    EXPECT_EQ(answers, 4);
}

TEST(Lifetime, AChildThatMovesMayEndItsNewParentOnTheWay) {
    harness::Player player;
    const auto item = std::make_shared<Sprite>();
    player.stage().add<Sprite>().addChild(item);
    Sprite& bag = player.stage().add<Sprite>();
    // Runs inside addChild(), after the item has left its old parent. Nothing in the test holds
    // the bag, so its reference must not be used after that call; the item survives through the
    // pointer above.
    item->addEventListener(DisplayObject::removedFromStage, [&] { bag.removeFromParent(); });

    bag.addChild(item);

    EXPECT_EQ(item->parent(), nullptr);
}

TEST(Lifetime, ControlsThatWereEmptiedStillTakeOrders) {
    Layouts::add("trial.xml", "<layouts><symbol name='trial'><bar name='bar'/><tab name='tab'/></symbol></layouts>");
    const auto window = Layouts::make("trial");
    Bar& bar = window->get<Bar>("bar");
    Tab& tab = window->get<Tab>("tab");
    // Takes away the parts that show value and choice, so both must be kept in the control itself.
    bar.removeChildren();
    tab.removeChildren();

    bar.setValue(0.5);
    tab.setChosen(true);

    EXPECT_EQ(bar.value(), 0.5);
    EXPECT_TRUE(tab.isChosen());
}
