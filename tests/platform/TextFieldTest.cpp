/*
 * Drives text fields on a stage as a player would and checks their layout, limits and editing. The
 * fixture owns the player, and the fields it adds stand at (100, 100), so taps at stage
 * coordinates land at known places within them. Layout is judged by the field's own measures and
 * by the pixels it paints. Editing tests focus an input field first, since typed characters and
 * keys go through the player's input rather than to the field directly.
 */
#include "platform/text/TextField.h"

#include "harness/Player.h"
#include "platform/device/Device.h"
#include "platform/foundation/Strings.h"

namespace platform {
namespace {

constexpr const char* orders = "Hold the refinery until the relief column arrives, whatever it costs.";

/// The rectangle around all that the object paints, in its own coordinates.
Rect inkOf(DisplayObject& object, double scale = 1) {
    const Snapshot shot = object.snapshot(scale);
    // Starts empty and grows by one pixel square at a time. Faint pixels, with an alpha of 0.3 or
    // less, are left out so that soft edges do not widen the result.
    Rect ink;
    for (int y = 0; y < shot.image->height(); ++y)
        for (int x = 0; x < shot.image->width(); ++x)
            if (shot.image->color(x, y).alpha > 0.3)
                ink = ink.united({shot.origin.x + x, shot.origin.y + y, 1, 1});
    // Dividing by the scale makes results of different scales comparable: ink that ends at pixel
    // 240 at scale 2.4 ends at 100.
    return Matrix::scaling(1 / scale, 1 / scale).apply(ink);
}

struct TextFieldTest : testing::Test {
    TextField& add(Size size, const TextFormat& format = {}) {
        TextField& field = player.stage().add<TextField>(size, format);
        field.setName("field");
        field.setPosition({100, 100});
        return field;
    }
    // The tap gives the field the focus, and it needs the name from add() to be found. Editing has
    // to be switched on before it.
    TextField& addFocusedInput() {
        TextField& field = add({120, 24});
        field.setEditing(Editing::Type);
        player.tap("field");
        return field;
    }
    // Sends the letter with the control key held, straight to the input, as in control and A.
    void shortcut(char letter) {
        KeyboardEvent key;
        key.key = Key::Character;
        key.character = letter;
        key.control = true;
        player.input().pressKey(key);
    }

    harness::Player player;
};

TEST_F(TextFieldTest, LinesStandAtTheSamePlaceAtEveryScale) {
    TextField& field = add({150, 100}, {.wordWrap = true});
    field.setText(orders);
    EXPECT_EQ(field.numLines(), 3);
    const Rect small = inkOf(field);
    for (const double scale : {1.18, 2.4}) {
        EXPECT_NEAR(inkOf(field, scale).right(), small.right(), 1.5);
        EXPECT_NEAR(inkOf(field, scale).bottom(), small.bottom(), 1.5);
    }
}

TEST_F(TextFieldTest, ALineNeverBeginsWithACount) {
    TextField& field = add({400, 60}, {.wordWrap = true});
    field.setText("Ration Crate");
    const double nameAlone = field.textWidth();
    // Eight more pixels hold the name but not the count after it. A plain wrap would leave "×2"
    // alone on the second line; here "Crate" has to go down with it.
    field.setWidth(nameAlone + 8);
    field.setText("Ration Crate ×2");
    EXPECT_EQ(field.numLines(), 2);
    EXPECT_LT(field.textWidth(), nameAlone) << "\"Crate ×2\" is the longer line";
}

TEST_F(TextFieldTest, ShrinksOrEndsWhatIsTooLongSoThatItStaysInside) {
    for (const bool wraps : {false, true}) {
        TextField& field = add({100, 40}, {.size = 18, .wordWrap = wraps, .overflow = Overflow::Shrink});
        // The first text can be made to fit by shrinking, while three copies of the orders are far
        // too long and have to be cut off.
        for (const std::string& text : {std::string("Jetzt sofort ausbauen"), join({orders, orders, orders}, " ")}) {
            field.setText(text);
            EXPECT_LE(field.textWidth(), 100.5) << text;
            EXPECT_LE(field.textHeight(), 41) << text;
            // Rules out that the text fits merely because little or nothing of it is painted.
            EXPECT_GT(inkOf(field).width, 50) << text;
        }
    }
}

TEST_F(TextFieldTest, NeverShrinksBelowTwelvePixels) {
    TextField& least = add({200, 16}, {.size = 12});
    least.setText("Hold");
    for (const bool wraps : {false, true})
        for (const double size : {12, 13, 18}) {
            // The box has room for one line of the least size, so all three sizes must end at the
            // height of the 12 pixel field, and a size of 12 must not shrink at all.
            TextField& field = add({100, 16}, {.size = size, .wordWrap = wraps, .overflow = Overflow::Shrink});
            field.setText(orders);
            EXPECT_NEAR(field.textHeight(), least.textHeight(), 0.1) << size;
        }
}

TEST_F(TextFieldTest, AColourOrSizeThatIsSetAfterwardsHoldsForAllOfTheText) {
    TextField& field = add({200, 20});
    field.setHtmlText("<u><font color='#f00' size='30'>Hold</font></u>");
    // Sets the very colour that the format already has. It must still override the red from the
    // markup, so the setter may not return early on an equal value.
    field.setTextColor(field.format().color);
    field.setFontSize(16);
    // Colour and size of the markup are gone, and the underline, which nobody set afterwards,
    // stays.
    EXPECT_EQ(field.styledText().styleAt(0), TextStyle{.underline = true});
}

TEST_F(TextFieldTest, AutoSizeKeepsTheEdgeThatItNames) {
    for (const auto& [autoSize, share] :
         {std::pair{AutoSize::Left, 0.0}, {AutoSize::Center, 0.5}, {AutoSize::Right, 1.0}}) {
        TextField& field = add({100, 100});
        field.setAutoSize(autoSize);
        field.setText(orders);
        EXPECT_NEAR(field.width(), field.textWidth(), 1);
        EXPECT_NEAR(field.height(), 17, 1);
        // The share says which point of the box must not move. The box began at 100 with a width
        // of 100, so the left edge stays at 100, the middle at 150 and the right edge at 200,
        // whatever the new width is.
        EXPECT_DOUBLE_EQ(field.x() + field.width() * share, 100 + 100 * share);
    }
}

TEST_F(TextFieldTest, ALinkAnswersOnlyOnItsOwnLettersAlsoWhenScrolled) {
    TextField& field = add({200, 20});
    field.setHtmlText("first line<br><a href='event:join'>Join us</a> today");
    std::vector<std::string> links;
    field.addEventListener(TextField::link, [&](TextField::TextEvent& event) { links.push_back(event.value); });
    // Before scrolling, this point lies on the first line, which has no link, so nothing may be
    // reported.
    player.tapAt({110, 110});
    // Far more than there is to scroll, so the value is held at the maximum and the second line
    // comes into view.
    field.setScrollY(1000);
    EXPECT_EQ(field.scrollY(), field.maxScrollY());
    // The field reaches from 100 to 300. The first tap hits the link, and the other two, on the
    // same line but right of its letters, must stay silent.
    for (const double x : {110, 160, 280})
        player.tapAt({x, 110});
    EXPECT_THAT(links, testing::ElementsAre("join"));
}

TEST_F(TextFieldTest, LetsThroughOnlyWhatItsLimitsAllow) {
    const struct {
        const char* allowed;
        int maxChars;
        const char* typed;
        const char* kept;
    } cases[] = {
        {"a-zA-Z0-9@._\\-", 0, "Ab 9#@x-y_.建", "Ab9@x-y_."},
        {"^0-9", 0, "a1b2", "ab"},
        {"a-z^q", 0, "pqr1", "pr"},
        {"", 4, "建😀😀x", "建😀"},
        {"", 0, "a\nb\tc", "abc"},
    };
    TextField& field = addFocusedInput();
    for (const auto& [allowed, maxChars, typed, kept] : cases) {
        field.setText("");
        field.setRestrict(allowed);
        field.setMaxChars(maxChars);
        player.input().typeText(typed);
        EXPECT_EQ(field.text(), kept);
    }
}

TEST_F(TextFieldTest, IsEditedWithKeysAndTheClipboard) {
    TextField& field = addFocusedInput();
    int changes = 0;
    field.addEventListener(TextField::change, [&] { ++changes; });
    field.setText("a😀建z");
    // Two steps left put the caret behind the emoji, which Backspace removes whole. Enter does
    // nothing here, nor does Backspace at the start after Home, and Delete takes the "a". That
    // makes two changes; setText() reports none.
    for (const Key key : {Key::Left, Key::Left, Key::Backspace, Key::Enter, Key::Home, Key::Backspace, Key::Delete})
        player.press(key);
    EXPECT_EQ(field.text(), "建z");
    EXPECT_EQ(changes, 2);

    // Selects all, cuts it and pastes it twice.
    for (const char letter : {'a', 'x', 'v', 'v'})
        shortcut(letter);
    EXPECT_EQ(field.text(), "建z建z");
    // The drag selects the whole text, so the typed word replaces it instead of being added.
    player.drag({101, 110}, {215, 110});
    player.type("new");
    EXPECT_EQ(field.text(), "new");
}

TEST_F(TextFieldTest, AListenerCanRefuseTextOrTightenTheLimitBeforeItEnters) {
    TextField& field = addFocusedInput();
    // Runs for each typed character before it enters. At "!" the limit becomes the present length
    // of 2, which leaves no room; at "c" it returns to 0, no limit, so "abc" remains. The limit
    // must therefore be read after the listener has run.
    field.addEventListener(TextField::textInput, [&](TextField::TextEvent& event) {
        if (event.value == "x")
            event.preventDefault();
        field.setMaxChars(event.value == "!" ? int(field.text().size()) : 0);
    });
    player.type("axb!c");
    EXPECT_EQ(field.text(), "abc");
}

TEST_F(TextFieldTest, APasswordIsNeitherShownNorCopied) {
    TextField& field = addFocusedInput();
    field.setDisplayAsPassword(true);
    field.setText("iii");
    const ImagePtr first = player.picture();
    // Three characters again, but of other widths and more units. An equal picture shows that the
    // mask depends on nothing but their number.
    field.setText("W建😀");
    EXPECT_EQ(*player.picture(), *first);
    shortcut('a');
    shortcut('c');
    EXPECT_EQ(Device::clipboard(), "");
}

TEST_F(TextFieldTest, FollowsTheCaretThroughATextThatIsLongerThanItsBox) {
    TextField& field = addFocusedInput();
    player.type(orders);
    // Near the right edge of the box. The "!" lands behind the last word only if the field has
    // scrolled to its end while the orders were typed.
    player.tapAt({219, 110});
    player.type("!");
    EXPECT_TRUE(field.text().ends_with("costs.!"));
    EXPECT_LE(inkOf(field).right(), 120);
}

} // namespace
} // namespace platform
