#pragma once

#include "platform/graphics/Image.h"
#include "platform/graphics/Paint.h"

struct SDL_Window;

namespace platform {

/// What puts the renderer's pixels in place: the GPU or, as a last resort, the CPU.
/// It draws on the topmost of a pile of sheets, or on the window while there are none.
class Backend {
public:
    virtual ~Backend() = default;

    virtual std::string name() const = 0;

    /// Whole pixels within the target. To be set anew after each change of the pile.
    virtual void clip(const Rect& area) = 0;
    virtual void clear(Color color) = 0;
    virtual void draw(const Image& image, const Rect& source, const Matrix& matrix, const Paint& paint) = 0;
    virtual void fill(const Rect& area, const Matrix& matrix, Color color, const Paint& paint) = 0;

    /// A new sheet may hold anything.
    virtual void pushSheet(int width, int height) = 0;
    /// Draws `area` of the topmost sheet on what lies under it. Only `popSheet` may follow.
    virtual void laySheetDown(const Rect& area, const Paint& paint) = 0;
    virtual void popSheet() = 0;

    /// Copies the target into an image of its size.
    virtual void read(Image& image) = 0;
    virtual void present() = 0;
};

// Both draw pictures of `size`, which they fit into the window whatever size that has.

/// Null where the window cannot have OpenGL.
std::unique_ptr<Backend> makeGpuBackend(SDL_Window* window, Size size);
/// Null where the window cannot be drawn on at all.
std::unique_ptr<Backend> makeSoftwareBackend(SDL_Window* window, Size size);

} // namespace platform
