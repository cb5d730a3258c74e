/*
 * Checks how images store pixels, pass through PNG and JPEG, crop and scale, and how a canvas and
 * noise paint into them. A sample with solid, half transparent and untouched columns is built
 * afresh wherever it is needed, so the tests share no picture. Results must match exactly, except
 * where JPEG or noise calls for a tolerance.
 */
#include "platform/graphics/Image.h"
#include "platform/graphics/Canvas.h"
#include "platform/graphics/ImageFiles.h"
#include "platform/graphics/Noise.h"

#include <gmock/gmock.h>

using namespace platform;

namespace {

/// Opaque, half transparent and empty pixels, no two rows alike.
Image sample() {
    Image image(16, 12);
    // Columns 12 to 15 are not written and so stay empty.
    for (int y = 0; y < 12; ++y)
        for (int x = 0; x < 12; ++x)
            image.setColor(x, y, {Pixel(x * 20 << 16 | y * 20 << 8 | 0x40), x < 6 ? 1 : 0.5});
    return image;
}

} // namespace

TEST(Image, KeepsColoursMultipliedByAlpha) {
    Image image(2, 1);
    image.setColor(0, 0, {0xff0000, 0.5});
    // Column 2 lies outside a width of 2, so the write must vanish instead of reaching a
    // neighbour.
    image.setColor(2, 0, 0xffffff);

    // Half of 0xff is rounded to 0x80, in alpha as in the stored red; reading the colour divides
    // the alpha out again.
    EXPECT_EQ(image.pixel(0, 0), 0x80800000);
    EXPECT_EQ(image.color(0, 0).rgb, 0xff0000);
    EXPECT_EQ(image.pixel(1, 0), 0);
    EXPECT_EQ(image.pixel(-1, 0), 0);
    EXPECT_EQ(Image(-3, 5).width(), 0);
    EXPECT_THROW(Image(1, Image::longestSide + 1), std::length_error);
}

TEST(Image, SurvivesPngUnchanged) {
    const ImagePtr decoded = Image::decode(sample().encodePng());
    ASSERT_TRUE(decoded);
    EXPECT_EQ(*decoded, sample());
}

TEST(Image, SurvivesJpegRoughly) {
    const ImagePtr decoded = Image::decode(Image(20, 10, 0xc04010).encodeJpeg());
    ASSERT_TRUE(decoded);
    EXPECT_EQ(decoded->size(), (Size{20, 10}));
    EXPECT_NEAR(decoded->color(5, 5).red(), 0.75, 0.02);
    EXPECT_NEAR(decoded->color(5, 5).blue(), 0.06, 0.02);
    EXPECT_EQ(decoded->color(5, 5).alpha, 1);
    EXPECT_EQ(Image(0, 0).encodeJpeg() + Image(0, 0).encodePng(), "");
}

TEST(Image, RefusesFilesThatAreCutOffOrHuge) {
    // Cuts of 20 bytes or fewer are left open. The subtraction is unsigned, so the files must be
    // longer than that.
    for (const std::string& file : {sample().encodePng(), sample().encodeJpeg()})
        for (std::size_t length = 0; length < file.size() - 20; ++length)
            EXPECT_FALSE(Image::decode(file.substr(0, length))) << length;

    std::string huge = sample().encodeJpeg();
    // In a JPEG frame header, height and width begin five bytes after the start of the marker, two
    // bytes each: this claims 16383 × 16383 pixels.
    huge.replace(huge.find("\xff\xc0") + 5, 4, "\x3f\xff\x3f\xff");
    EXPECT_FALSE(Image::decode(huge));
    EXPECT_FALSE(Image::decode("<html>Not found</html>"));
    EXPECT_FALSE(Image::load("no such file.png"));
}

TEST(Image, CropsExactlyAndScalesWithoutFadingAtTheEdges) {
    const ImagePtr part = sample().cropped({-1, 3, 10, 2});
    EXPECT_EQ(part->size(), (Size{10, 2}));
    EXPECT_EQ(part->pixel(0, 0), 0);
    EXPECT_EQ(part->pixel(9, 1), sample().pixel(8, 4));

    // Blending the border with the emptiness outside would lower its alpha and break the equality.
    EXPECT_EQ(*Image(3, 3, 0x336699).scaled(10, 7), Image(10, 7, 0x336699));
    EXPECT_EQ(*Image(30, 30, 0x336699).scaled(4, 7), Image(4, 7, 0x336699));
}

TEST(Canvas, StaysUsableAfterAMatrixThatFlattensEverything) {
    Image image(4, 4);
    {
        Canvas canvas(image);
        // Cairo puts a context into a lasting error state when it gets a matrix that cannot be
        // inverted, and would then ignore the paint below.
        canvas.draw(sample(), Matrix::scaling(0, 1));
        canvas.setColor(0x00ff00);
        cairo_paint(canvas.get());
    }
    EXPECT_EQ(image, Image(4, 4, 0x00ff00));
}

TEST(Noise, IsSmoothWrapsRoundAndFollowsSeedAndOffset) {
    const auto painted = [](const Noise& noise) {
        Image image(64, 64);
        noise.paint(image);
        return image;
    };
    const Image clouds = painted({.cell = {16, 16}, .seed = 100});
    // The remainder pairs column 63 with column 0, so a seam would show.
    for (int y = 0; y < 64; ++y)
        for (int x = 0; x < 64; ++x)
            ASSERT_NEAR(clouds.color(x, y).red(), clouds.color((x + 1) % 64, y).red(), 0.1);
    EXPECT_GT(toColor(std::ranges::max(clouds.pixels())).red(), 0.7);
    EXPECT_LT(toColor(std::ranges::min(clouds.pixels())).red(), 0.3);
    EXPECT_NE(painted({.cell = {16, 16}, .seed = 101}), clouds);

    const Image scrolled = painted({.cell = {16, 16}, .seed = 100, .offsets = {{-8, 4}, {-8, 4}}});
    // Offsets are added to the position looked up: pixel (8, 0) shows what was at (0, 4).
    EXPECT_EQ(*scrolled.cropped({8, 0, 50, 50}), *clouds.cropped({0, 4, 50, 50}));
}

TEST(Image, TellsHowMuchThereIsToUnpackBeforeItIsDecoded) {
    // An unpacked PNG row is one filter byte plus four bytes a pixel: 100 × 401 = 40100.
    constexpr std::size_t rows = 100 * (1 + 100 * 4);
    const std::string png = Image(100, 100, 0xff0000).encodePng();
    EXPECT_TRUE(unpacksWithin(png, rows));
    EXPECT_FALSE(unpacksWithin(png, rows - 1));
    EXPECT_TRUE(unpacksWithin(png.substr(0, png.size() / 2), rows)) << "the decoder refuses it";
    EXPECT_FALSE(unpacksWithin(Image(100, 100).encodeJpeg(), rows));
}
