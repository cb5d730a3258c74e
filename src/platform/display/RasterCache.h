#pragma once

#include "platform/graphics/Image.h"
#include "platform/graphics/Renderer.h"

#include <functional>

namespace platform {

/// How the display list is being drawn at one of its objects.
struct Pen {
    Matrix matrix; ///< from the object's coordinates to pixels
    Paint paint;
    bool isStill = false; ///< for a picture that stays: no short cuts for what is in motion
};

/// Keeps something that is costly to paint as a picture of exactly the size at which it shows.
/// While that size changes from frame to frame the old picture is stretched; it is painted anew once it rests.
class RasterCache {
public:
    using Rasterise = std::function<ImagePtr(const Matrix& toPixels, int width, int height)>;

    /// `area` is what the picture must cover, in the object's coordinates.
    void draw(const Pen& pen, const Rect& area, const Rasterise& rasterise);
    void clear() { _image = nullptr; }

private:
    bool isGoodFor(Point scale, const Pen& pen) const;

    ImagePtr _image;
    Point _scale;  ///< pixels of the image for one unit of the object
    Point _origin; ///< the image's upper left corner, in pixels from the object's origin
    Point _scaleLastFrame;
};

} // namespace platform
