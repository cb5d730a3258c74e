/*
 * Converts between colours and pixels, creates images, guards access to single pixels, and crops
 * or scales by drawing onto a new image. The pixels come from `allPixels`, which may first have to
 * read them from a file. Changes go through `editPixels` because it also drops the GPU's copies,
 * so that the next drawing makes them anew.
 */
#include "platform/graphics/Image.h"

#include "platform/foundation/Numbers.h"
#include "platform/graphics/Canvas.h"

#include <algorithm>
#include <stdexcept>

namespace platform {
namespace {

int checkedSide(int side) {
    if (side > Image::longestSide)
        throw std::length_error("an image cannot have a side of " + std::to_string(side) + " pixels");
    return std::max(side, 0);
}

} // namespace

Pixel toPixel(Color color) {
    const double alpha = color.alpha > 0 ? std::min(color.alpha, 1.0) : 0;
    const auto channel = [alpha](double share) { return Pixel(share * alpha * 255 + 0.5); };
    return channel(1) << 24 | channel(color.red()) << 16 | channel(color.green()) << 8 | channel(color.blue());
}

Color toColor(Pixel pixel) {
    const Pixel alpha = pixel >> 24;
    if (alpha == 0)
        return {0, 0};
    // The cap is for a colour above its alpha: 200 at alpha 100 would come to 510.
    const auto channel = [=](int shift) {
        return std::min(((pixel >> shift & 0xff) * 255 + alpha / 2) / alpha, 255u) << shift;
    };
    return {channel(16) | channel(8) | channel(0), alpha / 255.0};
}

// The pixel count uses the checked members, which must therefore stay declared before `_pixels`.
Image::Image(int width, int height, Color fill)
    : _width(checkedSide(width)), _height(checkedSide(height)), _pixels(std::size_t(_width) * _height) {
    if (const Pixel pixel = toPixel(fill)) // zeros are written several times faster than any other value
        std::ranges::fill(_pixels, pixel);
}

Pixel Image::pixel(int x, int y) const {
    return contains(x, y) ? allPixels()[y * _width + x] : 0;
}

void Image::setColor(int x, int y, Color color) {
    if (contains(x, y))
        editPixels()[y * _width + x] = toPixel(color);
}

std::span<Pixel> Image::editPixels() {
    _gpuCopies = {};
    return allPixels();
}

ImagePtr Image::cropped(const Rect& area) const {
    // The corner is rounded out and then moved to 0, 0: an area from x = -2 leaves two clear
    // columns on the left.
    const Rect whole = area.roundedOut();
    auto part = std::make_shared<Image>(wholePartInt(whole.width), wholePartInt(whole.height));
    Canvas(*part).draw(*this, Matrix::translation({-whole.x, -whole.y}));
    return part;
}

ImagePtr Image::scaled(int width, int height) const {
    // An empty image is not drawn, since its sides are divisors; the result stays transparent.
    auto result = std::make_shared<Image>(width, height);
    if (!rect().isEmpty())
        Canvas(*result).draw(*this, Matrix::scaling(double(width) / _width, double(height) / _height));
    return result;
}

} // namespace platform
