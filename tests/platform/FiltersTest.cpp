/*
 * Applies filters to tiny images and compares single pixels with values worked out by hand. Most
 * tests use the white square, which covers 10 to 19 in both directions, so a position below 10 or
 * above 19 shows what a filter spreads outwards. Pixels hold alpha in the top byte, and their
 * colours are already multiplied by it.
 */
#include "platform/graphics/Filters.h"
#include "platform/graphics/Canvas.h"

#include <gmock/gmock.h>

using namespace platform;

namespace {

/// A white square of 10 × 10 in the middle of 30 × 30, filtered.
Image square(const Filters& filters, double scale = 1) {
    Image image(30, 30);
    Canvas(image).fill({10, 10, 10, 10}, {}, 0xffffff);
    applyFilters(image, filters, scale);
    return image;
}

// Row 15 runs through the middle of the square, away from its upper and lower edges.
int alphaAt(const Image& image, int x) {
    return image.pixel(x, 15) >> 24;
}

} // namespace

TEST(Filters, ColorMatrices) {
    // Brightness adds 100 for each 1 above 1, so 1.3 adds 30: 0x10 becomes 0x2e and 0xf0 stops at
    // 0xff. At alpha 0.2 an added 100 is stored as 20, or 0x14. Contrast spreads around 128: 144
    // becomes 160. In the last case black is raised to 100 first and then multiplied to 200, 100
    // and 0; the other order would give 100 three times.
    const struct {
        const char* name;
        ColorMatrix matrix;
        Color before;
        Pixel after;
    } cases[] = {
        {"none", {}, {0x804020, 0.5}, toPixel({0x804020, 0.5})},
        {"grey", ColorMatrix::grey(), 0x64c800, 0xff969696},
        {"brightness stops at white", ColorMatrix::brightness(1.3), 0xf01000, 0xffff2e1e},
        {"offsets fade with the pixel", ColorMatrix::brightness(2), {0x000000, 0.2}, 0x33141414},
        {"nothing stays nothing", ColorMatrix::brightness(2), {0, 0}, 0},
        {"contrast", ColorMatrix::contrast(2), 0x908010, 0xffa08000},
        {"alpha", ColorMatrix::multiplying(1, 0, 1, 0.2), 0xffffff, 0x33330033},
        {"in order", ColorMatrix::brightness(2).then(ColorMatrix::multiplying(2, 1, 0)), 0x000000, 0xffc86400},
    };
    for (const auto& [name, matrix, before, after] : cases) {
        Image image(1, 1, before);
        applyFilters(image, {matrix});
        EXPECT_EQ(image.pixel(0, 0), after) << name;
    }
}

TEST(Filters, BlurIsCentredAndFollowsTheScale) {
    const Image blurred = square({BlurFilter{2, 0}});
    // A quarter and three quarters of 255 on either side of each edge, so the blur does not shift
    // the square.
    for (const auto& [x, alpha] : {std::pair(8, 0), {9, 64}, {10, 191}, {11, 255}, {19, 191}, {20, 64}, {21, 0}})
        EXPECT_EQ(alphaAt(blurred, x), alpha) << x;
    EXPECT_EQ(blurred.pixel(15, 9), 0);
    EXPECT_EQ(square({BlurFilter{3, 3}}, 2), square({BlurFilter{6, 6}}));
    EXPECT_EQ(square({BlurFilter{1, 0}}), square({}));
}

TEST(Filters, OuterGlowLiesBehindAndInnerGlowWithin) {
    const Image outer = square({GlowFilter{0xff0000, 2, 2, 4}});
    // The quarter that a blur of 2 leaves at x = 9, times the strength of 4, is full red.
    EXPECT_EQ(outer.pixel(9, 15), 0xffff0000);
    EXPECT_EQ(outer.pixel(10, 15), 0xffffffff);

    const Image inner = square({GlowFilter{.color = 0xff0000, .blurX = 2, .blurY = 2, .inner = true}});
    EXPECT_EQ(inner.pixel(9, 15), 0);
    EXPECT_EQ(inner.pixel(10, 15), 0xffff7f7f);
    EXPECT_EQ(inner.pixel(15, 15), 0xffffffff);
}

TEST(Filters, NothingReachesBeyondTheMargin) {
    const Filters cases[] = {
        {GlowFilter{0, 5, 5, 100}}, {GlowFilter{0, 2, 2, 100, 3}}, {BlurFilter{4, 1, 2}, GlowFilter{0, 6, 6, 100}}};
    for (const Filters& filters : cases) {
        const int margin = int(filterMargin(filters));
        // The square begins at 10, so 10 - margin is the last pixel a filter may touch. The great
        // strength makes even a faint trace visible, and the second check shows that the margin is
        // hardly wider than needed.
        EXPECT_EQ(alphaAt(square(filters), 9 - margin), 0);
        EXPECT_GT(alphaAt(square(filters), 11 - margin), 0);
    }
    EXPECT_EQ(filterMargin({ColorMatrix::grey(), GlowFilter{.inner = true}}), 0);
}

TEST(Filters, DisplacementFetchesFromAside) {
    // Black in the map is 128 below the neutral 0x80, which at a scale of 8 means fetching from 4
    // pixels to the left, so the picture moves to the right.
    const Image moved = square({DisplacementFilter{std::make_shared<Image>(30, 30, 0x000000), 8, 0}});
    EXPECT_EQ(moved, *square({}).cropped({-4, 0, 30, 30}));
    EXPECT_EQ(square({DisplacementFilter{std::make_shared<Image>(30, 30, 0x808080), 8, 8}}), square({}));
}
