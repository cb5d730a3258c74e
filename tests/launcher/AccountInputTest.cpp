/*
 * Types into the name and password fields of the account form and checks what AccountInput shows,
 * accepts and keeps. Each test first calls show, which builds the form for a login or a
 * registration; the mode decides which characters and lengths pass. After a successful check(),
 * name and mima hold the values to send.
 */
#include "launcher/windows/AccountInput.h"

#include "core/text/Locales.h"
#include "ui/OnTheGlass.h"

using namespace platform;

namespace {

class AccountFields : public OnTheGlass {
protected:
    AccountInput& show(AccountInput::Mode mode) {
        // The fixture owns the input, so the reference holds until the next show or the end of the
        // test.
        return _input.emplace(player.stage().addChild(Layouts::make("accountFields")), mode);
    }

    void typeInto(std::string_view field, std::string_view text) {
        player.tap(field);
        player.type(text);
    }

private:
    std::optional<AccountInput> _input;
};

TEST_F(AccountFields, AFieldLeftEmptyShowsItsTipAgainAndFailsTheCheck) {
    AccountInput& input = show(AccountInput::Mode::Login);
    // The tip stands in the field as ordinary text, so its colour is what sets it apart from
    // something typed.
    const Color tipColor = player.get<TextField>("zhanghaoName_tf").format().color;

    player.tap("zhanghaoName_tf");
    EXPECT_EQ(textOf("zhanghaoName_tf"), "");
    EXPECT_NE(player.get<TextField>("zhanghaoName_tf").format().color, tipColor);
    // Tapping the password takes the focus from the empty name, and that brings the tip back.
    typeInto("zhanghaoMima_tf", "secret");

    EXPECT_EQ(textOf("zhanghaoName_tf"), Locales::Get("accoutInputTip"));
    EXPECT_EQ(player.get<TextField>("zhanghaoName_tf").format().color, tipColor);
    EXPECT_FALSE(input.check());
    EXPECT_EQ(textOf("tipInfo1_tf"), Locales::Get("normalAccountTup"));
}

TEST_F(AccountFields, AGivenPasswordTurnsWhiteOnceItIsTouched) {
    AccountInput& input = show(AccountInput::Mode::Login);
    const auto colorOf = [&](std::string_view field) { return player.get<TextField>(field).format().color; };
    const Color tipColor = colorOf("zhanghaoMima_tf");

    input.setZhanghao("kestrel");
    input.setMima("secret12");
    EXPECT_NE(colorOf("zhanghaoName_tf"), tipColor);
    // A password set by code keeps the tip's colour until the field is tapped, while a name
    // changes at once. The tap must not empty the field.
    EXPECT_EQ(colorOf("zhanghaoMima_tf"), tipColor);

    player.tap("zhanghaoMima_tf");
    EXPECT_NE(colorOf("zhanghaoMima_tf"), tipColor);
    EXPECT_TRUE(input.check());
    EXPECT_EQ(input.mima, "secret12");
}

TEST_F(AccountFields, ALoginTakesAnythingAndDropsTheSpacesOfTheName) {
    AccountInput& input = show(AccountInput::Mode::Login);

    typeInto("zhanghaoName_tf", " a #é ");
    // Enter neither adds a character nor leaves the field, so the z still lands in the name; Tab
    // moves on to the password. The name loses its spaces, the password keeps its own.
    player.press(Key::Enter);
    player.type("z");
    player.press(Key::Tab);
    player.type("p &");

    ASSERT_TRUE(input.check());
    EXPECT_EQ(input.name, "a#éz");
    EXPECT_EQ(input.mima, "p &");
}

TEST_F(AccountFields, ARegistrationTakesOnlyPlainCharacters) {
    show(AccountInput::Mode::Register);

    typeInto("zhanghaoName_tf", "aZ9 #é@._-,");
    typeInto("zhanghaoMima_tf", "aZ9 #é@._-,");

    EXPECT_EQ(textOf("zhanghaoName_tf"), "aZ9@._-");
    EXPECT_EQ(textOf("zhanghaoMima_tf"), "aZ9");
}

TEST_F(AccountFields, ARegistrationNeedsSixToTwentyCharactersInEach) {
    AccountInput& input = show(AccountInput::Mode::Register);
    const auto passes = [&](const std::string& name, const std::string& password) {
        input.setZhanghao(name);
        input.setMima(password);
        return input.check();
    };

    for (const auto& [length, fits] : {std::pair{5, false}, {6, true}, {20, true}, {21, false}}) {
        // The two spaces at the end do not count: five letters stay too short although seven
        // characters were given, and twenty still fit. The other field always holds a valid value,
        // so only the tested one decides.
        EXPECT_EQ(passes(std::string(length, 'a') + "  ", "secret"), fits) << length;
        EXPECT_EQ(passes("kestrel", std::string(length, 'a')), fits) << length;
    }
    EXPECT_EQ(textOf("tipInfo1_tf"), Locales::Get("inputLegthError"));
}

// W and i differ in width, so equal pictures mean that nothing but the number of characters shows.
TEST_F(AccountFields, TwoPasswordsOfOneLengthLookAlike) {
    AccountInput& input = show(AccountInput::Mode::Login);
    input.setMima("WWWWWW");
    const ImagePtr first = player.picture();

    input.setMima("iiiiii");

    EXPECT_EQ(harness::difference(*first, *player.picture()), 0);
}

} // namespace
