// Drawing without OpenGL. SDL's software renderer knows neither multiplied alpha nor most blend modes, so Cairo paints
// the frame and SDL only shows it.

#include "platform/graphics/Backend.h"
#include "platform/graphics/Canvas.h"

#include <SDL.h>

#include <deque>

namespace platform {
namespace {

// An image with the canvas that paints on it. The image has to be declared first, because the
// canvas is made from it.
struct Sheet {
    Sheet(int width, int height) : image(width, height) {
        cairo_set_antialias(canvas.get(), CAIRO_ANTIALIAS_NONE); // or seams would show between tiles
    }

    Image image;
    Canvas canvas{image};
};

class SoftwareBackend final : public Backend {
public:
    SoftwareBackend(SDL_Renderer* renderer, int width, int height)
        : _renderer(renderer, SDL_DestroyRenderer),
          _frame(SDL_CreateTexture(renderer, SDL_PIXELFORMAT_XRGB8888, SDL_TEXTUREACCESS_STREAMING, width, height)) {
        // SDL scales the frame to the window from here on, keeping its proportions, so the sheets
        // stay at the game's size when the window is resized.
        SDL_RenderSetLogicalSize(renderer, width, height);
        SDL_SetTextureScaleMode(_frame, SDL_ScaleModeLinear);
        _sheets.emplace_back(width, height);
    }

    std::string name() const override { return "software"; }

    void clip(const Rect& area) override {
        // Cairo can only narrow a clip by another one. Without the reset, going back to a wider
        // clip would have no effect.
        cairo_reset_clip(canvas().get());
        cairo_rectangle(canvas().get(), area.x, area.y, area.width, area.height);
        cairo_clip(canvas().get());
    }

    void clear(Color color) override { fill(_sheets.back().image.rect(), {}, color, {.blend = BlendMode::Opaque}); }

    void draw(const Image& image, const Rect& source, const Matrix& matrix, const Paint& paint) override {
        canvas().draw(image, source, matrix, paint);
    }

    void fill(const Rect& area, const Matrix& matrix, Color color, const Paint& paint) override {
        canvas().fill(area, matrix, color, paint);
    }

    void pushSheet(int width, int height) override { _sheets.emplace_back(width, height); }

    // Needs a second sheet under the top one and leaves both in place; `popSheet` comes
    // afterwards. The area is both the part to take and the place to put it: `draw` sets the
    // corner of the source at (0, 0), so an area at (10, 20) is moved by (10, 20) to land where it
    // was painted. The clip of the lower canvas still applies.
    void laySheetDown(const Rect& area, const Paint& paint) override {
        Sheet& below = _sheets[_sheets.size() - 2];
        below.canvas.draw(_sheets.back().image, area, Matrix::translation(area.topLeft()), paint);
    }

    void popSheet() override { _sheets.pop_back(); }

    // Reads the top sheet, so a capture has to be read before its sheet is popped.
    void read(Image& image) override { image = _sheets.back().image; }

    void present() override {
        // The screen is the first sheet, whatever lies on top of it. The last argument of the
        // update is the length of a row in bytes.
        const Image& screen = _sheets.front().image;
        SDL_UpdateTexture(_frame, nullptr, screen.pixels().data(), screen.width() * int(sizeof(Pixel)));
        // Blanks the bars beside the picture in a window of other proportions.
        SDL_RenderClear(_renderer.get());
        SDL_RenderCopy(_renderer.get(), _frame, nullptr, nullptr);
        SDL_RenderPresent(_renderer.get());
    }

private:
    Canvas& canvas() { return _sheets.back().canvas; }

    std::unique_ptr<SDL_Renderer, decltype(&SDL_DestroyRenderer)> _renderer;
    SDL_Texture* _frame;       ///< ends with the renderer
    // A deque leaves the other sheets where they are when one is added or removed at the end, so
    // each canvas stays beside its own image.
    std::deque<Sheet> _sheets; ///< the first is the screen
};

} // namespace

// Gives null when SDL has no renderer to offer, and leaves it to the caller to report that.
// Otherwise the backend owns the renderer.
std::unique_ptr<Backend> makeSoftwareBackend(SDL_Window* window, Size size) {
    SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_SOFTWARE);
    if (!renderer)
        return nullptr;
    return std::make_unique<SoftwareBackend>(renderer, int(size.width), int(size.height));
}

} // namespace platform
