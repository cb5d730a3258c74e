/*
 * Builds small scenes and checks them by their drawn pixels, by the order in which nodes hear a
 * press, and by their state after the clock moves. The fixture starts a scene on a stage, and its
 * sprites take their textures from one generated sheet. A test then draws a frame offscreen and
 * measures the rectangle that a colour fills. Time passes when a test advances the clock, and the
 * outcome of a start waits for that too. Presses are dispatched by hand, and listening nodes add
 * their names to one shared string.
 */
#include "platform/scene/Scene.h"
#include "platform/display/Stage.h"
#include "platform/graphics/Window.h"
#include "platform/scene/FrameAnimation.h"
#include "platform/scene/MouseComponent.h"
#include "platform/scene/Textures.h"

#include "Pixels.h"

#include <gmock/gmock.h>

using namespace platform;

namespace {

// Green is cut to 3 by 3, so centring it brings in half pixels. Blue is what is left of a 10 by 10
// frame: it sits 1 right of and 6 below that frame's corner. Hole covers columns that the sheet
// leaves unpainted.
constexpr auto description = R"(<TextureAtlas>
    <SubTexture name="red" x="0" y="0" width="4" height="4"/>
    <SubTexture name="green" x="4" y="0" width="3" height="3"/>
    <SubTexture name="blue" x="8" y="0" width="4" height="4" frameX="-1" frameY="-6" frameWidth="10" frameHeight="10"/>
    <SubTexture name="hole" x="12" y="0" width="4" height="4"/>
</TextureAtlas>)";

ImagePtr sheet() {
    auto image = std::make_shared<Image>(16, 4);
    // The shift is x / 4 * 8: column 5 moves 0xff0000 right by 8 bits and becomes green. Painting
    // stops at column 11.
    for (int y = 0; y < 4; ++y)
        for (int x = 0; x < 12; ++x)
            image->setColor(x, y, 0xff0000 >> x / 4 * 8);
    return image;
}

std::string namesIn(const SceneNode& node) {
    std::string names;
    for (const NodePtr& child : node.children())
        names += child->name();
    return names;
}

class SceneOnStage : public testing::Test {
protected:
    // A start reports on the next turn of the clock, so advancing by nothing completes it before
    // the test begins.
    SceneOnStage() {
        scene.start(*stage);
        Clock::advance(0s);
    }

    NodePtr addSprite(SceneNode& parent, const std::string& region, Point position) {
        const NodePtr node = parent.addChild(SceneNode::create());
        node->addComponent<SceneSprite>().setTexture(atlas->texture(region));
        node->setPosition(position);
        return node;
    }

    FrameAnimation& addAnimation() {
        auto& animation = addSprite(root, "", {20, 20})->addComponent<FrameAnimation>();
        animation.setAtlas(atlas);
        animation.setFrames({"red", "green", "blue"});
        // Each frame lasts 200 ms, and a round of three 600 ms.
        animation.setFrameRate(5);
        return animation;
    }

    /// A node that notes its name in `heard` on every press.
    NodePtr addListening(SceneNode& parent, const std::string& name) {
        const NodePtr node = parent.addChild(SceneNode::create(name));
        node->setMouseEnabled(true);
        onPress(*node, [this, name] { heard += name; });
        return node;
    }

    void onPress(SceneNode& node, auto listener) {
        node.addComponent<MouseComponent>().addEventListener(MouseEvent::mouseDown, listener);
    }

    std::string press(EventDispatcher& target) {
        heard.clear();
        target.dispatchEvent(MouseEvent::mouseDown);
        return heard;
    }

    ImagePtr screen() {
        // Drawing first makes every measurement show changes to the tree without a turn of the
        // clock.
        stage->drawFrame();
        return window.renderer().readScreen();
    }

    Rect areaOf(Pixel pixel) { return areaOfColor(*screen(), pixel); }

    // Order matters here: the stage takes its size from the window and root refers into the scene.
    // The window, declared first, is destroyed last.
    Window window{"Test", {60, 40}, Window::Mode::Offscreen};
    std::shared_ptr<Stage> stage = std::make_shared<Stage>(window.size());
    Scene scene;
    SceneNode& root = scene.root();
    AtlasPtr atlas = Textures::createAtlas("sheet", sheet(), description);
    std::string heard;
};

} // namespace

TEST(Scene, StartsOnlyWhereItCanBeDrawn) {
    const auto stage = std::make_shared<Stage>(Size{60, 40});
    Scene scene;
    std::string outcomes;
    scene.addEventListener(Scene::initialised, [&] { outcomes += "initialised "; });
    scene.addEventListener(Scene::failed, [&] { outcomes += "failed "; });

    scene.start(*stage);
    EXPECT_EQ(outcomes, "");
    Clock::advance(0s);
    const Window window("Test", stage->size(), Window::Mode::Offscreen);
    // Only the window is new since the failed start, and the same scene may try again.
    scene.start(*stage);
    Clock::advance(0s);

    EXPECT_EQ(outcomes, "failed initialised ");
}

TEST(Textures, AnIdBelongsToOneUntilItIsDisposed) {
    const TexturePtr first = Textures::create("mark", sheet());
    EXPECT_THROW(Textures::createAtlas("mark", sheet(), description), std::invalid_argument);
    EXPECT_EQ(Textures::texture("mark"), first);

    Textures::dispose("mark");
    Textures::dispose("never made");
    // The count is 0 although `first` still holds the texture: disposing ends the registration,
    // not the object.
    EXPECT_EQ(Textures::count(), 0);
    EXPECT_TRUE(Textures::createAtlas("mark", sheet(), description));
}

TEST(Textures, ABadAtlasLeavesItsIdFree) {
    // The regions reach outside the 16 pixel wide sheet: 14 + 3 is 17, and -1 lies before its left
    // edge.
    for (const char* xml : {"", "<a><SubTexture", R"(<a><SubTexture name="a" x="14" width="3" height="1"/></a>)",
                            R"(<a><SubTexture name="a" x="-1" width="3" height="1"/></a>)"})
        EXPECT_FALSE(Textures::createAtlas("bad", sheet(), xml)) << xml;
    EXPECT_FALSE(Textures::createAtlas("bad", nullptr, description));
    EXPECT_EQ(Textures::count(), 0);
}

TEST(SceneNode, OrdersItsChildren) {
    SceneNode layer;
    const auto add = [&](const char* name, Json depth) {
        const NodePtr node = layer.addChild(SceneNode::create(name));
        node->userData()["depth"] = depth;
        return node;
    };
    // NAN and "deep" are no usable depths and sort between -0.5 and 2, as 0 would. Equal ones keep
    // their present order, so the later sort leaves e before d and c before a.
    const NodePtr a = add("a", 2), b = add("b", -0.5), c = add("c", 2), d = add("d", NAN), e = add("e", "deep");

    layer.sortChildren("depth");
    EXPECT_EQ(namesIn(layer), "bdeac");
    layer.putChildToBack(c);
    layer.swapChildren(d, e);
    EXPECT_EQ(namesIn(layer), "cbeda");
    layer.sortChildren("depth");
    EXPECT_EQ(namesIn(layer), "bedca");

    // Adding b to a takes it out of the layer, so the next two calls find no such child and change
    // nothing. Adding e again moves it to the end.
    a->addChild(b);
    layer.removeChild(b);
    layer.swapChildren(b, c);
    layer.addChild(e);
    EXPECT_EQ(namesIn(layer) + "/" + namesIn(*a), "dcae/b");
    // a already holds b, so this would close a circle.
    EXPECT_THROW(b->addChild(a), std::invalid_argument);
}

TEST(SceneNode, SortsManyEqualChildrenStably) {
    SceneNode layer;
    // Even letter codes get depth 0 and odd ones 1, so b comes before a. A short list could keep
    // its order by luck even in an unstable sort; 26 children make that unlikely.
    for (char name = 'a'; name <= 'z'; ++name)
        layer.addChild(SceneNode::create({name}))->userData()["depth"] = name % 2;
    layer.sortChildren("depth");
    EXPECT_EQ(namesIn(layer), "bdfhjlnprtvxzacegikmoqsuwy");
}

TEST(SceneNode, DisposingEndsWhatWaitedOnAnyOfIt) {
    SceneNode layer;
    const NodePtr unit = layer.addChild(SceneNode::create());
    const NodePtr ring = unit->addChild(SceneNode::create());
    const Weak<SceneSprite> sprite = &ring->addComponent<SceneSprite>();
    Clock::after(1s, ring.get(), [] { FAIL(); });

    // The test still holds `ring`, so it is the disposal of its parent, not destruction, that must
    // cancel the timer and remove the sprite.
    unit->dispose();
    Clock::advance(2s);

    EXPECT_EQ(layer.numChildren(), 0);
    EXPECT_FALSE(ring->parent());
    EXPECT_FALSE(sprite);
}

TEST_F(SceneOnStage, SpritesAreCentredLessTheirPivot) {
    addSprite(root, "red", {10, 10});
    const NodePtr trimmed = addSprite(root, "blue", {30, 20});
    EXPECT_EQ(areaOf(red), (Rect{8, 8, 4, 4}));
    EXPECT_EQ(areaOf(blue), (Rect{26, 21, 4, 4})) << "as in the untrimmed frame, whose corner is at 25, 15";

    trimmed->setScale(-2, 1);
    // Blue spans -4 to 0 across, measured from the frame's centre. Times -2 that is 0 to 8, hence
    // 30 to 38.
    EXPECT_EQ(areaOf(blue), (Rect{30, 21, 8, 4}));
    trimmed->setScale(1, 1);
    trimmed->setRotation(toRadians(90));
    // Down the frame blue spans 1 to 5. A quarter turn makes that -5 to -1 across, hence 25.
    EXPECT_EQ(areaOf(blue), (Rect{25, 16, 4, 4}));
}

TEST_F(SceneOnStage, ChildrenFollowTheirParentsAndAllFollowTheCamera) {
    const NodePtr ground = root.addChild(SceneNode::create());
    ground->setPosition({20, 10});
    ground->setScale(2, 3);
    const NodePtr unit = addSprite(*ground, "red", {5, 2});
    // The unit's centre is at 20 + 5 * 2 = 30 and 10 + 2 * 3 = 16, and its 4 by 4 pixels grow to 8
    // by 12.
    EXPECT_EQ(areaOf(red), (Rect{26, 10, 8, 12}));
    EXPECT_EQ(unit->localToWorld({1, 1}), (Point{32, 19}));
    EXPECT_NEAR(ground->worldToLocal({30, 16}).y, 2, 1e-9);

    scene.camera() = {.center = {30, 16}, .zoom = 2};
    // The camera puts world point 30, 16 in the middle of the stage, at 30, 20, and doubles the
    // size to 16 by 24.
    EXPECT_EQ(areaOf(red), (Rect{22, 8, 16, 24}));
    EXPECT_EQ(scene.stageToWorld({22, 8}), (Point{26, 10}));
}

TEST_F(SceneOnStage, NothingBlursOrTremblesWhileTheGroundGlides) {
    scene.setSmoothing(true);
    const NodePtr ground = root.addChild(SceneNode::create());
    addSprite(*ground, "red", {10.3, 10});
    addSprite(*ground, "green", {20.7, 10});
    for (double x = -3; x < 3; x += 0.1) {
        ground->setPosition({x, x / 2});
        // The distance of 12 fits places rounded within the ground: 10.3 becomes 10 and 20.7
        // becomes 21, so the left edges are 8 and 19.5, which goes up to 20. It must hold at every
        // step of the glide.
        EXPECT_EQ(areaOf(green), (Rect{areaOf(red).x + 12, areaOf(red).y + 1, 3, 3})) << x;
    }
}

TEST_F(SceneOnStage, ASpriteShowsAsLongAsOnePixelOfItIsOnTheStage) {
    addSprite(root, "red", {-1, -1});
    addSprite(root, "green", {63, 20})->setScale(-3, 1);
    EXPECT_EQ(areaOf(red), (Rect{0, 0, 1, 1}));
    // Nine pixels wide around 63, it begins at 58.5, drawn from 59, the last column of the stage.
    EXPECT_EQ(areaOf(green), (Rect{59, 19, 1, 3}));
}

TEST_F(SceneOnStage, AlphaColoursAndOpaqueDrawing) {
    stage->setColor(0x0000ff);
    const NodePtr faded = root.addChild(SceneNode::create());
    faded->setAlpha(0.5);
    const NodePtr tile = addSprite(*faded, "red", {10, 10});
    tile->setAlpha(0.4);
    tile->component<SceneSprite>()->setBlendMode(BlendMode::Opaque);
    addSprite(root, "hole", {20, 10})->component<SceneSprite>()->setBlendMode(BlendMode::Opaque);
    addSprite(root, "red", {30, 10})->component<SceneSprite>()->setColorMatrix(ColorMatrix::multiplying(0.2, 1, 1));
    addSprite(root, "red", {40, 10});

    // The alphas multiply to 0.2, leaving 0x33 of red over 0xcc of the blue stage: Opaque ignores
    // the texture's alpha but not the node's. That is why the hole comes out black.
    EXPECT_EQ(areaOf(0xff3300cc), (Rect{8, 8, 4, 4}));
    EXPECT_EQ(areaOf(0xff000000), (Rect{18, 8, 4, 4}));
    EXPECT_EQ(areaOf(0xff330000), (Rect{28, 8, 4, 4}));
    // A plain sprite drawn last shows that neither blend mode nor colour matrix carries over.
    EXPECT_EQ(areaOf(red), (Rect{38, 8, 4, 4}));
}

TEST_F(SceneOnStage, WorldPositionsAreThoseOfTheLastUpdate) {
    const NodePtr ground = root.addChild(SceneNode::create());
    const NodePtr hidden = addSprite(*ground, "red", {5, 5});
    const NodePtr inactive = addSprite(*ground, "green", {5, 5});
    hidden->setVisible(false);
    hidden->setScale(-1, 1);
    inactive->setActive(false);
    ground->setScale(2, 2);
    EXPECT_EQ(hidden->worldPosition(), Point{});

    // The scene updates after this listener has run, so the same frame already counts the new x: 7
    // + 5 * 2 = 17. An invisible node is updated too, an inactive one is not.
    Clock::events().addEventListener(Clock::frame, ground.get(), [&] { ground->setX(7); });
    Clock::advance(20ms);

    EXPECT_EQ(hidden->worldPosition(), (Point{17, 10}));
    EXPECT_EQ(hidden->worldScale(), (Point{-2, 2}));
    EXPECT_EQ(inactive->worldPosition(), Point{});
    EXPECT_EQ(areaOf(red).united(areaOf(green)), Rect{});
}

TEST_F(SceneOnStage, AnimationsRunByTheClock) {
    FrameAnimation& looping = addAnimation();
    FrameAnimation& once = addAnimation();
    FrameAnimation& stopped = addAnimation();
    once.setRepeating(false);
    stopped.stop();
    stopped.gotoFrame(1);
    // There is no frame 3, so the call is ignored and green stays. Added last, it covers the other
    // two at the same place.
    stopped.gotoFrame(3);

    Clock::advance(450ms);
    EXPECT_EQ(looping.texture(), atlas->texture("blue"));
    // At 650 ms the looping one has wrapped to frame 0, while the other rests on its last.
    Clock::advance(200ms);
    EXPECT_EQ(looping.currentFrame(), 0);
    EXPECT_EQ(once.currentFrame(), 2);
    EXPECT_FALSE(once.isPlaying());
    EXPECT_EQ(areaOf(green), (Rect{19, 19, 3, 3}));
}

TEST_F(SceneOnStage, TimeThatPassesInAPauseIsNotMadeUpFor) {
    FrameAnimation& animation = addAnimation();
    scene.setPaused(true);
    Clock::advance(250ms);
    EXPECT_EQ(animation.node().worldPosition(), (Point{20, 20}));
    EXPECT_EQ(areaOf(red), (Rect{18, 18, 4, 4}));

    scene.setPaused(false);
    scene.setAutoUpdate(false);
    animation.node().setX(0);
    Clock::advance(250ms);
    EXPECT_EQ(animation.node().worldPosition(), (Point{20, 20}));

    scene.setAutoUpdate(true);
    Clock::advance(250ms);
    // Of 750 ms only the last 250 count, which is one step. Counting 500 would give frame 2.
    EXPECT_EQ(animation.currentFrame(), 1);
}

TEST_F(SceneOnStage, LooksTheSameAfterALostContextAndDisposedTextures) {
    addSprite(root, "red", {10, 10});
    addSprite(root, "red", {20, 10})->component<SceneSprite>()->setColorMatrix(ColorMatrix::grey());
    const ImagePtr before = screen();

    window.renderer().loseContext();
    Textures::dispose("sheet");
    // From here the sprites alone keep the textures alive.
    atlas.reset();

    EXPECT_EQ(*screen(), *before);
}

TEST_F(SceneOnStage, InputGoesToChildrenFirstAndTopmostFirst) {
    const NodePtr ground = addListening(root, "g");
    const NodePtr back = addListening(*ground, "b");
    const NodePtr front = addListening(*ground, "f");
    addListening(*back, "1");
    addListening(*front, "2");
    EXPECT_EQ(press(*stage), "2f1bg");

    back->setMouseEnabled(false);
    front->setMouseChildren(false);
    // A node deaf to the mouse still lets its children hear, so 1 remains; setMouseChildren(false)
    // silences 2 but not f.
    EXPECT_EQ(press(*stage), "f1g");
    back->setVisible(false);
    front->setActive(false);
    EXPECT_EQ(press(*stage), "g");

    const auto panel = std::make_shared<Sprite>();
    stage->addChild(panel);
    // The press is aimed at a sprite above the scene, not at the stage, so no node hears it.
    EXPECT_EQ(press(*panel), "");
}

TEST_F(SceneOnStage, AListenerStopsOnlyItsOwnList) {
    const NodePtr building = addListening(*addListening(root, "g"), "b");
    onPress(*building, [](MouseEvent& event) { event.stopImmediatePropagation(); });
    onPress(*building, [this] { heard += "late"; });
    stage->addEventListener(MouseEvent::mouseDown, [this] { heard += "s"; });
    // Stopping cuts off "late" on the same node, yet the parent and the stage's own listener still
    // hear the press.
    EXPECT_EQ(press(*stage), "bgs");
}

TEST_F(SceneOnStage, AListenerSeesTheStageAsTheTarget) {
    const EventDispatcher* target = nullptr;
    onPress(*addListening(root, "g"), [&](MouseEvent& event) { target = event.target(); });
    press(*stage);
    EXPECT_EQ(target, stage.get());
}

TEST_F(SceneOnStage, AListenerMayTearTheSceneDown) {
    // The root keeps this node alive, so the reference is good until the disposal below.
    SceneNode& ground = *addListening(root, "g");
    addListening(ground, "1");
    onPress(*addListening(ground, "2"), [&] { ground.dispose(); });
    // Node 2 is topmost and hears first; 1 and g are gone before their turn.
    EXPECT_EQ(press(*stage), "2");
    EXPECT_EQ(root.numChildren(), 0);
}
