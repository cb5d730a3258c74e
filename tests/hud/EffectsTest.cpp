// Captions, presses, ripples, the unit icon and the two debug displays.

#include "battle/army/Academy.h"
#include "battle/rules/UnitTypes.h"
#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitIcon.h"
#include "battle/units/UnitsStats.h"
#include "core/GameSystemData.h"
#include "core/global/Modes.h"
#include "features/defence/FightSayManager.h"
#include "harness/Matchers.h"
#include "launcher/PlatformManager.h"
#include "launcher/edition/DEBUGMESSAGE.h"
#include "platform/layout/Artwork.h"
#include "platform/storage/Folders.h"
#include "server/http/HttpServer.h"
#include "ui/Layers.h"
#include "ui/OnTheGlass.h"
#include "ui/controls/TextFieldScroll.h"
#include "ui/debug/Stats.h"
#include "ui/effects/ButtonEffect.h"
#include "ui/effects/WindyWaterEff.h"

using namespace platform;

namespace {

class Effects : public OnTheGlass {
protected:
    // Places the button where the tests can aim without looking it up: {200, 200} is pressed, and
    // {178, 200} is a point on it whose colour is read.
    DisplayObject& putButton() {
        DisplayObject& button = GLOBAL::_layerUI->addChild(Layouts::make("toolButton"));
        button.setPosition({200, 200});
        return button;
    }

    // A search by name gives one word only, so this goes up to its parent and takes all visible
    // children there, in their order. Empty while no word shows.
    std::vector<Rect> wordsShown() {
        std::vector<Rect> places;
        if (DisplayObject* word = player.find("captionWord"))
            for (const DisplayObjectPtr& each : word->parent()->children())
                if (each->visible())
                    places.push_back(each->boundsIn(player.stage()));
        return places;
    }

    FightSayManager& captions = FightSayManager::getInstance();
};

TEST_F(Effects, ACaptionsWordsComeOneByOneAndAnotherMustWaitForItsEnd) {
    captions.addTip("Final wave ahead", {.unitWidth = 80});
    // Comes while the first is still running and is thrown away, not queued. Had it been kept, a
    // caption would still show at the end.
    captions.addTip("dropped");
    // Looks just before each change. At 390, 590, 790 and 990 ms there are 0, 1, 2 and 3 words, so
    // the first comes at about 400 ms and the others 200 ms apart.
    player.wait(390ms);
    for (const int words : {0, 1, 2, 3}) {
        EXPECT_THAT(wordsShown(), SizeIs(words));
        player.wait(200ms);
    }
    player.savePicture("hud_caption");
    const std::vector<Rect> words = wordsShown();
    EXPECT_LT(words[0].right(), words[1].x);
    // The margin on the left equals the one on the right of the 960 wide screen, give or take 4:
    // the words stand in the middle as a whole.
    EXPECT_NEAR(words[0].x, 960 - words[2].right(), 4);

    // The loop ended at 1190 ms, so this looks at 2390 and the next at 2410. The caption ends
    // between the two.
    player.wait(1200ms);
    EXPECT_TRUE(player.sees("battleCaption"));
    player.wait(20ms);
    EXPECT_FALSE(player.sees("battleCaption"));
}

TEST_F(Effects, ACaptionsPictureSlidesToTheMiddleAndAway) {
    // A small server inside the test hands out the picture and checks which path was asked for. It
    // has to live until the picture is loaded.
    const server::HttpServer web(Listener::anyFreePort, [](const auto& request, auto reply) {
        EXPECT_EQ(request.path, "/assets/fight/victory.png");
        reply.send({.contentType = "image/png", .body = Image(64, 16, 0xff00ff).encodePng()});
    });
    GameSystemData::assetURL = web.address();
    captions.addTip("", {.picture = "victory"});
    player.wait(700ms);
    // The 64 by 16 picture is drawn eight times as large, 512 by 128, and its middle lies at {480,
    // 320}, the middle of the screen.
    EXPECT_EQ(player.get("battleCaption").boundsIn(player.stage()), (Rect{224, 256, 512, 128}));
    EXPECT_EQ(player.colorAt(480, 320), 0xff00ff);
    player.wait(1450ms);
    EXPECT_FALSE(player.sees("battleCaption"));
}

TEST_F(Effects, ACaptionWhosePictureFailsEndsAndLetsTheNextOneShow) {
    // An address on this machine from which no picture is expected, so that loading fails.
    GameSystemData::assetURL = "http://127.0.0.1:1/";
    captions.addTip("Lost", {.picture = "victory"});
    player.wait(100ms);
    // A caption is dropped while another is running. This one can only show if the failed one has
    // really ended, and has not merely stayed invisible.
    captions.addTip("Next");
    player.wait(500ms);
    EXPECT_EQ(textOf("captionWord.tf"), "Next");
}

TEST_F(Effects, APressedButtonShrinksAndBrightensUntilThePointerLeaves) {
    DisplayObject& button = putButton();
    // Taken before the effect is attached, to be compared once it has worn off.
    const std::uint32_t plain = player.colorAt(178, 200);
    ButtonEffect::registEffect(button);
    player.input().move({200, 200});
    // Pressed and not released: the button has to recover because the pointer leaves, not because
    // a finger lifts.
    player.input().press({200, 200});
    player.wait(250ms);
    EXPECT_DOUBLE_EQ(button.scaleX(), 0.9);
    EXPECT_THAT(button.filters(), SizeIs(1));

    player.input().move({400, 400});
    player.wait(250ms);
    EXPECT_DOUBLE_EQ(button.scaleX(), 1);
    EXPECT_THAT(button.filters(), IsEmpty());
    EXPECT_EQ(player.colorAt(178, 200), plain);
}

TEST_F(Effects, APopLeavesTheObjectAsItWas) {
    DisplayObject& figure = putButton();
    // A filter of its own, which the pop must give back and not clear along with what it adds.
    figure.setFilters({GlowFilter{}});
    ButtonEffect::playBigSmallEffect(figure);
    // Catches the pop while the object is large. By 290 ms it has to be over.
    player.wait(90ms);
    EXPECT_GT(figure.scaleX(), 1.2);
    player.wait(200ms);
    EXPECT_DOUBLE_EQ(figure.scaleX(), 1);
    EXPECT_EQ(figure.filters(), Filters{GlowFilter{}});
}

TEST_F(Effects, RipplesDissolveAPictureAndLeaveItWhole) {
    DisplayObject& lock = putButton();
    // With an even pace, half the alpha is gone at half time. It is 0.5 after one second, so the
    // whole takes two, and the look after 2.1 seconds comes when it is done.
    WindyWaterEff ripples(lock, {.ease = Ease::linear()});
    ripples.hide();
    player.wait(1s);
    EXPECT_NEAR(lock.alpha(), 0.5, 0.02);
    // Asserted, since the next line takes the first filter and would reach into an empty list.
    ASSERT_THAT(lock.filters(), SizeIs(2));
    EXPECT_NEAR(std::get<DisplacementFilter>(lock.filters()[0]).scaleX, 20, 1);
    player.wait(1100ms);
    // Even after hiding, the picture is opaque and without filters again; keeping it out of sight
    // is left to the caller.
    EXPECT_EQ(lock.alpha(), 1);
    EXPECT_THAT(lock.filters(), IsEmpty());

    // The object is a temporary and gone at the end of this line, so its transition breaks off at
    // once. The picture must not stay stuck in the half-transparent beginning.
    WindyWaterEff(lock).show();
    EXPECT_EQ(lock.alpha(), 1) << "a transition ends with its object";
}

TEST_F(Effects, AUnitIconShowsTheLatestUnitAndGreysALockedOne) {
    constexpr int rifleman = Units::UNIT_FOOT_RIFLE, gunner = Units::UNIT_FOOT_SAW;
    UnitIcon& icon = GLOBAL::_layerUI->add<UnitIcon>(Size{80, 80});
    // True if the icon holds one child and this is the picture from the unit's file. The single
    // child also proves that the wait sign and any earlier picture are gone. Pixels may differ by
    // the usual tolerance of 2 in a channel.
    const auto shows = [&](int type, const std::string& suffix) {
        const auto file = Folders::readInstalled("assets/units/portrait/960x640/" +
                                                 std::string(Units::dataOf(type)->fileName) + suffix + ".jpg");
        const auto* picture = dynamic_cast<Picture*>(icon.children().back().get());
        return icon.numChildren() == 1 && picture && harness::difference(*picture->image(), *Image::decode(*file)) == 0;
    };
    GLOBAL::_mode = Mode::Build;
    // Unlocks the rifleman. The gunner gets no level, which is why the picture with the suffix is
    // expected for it.
    Academy::_upgrades[rifleman].level = 1;
    icon.Setup(rifleman);
    EXPECT_TRUE(player.sees("waitMc"));
    player.wait(200ms);
    EXPECT_TRUE(shows(rifleman, ""));

    // Both pictures are now being fetched. The gunner's may arrive after the rifleman was asked
    // for and must not take its place.
    icon.Setup(gunner);
    icon.Setup(rifleman);
    player.wait(200ms);
    EXPECT_TRUE(shows(rifleman, "")) << "the picture of the second came late";
    icon.Setup(gunner);
    player.wait(200ms);
    EXPECT_TRUE(shows(gunner, "_locked"));
    icon.clear();
    // The same locked unit, but this kind of portrait pays no heed to the lock.
    icon.Setup(gunner, UnitIcon::Portrait::Plain);
    player.wait(200ms);
    EXPECT_TRUE(shows(gunner, ""));
}

// Says that it is for testing, which is what opens the debug panel; the rest is there because the
// interface asks for it.
struct TestEdition : IPlatform {
    bool isForTesting() const override { return true; }
    std::string platName() const override { return "test"; }
    std::string platCode() const override { return "test"; }
    void login() override {}
    std::string getPlatUserName() const override { return {}; }
    void getDetailItems() override {}
    std::string moneyType() const override { return {}; }
    void buyItem(const std::string&) override {}
    std::string getPlatKefu1() const override { return {}; }
    std::string getPlatKefu2() const override { return {}; }
};

TEST_F(Effects, TheDebugPanelOpensOnlyInATestEditionAndShowsItsLastLine) {
    DEBUGMESSAGE& log = DEBUGMESSAGE::getInstance();
    log.showPanel();
    EXPECT_FALSE(player.sees("DEBUGMESSAGEWINDOW"));
    PlatformManager::setPlatformObj(std::make_unique<TestEdition>());
    log.show("dropped");
    log.showPanel();
    for (int line = 0; line < 40; ++line)
        log.show("line " + std::to_string(line));
    const Point before = player.centerOf("clearBtn");
    // Takes hold of the panel 150 to the left of the button and lets go 100 to the left and 20
    // below, since subtracting -20 adds. The panel, and the button with it, must move by {50, 20}.
    player.drag(before - Point{150, 0}, before - Point{100, -20});
    EXPECT_EQ(player.centerOf("clearBtn"), before + (Point{50, 20}));

    player.stage().add<Stats>();
    player.wait(3s);
    player.savePicture("hud_debug");
    const auto& view = dynamic_cast<TextFieldScroll&>(player.get<Sprite>("DEBUGMESSAGEWINDOW").get("content_tf"));
    const TextField& text = view.textField();
    EXPECT_THAT(text.text(), AllOf(StartsWith("line 0\n"), EndsWith("line 39")));
    // Forty lines are more than fit. The text's lower edge meets that of its frame when it has
    // been scrolled to the end.
    EXPECT_NEAR(text.boundsIn(player.stage()).bottom(), view.boundsIn(player.stage()).bottom(), 1);
    player.tap("clearBtn");
    EXPECT_EQ(text.text(), "");
    player.tap("exit_bt");
    EXPECT_FALSE(player.sees("DEBUGMESSAGEWINDOW"));
}

TEST_F(Effects, TheStatsCountFramesAndTapsChangeTheirRate) {
    player.stage().add<Stats>();
    player.wait(2500ms);
    // One second of frames may count 60 or 61. A frame lasts 1000 / 60 ms, cut to 16.
    EXPECT_THAT(textOf("stats.lines"), ContainsRegex("FPS: 6[01] / 60\nMS: 16\nMEM: [1-9]"));
    // The two taps further down lower the rate by one each and the one near the top raises it
    // again: 60 - 2 + 1 = 59.
    player.tapAt({40, 100});
    player.tapAt({40, 100});
    player.tapAt({40, 10});
    EXPECT_THAT(textOf("stats.lines"), HasSubstr(" / 59\n"));
}

} // namespace
