/*
 * Draws on a small offscreen window and reads the pixels back, once with each of two render
 * drivers. A fresh window per test starts out black; tests then draw images, fills, clips, layers
 * and captures and compare exact areas of a colour, or single pixels with a small tolerance.
 * Callbacks mark how long a clip, layer or capture lasts, so nesting and restoring follow the
 * calls. The window tests at the end set environment variables and build their own windows.
 */
#include "platform/graphics/Window.h"

#include "Pixels.h"

#include <gmock/gmock.h>

#include <csignal>

using namespace platform;

namespace {

MATCHER_P(IsAbout, expected, "") {
    *result_listener << std::hex << arg << " instead of " << expected;
    // Compares alpha, red, green and blue one by one; a difference of 2 is let pass because
    // drivers round differently.
    for (int shift = 0; shift < 32; shift += 8)
        if (std::abs(int(arg >> shift & 0xff) - int(expected >> shift & 0xff)) > 2)
            return false;
    return true;
}

/// Every case runs on OpenGL and on the last resort.
class Rendering : public testing::TestWithParam<const char*> {
protected:
    Rendering() {
        // SDL reads this when the renderer is created, so it must be set before the window is
        // made.
        setenv("SDL_RENDER_DRIVER", GetParam(), true);
        window.emplace("Test", Size{40, 30}, Window::Mode::Offscreen);
        // Makes sure that the driver asked for is the one in use, or a case would test the wrong
        // one.
        EXPECT_EQ(renderer().driverName(), GetParam());
        renderer().clear(0x000000);
    }

    Renderer& renderer() { return Renderer::current(); }
    void draw(const Image& image, Point at, const Paint& paint = {}) {
        renderer().draw(image, image.rect(), Matrix::translation(at), paint);
    }
    // Reaches from -100 to 200, well past the 40 × 30 screen, so whatever limits the colour is a
    // clip, a layer or the screen's edge.
    void flood(Color color) { renderer().fill({-100, -100, 300, 300}, {}, color); }
    Pixel screenAt(int x, int y) { return renderer().readScreen()->pixel(x, y); }
    Rect areaOf(Pixel pixel) { return areaOfColor(*renderer().readScreen(), pixel); }

    // Optional, so that it can be made after the driver is chosen and be destroyed in the middle
    // of a test.
    std::optional<Window> window;
};

Image redThenGreen() {
    Image image(2, 1, 0xff0000);
    image.setColor(1, 0, 0x00ff00);
    return image;
}

} // namespace

INSTANTIATE_TEST_SUITE_P(By, Rendering, testing::Values("opengl", "software"), [](auto info) { return info.param; });

TEST_P(Rendering, DrawsAPartOfAnImageThroughAMatrix) {
    const Image image = redThenGreen();
    renderer().draw(image, {1, 0, 1, 1}, Matrix::placing({10, 5}, -4, 3, 0), {.smooth = false});
    renderer().draw(image, {0, 0, 1, 1}, Matrix::placing({30, 10}, 8, 2, toRadians(90)), {.smooth = false});

    // A scale of -4 mirrors the green pixel to the left of x = 10, giving 6 to 10. Turned by 90
    // degrees, the red one's length of 8 runs down and its height of 2 runs left from x = 30.
    EXPECT_EQ(areaOf(green), (Rect{6, 5, 4, 3}));
    EXPECT_EQ(areaOf(red), (Rect{28, 10, 2, 8}));
}

TEST_P(Rendering, SmoothsOnlyWhereAskedAndNeverOnWholePixels) {
    const Image image = redThenGreen();
    // Eleven to one puts the change of colour at x = 11, so column 10 must be pure red; smoothing
    // would have mixed in green.
    renderer().draw(image, image.rect(), Matrix::placing({0, 0}, 11, 1, 0), {.smooth = false});
    // Here the change falls at 10.5, the middle of column 10, which therefore gets half of either
    // colour.
    renderer().draw(image, image.rect(), Matrix::placing({0, 1}, 10.5, 1, 0));
    draw(image, {7, 2});

    EXPECT_EQ(screenAt(10, 0), red);
    EXPECT_THAT(screenAt(10, 1), IsAbout(0xff808000));
    EXPECT_EQ(*renderer().readScreen()->cropped({7, 2, 2, 1}), image);
}

TEST_P(Rendering, ASharpScaledImageDoesNotShimmerAsItMoves) {
    Image stripes(300, 1);
    for (int x = 0; x < stripes.width(); ++x)
        stripes.setColor(x, 0, x % 2 ? 0xff0000 : 0x00ff00);
    for (const double scale : {0.5, 1.1, 1.25, 1.5}) {
        const auto drawnAt = [&](double x) {
            const ImagePtr picture = renderer().capture(700, 1, [&] {
                renderer().draw(stripes, {7, 0, 280, 1}, Matrix::placing({x, 0}, scale, 1, 0), {.smooth = false});
            });
            // Cuts out the same stretch of the picture wherever it was drawn. The furthest
            // position is 177, where the cut ends at 177 + 30 + 400 = 607, within the 700
            // captured.
            return *picture->cropped({x + 30, 0, 400, 1});
        };
        for (int x = -30; x < 200; x += 23)
            EXPECT_TRUE(drawnAt(x) == drawnAt(0)) << "scale " << scale << " at " << x;
    }
}

TEST_P(Rendering, BlendsImagesAndFillsAlike) {
    const Color source{0xff8000, 0.5};
    const struct {
        Paint paint;
        Pixel result;
    } cases[] = {
        {{1, BlendMode::Normal}, 0xffa08060}, {{0.5, BlendMode::Normal}, 0xff708090},
        {{1, BlendMode::Add}, 0xffc0c0c0},    {{1, BlendMode::Multiply}, 0xff406060},
        {{1, BlendMode::Screen}, 0xffa0a0c0}, {{1, BlendMode::Erase}, 0x80204060},
        {{1, BlendMode::Mask}, 0x80204060},   {{1, BlendMode::Opaque}, 0x80804000},
    };
    for (const auto& [paint, result] : cases) {
        SCOPED_TRACE(int(paint.blend));
        const ImagePtr picture = renderer().capture(3, 1, [&] {
            renderer().clear(0x4080c0);
            draw(Image(1, 1, source), {0, 0}, paint);
            renderer().fill({1, 0, 1, 1}, {}, source, paint);
        });
        EXPECT_THAT(picture->pixel(0, 0), IsAbout(result));
        EXPECT_THAT(picture->pixel(1, 0), IsAbout(result));
        // A blend must not touch pixels beyond the shape, not even Mask or Opaque.
        EXPECT_EQ(picture->pixel(2, 0), 0xff4080c0);
    }
}

TEST_P(Rendering, KeepsTheOrderAcrossBatches) {
    const Image image = redThenGreen();
    // 40 × 30 = 1200 draws cover the screen, so 5000 go over it more than four times before the
    // fill and the other draw come on top.
    for (int i = 0; i < 5000; ++i)
        renderer().draw(image, {0, 0, 1, 1}, Matrix::translation({double(i % 40), double(i / 40 % 30)}));
    renderer().fill({0, 0, 2, 1}, {}, 0x0000ff);
    renderer().draw(image, {1, 0, 1, 1}, {});
    renderer().draw(image, {0, 0, 9, 9}, Matrix::translation({-20, 0})); // a wrong source harms no other

    EXPECT_EQ(areaOf(black), Rect{});
    EXPECT_EQ(areaOf(green), (Rect{0, 0, 1, 1}));
    EXPECT_EQ(areaOf(blue), (Rect{1, 0, 1, 1}));
}

TEST_P(Rendering, AnImageMayChangeOrGoRightAfterItWasDrawn) {
    {
        Image image(1, 1, 0xff0000);
        draw(image, {0, 0});
        // The first draw must still show red, so its pixels have to be taken before this change;
        // the image is gone altogether when the screen is read.
        image.setColor(0, 0, 0x00ff00);
        draw(image, {1, 0});
    }
    EXPECT_EQ(*renderer().readScreen()->cropped({0, 0, 2, 1}), redThenGreen());
}

TEST_P(Rendering, ClipsNest) {
    renderer().clipped({5.4, 2.6, 20, 20}, [&] {
        renderer().clipped({15, -5, 100, 15}, [&] {
            // The outer clip is rounded to whole pixels, 5 to 25 across and 3 to 23 down. Its
            // overlap with the inner one is 15 to 25 and 3 to 10.
            EXPECT_EQ(renderer().viewport(), (Rect{15, 3, 10, 7}));
            renderer().clear(0x00ff00);
        });
        // Has no overlap with the outer clip, so nothing may be drawn.
        renderer().clipped({30, 0, 5, 5}, [&] { flood(0xffffff); });
        renderer().fill({0, 12, 100, 100}, {}, 0xff0000);
    });
    renderer().fill({38, 28, 5, 5}, {}, 0x0000ff);

    EXPECT_EQ(areaOf(green), (Rect{15, 3, 10, 7}));
    EXPECT_EQ(areaOf(red), (Rect{5, 12, 20, 11}));
    EXPECT_EQ(areaOf(blue), (Rect{38, 28, 2, 2}));
    EXPECT_EQ(areaOf(0xffffffff), Rect{});
}

TEST_P(Rendering, ALayerFadesAsOnePicture) {
    renderer().layer({.alpha = 0.5}, [&] {
        flood(0xff0000);
        flood(0x00ff00);
    });
    // Green covers red within the layer before the alpha is applied; fading the floods one by one
    // would let red show through.
    EXPECT_THAT(screenAt(5, 5), IsAbout(0xff008000));
}

TEST_P(Rendering, LayersMaskWithinAClipAndLeaveNothingForTheNext) {
    renderer().layer({}, [&] { flood(0x0000ff); });
    renderer().clipped({0, 4, 12, 30}, [&] {
        renderer().layer({}, [&] {
            flood(0xff0000);
            // Keeps red only where the white rectangle and the clip meet: columns 8 to 12, rows 4
            // to 7. Elsewhere the blue beneath appears again.
            renderer().layer({.blend = BlendMode::Mask}, [&] { renderer().fill({8, 2, 10, 5}, {}, 0xffffff); });
        });
    });
    // An empty layer must add nothing, even if it reuses what an earlier one drew on.
    renderer().layer({}, [] {});

    EXPECT_EQ(areaOf(red), (Rect{8, 4, 4, 3}));
    EXPECT_EQ(screenAt(2, 20), blue);
}

TEST_P(Rendering, ALayerLandsInAClipNearTheTop) {
    renderer().clipped({2, 1, 10, 5}, [&] { renderer().layer({}, [&] { flood(0xff0000); }); });
    // The clip is 1 from the top but 24 from the bottom, so rows counted from the wrong end would
    // show.
    EXPECT_EQ(areaOf(red), (Rect{2, 1, 10, 5}));
}

TEST_P(Rendering, CapturesNestAndLeaveTheScreenAlone) {
    ImagePtr outer;
    renderer().clipped({1, 2, 3, 4}, [&] {
        outer = renderer().capture(100, 50, [&] {
            const ImagePtr inner = renderer().capture(2, 1, [&] { draw(redThenGreen(), {0, 0}); });
            // (90, 40) is beyond the screen but inside the capture, so neither the screen's size
            // nor the clip around the capture may limit it.
            renderer().clipped({90, 40, 2, 1}, [&] { renderer().layer({}, [&] { draw(*inner, {90, 40}); }); });
        });
        flood(0x0000ff);
    });

    EXPECT_EQ(*outer, *redThenGreen().cropped({-90, -40, 100, 50}));
    // The clip set before the capture is in force again afterwards.
    EXPECT_EQ(areaOf(blue), (Rect{1, 2, 3, 4}));
    EXPECT_EQ(areaOf(red), Rect{});
}

TEST_P(Rendering, RecoversFromADrawingThatThrows) {
    const auto fail = [] { throw std::runtime_error("broken"); };
    EXPECT_ANY_THROW(renderer().capture(5, 5, [&] { renderer().clipped({0, 0, 1, 1}, fail); }));
    flood(0xff0000);
    // A full red screen shows that both the clip and the capture's target were undone on the way
    // out of the exception.
    EXPECT_EQ(areaOf(red), (Rect{0, 0, 40, 30}));
}

TEST_P(Rendering, ImagesOutliveTheContextAndTheWindow) {
    const Image image(3, 3, 0x00ff00);
    renderer().layer({}, [&] { draw(image, {0, 0}); });
    renderer().present();
    int restorations = 0;
    renderer().addEventListener(Renderer::contextRestored, [&] { ++restorations; });

    renderer().loseContext();
    renderer().clear(0x000000);
    // What the renderer had prepared for the image and for layers went with the context and must
    // be made anew from the image's own pixels.
    renderer().layer({}, [&] { draw(image, {4, 5}); });

    EXPECT_EQ(restorations, 1);
    EXPECT_EQ(areaOf(green), (Rect{4, 5, 3, 3}));
    // The image outlives the window here and is destroyed without a renderer.
    window.reset();
    EXPECT_THROW(Renderer::current(), std::logic_error);
}

TEST(Window, OneThatNobodySeesLeavesTheProgramOpenToSignals) {
    const Window window("test", {8, 8}, Window::Mode::Offscreen);
    // signal() returns the handler that was in place; SDL normally installs one of its own that
    // turns the signal into a quit event.
    EXPECT_EQ(std::signal(SIGTERM, SIG_DFL), SIG_DFL);
}

TEST(Window, ShowsEveryChangeAfterFramesThatWereAlike) {
    // Lets a window be opened in Shown mode on a machine without a display.
    setenv("SDL_VIDEODRIVER", "offscreen", true);
    Window window("Test", {40, 30}, Window::Mode::Shown);
    Renderer& renderer = window.renderer();
    Image dot(1, 1, 0xff0000);
    const auto showFrames = [&](double x) {
        for (int frame = 0; frame < 3; ++frame) {
            renderer.clear(0x000000);
            renderer.draw(dot, dot.rect(), Matrix::translation({x, 5}));
            renderer.present();
        }
    };

    showFrames(1);
    showFrames(2);
    dot.setColor(0, 0, 0x00ff00);
    // Position and calls are the same as before and only the image's pixel differs, so a renderer
    // that skips equal frames must notice the new content.
    showFrames(2);

    EXPECT_EQ(areaOfColor(*renderer.readScreen(), green), (Rect{2, 5, 1, 1}));
}

TEST(Window, SaysWhyItCannotBeShown) {
    // Removes each way to a display, including the driver that the test before may have left in
    // this process.
    for (const char* variable : {"DISPLAY", "WAYLAND_DISPLAY", "XDG_RUNTIME_DIR", "SDL_VIDEODRIVER"})
        unsetenv(variable);
    EXPECT_THROW(Window("Test", {40, 30}, Window::Mode::Shown), std::runtime_error);
}
