// A frame of the map beside the bare SDL calls that draw the same pixels, and the depth sort.

#include "platform/scene/Scene.h"
#include "platform/foundation/Random.h"
#include "platform/graphics/Canvas.h"
#include "platform/graphics/Window.h"
#include "platform/scene/SceneSprite.h"

#include "Stopwatch.h"

#include <SDL.h>

using namespace platform;

namespace {

constexpr Size screen{1280, 720};
constexpr Rect tileRegion{0, 0, 256, 256};
// The four columns between the tile's edge at 256 and this region's at 260 stay unpainted, so
// scaled sampling at the oval's border picks up no tile colour.
constexpr Rect spriteRegion{260, 0, 100, 80};
constexpr double scale = 1.2;
constexpr int groupCount = 200;

/// A chequered tile and a half transparent oval.
ImagePtr paintAtlas() {
    auto image = std::make_shared<Image>(512, 256);
    Canvas canvas(*image);
    canvas.fill(tileRegion, {}, 0x5a7a3a);
    canvas.fill({0, 0, 128, 128}, {}, 0x4a6a30);
    // From here the origin is the region's centre and a unit is half its size, 50 by 40 pixels.
    // The arc of radius 0.95 so becomes an oval with half axes of 47.5 and 38, which stays inside
    // the region.
    cairo_translate(canvas.get(), spriteRegion.center().x, spriteRegion.center().y);
    cairo_scale(canvas.get(), spriteRegion.width / 2, spriteRegion.height / 2);
    cairo_arc(canvas.get(), 0, 0, 0.95, 0, toRadians(360));
    canvas.setColor({0xc08040, 0.8});
    cairo_fill(canvas.get());
    return image;
}

/// 15 opaque tiles, and above them 200 groups of sprites that wander and are sorted by depth.
class Map {
public:
    Map(const ImagePtr& atlas, int spriteCount) {
        const auto tile = std::make_shared<Texture>(atlas, tileRegion);
        // Centres lie 256 apart: tile 7 goes to column 2, row 1, at (640, 384). Scaled to 307.2
        // the tiles overlap, and five by three of them cover the screen. They are opaque because
        // BareSdl draws them without blending too.
        for (int i = 0; i < 15; ++i)
            addSprite(*_ground, tile, {i % 5 * 256 + 128.0, i / 5 * 256 + 128.0}).setBlendMode(BlendMode::Opaque);

        for (int i = 0; i < groupCount; ++i)
            _groups->addChild(SceneNode::create())->setPosition({chance(0, screen.width), chance(0, screen.height)});
        const auto oval = std::make_shared<Texture>(atlas, spriteRegion);
        // Sprites are dealt out in turn: of 300, the first 100 groups get two each and the others
        // one.
        for (int i = 0; i < spriteCount; ++i)
            addSprite(*_groups->children()[i % groupCount], oval, {chance(-40, 40), chance(-40, 40)});
    }

    void wander() {
        for (const NodePtr& group : _groups->children()) {
            group->setPosition(group->position() + Point{chance(-2, 2), chance(-2, 2)});
            // One pixel down counts as much as 1000 to the right: (300, 200) gives 200300. The
            // children are reordered only in draw, so sorting is part of the measured frame.
            group->userData()["depth"] = group->y() * 1000 + group->x();
        }
    }

    void draw(Renderer& renderer) {
        _groups->sortChildren("depth");
        _scene.update(16ms);
        renderer.clear(0x000000);
        _scene.draw(renderer);
    }

    std::vector<SDL_FRect> tilePlaces() const { return placesBelow(*_ground); }
    // Call this after draw: the places then come in sorted order, which half transparent sprites
    // need to blend to the same pixels.
    std::vector<SDL_FRect> spritePlaces() const { return placesBelow(*_groups); }

private:
    double chance(double low, double high) { return std::round(_random.between(low, high)); }

    static SceneSprite& addSprite(SceneNode& parent, const TexturePtr& texture, Point position) {
        const NodePtr node = parent.addChild(SceneNode::create());
        node->setPosition(position);
        node->setScale(scale, scale);
        node->addComponent<SceneSprite>().setTexture(texture);
        return *node->component<SceneSprite>();
    }

    static std::vector<SDL_FRect> placesBelow(const SceneNode& node) {
        // A sprite ends the descent with its own rectangle. A node without one gathers those of
        // its children in their order, and gives an empty list if it has no children.
        if (const auto* sprite = node.component<SceneSprite>()) {
            const float width = sprite->texture()->width() * node.worldScale().x;
            const float height = sprite->texture()->height() * node.worldScale().y;
            // The position is the centre. The corner is then rounded to a whole pixel while the
            // size keeps its fraction: a tile centred at 128 is 307.2 wide, so its left edge of
            // -25.6 becomes floor(-25.1) = -26.
            const Point corner = node.worldPosition() - Point{width, height} * 0.5;
            return {{std::floor(float(corner.x) + 0.5f), std::floor(float(corner.y) + 0.5f), width, height}};
        }
        std::vector<SDL_FRect> places;
        for (const NodePtr& child : node.children())
            std::ranges::copy(placesBelow(*child), std::back_inserter(places));
        return places;
    }

    Random _random{1};
    Scene _scene;
    // Initialisers run in the order of declaration, so _scene must stand above both nodes, and
    // _ground before _groups for the tiles to lie beneath.
    NodePtr _ground = _scene.root().addChild(SceneNode::create());
    NodePtr _groups = _scene.root().addChild(SceneNode::create());
};

/// SDL alone, told in advance where everything goes.
class BareSdl {
public:
    explicit BareSdl(const Image& atlas)
        : _texture(SDL_CreateTexture(sdlRenderer(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, atlas.width(),
                                     atlas.height()),
                   SDL_DestroyTexture) {
        SDL_UpdateTexture(_texture.get(), nullptr, atlas.pixels().data(), atlas.width() * sizeof(Pixel));
    }

    void draw(const std::vector<SDL_FRect>& tiles, const std::vector<SDL_FRect>& sprites) {
        SDL_SetRenderDrawColor(_renderer, 0, 0, 0, 255);
        SDL_RenderClear(_renderer);
        drawAll(tileRegion, tiles, SDL_BLENDMODE_NONE);
        drawAll(spriteRegion, sprites, premultipliedBlending());
    }

private:
    void drawAll(const Rect& region, const std::vector<SDL_FRect>& places, SDL_BlendMode blend) {
        const SDL_Rect source{int(region.x), int(region.y), int(region.width), int(region.height)};
        // Tiles and sprites share one texture, so its blend mode has to be set anew for each
        // batch.
        SDL_SetTextureBlendMode(_texture.get(), blend);
        for (const SDL_FRect& place : places)
            SDL_RenderCopyF(_renderer, _texture.get(), &source, &place);
    }

    SDL_Renderer* _renderer = sdlRenderer();
    std::unique_ptr<SDL_Texture, decltype(&SDL_DestroyTexture)> _texture;
};

/// The two take turns frame by frame, so that a busy machine slows both alike.
void mapFrame(benchmark::State& state) {
    Window window("Benchmark", screen, Window::Mode::Offscreen);
    Renderer& renderer = window.renderer();
    const ImagePtr atlas = paintAtlas();
    Map map(atlas, int(state.range()));
    // Declared after window, so that its texture is destroyed before the window goes.
    BareSdl bare(*atlas);

    map.draw(renderer);
    const ImagePtr ours = renderer.readScreen();
    bare.draw(map.tilePlaces(), map.spritePlaces());
    if (*renderer.readScreen() != *ours)
        return state.SkipWithError("The scene and the bare calls draw different pixels");

    Stopwatch ownWork, wholeFrame, bareFrame;
    for (auto _ : state) {
        map.wander();
        wholeFrame.measure([&] {
            ownWork.measure([&] { map.draw(renderer); });
            finishFrame(renderer);
        });
        // Gathered outside both measurements, so the bare calls are not charged for finding the
        // places.
        const auto tiles = map.tilePlaces();
        const auto sprites = map.spritePlaces();
        bareFrame.measure([&] {
            bare.draw(tiles, sprites);
            finishFrame(renderer);
        });
    }
    ownWork.report(state, "own");
    wholeFrame.report(state, "frame");
    bareFrame.report(state, "bare");
}
BENCHMARK(mapFrame)->Arg(300)->Arg(1000)->Arg(2000)->Iterations(100)->Unit(benchmark::kMillisecond);

/// Between two sorts, one child in twenty passes a few of its neighbours.
void nearlySortedChildren(benchmark::State& state) {
    Random random(1);
    SceneNode layer;
    for (int i = 0; i < state.range(); ++i)
        layer.addChild(SceneNode::create());

    for (auto _ : state) {
        state.PauseTiming();
        // Keys start from each child's present place, so disorder does not build up from round to
        // round. Child 40 may get 36.5 and then pass 37, 38 and 39.
        for (int i = 0; i < layer.numChildren(); ++i)
            layer.children()[i]->userData()["depth"] = i + (random.below(20) == 0 ? random.between(-5, 5) : 0);
        state.ResumeTiming();
        layer.sortChildren("depth");
    }
}
BENCHMARK(nearlySortedChildren)->Arg(1000)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
