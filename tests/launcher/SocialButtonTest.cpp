// The test plays the social network, by announcing its results.

#include "launcher/AtTheTitle.h"
#include "launcher/account/LoginRecord.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/operator/FacebookExtrPlat.h"

using namespace platform;

namespace {

// Opens single windows with a made-up account state and speaks for the network through its events,
// so no real login with it takes place.
class SocialButtons : public AtTheTitle {
protected:
    struct Account {
        std::string uid;
        std::string bindFacebook;
        bool cameThroughNetwork = false;
    };
    // The three differ in what the launcher knows: no account, an account without the network, and
    // an account bound to it.
    const Account newcomer{}, guest{.uid = "7"}, bound{.uid = "7", .bindFacebook = "ann"};

    void open(WindowManager::Name window, const Account& account) {
        // Starts from an empty screen, so that a button found later belongs to the window under
        // test.
        for (const WindowManager::Name name : windows.names())
            windows.closeWindow(name);
        // All of this is shared by the whole program, so each call sets every value anew, and does
        // so before the window opens and picks its caption.
        FacebookExtrPlat::suportFacebook = true;
        FacebookExtrPlat::DengluFacebook = account.cameThroughNetwork;
        ServerInfo::uid = account.uid;
        ServerInfo::bindFacebook = account.bindFacebook;
        windows.openWindow(window);
    }

    // The button's absence is turned into a word, so one comparison covers both the caption and
    // whether there is a button at all.
    std::string caption() { return player.sees("fb_btn") ? textOf("facebook_tf") : "hidden"; }

    void announce(EventType<> outcome, const std::string& result = {}) {
        // The result must be in place before the event, because listeners run during the dispatch.
        // The wait gives windows time to slide in or out.
        network.result = result;
        network.dispatchEvent(outcome);
        player.wait(slide);
    }

    /// Makes the account server note who asks, and know that person.
    void expectSocialLogin() {
        network.openId = "ann";
        network.token = "token";
        // Replaces the login script. Each call is noted as source, id and token, for example
        // "facebook ann token", and answered with a list of two servers so that the login can go
        // on.
        server.endpoints().set("/login_server.php", [this](auto&, const server::HttpServer::Request& request) {
            logins.push_back(request.field("source") + " " + request.field("openid") + " " + request.field("token"));
            return server::HttpServer::Answer{.body = R"({"serverlist": "0:Iron Ridge:1:0,1:Cinder Hills:1:0"})"};
        });
    }

    FacebookExtrPlat& network = FacebookExtrPlat::instance();
    std::vector<std::string> logins;
};

TEST_F(SocialButtons, TheCaptionFitsTheAccount) {
    // Checked before open() switches the support on; without it there must be no button.
    EXPECT_EQ(caption(), "hidden") << "without the extension";

    const std::string bind = Locales::Get("btn_fbBind"), login = Locales::Get("btn_fbLogin");
    // A known account that is not bound is offered the bind, a bound one the login. A newcomer may
    // log in at the first window, but has nothing to bind at the servers. Who came through the
    // network already needs no button there.
    const std::tuple<WindowManager::Name, Account, std::string> cases[] = {
        {WindowManager::FastLoginWindow, newcomer, login},
        {WindowManager::FastLoginWindow, guest, bind},
        {WindowManager::NewLoginWindow, bound, login},
        {WindowManager::ServerLoginWindow, newcomer, "hidden"},
        {WindowManager::ServerLoginWindow, guest, bind},
        {WindowManager::ServerLoginWindow, bound, login},
        {WindowManager::ServerLoginWindow, {"7", "ann", true}, "hidden"},
    };
    for (const auto& [window, account, expected] : cases) {
        open(window, account);
        EXPECT_EQ(caption(), expected) << window << " " << account.uid << " " << account.bindFacebook;
    }
}

TEST_F(SocialButtons, AButtonThatSaysLoginLogsInAlthoughTheAccountIsKnown) {
    // The precondition that makes this case interesting: an account is known, yet the button says
    // login and must not bind.
    ASSERT_NE(ServerInfo::onlyId, "");
    expectSocialLogin();
    open(WindowManager::FastLoginWindow, bound);

    player.tap("fb_btn");
    EXPECT_TRUE(isWaiting());
    // A failed login must end the waiting and leave the button working, so the next tap can
    // succeed. The failure itself sends nothing to the account server, hence the single entry in
    // the log below.
    announce(FacebookExtrPlat::loginGameError);
    EXPECT_FALSE(isWaiting());
    player.tap("fb_btn");
    announce(FacebookExtrPlat::loginGameOk);

    EXPECT_THAT(logins, testing::ElementsAre("facebook ann token"));
    EXPECT_TRUE(player.sees("SERVER_LOGIN_WINDOW"));
    EXPECT_FALSE(player.sees("FASTBEGINWINDOW"));
}

TEST_F(SocialButtons, ABindIsRememberedAndGoesOnToTheServers) {
    open(WindowManager::FastLoginWindow, guest);

    player.tap("fb_btn");
    announce(FacebookExtrPlat::bindOk);

    // Remembered in the login record, and the server window that follows no longer shows the
    // button.
    EXPECT_TRUE(LoginRecord::facebook());
    EXPECT_TRUE(player.sees("SERVER_LOGIN_WINDOW"));
    EXPECT_EQ(caption(), "hidden");
}

TEST_F(SocialButtons, ABindAtTheServersEntersAndAFailureThenCanBeRetried) {
    open(WindowManager::ServerLoginWindow, guest);
    // The bind itself succeeds, but the request for the chosen server that follows it fails and
    // brings up the alert.
    server.mischief.deadPaths = {"/login_server.php"};

    player.tap("fb_btn");
    announce(FacebookExtrPlat::bindOk);
    // The path must work again before the retry, which then leads to the session without a second
    // bind.
    server.mischief.deadPaths = {};
    player.tap("sharebtn");

    waitForSession();
}

TEST_F(SocialButtons, OnlyAnAccountThatIsBoundElsewhereIsOfferedInstead) {
    expectSocialLogin();
    open(WindowManager::NewLoginWindow, guest);

    player.tap("fb_btn");
    // An error with any other text asks no question; it only ends the waiting.
    announce(FacebookExtrPlat::bindError, "error account already bind");
    EXPECT_FALSE(windows.getWindowLabel(WindowManager::ConfirmWindow));
    EXPECT_FALSE(isWaiting());

    // The order matters: the check at the top of the second round proves that the left button did
    // not log in. Only the right one does, which leaves exactly one login at the end.
    for (const char* answer : {"leftBtn", "rightBtn"}) {
        EXPECT_THAT(logins, testing::IsEmpty());
        player.tap("fb_btn");
        announce(FacebookExtrPlat::bindError, FacebookExtrPlat::boundElsewhere);
        tapAndWait(answer);
    }
    EXPECT_THAT(logins, testing::ElementsAre("facebook ann token"));
}

TEST_F(SocialButtons, AResultThatComesAfterItsWindowHasClosedChangesNothing) {
    open(WindowManager::FastLoginWindow, guest);
    player.tap("fb_btn");
    // Leaves the window while the bind is still under way, so the result below finds its
    // listener's window closed.
    tapAndWait("zhuce");

    announce(FacebookExtrPlat::bindOk);

    // The late success is neither written to the record nor allowed to open the server window.
    EXPECT_FALSE(LoginRecord::facebook());
    EXPECT_FALSE(player.sees("SERVER_LOGIN_WINDOW"));
    EXPECT_FALSE(isWaiting());
}

} // namespace
