// Wide plates and long texts are painted in pieces, which must not show.

#include "platform/layout/Artwork.h"
#include "platform/text/TextField.h"

#include "harness/Player.h"

using namespace platform;

namespace {

// Reports no savings, which makes the drawing paint itself whole. Apart from that it is the same
// kind with the same constructors, and so serves as the yardstick for the pieced one.
template <class Kind>
struct InOnePiece : Kind {
    using Kind::Kind;
    RasterCache::Savings savings() const override { return {}; }
};

class LargeDrawings : public testing::Test {
protected:
    // Clears the stage first, so that a picture never holds the drawing before it. The grey ground
    // lets both lighter and darker faults show.
    ImagePtr pictureOf(const DisplayObjectPtr& drawing, double scale) {
        player.stage().removeChildren();
        player.stage().setColor(0x808080);
        Sprite& screen = player.stage().add<Sprite>();
        screen.setScale(scale);
        screen.addChild(drawing).setPosition({15, 15});
        return player.picture();
    }

    harness::Player player;
};

TEST_F(LargeDrawings, AWideSurfaceLooksAsIfAllOfItWerePainted) {
    for (const char* name : {"plate", "panel", "inset", "well", "card", "stripe", "bubble", "highlight", "flat"})
        for (const double scale : {1.0, 2.13}) {
            // At 2.13 the plate is 852 pixels wide and its corner lies at 31.95, between two
            // pixels, where a seam would show most easily.
            const Painter& painter = *Painter::named(name);
            const Tone& tone = *Tone::named(painter.usualTone);
            const Size size{400, 200};
            const ImagePtr pieced = pictureOf(std::make_shared<Surface>(painter, tone, size), scale);
            const ImagePtr whole = pictureOf(std::make_shared<InOnePiece<Surface>>(painter, tone, size), scale);
            EXPECT_LT(harness::difference(*pieced, *whole), 1e-5) << name << " at " << scale;
        }
}

TEST_F(LargeDrawings, ATextOfAnyLengthIsAsSharpAsAShortOneAndHasNoSeams) {
    const auto filled = [](const TextFieldPtr& field, int lines) {
        std::string text;
        while (lines-- > 0)
            text += "Hold the bridge, Major\n";
        field->setAutoSize(AutoSize::Left);
        field->setText(text);
        return field;
    };
    // The stage has room for the first lines only, so thirty lines painted whole are enough to
    // compare with two thousand painted in pieces.
    EXPECT_LT(harness::difference(*pictureOf(filled(std::make_shared<TextField>(), 2000), 2.13),
                                  *pictureOf(filled(std::make_shared<InOnePiece<TextField>>(), 30), 2.13), 16),
              1e-5);
}

} // namespace
