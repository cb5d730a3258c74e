// Drawing through SDL's OpenGL renderer, in batches of quadrangles.

#include "platform/foundation/Log.h"
#include "platform/graphics/Backend.h"

#include <SDL.h>
#include <malloc.h>

#include <algorithm>
#include <cstring>
#include <stdexcept>
#include <variant>

namespace platform {

using Context = std::shared_ptr<SDL_Renderer>;

/// Pixels in the GPU's memory. They end with their context, even if this object lives on.
class GpuTexture {
public:
    GpuTexture(const Context& context, SDL_TextureAccess access, int width, int height)
        : handle(SDL_CreateTexture(context.get(), SDL_PIXELFORMAT_ARGB8888, access, width, height)), width(width),
          height(height), _context(context) {}
    GpuTexture(const GpuTexture&) = delete;
    ~GpuTexture() {
        if (handle && !isLost())
            SDL_DestroyTexture(handle);
    }

    bool isLost() const { return _context.expired(); }

    SDL_Texture* const handle; ///< null if the GPU refused
    const int width;
    const int height;

private:
    std::weak_ptr<SDL_Renderer> _context;
};

using GpuTexturePtr = std::shared_ptr<GpuTexture>;

namespace {

constexpr int quadsInBatch = 2048;
constexpr std::size_t mostSpareSheets = 6;
/// Now and then even a still picture is drawn again, in case the desktop has lost it.
constexpr int mostFramesSpared = 15;

struct Batch {
    GpuTexturePtr texture; ///< held, because its image may change or go before the batch is drawn
    BlendMode blend = BlendMode::Normal;
    int quads = 0;

    bool operator==(const Batch&) const = default;
};

/// What is to be drawn. A changed image has a new texture, so equal orders give equal pixels.
struct Orders {
    std::vector<std::variant<Rect, Color, Batch>> steps; ///< clip, clear, draw
    std::vector<SDL_Vertex> vertices;                    ///< of all the batches

    void clear() {
        steps.clear();
        vertices.clear();
    }

    bool operator==(const Orders& other) const {
        return steps == other.steps && // and so there are equally many vertices
               (vertices.empty() ||
                std::memcmp(vertices.data(), other.vertices.data(), vertices.size() * sizeof(SDL_Vertex)) == 0);
    }
};

/// SDL's own blend modes expect colours that are not yet multiplied by their alpha.
SDL_BlendMode sdlBlendMode(BlendMode mode) {
    struct Factors {
        SDL_BlendFactor source;
        SDL_BlendFactor target;
    };
    // In the order of `BlendMode`.
    static constexpr Factors table[] = {
        {SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA},
        {SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE},
        {SDL_BLENDFACTOR_DST_COLOR, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA},
        {SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_COLOR},
        {SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA},
        {SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_SRC_ALPHA},
    };
    if (mode == BlendMode::Opaque)
        return SDL_BLENDMODE_NONE;
    const auto [source, target] = table[int(mode)];
    return SDL_ComposeCustomBlendMode(source, target, SDL_BLENDOPERATION_ADD, source, target, SDL_BLENDOPERATION_ADD);
}

SDL_Color sdlColor(Color color) {
    const Pixel pixel = toPixel(color);
    return {Uint8(pixel >> 16), Uint8(pixel >> 8), Uint8(pixel), Uint8(pixel >> 24)};
}

/// SDL drops a whole batch for one corner that lies beside its texture.
float withinTexture(double share) {
    return float(share > 1 ? 1 : share > 0 ? share : 0);
}

/// Mesa's software driver allocates and frees many megabytes for every frame. Given back to the system each time, they
/// cost more than the drawing.
void keepFreedMemory() {
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
    mallopt(M_MMAP_THRESHOLD, 4 << 20);
}

} // namespace

class GpuBackend final : public Backend {
public:
    GpuBackend(SDL_Renderer* renderer, Size size, bool isSeen)
        : _context(renderer, SDL_DestroyRenderer), _size(size), _isSeen(isSeen) {
        SDL_RenderSetLogicalSize(renderer, int(size.width), int(size.height)); // SDL also scales the mouse by it
        for (int quad = 0; quad < quadsInBatch; ++quad)
            for (const int corner : {0, 1, 2, 0, 2, 3})
                _indices.push_back(quad * 4 + corner);
    }

    std::string name() const override {
        SDL_RendererInfo info;
        SDL_GetRendererInfo(sdl(), &info);
        return info.name;
    }

    void clip(const Rect& area) override { _orders.steps.emplace_back(area); }
    void clear(Color color) override { _orders.steps.emplace_back(color); }

    void draw(const Image& image, const Rect& source, const Matrix& matrix, const Paint& paint) override {
        drawTexture(gpuCopyOf(image, paint), source, matrix, paint);
    }

    void fill(const Rect& area, const Matrix& matrix, Color color, const Paint& paint) override {
        joinBatch(nullptr, paint.blend);
        addQuad(area, matrix, {}, sdlColor({color.rgb, color.alpha * paint.alpha}));
    }

    void pushSheet(int width, int height) override {
        _sheets.push_back(takeSheet(width, height));
        aimAt(_sheets.size());
    }

    void laySheetDown(const Rect& area, const Paint& paint) override {
        aimAt(_sheets.size() - 1);
        clip(area);
        drawTexture(_sheets.back(), area, Matrix::translation(area.topLeft()), paint);
    }

    void popSheet() override {
        aimAt(_sheets.size() - 1);
        if (_spareSheets.size() == mostSpareSheets)
            _spareSheets.erase(_spareSheets.begin());
        _spareSheets.push_back(std::move(_sheets.back()));
        _sheets.pop_back();
    }

    void read(Image& image) override {
        flush();
        const SDL_Rect all{0, 0, image.width(), image.height()};
        if (SDL_RenderReadPixels(sdl(), &all, SDL_PIXELFORMAT_ARGB8888, image.editPixels().data(), pitchOf(image)) != 0)
            warn(std::string("cannot read pixels back: ") + SDL_GetError());
    }

    /// A frame that the player sees already is spared: without a GPU it would keep a whole core busy.
    void present() override {
        if (!_isFrameBegun)
            followWindowSize();
        if (_isSeen && !_isFrameBegun && _orders == _onScreen && ++_framesSpared <= mostFramesSpared)
            return _orders.clear();
        carryOut();
        show();
        std::swap(_orders, _onScreen);
        _orders.clear();
        if (std::exchange(_isFrameBegun, false))
            _onScreen.clear(); // these were only the last of its orders
        _framesSpared = 0;
    }

private:
    SDL_Renderer* sdl() const { return _context.get(); }
    static int pitchOf(const Image& image) { return image.width() * int(sizeof(Pixel)); }

    /// In a window of another size the frame is drawn aside and then scaled as one picture, or seams would show in it.
    void followWindowSize() {
        int width = 0;
        int height = 0;
        SDL_GetWindowSize(SDL_RenderGetWindow(sdl()), &width, &height);
        const Size size{double(width), double(height)};
        if (std::exchange(_windowSize, size) == size)
            return;
        _onScreen.clear();
        _frameAside = size == _size ? nullptr : takeSheet(int(_size.width), int(_size.height));
        SDL_SetRenderTarget(sdl(), screen());
    }

    SDL_Texture* screen() const { return _frameAside ? _frameAside->handle : nullptr; }

    void show() {
        if (!_frameAside)
            return SDL_RenderPresent(sdl());
        SDL_SetRenderTarget(sdl(), nullptr);
        SDL_RenderSetClipRect(sdl(), nullptr);
        SDL_SetRenderDrawColor(sdl(), 0, 0, 0, 255);
        SDL_RenderClear(sdl());
        SDL_SetTextureBlendMode(screen(), SDL_BLENDMODE_NONE);
        SDL_SetTextureScaleMode(screen(), SDL_ScaleModeLinear);
        SDL_RenderCopy(sdl(), screen(), nullptr, nullptr);
        SDL_RenderPresent(sdl());
        SDL_SetRenderTarget(sdl(), screen());
    }

    /// SDL changes a texture's smoothing at once, also for what is still queued; so each way has a texture of its own.
    const GpuTexturePtr& gpuCopyOf(const Image& image, const Paint& paint) {
        GpuTexturePtr& copy = image._gpuCopies[paint.smooth];
        if (copy && !copy->isLost())
            return copy;

        copy = std::make_shared<GpuTexture>(_context, SDL_TEXTUREACCESS_STATIC, image.width(), image.height());
        if (!copy->handle) {
            warn(std::string("an image does not fit on the GPU: ") + SDL_GetError());
            return copy;
        }
        SDL_SetTextureScaleMode(copy->handle, paint.smooth ? SDL_ScaleModeLinear : SDL_ScaleModeNearest);
        SDL_UpdateTexture(copy->handle, nullptr, image.pixels().data(), pitchOf(image));
        return copy;
    }

    GpuTexturePtr takeSheet(int width, int height) {
        const auto fits = [=](const GpuTexturePtr& sheet) { return sheet->width == width && sheet->height == height; };
        if (const auto spare = std::ranges::find_if(_spareSheets, fits); spare != _spareSheets.end()) {
            GpuTexturePtr sheet = std::move(*spare);
            _spareSheets.erase(spare);
            return sheet;
        }
        auto sheet = std::make_shared<GpuTexture>(_context, SDL_TEXTUREACCESS_TARGET, width, height);
        if (!sheet->handle)
            throw std::runtime_error(std::string("cannot draw off screen: ") + SDL_GetError());
        return sheet;
    }

    /// Level 0 is the window, 1 the lowest sheet.
    void aimAt(std::size_t level) {
        flush();
        SDL_SetRenderTarget(sdl(), level == 0 ? screen() : _sheets[level - 1]->handle);
        // The window counts its rows from the bottom, a sheet from the top, and SDL turns only a clip that has changed.
        SDL_RenderSetClipRect(sdl(), nullptr);
    }

    void drawTexture(const GpuTexturePtr& texture, const Rect& source, const Matrix& matrix, const Paint& paint) {
        if (!texture->handle)
            return;
        joinBatch(texture, paint.blend);
        const double across = 1.0 / texture->width;
        const double down = 1.0 / texture->height;
        addQuad({0, 0, source.width, source.height}, matrix,
                {source.x * across, source.y * down, source.width * across, source.height * down},
                paint.alpha >= 1 ? SDL_Color{255, 255, 255, 255} : sdlColor({0xffffff, paint.alpha}));
    }

    void joinBatch(const GpuTexturePtr& texture, BlendMode blend) {
        Batch* last = _orders.steps.empty() ? nullptr : std::get_if<Batch>(&_orders.steps.back());
        if (last && last->texture == texture && last->blend == blend && last->quads < quadsInBatch)
            ++last->quads;
        else
            _orders.steps.emplace_back(Batch{texture, blend, 1});
    }

    void addQuad(const Rect& area, const Matrix& matrix, const Rect& onTexture, SDL_Color color) {
        const auto addCorner = [&](double x, double y, double u, double v) {
            const Point corner = matrix.apply(Point{x, y});
            _orders.vertices.push_back(
                {{float(corner.x), float(corner.y)}, color, {withinTexture(u), withinTexture(v)}});
        };
        addCorner(area.x, area.y, onTexture.x, onTexture.y);
        addCorner(area.right(), area.y, onTexture.right(), onTexture.y);
        addCorner(area.right(), area.bottom(), onTexture.right(), onTexture.bottom());
        addCorner(area.x, area.bottom(), onTexture.x, onTexture.bottom());
    }

    /// For what cannot wait until the frame is whole.
    void flush() {
        if (!_isFrameBegun)
            followWindowSize();
        carryOut();
        _orders.clear();
        _isFrameBegun = true;
    }

    void carryOut() {
        const SDL_Vertex* vertices = _orders.vertices.data();
        for (const auto& step : _orders.steps) {
            if (const auto* area = std::get_if<Rect>(&step)) {
                const SDL_Rect pixels{int(area->x), int(area->y), int(area->width), int(area->height)};
                SDL_RenderSetClipRect(sdl(), &pixels);
            } else if (const auto* color = std::get_if<Color>(&step)) {
                const auto [red, green, blue, alpha] = sdlColor(*color);
                SDL_SetRenderDrawColor(sdl(), red, green, blue, alpha);
                SDL_RenderClear(sdl());
            } else {
                const Batch& batch = std::get<Batch>(step);
                drawBatch(batch, vertices);
                vertices += 4 * batch.quads;
            }
        }
    }

    void drawBatch(const Batch& batch, const SDL_Vertex* vertices) {
        SDL_Texture* const texture = batch.texture ? batch.texture->handle : nullptr;
        if (texture)
            SDL_SetTextureBlendMode(texture, sdlBlendMode(batch.blend));
        else
            SDL_SetRenderDrawBlendMode(sdl(), sdlBlendMode(batch.blend));
        SDL_RenderGeometry(sdl(), texture, vertices, 4 * batch.quads, _indices.data(), 6 * batch.quads);
    }

    Context _context;
    Size _size;
    Size _windowSize = _size;
    GpuTexturePtr _frameAside;
    bool _isSeen;
    std::vector<GpuTexturePtr> _sheets;
    std::vector<GpuTexturePtr> _spareSheets; ///< the one longest unused first

    Orders _orders;   ///< not yet given to SDL
    Orders _onScreen; ///< those of the frame that shows, if it was given to SDL in one piece
    bool _isFrameBegun = false;
    int _framesSpared = 0;
    std::vector<int> _indices;
};

std::unique_ptr<Backend> makeGpuBackend(SDL_Window* window, Size size) {
    keepFreedMemory();
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    const bool isSeen = !(SDL_GetWindowFlags(window) & SDL_WINDOW_HIDDEN);
    const Uint32 flags = SDL_RENDERER_TARGETTEXTURE | (isSeen ? SDL_RENDERER_PRESENTVSYNC : 0);
    for (int driver = 0; driver < SDL_GetNumRenderDrivers(); ++driver) {
        SDL_RendererInfo info;
        if (SDL_GetRenderDriverInfo(driver, &info) != 0 || !std::string_view(info.name).starts_with("opengl"))
            continue;
        if (SDL_Renderer* renderer = SDL_CreateRenderer(window, driver, flags))
            return std::make_unique<GpuBackend>(renderer, size, isSeen);
    }
    return nullptr;
}

} // namespace platform
