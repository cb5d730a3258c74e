/*
 * Fills an image with grey noise by adding up several grids of random slopes. For each octave
 * `paint` builds a grid, samples it at every pixel and adds the value, halved once more each time,
 * to an array of sums. Only when the sums are complete are they turned into pixels. One generator
 * started from `seed` feeds the grids in turn, so the slopes of a later octave depend on how many
 * the earlier ones drew.
 */
#include "platform/graphics/Noise.h"

#include "platform/foundation/Numbers.h"
#include "platform/foundation/Random.h"

#include <algorithm>

namespace platform {
namespace {

// The eighth octave is divided by 128 and shifts a fractal grey by less than one step of 255.
constexpr int mostOctaves = 8;

/// Perlin's noise: a slope of chance at each crossing of a grid, blended in between. The grid wraps round.
class Octave {
public:
    Octave(int columns, int rows, Random& random) : _columns(columns), _rows(rows), _slopes(columns * rows) {
        for (Point& slope : _slopes) {
            const double angle = toRadians(random.between(0, 360));
            slope = {std::cos(angle), std::sin(angle)};
        }
    }

    /// Between -1 and 1, at a place given in widths and heights of the whole grid.
    double at(double across, double down) const {
        // Only the fraction of the place counts, so 1.25 and -0.75 both read 0.25, and offsets of
        // either sign just wrap round.
        const double x = (across - std::floor(across)) * _columns;
        const double y = (down - std::floor(down)) * _rows;
        const int left = wholePartInt(x);
        const int top = wholePartInt(y);
        // The remainder takes the crossing after the last back to the first, while the distance is
        // still measured from where it stands: of 4 columns, column 4 uses the slope of column 0.
        // This closes the seam.
        const auto from = [&](int column, int row) {
            const Point slope = _slopes[row % _rows * _columns + column % _columns];
            return slope.x * (x - column) + slope.y * (y - row);
        };
        return blend(blend(from(left, top), from(left + 1, top), x - left),
                     blend(from(left, top + 1), from(left + 1, top + 1), x - left), y - top);
    }

private:
    // The curve is flat at both ends, so no crease shows where two cells meet. A `t` of 0.25
    // weighs about 0.16.
    static double blend(double from, double to, double t) { return from + (to - from) * t * t * (3 - 2 * t); }

    int _columns;
    int _rows;
    std::vector<Point> _slopes;
};

int cellsAlong(int length, double cell, int octave) {
    // A whole number of cells has to fit, or the edges would not match. A length of 100 with cells
    // of 32 gives 3, then 6 and 12 for the next octaves, never more than one cell per pixel.
    // `clamp` needs a length of at least 1.
    const int largest = std::clamp(wholePartInt(std::round(length / cell)), 1, length);
    return std::min(largest << octave, length);
}

} // namespace

void Noise::paint(Image& image) const {
    const int width = image.width();
    const int height = image.height();
    if (image.pixels().empty())
        return;

    Random random(seed);
    std::vector<double> sums(image.pixels().size());
    for (int index = 0; index < std::min(octaves, mostOctaves); ++index) {
        const Octave octave(cellsAlong(width, cell.width, index), cellsAlong(height, cell.height, index), random);
        // Offsets are in pixels; an octave without one stays where it is.
        const Point offset = index < std::ssize(offsets) ? offsets[index] : Point{};
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x) {
                const double value = octave.at((x + offset.x) / width, (y + offset.y) / height) / (1 << index);
                sums[y * width + x] += kind == Kind::Fractal ? value : std::abs(value);
            }
    }

    std::ranges::transform(sums, image.editPixels().begin(), [this](double sum) {
        // A fractal sum swings around 0, which becomes 127; turbulence starts at black. Several
        // octaves together can pass 1, hence the clamp.
        const double lightness = kind == Kind::Fractal ? (sum + 1) / 2 : sum;
        return 0xff000000 | Pixel(std::clamp(wholePartInt(lightness * 255), 0, 255)) * 0x010101;
    });
}

} // namespace platform
