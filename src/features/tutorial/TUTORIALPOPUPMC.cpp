/*
 * Shows a speaker's words beside a portrait and keeps that portrait disturbed like a bad
 * transmission. Say sets the text, the name and the untouched picture; from then on the frame
 * listener replaces the shown picture with disturbed copies. Each copy starts from the untouched
 * picture, so the distortions do not add up. setClickAdvance lets the pop-up wait for a tap or a
 * timeout, both bound to one lifetime, and keepClearOf rearranges the panel around an area of the
 * stage.
 */
#include "features/tutorial/TUTORIALPOPUPMC.h"

#include "core/text/Locales.h"
#include "platform/display/InputEvents.h"
#include "platform/display/Stage.h"
#include "platform/foundation/Random.h"
#include "platform/graphics/ColorMatrix.h"
#include "platform/layout/Controls.h"
#include "platform/text/TextField.h"
#include "platform/time/Clock.h"

using namespace platform;
using namespace std::chrono_literals;

namespace {

/// The interference counts in rows of the screen. A portrait has two pixels for each, to stay sharp on a large one.
constexpr int pixelsInARow = 2;

// The image is shared by all callers, so it must be copied before it is edited, as
// withInterference does.
ImagePtr portraitOf(Speaker speaker) {
    static std::map<Speaker, ImagePtr> loaded;
    const std::string name = speaker == Speaker::Enemy ? "enemy" : "adviser";
    if (!loaded.contains(speaker))
        loaded[speaker] = Image::installed("assets/pictures/tutorial/" + name + ".jpg");
    return loaded[speaker];
}

/// Copies a strip as wide as the canvas onto it, at a row and shifted sideways.
void pasteStrip(Image& canvas, const Image& strip, int top, int shift) {
    const int width = canvas.width();
    const std::span<Pixel> pixels = canvas.editPixels();
    // Both loops are clipped to the canvas, so a strip may start above it, end below it or slip
    // out sideways. At width 100 and shift -4, x runs from 0 to 95 and reads the strip's columns 4
    // to 99; the last four columns keep their old pixels.
    for (int y = std::max(top, 0); y < std::min(top + strip.height(), canvas.height()); ++y) {
        for (int x = std::max(shift, 0); x < std::min(width + shift, width); ++x)
            pixels[y * width + x] = strip.pixel(x - shift, y - top);
    }
}

ImagePtr stripOf(const Image& picture, int top, int height) {
    return picture.cropped({0, double(top), double(picture.width()), double(height)});
}

/// Two thin strips slip sideways, and a bright band rolls down the picture.
ImagePtr withInterference(const Image& picture, int frame) {
    constexpr int slippingRows = 150, rollingRows = 170, bandHeight = 20;
    Random& random = Random::shared();
    const ImagePtr canvas = picture.copy();

    // The strips are cut from the picture and not from the canvas, so the second does not carry
    // along what the first has shifted.
    for (int slip = 0; slip < 2; ++slip) {
        const int top = (1 + random.below(slippingRows)) * pixelsInARow, height = random.below(5) * pixelsInARow;
        pasteStrip(*canvas, *stripOf(picture, top, height), top, (random.below(4) - 2) * pixelsInARow);
    }

    // The band starts at row -20, just above the picture, and gets to row 149 before it begins
    // again; in pixels that is -40 to 298.
    const int top = (frame % rollingRows - bandHeight) * pixelsInARow;
    // Cut from the canvas, so that strips which have slipped into the band are kept and brightened
    // with it.
    const ImagePtr band = stripOf(*canvas, top, bandHeight * pixelsInARow);
    const double red = random.between(1, 1.2), green = random.between(1, 1.2), blue = random.between(1, 1.2);
    ColorMatrix::multiplying(red, green, blue).applyTo(*band);
    pasteStrip(*canvas, *band, top, 0);
    return canvas;
}

} // namespace

TUTORIALPOPUPMC::TUTORIALPOPUPMC() : HudSheet("TUTORIAL_MC") {
    setMouseEnabled(false);
    setMouseChildren(false);
    addEventListener(enterFrame, this, &TUTORIALPOPUPMC::flicker);
}

void TUTORIALPOPUPMC::Say(const std::string& text, Speaker speaker, bool blocker) {
    setVisible(!text.empty());
    get("blocker").setVisible(blocker);
    get<TextField>("panel.text").setHtmlText(text);
    get<TextField>("panel.monitor.speaker")
        .setText(speaker == Speaker::Enemy ? Locales::getTutorials("enemy_name")
                                           : Locales::getTutorials("adviser_name"));

    // Kept as the source for flicker, and shown at once because the next disturbed copy may be
    // some frames away.
    _picture = portraitOf(speaker);
    get<Holder>("panel.monitor.portrait").show(_picture);
}

void TUTORIALPOPUPMC::setClickAdvance(std::function<void()> advance) {
    setMouseChildren(true);
    get("panel.next").setVisible(true);

    // The tap and the timer both hang on _waitForTap. Ending it takes away the one that has not
    // fired, so the step cannot advance twice.
    const auto advanceOnce = [this, advance = std::move(advance)] {
        _waitForTap.endLifetime();
        advance();
    };
    addEventListener(MouseEvent::click, &_waitForTap, advanceOnce);
    Clock::after(5s, &_waitForTap, advanceOnce);
    // Without this, the timer could still advance the tutorial after the pop-up has gone.
    addEventListener(removedFromStage, this, [this] { _waitForTap.endLifetime(); });
}

void TUTORIALPOPUPMC::keepClearOf(const Rect& area) {
    const auto covers = [&](const DisplayObject& part) { return part.boundsIn(Stage::current()).intersects(area); };
    DisplayObject &slip = get("panel.slip"), &monitor = get("panel.monitor");
    // A covered slip moves the whole panel, monitor included. Otherwise a covered monitor that
    // stands higher than the slip shrinks to the slip's height and lies level with it: 150 high
    // beside a slip of 60, it gets scale 0.4. Once level, it is not shrunk again.
    if (covers(slip)) {
        get("panel").setY(0);
    } else if (covers(monitor) && monitor.y() < slip.y()) {
        monitor.setScale(slip.height() / monitor.height());
        monitor.setY(slip.y());
    }
}

void TUTORIALPOPUPMC::flicker() {
    constexpr int framesBetweenPictures = 4;
    // The counter rises just while a picture is showing, and a new disturbed copy comes at frames
    // 4, 8, 12 and so on.
    if (_picture && isShowing() && ++_frame % framesBetweenPictures == 0)
        get<Holder>("panel.monitor.portrait").show(withInterference(*_picture, _frame));
}
