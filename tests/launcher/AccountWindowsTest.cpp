/*
 * Walks through the windows at the title: quick start, login, registration and the choice of a
 * server, which slide in and out. The player's taps and typing go through the real forms to a test
 * server, whose accounts, answers, delays and failures each test can set. Results are read from
 * the window's message, from LoginRecord and ServerInfo, which hold what the game remembers of the
 * login, and from the server's own accounts.
 */
#include "core/global/Player.h"
#include "launcher/AtTheTitle.h"
#include "launcher/GlobalConfig.h"
#include "launcher/account/LoginRecord.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/windows/LoginWindowArguments.h"

using namespace platform;
using namespace std::chrono_literals;

namespace {

class AccountWindows : public AtTheTitle {
protected:
    void retype(std::string_view field, std::string_view text) {
        player.tap(field);
        // Selecting everything makes the typing replace what is there, so a form can be filled in
        // a second time.
        player.get<TextField>(field).selectAll();
        player.type(text);
    }

    void fillIn(std::string_view name, std::string_view password) {
        retype("zhanghaoName_tf", name);
        retype("zhanghaoMima_tf", password);
    }

    server::Account& registerElsewhere(const std::string& name, const std::string& password) {
        // The account belongs to another device's guest, so the name is taken by somebody other
        // than the player under test.
        server::Account& account = server.accounts().ofGuest("another device");
        server.accounts().enrol(account, name, password);
        return account;
    }

    server::Account* logInAs(const std::string& name, const std::string& password) {
        return server.accounts().logIn(name, password);
    }

    /// Logs in once more, as the next start would.
    bool isInAgain() {
        bool isIn = false;
        ServerInfo::requestServerInfo(
            Owner::none(), [&] { isIn = true; }, [](int) {});
        // Only an answer that comes within this wait counts; a refusal or a later answer gives
        // false.
        player.wait(slide);
        return isIn;
    }

    // 480 is the middle of a stage 960 wide.
    bool isInTheMiddle(std::string_view path) { return std::abs(player.centerOf(path).x - 480) < 1; }
};

TEST_F(AccountWindows, AQuickStartPlaysAsAGuest) {
    goToServers();

    EXPECT_FALSE(player.sees("FASTBEGINWINDOW"));
    EXPECT_TRUE(GLOBAL::notZhuced);
    EXPECT_EQ(ServerInfo::getLoginWay(), ServerInfo::LocalLoginWay);
}

TEST_F(AccountWindows, RegisteringNamesTheGuestsOwnAccountAndEntersWithIt) {
    tapAndWait("zhuce");
    fillIn("kestrel@example.org", "secret12");
    tapAndWait("zhuce");

    EXPECT_FALSE(player.sees("NewRegister"));
    // Comparing the addresses proves that the guest's existing account received the name and that
    // no second account was made.
    EXPECT_EQ(logInAs("kestrel@example.org", "secret12"), &server.accounts().ofGuest(LoginRecord::openid()));
    EXPECT_EQ(LoginRecord::username(), "kestrel@example.org");
    EXPECT_EQ(ServerInfo::getLoginWay(), ServerInfo::RegistLoginWay);
    enterServer();
    waitForSession();
    EXPECT_EQ(GLOBAL::emailStr, "kestrel@example.org");
}

TEST_F(AccountWindows, ANameThatIsTooShortOrTakenCanBeCorrected) {
    registerElsewhere("kestrel", "secret12");
    tapAndWait("zhuce");

    for (const auto& [name, key] : {std::pair{"kes", "inputLegthError"}, {"kestrel", "register_error_mailAreadyUse"}}) {
        fillIn(name, "another1");
        tapAndWait("zhuce");
        EXPECT_EQ(textOf("tipInfo1_tf"), Locales::Get(key));
        // A refused name must not be remembered, or the next start would try to log in with it.
        EXPECT_EQ(LoginRecord::username(), "");
    }

    fillIn("kestrel2", "another1");
    tapAndWait("zhuce");
    EXPECT_TRUE(player.sees("SERVER_LOGIN_WINDOW"));
}

TEST_F(AccountWindows, EveryRefusalOfARegistrationIsExplained) {
    // The last reply is none that the game knows, and it gets the general message.
    const std::pair<std::string, std::string> refusals[] = {
        {"error on user already regist", "register_error_openIdAreadyUse"},
        {"error on accout create", "register_error_registerMailFail"},
        {"error on account bind", "register_error_bindingMailFail"},
        {"ok?", "account_registered"},
    };
    tapAndWait("zhuce");
    fillIn("kestrel", "secret12");

    for (const auto& [reply, key] : refusals) {
        server.endpoints().set("/regist.php",
                               [reply](auto&, auto&) { return server::HttpServer::Answer{.body = reply}; });
        tapAndWait("zhuce");
        // Without the check for an empty text, a key that has no translation could pass unnoticed.
        EXPECT_THAT(textOf("tipInfo1_tf"), testing::AllOf(Locales::Get(key), testing::Ne(""))) << reply;
        EXPECT_FALSE(isWaiting());
    }
}

TEST_F(AccountWindows, ARegistrationThatBreaksAtAnyStepCanBeSentAgain) {
    // The form stays open and filled after a failure, so tapping its button again is the whole
    // retry.
    const auto expectFailure = [this] {
        tapAndWait("zhuce");
        EXPECT_EQ(textOf("tipInfo1_tf"), Locales::Get("account_registered"));
        EXPECT_FALSE(isWaiting());
    };
    tapAndWait("zhuce");
    fillIn("kestrel", "secret12");

    for (const char* path : {"/login_server.php", "/regist.php"}) {
        // Assigning the set replaces the former one, so each round breaks exactly one address and
        // the earlier one works again.
        server.mischief.deadPaths = {path};
        expectFailure();
    }
    server.mischief.deadPaths = {};
    server.realms = {{0, "Iron Ridge", server::Realm::State::Maintenance}}; // listed, but it has no socket address
    expectFailure();

    // With the realm open, the same form goes all the way to a session, so none of the failures
    // above left anything behind that blocks it.
    server.realms[0].state = server::Realm::State::Smooth;
    tapAndWait("zhuce");
    waitForSession();
}

TEST_F(AccountWindows, ASlowRegistrationIsSentOnceHoweverOftenThePlayerTaps) {
    int posts = 0;
    server.endpoints().set("/regist.php", [&](auto&, auto&) {
        ++posts;
        return server::HttpServer::Answer{.body = "error on mail exist"};
    });
    tapAndWait("zhuce");
    fillIn("kestrel", "secret12");
    server.mischief.webDelay = 3s;

    // The place is taken once and tapped blindly, whatever may lie over the button while the game
    // waits.
    const Point submit = player.centerOf("zhuce");
    for (int second = 0; second < 8; ++second) {
        player.tapAt(submit);
        player.wait(1s);
    }
    // Gives a repeated request time to reach the server before the posts are counted.
    player.wait(30s);

    EXPECT_EQ(posts, 1);
}

TEST_F(AccountWindows, AWrongPasswordIsForgottenAndTheRightOneOpensTheAccount) {
    const server::Account& account = registerElsewhere("kestrel", "secret12");
    tapAndWait("login");

    fillIn("kestrel", "secret13");
    tapAndWait("login");
    EXPECT_EQ(textOf("tipInfo1_tf"), Locales::Get("error_usernameOrPassward"));
    EXPECT_EQ(LoginRecord::username(), "");
    // The failed attempt also puts the way of logging in back to that of a guest.
    EXPECT_EQ(ServerInfo::getLoginWay(), ServerInfo::LocalLoginWay);

    // The space is dropped from the name, so this is still kestrel. Enter in the password field
    // does not send the form: the window is still there a second later.
    fillIn("kes trel", "secret12");
    player.press(Key::Enter);
    player.wait(1s);
    EXPECT_TRUE(player.sees("NewLogin"));
    tapAndWait("login");
    enterServer();
    waitForSession();
    EXPECT_EQ(LoginRecord::username(), "kestrel");
    EXPECT_EQ(BASE::_myOnlyUid, account.id);
}

TEST_F(AccountWindows, WhoeverGuessesAtAnAccountDoesNotKeepItsOwnerOut) {
    registerElsewhere("kestrel", "secret12");
    tapAndWait("login");
    Timer guessing;
    // Sends a wrong token for the same name ten times a second, about fifty times before the owner
    // tries. The timer lives until the test ends, so the guesses go on during the owner's logins.
    guessing.every(100ms, [&] {
        Http::post(server.webAddress() + "login_server.php", "source=regist&token=guess&openid=kestrel", Owner::none(),
                   [](const Http::Result&) {});
    });
    player.wait(5s);

    fillIn("kestrel", "secret12");
    tapAndWait("login");
    EXPECT_TRUE(player.sees("SERVER_LOGIN_WINDOW"));
    int logins = 1;
    // Stops at the first login that fails, so the number reached tells how many worked in a row.
    while (logins < 6 && isInAgain())
        ++logins;
    EXPECT_EQ(logins, 6);
}

TEST_F(AccountWindows, TheLoginComesFromTheRightAndKeepsItsNameOverACancel) {
    player.tap("login");
    player.wait(100ms);
    // During the slide the new window is still right of the middle, while the old one has already
    // moved to the left of it.
    EXPECT_GT(player.centerOf("NewLogin").x, 480);
    EXPECT_LT(player.centerOf("FASTBEGINWINDOW").x, 480);
    player.wait(slide);
    EXPECT_FALSE(player.sees("FASTBEGINWINDOW"));
    EXPECT_TRUE(isInTheMiddle("NewLogin"));

    retype("zhanghaoName_tf", "kestrel");
    // In this window the button named zhuce leads back to the start, and opening the login again
    // must show the name typed before.
    tapAndWait("zhuce");
    EXPECT_FALSE(player.sees("NewLogin"));
    tapAndWait("login");

    EXPECT_EQ(textOf("zhanghaoName_tf"), "kestrel");
}

TEST_F(AccountWindows, ASlideIgnoresTheWishForAnother) {
    player.tap("zhuce");
    player.wait(900ms);

    // The slide is still running after 900 ms. The tap is dropped and not kept for later, so the
    // registration ends up in the middle as if nothing had been tapped.
    tapAndWait("cancel");

    EXPECT_TRUE(isInTheMiddle("NewRegister"));
    EXPECT_FALSE(player.sees("FASTBEGINWINDOW"));
}

TEST_F(AccountWindows, ARegistrationCanBeTypedWithoutTappingAField) {
    tapAndWait("zhuce");

    // The name field has the focus as soon as the window is open, and Tab leads to the password.
    player.type("kestrel");
    player.press(Key::Tab);
    player.type("secret12");
    tapAndWait("zhuce");

    EXPECT_TRUE(logInAs("kestrel", "secret12"));
}

TEST_F(AccountWindows, AQuickStartInTheMiddleOfASlideLeavesTheNextWindowCentred) {
    tapAndWait("zhuce");
    player.tap("cancel");
    // Leaves the registration halfway out. The quick start must clear it away, and the next window
    // must not inherit its position.
    player.wait(600ms);

    goToServers();

    EXPECT_TRUE(isInTheMiddle("SERVER_LOGIN_WINDOW"));
    EXPECT_FALSE(player.sees("NewRegister"));
}

TEST_F(AccountWindows, AnEditionWithoutQuickStartSlidesBetweenLoginAndRegistration) {
    // With this switch the login's zhuce button opens the registration, and cancelling there
    // returns to the login, not to the quick start.
    GlobalConfig::UseNewLogin = true;
    tapAndWait("login");
    EXPECT_EQ(textOf("zhuce_tf"), Locales::Get("btn_zhuce"));

    tapAndWait("zhuce");
    // The window's name is part of the path, so that the button of the registration is meant.
    tapAndWait("NewRegister.cancel");

    EXPECT_TRUE(isInTheMiddle("NewLogin"));
}

TEST_F(AccountWindows, ALoginThatIsGivenItsNameOffersNothingElse) {
    windows.closeWindow(WindowManager::FastLoginWindow);

    // A name given with the window settles which account is meant, so the way to a registration is
    // hidden and the login button takes the middle.
    windows.openWindow(WindowManager::NewLoginWindow, LoginWindowArguments{.zhanghao = "kestrel"});

    EXPECT_EQ(textOf("zhanghaoName_tf"), "kestrel");
    EXPECT_FALSE(player.sees("zhuce"));
    EXPECT_TRUE(isInTheMiddle("login"));
}

} // namespace
