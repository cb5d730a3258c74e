#pragma once

#include "platform/display/DisplayObject.h"

namespace platform {

/// Shows an image, one unit for each of its pixels, with its upper left corner at the origin.
class Bitmap : public DisplayObject {
public:
    explicit Bitmap(ImagePtr image = nullptr) : _image(std::move(image)) {}

    const ImagePtr& image() const { return _image; }
    /// Also to be called after painting on the image that it shows.
    void setImage(ImagePtr image) {
        _image = std::move(image);
        changed();
    }

    Rect bounds() const override { return _image ? _image->rect() : Rect{}; }

protected:
    void drawContent(const Pen& pen) override {
        if (_image)
            Renderer::current().draw(*_image, _image->rect(), pen.matrix, pen.paint);
    }

private:
    ImagePtr _image;
};

} // namespace platform
