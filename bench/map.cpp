// A base of 250 buildings while the player pans over it, beside the bare SDL calls that draw the same pixels.

#include "CrowdedMap.h"
#include "Stopwatch.h"
#include "core/global/Fights.h"
#include "core/global/Modes.h"
#include "display/GMapSprite.h"
#include "display/MapDrawingOrder.h"
#include "game/hud/MainUIs.h"
#include "game/hud/MainUiAdapt.h"
#include "platform/runtime/Runtime.h"
#include "platform/scene/Scene.h"
#include "platform/scene/SceneSprite.h"
#include "ui/Layers.h"
#include "ui/samples/Samples.h"

#include <map>

using namespace platform;

namespace {

constexpr Size screen{1280, 720};
constexpr Point middle{screen.width / 2, screen.height / 2};

/// SDL alone, told in advance what is to be seen and where.
class BareSdl {
public:
    // Flattens the visible scene into a list of calls. It is kept apart from draw() so that the
    // walk through the nodes need not be timed.
    void plan(const SceneNode& root) {
        _calls.clear();
        addCallsOf(root);
    }

    void draw() const {
        SDL_SetRenderDrawColor(_renderer, 0, 0, 0, 255);
        SDL_RenderClear(_renderer);
        for (const Call& call : _calls) {
            // Set before each copy, because sprites that share a texture may differ in their
            // blending.
            SDL_SetTextureBlendMode(call.texture, call.blend);
            SDL_RenderCopyExF(_renderer, call.texture, &call.source, &call.place, 0, nullptr, call.flip);
        }
    }

private:
    static constexpr double nudge = 1.0 / 32; ///< the renderer's, for pixels that fall between two of the picture

    struct Call {
        SDL_Texture* texture;
        SDL_Rect source;
        SDL_FRect place;
        SDL_BlendMode blend;
        SDL_RendererFlip flip;
    };

    // A node comes before its children, so that they are painted over it. A hidden node takes its
    // whole subtree with it.
    void addCallsOf(const SceneNode& node) {
        if (!node.visible())
            return;
        if (const auto* sprite = node.component<SceneSprite>(); sprite && sprite->texture())
            addCall(*sprite);
        for (const NodePtr& child : node.children())
            addCallsOf(*child);
    }

    void addCall(const SceneSprite& sprite) {
        const Matrix toScreen = sprite.node().toWorld().onWholePixels();
        Rect place = toScreen.apply(sprite.bounds());
        // Only a picture of whole width is moved to whole pixels: x = 10.4 becomes 10, and 10.5
        // becomes 11. After the nudge below, 10 is drawn at 9.96875.
        if (place.width == std::round(place.width))
            place = {std::floor(place.x + 0.5), std::floor(place.y + 0.5), place.width, place.height};
        if (!place.intersects({0, 0, screen.width, screen.height}))
            return;
        place = place.moved({-nudge, -nudge});
        const Rect& region = sprite.texture()->region();
        _calls.push_back({textureOf(sprite.texture()->image()),
                          {int(region.x), int(region.y), int(region.width), int(region.height)},
                          {float(place.x), float(place.y), float(place.width), float(place.height)},
                          sprite.blendMode() == BlendMode::Opaque ? SDL_BLENDMODE_NONE : _premultiplied,
                          toScreen.a < 0 ? SDL_FLIP_HORIZONTAL : SDL_FLIP_NONE});
    }

    // Makes one texture for each image, at its first use. The image's address is the key, so an
    // image must stay alive and unchanged while this object is in use; later changes to its pixels
    // would not reach the texture.
    SDL_Texture* textureOf(const Image& image) {
        SDL_Texture*& texture = _textures[&image];
        if (!texture) {
            texture = SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, image.width(),
                                        image.height());
            SDL_UpdateTexture(texture, nullptr, image.pixels().data(), image.width() * sizeof(Pixel));
        }
        return texture;
    }

    // Needs the open window, so a BareSdl can be made only once the Runtime exists.
    SDL_Renderer* _renderer = sdlRenderer();
    const SDL_BlendMode _premultiplied = premultipliedBlending();
    std::map<const Image*, SDL_Texture*> _textures; ///< they end with the renderer
    std::vector<Call> _calls;
};

// Both images must have the same size, as the index runs over the first one's pixels.
double shareOfDifferentPixels(const Image& one, const Image& other) {
    int different = 0;
    for (std::size_t i = 0; i < one.pixels().size(); ++i)
        different += one.pixels()[i] != other.pixels()[i];
    return double(different) / double(one.pixels().size());
}

/// Our own work is the pointer's event, culling, sorting, updating and batching. The two take turns frame by frame,
/// so that a busy machine slows both alike.
void panning(benchmark::State& state) {
    Stage& stage = Stage::current();
    Renderer& renderer = Renderer::current();
    GLOBAL::pveGround = int(state.range());
    GMapSprite::setNewground({});
    BareSdl bare;
    int frame = 0;
    const auto ownFrame = [&] {
        // The pointer runs in a figure of eight around the middle, once in about 126 frames (2 pi
        // / 0.05), so 250 rounds are nearly two turns. Frame 1 puts it 12 pixels right of the
        // middle and 12 below.
        const double angle = ++frame * 0.05;
        stage.input().move(middle + Point{std::round(250 * std::sin(angle)), std::round(120 * std::sin(2 * angle))});
        GMainDisplay::SpriteCull();
        GMainDisplay::SortDepth();
        Scene::getInstance().update(16ms);
        stage.drawFrame();
    };

    // The button stays down until the end of the benchmark, so that every move in between drags
    // the map.
    stage.input().press(middle);
    ownFrame();
    const ImagePtr ours = renderer.readScreen();
    bare.plan(Scene::getInstance().root());
    bare.draw();
    // Checked before the timing, as the comparison means nothing unless both draw the same. Of
    // 1280 * 720 = 921,600 pixels, 921 may differ.
    if (shareOfDifferentPixels(*renderer.readScreen(), *ours) > 0.001)
        return state.SkipWithError("The map and the bare calls draw different pixels");

    Stopwatch ownWork, wholeFrame, bareFrame;
    for (auto _ : state) {
        // The two watches are nested: "frame" contains "own", and adds presenting and the driver's
        // drawing.
        wholeFrame.measure([&] {
            ownWork.measure(ownFrame);
            finishFrame(renderer);
        });
        // Planned anew from the scene that ownFrame has just left, and outside the watch, so that
        // the bare calls get their positions for free.
        bare.plan(Scene::getInstance().root());
        bareFrame.measure([&] {
            bare.draw();
            finishFrame(renderer);
        });
    }
    // Back to where the button was pressed, so that the drag adds up to nothing before the next
    // ground has its turn.
    stage.input().move(middle);
    stage.input().release(middle);
    ownWork.report(state, "own");
    wholeFrame.report(state, "frame");
    bareFrame.report(state, "bare");
}
BENCHMARK(panning)
    ->ArgName("ground")
    ->DenseRange(GMapSprite::Normal, GMapSprite::Desert)
    ->Iterations(250)
    ->Unit(benchmark::kMillisecond);

void showAllIn(DisplayObject& part) {
    part.setVisible(true);
    if (const auto* group = dynamic_cast<Sprite*>(&part))
        for (const DisplayObjectPtr& child : group->children())
            showAllIn(*child);
}

/// What the HUD adds to a frame in which nothing changes, with every icon showing, and to the second's tick.
void hud(benchmark::State& state) {
    Stage& stage = Stage::current();
    Samples::setStage();
    stage.removeChild(*stage.children().front()); // the samples' backdrop
    GLOBAL::_mode = Mode::Build;
    MainUIs::Setup();
    MainUIs::Update();
    Clock::advance(2s);

    Stopwatch with, without, update;
    for (auto _ : state) {
        update.measure(MainUIs::Update);
        // Repeated after every Update, so that an icon hidden by it is still drawn.
        showAllIn(*MainUIs::_asset);
        // The same scene is drawn with the HUD's layer and without it, and the difference is the
        // HUD's cost: 3.0 ms against 2.2 make 0.8. finishFrame stays outside the watch, but
        // completes one drawing before the next is timed.
        for (Stopwatch* watch : {&with, &without}) {
            GLOBAL::_layerUI->setVisible(watch == &with);
            watch->measure([&] { stage.drawFrame(); });
            finishFrame(Renderer::current());
        }
    }
    with.report(state, "with");
    without.report(state, "without");
    update.report(state, "update");
}
BENCHMARK(hud)->Iterations(250)->Unit(benchmark::kMillisecond);

} // namespace

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    Runtime runtime({.title = "Benchmark", .size = screen});
    // One window and one map serve all the benchmarks, which reach them through Stage::current()
    // and Renderer::current(), so both must stand before the first one runs.
    setUpCrowdedMap(runtime.stage(), screen);
    benchmark::RunSpecifiedBenchmarks();
}
