// What comes and goes by itself: pop-ups, waits and tips.

#include "harness/Matchers.h"
#include "net/PendingRequests.h"
#include "platform/scene/Scene.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "platform/storage/TemporaryFolder.h"
#include "session.pb.h"
#include "support/WithServer.h"
#include "ui/Blockers.h"
#include "ui/Layers.h"
#include "ui/OnTheGlass.h"
#include "ui/PopupQueue.h"
#include "ui/TextTipManager.h"
#include "ui/dialogs/PLEASEWAIT.h"

using namespace platform;

namespace {

// Does what the load of a base does to a layer: the old one leaves the display with everything on
// it, and an empty one takes its place. The reference makes the game's own variable point to the
// new layer, which lands above its siblings.
void rebuildLayer(GLOBAL::Layer& layer) {
    layer->removeFromParent();
    GLOBAL::ROOT_->addChild(layer = std::make_shared<Sprite>());
}

class Popups : public OnTheGlass {
protected:
    // Gives the popup a name to find it by and lets its okBtn call Next, so that a tap closes it
    // and brings the one after it.
    static void push(const std::string& name, const PopupOptions& options = {}) {
        const auto popup = Layouts::make("commonAlertPanelLP");
        popup->setName(name);
        popup->get("okBtn").addEventListener(MouseEvent::click, POPUPS::Next);
        POPUPS::Push(popup, options);
    }
};

TEST_F(Popups, ShowOneAtATimeInTheirOrder) {
    push("first");
    push("second", {.group = PopupGroup::Alerts, .layer = GLOBAL::_layerTop.get()});
    EXPECT_EQ(player.centerOf("first"), (Point{480, 320}));
    EXPECT_FALSE(player.sees("second"));
    // The popup that shows is no longer counted, only the one that waits.
    EXPECT_EQ(POPUPS::QueueCount(), 1);

    player.tap("okBtn");
    EXPECT_FALSE(player.sees("first"));
    // The option moves the popup to another layer, but the dimmer stays on the layer of messages.
    EXPECT_EQ(player.get("second").parent(), GLOBAL::_layerTop.get());
    EXPECT_EQ(player.get("popup_bg").parent(), GLOBAL::_layerMessages.get());

    player.tap("okBtn");
    // One Next more than there are popups must do no harm.
    POPUPS::Next();
    EXPECT_TRUE(POPUPS::Done());
    EXPECT_FALSE(player.sees("popup_bg"));
}

TEST_F(Popups, GiftsWaitUntilTheyAreAskedFor) {
    push("gift1", {.group = PopupGroup::Gifts});
    push("gift2", {.group = PopupGroup::Gifts});
    // Next passes over the gifts, and the queue counts as done although two of them wait.
    POPUPS::Next();
    EXPECT_TRUE(POPUPS::Done());

    POPUPS::Show(PopupGroup::Gifts);
    player.tap("gift1.okBtn");
    EXPECT_TRUE(player.sees("gift2"));
}

TEST_F(Popups, NeverLieOnEachOtherNorOutlastASetup) {
    push("first");
    push("gift", {.group = PopupGroup::Gifts});
    // Asked for while another popup shows, the gift is not lost: it comes as soon as that one is
    // closed.
    POPUPS::Show(PopupGroup::Gifts);
    EXPECT_FALSE(player.sees("gift"));
    player.tap("first.okBtn");
    EXPECT_TRUE(player.sees("gift"));

    POPUPS::Setup();
    EXPECT_EQ(GLOBAL::_layerMessages->numChildren(), 0);
}

TEST_F(Popups, ShowTheirPictureInTheMiddleOfItsFrame) {
    const TemporaryFolder game;
    // The flag of 40 by 40 belongs in the middle of the frame, which is the middle of the stage.
    // It covers 460 to 500 across and 300 to 340 down, so the two points checked below lie just
    // inside opposite corners.
    Files::write(game.path() / "assets/popups/flag.png", Image(40, 40, 0x0000ff).encodePng());
    Layouts::add("test.xml", R"(<layouts>
        <symbol name="plain" size="400 400"><plate/><inset name="mcImageFrame" at="c c 200 200"/>
          <group name="mcImage" at="0 0 1 1"/></symbol>
        <symbol name="held" size="400 400"><plate/><inset name="mcImageFrame" at="c c 200 200"/>
          <holder name="mcImage" at="0 0 40 40"/></symbol></layouts>)");
    Folders::setApplication(game.path());
    for (const char* symbol : {"plain", "held"}) {
        POPUPS::Push(Layouts::make(symbol), {.picture = "flag.png"});
        // The picture is read from a file and needs a moment to appear.
        player.wait(150ms);
        EXPECT_EQ(player.colorAt(461, 301), 0x0000ff) << symbol;
        EXPECT_EQ(player.colorAt(498, 338), 0x0000ff) << symbol;
        POPUPS::Next();
    }
}

TEST_F(Popups, GoOnAfterTheLoadOfABaseHasTakenOneAway) {
    push("lost");
    push("waiting");
    rebuildLayer(GLOBAL::_layerMessages);
    // The popup that showed has vanished with its layer and nobody closed it. The queue has to go
    // on to the next all the same.
    POPUPS::Next();
    EXPECT_TRUE(player.sees("waiting"));

    push("forgotten");
    rebuildLayer(GLOBAL::_layerMessages);
    // Setup drops both the popup lost with the layer and the one still queued, so the new one
    // shows at once and nothing waits behind it.
    POPUPS::Setup();
    push("new");
    EXPECT_TRUE(player.sees("new"));
    EXPECT_EQ(POPUPS::QueueCount(), 0);
}

TEST_F(Popups, AMessageToCopyComesSelected) {
    const auto popup = Layouts::make("commonAlertPanelLP");
    // The layout has no field of this name, so its info field is renamed, for the name is what
    // brings the focus.
    popup->get("info").setName("bMessage");
    POPUPS::Push(popup);
    EXPECT_TRUE(player.get<TextField>("bMessage").hasFocus());
}

using Waits = OnTheGlass;

TEST_F(Waits, DoNotCountTheirCallsAndLeaveEachOtherAlone) {
    PLEASEWAIT::Show("Loading");
    // A second Show changes nothing: the panel is not doubled and the text stays "Loading".
    PLEASEWAIT::Show(WaitText::Processing);
    PLEASEWAIT::SmallWaitingShow(PLEASEWAIT::Backdrop::No);
    EXPECT_EQ(GLOBAL::_layerTop->numChildren(), 3);
    PLEASEWAIT::SmallWaitingShow();
    PLEASEWAIT::SmallWaitingShow();
    EXPECT_EQ(textOf("tA"), "Loading");
    EXPECT_EQ(player.centerOf("tA").x, 480);
    EXPECT_FALSE(Scene::getInstance().root().mouseChildren());

    // One Hide ends both calls of Show. The spinner stays, as it has a call of its own to hide it,
    // but it does not block input.
    PLEASEWAIT::Hide();
    EXPECT_FALSE(player.sees("waitPanel"));
    EXPECT_TRUE(player.sees("WAITING_MOVIE"));
    EXPECT_FALSE(GLOBAL::BlockerActive());
    EXPECT_TRUE(Scene::getInstance().root().mouseChildren());

    PLEASEWAIT::SmallWaitingHide();
    EXPECT_EQ(GLOBAL::_layerTop->numChildren(), 0);
}

TEST_F(Waits, ThePanelDrawsAllEightTips) {
    std::set<std::string> tips;
    // The tip is drawn at random, so many rounds are needed to see all eight. The set keeps one of
    // each.
    for (int i = 0; i < 60; ++i) {
        PLEASEWAIT::Show();
        tips.insert(textOf("tA"));
        PLEASEWAIT::Hide();
    }
    EXPECT_THAT(tips, AllOf(SizeIs(8), Not(Contains(""))));
}

TEST_F(Waits, ComeBackOnNewLayersAndLeaveNoBlockerOnTheOld) {
    PLEASEWAIT::Show();
    PLEASEWAIT::SmallWaitingShow();
    // Panel and spinner went with the old layer without being hidden. The next calls must notice
    // that and not take them for still showing.
    rebuildLayer(GLOBAL::_layerTop);
    PLEASEWAIT::Show();
    PLEASEWAIT::SmallWaitingShow();
    EXPECT_TRUE(player.sees("waitPanel") && player.sees("WAITING_MOVIE"));

    rebuildLayer(GLOBAL::_layerTop);
    // Hiding a wait whose layer has gone must still lift the blocker, or the player could tap
    // nothing any more.
    PLEASEWAIT::Hide();
    EXPECT_FALSE(GLOBAL::BlockerActive());
}

using WaitsForTheServer = WithServer;

TEST_F(WaitsForTheServer, EndWithTheirLastRecord) {
    harness::Player eyes;
    Samples::setStage();
    logIn();
    for (const auto& [indicator, artwork] :
         {std::pair{&PLEASEWAIT::spinner, "WAITING_MOVIE"}, std::pair{&PLEASEWAIT::panel, "waitPanel"}}) {
        // The server answers neither by itself.
        for (int i = 0; i < 2; ++i)
            PendingRequests::send<wire::RseDummy>(wire::RceHeartbeat(), {.wait = indicator});
        // One answer for two requests: the other is still open, so the wait has to stay.
        push(wire::RseDummy());
        EXPECT_TRUE(eyes.sees(artwork));

        indicator->hide();
        PendingRequests::send<wire::RseDummy>(wire::RceHeartbeat(), {.wait = indicator});
        EXPECT_TRUE(eyes.sees(artwork)) << "a wait that was hidden by hand has kept the next one away";

        // Nothing answers the open requests, so it is their patience running out that ends the
        // wait.
        wait(PendingRequests::patience + 1s);
        EXPECT_FALSE(eyes.sees(artwork));
    }
}

class Tips : public OnTheGlass {
protected:
    /// When each tip first shows, in quarters of a second.
    std::vector<std::string> watch(int quarters) {
        std::vector<std::string> starts;
        for (int quarter = 0; quarter < quarters; ++quarter, player.wait(250ms))
            for (const DisplayObjectPtr& tip : tips.tipLayer().children())
                if (tip->visible() && tip->name() != "seen") {
                    // The new name marks a tip as counted, so it is not listed again while it
                    // stays on the layer.
                    tip->setName("seen");
                    starts.push_back(static_cast<Sprite&>(*tip).get<TextField>("tipTxt").text() +
                                     std::to_string(quarter));
                }
        return starts;
    }

    TextTipManager& tips = TextTipManager::getInstance();
};

TEST_F(Tips, KeepTheirDistanceAndDropARepeat) {
    for (const char* text : {"A", "A", "B", "", "A"})
        tips.addTip(text);
    // The second "A" repeats the one before it and the empty text is dropped too, while the last
    // "A" follows a "B" and may show. "B3" means first seen after three quarters, at 750 ms.
    EXPECT_THAT(watch(8), ElementsAre("A0", "B3", "A6"));
    // The last "A" came at 1.5 seconds and now it is 2 seconds, too soon for a repeat. Half a
    // second later the same text is accepted again.
    tips.addTip("A");
    EXPECT_THAT(watch(2), IsEmpty());
    tips.addTip("A");
    EXPECT_THAT(watch(1), ElementsAre("A0"));
}

TEST_F(Tips, RiseTakeNoInputAndAreGoneAfterTwoSeconds) {
    tips.addTip("One<br>two");
    const DisplayObject& tip = *tips.tipLayer().children().at(0);
    EXPECT_EQ(player.get("tipBag").height(), player.get("tipTxt").height() + 15);
    EXPECT_NEAR(player.centerOf("tipBag").x, 480, 0.5);
    // The target in the middle of the tip is the stage itself, so a tip never catches a tap meant
    // for what lies beneath.
    EXPECT_EQ(&player.stage().targetAt(player.centerOf("tipBag")), &player.stage());

    // The waits add up to 0, 500, 1500 and 1980 ms. The tip fades in, stands, rises by 100 pixels
    // and fades out, and 60 ms later it has gone.
    const struct {
        Duration wait;
        double y, alpha;
    } moments[] = {{0ms, 175, 0.3}, {500ms, 175, 1}, {1s, 75, 1}, {480ms, 75, 0.3}};
    for (const auto& [wait, y, alpha] : moments) {
        player.wait(wait);
        EXPECT_NEAR(tip.localToGlobal({}).y, y, 1);
        EXPECT_NEAR(tip.alpha(), alpha, 0.02);
    }
    player.wait(60ms);
    EXPECT_EQ(tips.tipLayer().numChildren(), 0);
    // With no tip left the manager must also stop listening, or it would go on working for
    // nothing.
    EXPECT_EQ(tips.listenerCount(), 0);
}

TEST_F(Tips, KillEndsThoseThatWaitToo) {
    tips.addTip("A");
    tips.addTip("B");
    // "A" is showing and "B" still waits its turn. Two seconds of watching would reveal either.
    tips.kill();
    EXPECT_THAT(watch(8), IsEmpty());
}

} // namespace
