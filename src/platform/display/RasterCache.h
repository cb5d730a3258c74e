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

    /// What of a large picture need not be painted.
    struct Savings {
        /// Between two ends of this width all columns are alike: one is painted, and stretched. 0 if they are not.
        double endWidth = 0;
        /// It is cut into bands, and only those in view are painted and kept.
        bool inBands = false;
    };

    /// `area` is what the picture must cover, in the object's coordinates.
    void draw(const Pen& pen, const Rect& area, const Rasterise& rasterise) { draw(pen, area, rasterise, {}); }
    void draw(const Pen& pen, const Rect& area, const Rasterise& rasterise, Savings savings);
    void clear() { _pieces.clear(); }

private:
    struct Piece {
        Rect place;              ///< in pixels from the object's origin
        double paintedWidth = 0; ///< of its image, which is stretched over the place
        ImagePtr image;          ///< null while it is out of view
    };

    bool isGoodFor(Point scale, const Pen& pen) const;
    void cutUp(const Rect& area, Savings savings);

    std::vector<Piece> _pieces;
    Point _scale; ///< pixels for one unit of the object
    Point _scaleLastFrame;
};

} // namespace platform
