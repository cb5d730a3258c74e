/*
 * Works out how far a list of filters spreads and applies them to an image in their order.
 * `std::visit` picks the overload of `reach` or `apply` that fits each filter. Blur and glow share
 * one box blur over single byte channels, glow running it on a copy of the alpha alone. The summed
 * margin is also handed to each `apply`, as displacement needs it to find the picture's corner.
 */
#include "platform/graphics/Filters.h"

#include "platform/foundation/Numbers.h"

#include <algorithm>

namespace platform {
namespace {

using Byte = std::uint8_t;

constexpr double widestBlur = 255;
constexpr int mostPasses = 15;

double boxWidth(double blur) {
    return blur > 1 ? std::min(blur, widestBlur) : 1;
}
int passes(int quality) {
    return std::clamp(quality, 0, mostPasses);
}

// Each pass spreads by half a box, rounded up: a blur of 5 in 3 passes reaches 3 × 3 = 9 pixels.
double reach(const BlurFilter& filter) {
    const double width = boxWidth(std::max(filter.blurX, filter.blurY));
    return width > 1 ? std::ceil(width / 2) * passes(filter.quality) : 0;
}
double reach(const GlowFilter& glow) {
    return glow.inner ? 0 : reach(BlurFilter{glow.blurX, glow.blurY, glow.quality});
}
double reach(const ColorMatrix&) {
    return 0;
}
double reach(const DisplacementFilter&) {
    return 0;
}

/// A moving average along `count` bytes that lie `step` apart. The box may end in the middle of a pixel, so that it
/// stays centred and grows evenly; beyond the ends of the line lies 0.
class BoxBlur {
public:
    // A width of 4 gives a radius of 1: three whole pixels weigh 1/4 each, and the two next to
    // them 1/8 each. Weights are parts of `one` and together never exceed it, so a result fits a
    // byte.
    BoxBlur(double width, int count)
        : _count(count), _radius(int((width - 1) / 2)), _wholeWeight(int(one / width)),
          _edgeWeight((one - _wholeWeight * (2 * _radius + 1)) / 2), _padded(count + 2 * (_radius + 1)) {}

    void apply(Byte* line, int step) {
        // The line is overwritten as it is averaged, so the sums read from this copy, whose
        // padding stays 0.
        Byte* const source = _padded.data() + _radius + 1;
        for (int i = 0; i < _count; ++i)
            source[i] = line[i * step];

        int sum = 0;
        for (int i = 0; i <= _radius; ++i)
            sum += source[i];
        for (int i = 0; i < _count; ++i) {
            // `sum` covers the pixels from i - radius to i + radius; the two edges lie just
            // outside it.
            const int entering = source[i + _radius + 1];
            const int edges = source[i - _radius - 1] + entering;
            line[i * step] = Byte((sum * _wholeWeight + edges * _edgeWeight + one / 2) / one);
            sum += entering - source[i - _radius];
        }
    }

private:
    static constexpr int one = 1 << 20;
    int _count;
    int _radius;
    int _wholeWeight;
    int _edgeWeight;
    std::vector<Byte> _padded;
};

/// One channel of an image: a byte for each pixel, `step` bytes apart.
struct Channel {
    Byte* first;
    int step;
    int width;
    int height;
};

void blur(const Channel& channel, const BlurFilter& filter, double scale) {
    BoxBlur across(boxWidth(filter.blurX * scale), channel.width);
    BoxBlur down(boxWidth(filter.blurY * scale), channel.height);
    const int rowStep = channel.width * channel.step;
    for (int pass = 0; pass < passes(filter.quality); ++pass) {
        for (int y = 0; y < channel.height; ++y)
            across.apply(channel.first + y * rowStep, channel.step);
        for (int x = 0; x < channel.width; ++x)
            down.apply(channel.first + x * channel.step, rowStep);
    }
}

/// All four channels times `share` / 255, two at a time.
Pixel faded(Pixel pixel, unsigned share) {
    // Two channels share a number, with 8 spare bits above each. Adding 128 and then the high byte
    // rounds the division by 255 without dividing: 200 × 128 is 25600, then 25728, then 25828,
    // whose high byte is 100.
    Pixel even = (pixel & 0xff00ff) * share + 0x800080;
    Pixel odd = (pixel >> 8 & 0xff00ff) * share + 0x800080;
    even += even >> 8 & 0xff00ff;
    odd += odd >> 8 & 0xff00ff;
    return (even >> 8 & 0xff00ff) | (odd & 0xff00ff00);
}

/// What a filter needs to know of the picture besides its pixels.
struct Placement {
    double scale;
    double margin; ///< in pixels of the image
};

void apply(Image& image, const BlurFilter& filter, Placement placement) {
    Byte* const bytes = reinterpret_cast<Byte*>(image.editPixels().data());
    // Colours are multiplied by alpha, so each channel can be averaged by itself.
    for (unsigned channel = 0; channel < sizeof(Pixel); ++channel)
        blur({bytes + channel, sizeof(Pixel), image.width(), image.height()}, filter, placement.scale);
}

void apply(Image& image, const GlowFilter& glow, Placement placement) {
    Pixel* const pixels = image.editPixels().data();
    const int count = image.width() * image.height();
    std::vector<Byte> blurredAlpha(count);
    Byte* const outline = blurredAlpha.data();
    for (int i = 0; i < count; ++i)
        outline[i] = pixels[i] >> 24;
    blur({outline, 1, image.width(), image.height()}, {glow.blurX, glow.blurY, glow.quality}, placement.scale);

    Pixel glowAt[256];
    for (int level = 0; level < 256; ++level) {
        // With a strength of 2, an outer glow is at its fullest from level 128 on; an inner one is
        // strongest where the blurred outline is weakest.
        const double density = (glow.inner ? 255 - level : level) / 255.0 * glow.strength;
        glowAt[level] = toPixel({glow.color.rgb, std::min(density, 1.0) * glow.color.alpha});
    }

    // Outside, the glow fills only what the picture leaves uncovered. Inside, it is cut to the
    // picture's alpha and laid over it, which leaves that alpha as it was, apart from rounding.
    for (int i = 0; i < count; ++i) {
        const Pixel light = glowAt[outline[i]];
        const unsigned alpha = pixels[i] >> 24;
        if (glow.inner)
            pixels[i] = faded(light, alpha) + faded(pixels[i], 255 - (light >> 24));
        else
            pixels[i] += faded(light, 255 - alpha);
    }
}

void apply(Image& image, const ColorMatrix& matrix, Placement) {
    matrix.applyTo(image);
}

void apply(Image& image, const DisplacementFilter& filter, Placement placement) {
    if (!filter.map)
        return;
    const auto onMap = [&](int at) { return wholePartInt(std::floor((at - placement.margin) / placement.scale)); };
    // Pixels are fetched from this copy, as `target` may already have overwritten their places.
    const Image before = image;
    Pixel* target = image.editPixels().data();
    for (int y = 0; y < image.height(); ++y)
        for (int x = 0; x < image.width(); ++x, ++target) {
            const Pixel guide = filter.map->pixel(onMap(x), onMap(y));
            if (guide == 0)
                continue;
            // Red 192 at scale 2 gives 64 / 256 × 2 = 0.5, so a `scaleX` of 10 fetches from 5
            // pixels to the right.
            const double shift = (int(guide >> 16 & 0xff) - 128) / 256.0 * placement.scale;
            *target = before.pixel(wholePartInt(std::round(x + shift * filter.scaleX)),
                                   wholePartInt(std::round(y + shift * filter.scaleY)));
        }
}

} // namespace

double filterMargin(const Filters& filters) {
    // Margins add up because each filter spreads what the one before it has already spread.
    double margin = 0;
    for (const Filter& filter : filters)
        margin += std::visit([](const auto& kind) { return reach(kind); }, filter);
    return margin;
}

void applyFilters(Image& image, const Filters& filters, double scale) {
    if (image.pixels().empty())
        return;
    const Placement placement{scale, filterMargin(filters) * scale};
    for (const Filter& filter : filters)
        std::visit([&](const auto& kind) { apply(image, kind, placement); }, filter);
}

} // namespace platform
