#pragma once

#include "platform/display/DisplayObject.h"

#include <cairo.h>

namespace platform {

/// The base of all that is painted with Cairo: shapes, plates, text.
/// It is painted once, at the size at which it shows on the screen, and again only after `repaint`.
class Drawing : public DisplayObject {
protected:
    /// Paints in the object's own coordinates, within `paintedBounds()`. Its origin lies on a whole pixel.
    virtual void paint(cairo_t* cr) const = 0;
    /// Drawings that give the same key, unless it is empty, paint the same and share one picture.
    virtual std::string sharingKey() const { return {}; }
    virtual RasterCache::Savings savings() const { return {}; }
    /// To be called whenever `paint` would paint something new.
    void repaint();

    void drawContent(const Pen& pen) override;

private:
    ImagePtr sharedPicture(const Matrix& toPixels, int width, int height) const;
    ImagePtr newPicture(const Matrix& toPixels, int width, int height) const;

    RasterCache _picture;
};

} // namespace platform
