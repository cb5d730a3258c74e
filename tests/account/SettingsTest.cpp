/*
 * Plays the account windows as a player would, against a server that runs along with the game. The
 * first test strings together four starts, each of which checks what the ones before it left in
 * the login record, on the server and in the settings. The helpers above it fill in fields by
 * name, so the window in question must already be open, and they leave it to the caller to judge
 * the outcome. Later tests cover the picture, mail and feedback, and two renames that overlap. The
 * last one runs a table of forms through the registration rules without any game.
 */
#include "account/AtTheDesk.h"
#include "core/global/Player.h"
#include "core/sound/SOUNDS.h"
#include "features/account/rules/Registration.h"
#include "launcher/account/LoginRecord.h"
#include "platform/device/FileChooser.h"
#include "platform/display/MovieClip.h"
#include "platform/network/Url.h"
#include "ui/samples/Samples.h"

using namespace platform;

namespace {

// Sends the form whether or not it is valid and checks nothing; callers read error_tf or the login
// record to learn what became of it.
void registerAs(AtTheDesk& game, const std::string& name, const std::string& password, const std::string& again) {
    game.fill("name_tf", name);
    game.fill("mima_tf", password);
    game.fill("queren_tf", again);
    game.tap({"registerBtn"});
}

// Sends with Enter instead of a button, then gives the answer 600 ms to arrive, since callers look
// at error_tf or the close button right away.
void switchTo(AtTheDesk& game, const std::string& name, const std::string& password) {
    game.fill("name_tf", name);
    game.fill("mima_tf", password);
    game.player.press(Key::Enter);
    game.player.wait(600ms);
}

/// Tests have no secret service, so each start asks for the password.
void startAs(AtTheDesk& game, const std::string& name, const std::string& password) {
    game.launch();
    game.player.waitFor("zhanghaoMima_tf");
    // The name is already filled in from the login record, so only the password is typed. No field
    // is named for it, so the password field must have the focus.
    EXPECT_EQ(game.textOf("zhanghaoName_tf"), name);
    game.player.type(password);
    game.tap({"login"});
    game.goOnToBase();
}

// Music comes first and effects second, so "off on" means silent music and audible effects.
std::string soundSwitches(AtTheDesk& game) {
    return game.player.get<MovieClip>("musicBtn").currentLabel() + " " +
           game.player.get<MovieClip>("sfxBtn").currentLabel();
}

TEST(Settings, AGuestRegistersSwitchesAndComesBackToAllThatWasLeft) {
    playOneStart([](AtTheDesk& game) {
        server::Accounts& accounts = game.server.accounts();
        // Takes ike's address before the game begins: registering it must fail further down, and
        // switching to it must succeed.
        accounts.enrol(accounts.ofGuest("another device"), "ike@example.org", "overlord44");
        game.enterBase();
        // The name marks this base, so that later starts can tell whose base they have loaded.
        game.record().set_name("Monty");
        game.tap({"setBtn"});
        EXPECT_EQ(game.textOf("qieHuan.tf"), "Register account");
        EXPECT_THAT(game.textOf("account_tf"), MatchesRegex("Guest [0-9]{4}"));
        game.tap({"qieHuan"});
        registerAs(game, "monty@example.org", "alamein42", "alamein43");
        EXPECT_EQ(game.textOf("error_tf"), "The two passwords differ.");
        registerAs(game, "ike@example.org", "alamein42", "alamein42");
        EXPECT_EQ(game.textOf("error_tf"), Locales::Get("account_registered"));
        // Neither refusal may leave a name in the login record; only the accepted form after it
        // does.
        EXPECT_EQ(LoginRecord::username(), "");
        registerAs(game, "monty@example.org", "alamein42", "alamein42");
        EXPECT_EQ(game.textOf("qieHuan.tf"), "Register account") << "until the window is opened anew";

        game.tap({"qieHuan"});
        EXPECT_TRUE(game.player.sees("changeBtn"));
        switchTo(game, "ike@example.org", "guess");
        EXPECT_EQ(game.textOf("error_tf"), Locales::Get("error_usernameOrPassward"));
        EXPECT_EQ(LoginRecord::username(), "monty@example.org");
        switchTo(game, "ike@example.org", "overlord44");
        // After an accepted switch the window can no longer be closed, and rightBtn ends the game.
        EXPECT_FALSE(game.player.sees("close_btn"));
        SOUNDS::setSoundStat({.music = true}); // a change that no save has carried yet
        game.player.tap("rightBtn");
        EXPECT_TRUE(game.exits());
    });
    playOneStart([](AtTheDesk& game) {
        startAs(game, "ike@example.org", "overlord44");
        EXPECT_NE(game.record().name(), "Monty");
        game.tap({"setBtn"});
        EXPECT_EQ(game.textOf("account_tf"), "ike@example.org");
        // The music was muted while Monty's base was still loaded, so ike's switches stay as they
        // were. The third start finds the change where it belongs, as "off on".
        EXPECT_EQ(soundSwitches(game), "on on");
        game.tap({"qieHuan"});
        switchTo(game, "monty@example.org", "alamein42");
        // The first switch was followed by the exit at once; here the player hesitates, and the
        // exit must still work.
        game.player.wait(10s);
        game.player.tap("rightBtn");
        EXPECT_TRUE(game.exits());
    });
    playOneStart([](AtTheDesk& game) {
        startAs(game, "monty@example.org", "alamein42");
        EXPECT_EQ(game.record().name(), "Monty");
        game.tap({"setBtn"});
        EXPECT_EQ(soundSwitches(game), "off on");
        game.tap({"musicBtn", "sfxBtn"});
        EXPECT_EQ(soundSwitches(game), "on off");
        // This start ends without an exit, so the half minute is what lets the new switches get
        // saved; the fourth start reads them back.
        game.player.wait(30s);
        // These keys may be stored but not logged, so only names of logs are searched. The
        // passwords are looked for without that limit at the end.
        expectInNoFile({LoginRecord::openid(), BASE::_myOnlyUid, BASE::_secret}, ".log");
        expectInNoFile({LoginRecord::openid(), BASE::_myOnlyUid, BASE::_secret}, "Log.txt");
    });
    playOneStart([](AtTheDesk& game) {
        startAs(game, "monty@example.org", "alamein42");
        EXPECT_FALSE(SOUNDS::mutedMUSIC());
        EXPECT_TRUE(SOUNDS::mutedSFX());
    });
    // Shows that a log was written at all; without one, the searches for keys would pass for
    // nothing.
    EXPECT_THAT(Folders::readStored("tavelkLog.txt"), Optional(HasSubstr("[Serverinfo]")));
    expectInNoFile({"alamein42", "overlord44"});
}

TEST_F(AtTheDesk, ThePlayerChangesThePictureAndWritesForHelp) {
    using enum FileChooser::Choice::Outcome;
    enterBase();
    tap({"setBtn"});
    const auto choose = [&](FileChooser::Choice choice) {
        player.wait(4s); // until the last tip has gone
        tap({"uploadBtn"});
        // A failed ASSERT leaves only this lambda, so the test itself goes on to its next choice.
        ASSERT_TRUE(FileChooser::isOpen());
        FileChooser::finish(choice);
    };
    // The right fifth, x from 160 to 199, is blue. Cutting a square from the middle would keep x
    // from 50 to 149 and show red alone, so blue on the right of the finished head proves that the
    // whole width was squeezed in.
    Image photo(200, 100, 0xff0000);
    for (int y = 0; y < 100; ++y)
        for (int x = 160; x < 200; ++x)
            photo.setColor(x, y, 0x0000ff);
    Folders::writeStored("photo.png", photo.encodePng());
    // Text under the name of a picture: the chooser accepts it, and only decoding can turn it
    // down.
    Folders::writeStored("letter.png", "Dear Mother");

    for (const FileChooser::Choice& choice :
         {FileChooser::Choice{Cancelled}, {NoChooser}, {Chosen, Folders::storage() / "letter.png"}}) {
        choose(choice);
        EXPECT_FALSE(isTold("picture"));
    }
    choose({Chosen, Folders::storage() / "photo.png"});
    EXPECT_TRUE(isTold("on file"));
    player.wait(4s);
    const Point face = player.centerOf("card.head");
    EXPECT_EQ(player.colorAt(face.x - 55, face.y), 0xff0000);
    EXPECT_EQ(player.colorAt(face.x + 55, face.y), 0x0000ff) << "squeezed, not cut";

    tap({"btn_complaint"});
    ASSERT_THAT(Device::openedAddresses(), ElementsAre(StartsWith("mailto:support@tavelk.example?subject=")));
    EXPECT_THAT(Url::decode(Device::openedAddresses()[0]),
                HasSubstr("number: " + BASE::_loginID + "\nName: " + record().name() +
                          "\nLevel: " + std::to_string(record().level()) + "\nServer: Amber Coast"));
}

TEST_F(AtTheDesk, TheOlderWindowRebuildsItsPagesAndSendsFeedback) {
    enterBase();
    Samples::named("OlderAccountWindow").open();
    tap({"qieHuan"});
    registerAs(*this, "monty@example.org", "alamein42", "alamein42");
    // Unlike the window of the first test, this one shows the new account and caption without
    // being opened anew.
    EXPECT_EQ(textOf("account_tf"), "monty@example.org");
    EXPECT_EQ(textOf("qieHuan.tf"), "Switch account");
    tap({"qieHuan"});
    switchTo(*this, "monty@example.org", "alamein42");
    // The order of the tabs decides the order of the addresses below: tab3 opens the strategy
    // page, tab2 the mail. Neither exit_bt nor the switch to the account already in use may end
    // the game.
    tap({"close_btn", "tab3", "pageBtn", "tab2", "pageBtn", "tab4", "musicBtn", "exit_bt"});
    EXPECT_FALSE(Device::exitCode());
    EXPECT_THAT(Device::openedAddresses(), ElementsAre(EndsWith("strategy.html"), StartsWith("mailto:")));
    EXPECT_TRUE(SOUNDS::mutedMUSIC());

    Samples::named("OlderAccountWindow.feedback").open();
    const auto send = [&](const std::string& content, const char* expectedKey) {
        fill("content_tf", content);
        tap({"sendBtn"});
        EXPECT_EQ(textOf("simpleInfo"), Locales::Get(expectedKey));
        tap({"close_btn"});
    };
    send("", "error_contentBlank");
    send("Bigshithead", "help_mail_failed");
    server.mischief.deadPaths = {"/feedback.php"};
    // A failed sending keeps the text for another try, and a successful one empties the field.
    send("More tanks", "error_sendMessage");
    EXPECT_EQ(textOf("content_tf"), "More tanks");
    server.mischief = {};
    send("More tanks & guns", "success_sendMessage");
    EXPECT_EQ(textOf("content_tf"), "");
    // Only the last message got through, and its ampersand would have cut it short if the form
    // were not encoded.
    EXPECT_THAT(journal("feedback", "content"), ElementsAre("More tanks & guns"));
}

TEST_F(AtTheDesk, OfTwoNamesUnderWayEachAnswerAppliesItsOwn) {
    enterBase();
    WindowManager::getInstance().openWindow(WindowManager::RenameWindow);
    // Both renames are under way together: the first is sent at once, the second a second later
    // and refused. That refusal must not touch the name that the first one won.
    server.mischief.webDelay = 3s;
    player.type("Monty");
    player.press(Key::Enter);
    player.wait(1s);
    answerWith("/login_server.php", "error on nickname");
    player.type("Two");
    player.press(Key::Enter);
    player.wait(5s);
    EXPECT_EQ(record().name(), "Monty");
    EXPECT_THAT(textOf("headBar.nameTf"), Eq("Monty★Recruit"));
}

TEST(Registration, NamesItsFirstFault) {
    using enum Registration::Fault;
    const std::pair<Registration, Registration::Fault> cases[] = {
        {{"a@b.cd", "abc123", "abc123"}, None},
        {{"me, a@b.cd too", "123456789012345", "123456789012345"}, None},
        {{"a@b.c", "a b", ""}, EmailFormat},
        {{"@b.cd", "abc123", "abc123"}, EmailFormat},
        {{"a@b.cd", "abc 123", "abc 123"}, PasswordFormat},
        {{"a@b.cd", "", ""}, PasswordFormat},
        {{"a@b.cd", "abc", "abd"}, PasswordMatch},
        {{"a@b.cd", "1234567890123456", "1234567890123456"}, PasswordLong},
        {{"a@b.cd", "abc12", "abc12"}, PasswordShort},
    };
    for (const auto& [form, fault] : cases)
        EXPECT_EQ(form.fault(), fault) << form.email << " " << form.password;
}

} // namespace
