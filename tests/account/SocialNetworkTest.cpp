#include "account/AtTheDesk.h"
#include "attacks/AtTheFront.h"
#include "base/yard/CatchUp.h"
#include "base/yard/Saving.h"
#include "core/sound/SOUNDS.h"
#include "features/account/AccountOrders.h"
#include "launcher/account/LoginRecord.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/operator/FacebookExtrPlat.h"
#include "launcher/operator/network/FacebookConfig.h"
#include "launcher/operator/network/FacebookPlat.h"
#include "launcher/web/AddressInfo.h"

using namespace platform;

namespace {

void startSocially(AtTheDesk& game) {
    game.launch();
    game.logInAtStandIn("username", "madeup99");
    game.goOnToBase();
}

void loadBaseAgain(AtTheDesk& game) {
    BASE::LoadBase();
    game.waitForBase();
    game.player.wait(1s);
}

/// Leaps, since five minutes of frames take long. The base takes them for lived through, or it would be loaded again.
bool isPleadedWith(AtTheDesk& game) {
    constexpr auto longEnough = 5min;
    // Both the base's time and the clock move by 300 seconds, so the gap between them stays as it
    // was.
    BASE::_lastProcessed += std::chrono::seconds(longEnough).count();
    Clock::jumpTo(Clock::now() + longEnough);
    game.player.wait(1s);
    return game.isOpen(WindowManager::ConfirmWindow);
}

// The social account is called "username", like a member of the login record, which it must leave alone.
TEST(SocialNetwork, AGuestBindsComesBackThroughItLikesAndLogsOut) {
    playOneStart([](AtTheDesk& game) {
        game.enterBase();
        // Gives ike a base of his own, so that binding a guest to him has to raise a question.
        game.server.accounts().logInSocially("ike", "overlord44");
        // The odd sum marks the guest's base; later starts recognise it by 4321 credits, whichever
        // way they log in.
        game.record().set_credits(4321);
        game.player.wait(30s);
    });
    playOneStart([](AtTheDesk& game) {
        game.launch();
        game.player.waitFor("fb_btn");
        // Cancelling must leave the button usable, hence the second tap on it.
        game.tap({"fb_btn", "cancel", "fb_btn"});
        game.logInAtStandIn("ike", "overlord44");
        EXPECT_TRUE(game.isOpen(WindowManager::ConfirmWindow)) << "that account has a base of its own";
        // leftBtn declines the base that ike already has, and the guest is bound to a new account
        // instead.
        game.tap({"leftBtn", "fb_btn"});
        game.logInAtStandIn("username", "madeup99");
        EXPECT_TRUE(LoginRecord::facebook());
    });
    playOneStart([](AtTheDesk& game) {
        game.launch();
        game.logInAtStandIn("username", "wrong");
        EXPECT_EQ(game.textOf("info"), Locales::Get("account_socialRefused"));
        // After the refusal the player goes on as a guest. The session is then not social, but the
        // record still is, so the next start offers the social login again.
        game.tap({"sharebtn", "Quicklylogin"});
        game.goOnToBase();
        EXPECT_FALSE(FacebookExtrPlat::isSocialSession());
        EXPECT_TRUE(LoginRecord::facebook());
    });
    playOneStart([](AtTheDesk& game) {
        startSocially(game);
        EXPECT_EQ(game.record().credits(), 4321);
        EXPECT_FALSE(isPleadedWith(game));
        // On the first day nobody pleads. Five days later the window comes, and rightBtn opens the
        // network's page, which counts as the like. Another six days on, it must stay away. The
        // base is loaded again after each leap to bring in what the server knows by then.
        game.skip(5 * 24h);
        loadBaseAgain(game);
        ASSERT_TRUE(isPleadedWith(game));
        game.tap({"rightBtn"});
        game.player.wait(1s);
        EXPECT_THAT(Device::openedAddresses(), ElementsAre(EndsWith("network.html")));
        game.skip(6 * 24h);
        loadBaseAgain(game);
        EXPECT_FALSE(isPleadedWith(game)) << "the server knows of the like";

        // Clears away whatever windows are open, so that the settings can be reached.
        WindowManager::getInstance().clear();
        game.tap({"setBtn"});
        EXPECT_EQ(game.textOf("account_tf"), "username");
        // In a social session there is no switching of accounts; fb_btn logs out and ends the
        // game.
        EXPECT_FALSE(game.player.sees("qieHuan"));
        game.tap({"fb_btn"});
        EXPECT_TRUE(game.exits());
    });
    playOneStart([](AtTheDesk& game) {
        game.enterBase();
        // Binding did not take the base from the guest: after the logout, the plain start finds
        // the same one.
        EXPECT_EQ(game.record().credits(), 4321);
    });
    expectInNoFile({"madeup99", "overlord44"});
}

TEST_F(AtTheDesk, TheSettingsLeaveForABoundAccountAndKeepTheGuestsKey) {
    enterBase();
    server.accounts().logInSocially("ike", "overlord44");
    const std::string guestKey = LoginRecord::openid();
    GLOBAL::notZhuced = false;
    ServerInfo::uid = BASE::_loginID; // as at every start but the first
    tap({"setBtn", "qieHuan", "fb_btn"});
    logInAtStandIn("ike", "guess");
    // A wrong password must not lead to the question. Only the right one does, and rightBtn then
    // leaves the game.
    EXPECT_FALSE(isOpen(WindowManager::ConfirmWindow));
    tap({"fb_btn"});
    logInAtStandIn("ike", "overlord44");
    player.tap("rightBtn");
    EXPECT_TRUE(exits());
    EXPECT_TRUE(LoginRecord::facebook());
    EXPECT_EQ(LoginRecord::openid(), guestKey);
}

TEST_F(AtTheDesk, TheSettingsLeaveForASocialStartUnlessTheLoginIsCancelled) {
    enterBase();
    const std::string guestKey = LoginRecord::openid();
    GLOBAL::notZhuced = false;
    tap({"setBtn", "qieHuan", "fb_btn", "cancel"});
    // A cancelled login must take away the waiting picture and leave the record as it was, since
    // the guest plays on.
    EXPECT_FALSE(player.sees("WAITING_MOVIE") || LoginRecord::facebook());
    tap({"fb_btn"});
    EXPECT_TRUE(player.sees("WAITING_MOVIE"));
    // Filled in by hand and not through the helper, because the sound has to change between the
    // filling and the sending.
    fill("zhanghu", "ann");
    fill("mima", "madeup99");
    SOUNDS::setSoundStat({.music = true}); // a change that no save has carried yet
    player.tap("sure");
    EXPECT_TRUE(exits());
    // The exit had to wait for the save of the sound changed a moment before.
    EXPECT_TRUE(BASE::isSaved());
    EXPECT_TRUE(LoginRecord::facebook());
    EXPECT_EQ(LoginRecord::openid(), guestKey);
}

TEST_F(AtTheDesk, ABoundGuestWithoutANameOfHisOwnTakesTheSocialOneAtHome) {
    enterBase();
    // Binds without going through a window. The name is taken over when the base is next loaded,
    // which is why the load follows.
    AccountOrders::bindSocialAccount();
    logInAtStandIn("Ann", "madeup99");
    loadBaseAgain(*this);
    EXPECT_EQ(record().name(), "Ann");
    EXPECT_THAT(textOf("headBar.nameTf"), Eq("Ann★Recruit"));
    tap({"setBtn"});
    EXPECT_THAT(textOf("baseName_tf"), Eq("Ann★Recruit"));
}

/// Plays the device's extension: notes what it is asked, and says what the test tells it to.
struct NetworkExtension {
    // The functions keep this object's address, so it must stay in place for as long as the game
    // may call them. They read version and isAuthenticated at each call, so a test can change
    // either midway.
    NetworkExtension() {
        std::map<std::string, Extensions::Function> functions{
            {"version", [this](const Json&) { return version; }},
            {"isAuthenticated", [this](const Json&) { return isAuthenticated; }}};
        // These five are only noted, as the name followed by its arguments, for example
        // graphRequest{"path":"me"}. The name is copied into each function, as the loop's own goes
        // away with its round.
        for (const std::string name : {"init", "authenticate", "graphRequest", "feedDialog", "logout"})
            functions[name] = [=, this](const Json& arguments) { return calls.emplace_back(name + arguments.dump()); };
        Extensions::install(FacebookPlat::extensionId, functions);
    }

    static void say(const std::string& code, const Json& event = Json::object()) {
        Extensions::events(FacebookPlat::extensionId)
            .dispatchEvent(Extensions::status, ExtensionStatus(code, event.dump()));
    }
    // The two answers that complete a login, in the order in which the game asks. The token stands
    // in the query as well as in the data, and must reach the log from neither.
    static void tellWhoItIs() {
        say("requestResponse", {{"path", "me"}, {"data", {{"id", "77"}, {"name", "Ann"}}}});
        say("requestResponse",
            {{"path", "me/permissions"}, {"query", "access_token=T0KEN&format=json"}, {"data", "T0KEN"}});
    }

    // With 3.0.3 a login asks for likes and photos; with 3.1 it asks for publish_stream too.
    std::string version = "3.0.3";
    bool isAuthenticated = false;
    std::vector<std::string> calls;
};

TEST_F(AtTheDesk, TheDevicesExtensionIsDrivenStepByStep) {
    NetworkExtension extension;
    enterBase();
    FacebookExtrPlat& network = FacebookExtrPlat::instance();
    std::vector<std::string> events;
    for (const auto event : {network.loginGameOk, network.loginGameError, network.shareOk, network.shareError,
                             network.bindOk, network.bindError, network.logoutGameOk})
        network.addEventListener(event, [&events, event] { events.emplace_back(event.name); });
    // Nobody is logged in and the name is empty, so neither call may reach the extension or raise
    // an event; the lists below begin with the login.
    network.logout();
    network.bindFacebook("");

    // A listener that tries again hears the outcome of its own login.
    Tracked once;
    network.addEventListener(network.loginGameError, &once, [&] {
        // Ends the listening before the new login, so that a second failure would not start a
        // third try.
        once.endLifetime();
        extension.version = "3.1";
        network.loginGame();
    });
    network.loginGame();
    extension.say("loginCancelled");
    extension.say("loggedIn");
    extension.tellWhoItIs();
    // Comes after the login is complete, so it must not turn the success into an error.
    extension.say("requestFailed");
    EXPECT_THAT(std::exchange(extension.calls, {}),
                ElementsAre(R"(init{"appId":"1944060600"})", R"(authenticate{"permissions":"user_likes,user_photos"})",
                            HasSubstr("user_photos,publish_stream"), R"(graphRequest{"path":"me"})",
                            R"(graphRequest{"path":"me/permissions"})"));
    EXPECT_EQ(std::tie(network.openId, network.name, network.token), std::tuple("77", "Ann", "T0KEN"));

    // With this the game skips authenticate and goes straight to asking who it is.
    extension.isAuthenticated = true;
    network.share("Won", "Easily");
    extension.tellWhoItIs();
    EXPECT_THAT(extension.calls.back(), ContainsRegex(R"("Won","message","Easily",".*share_facebook_en_[123]\.png")"));
    // The text goes into the log, but the token in it must not: the end of the test finds "has run
    // out" and no T0KEN. The dialogFinished that follows comes too late to make a success of the
    // share.
    extension.say("dialogCancelled", {{"errorMessage", "T0KEN has run out"}});
    extension.say("dialogFinished");
    EXPECT_THAT(std::exchange(events, {}), ElementsAre("loginGameError", "loginGameOk", "shareError"));

    // The success stands last because it sets the binding, which each round expects to be unset.
    // An empty reply means "ok" only with status 200, and the third reply is turned into a result
    // of its own.
    const std::tuple<std::string, int, std::string> binds[] = {
        {"", 500, "error on http"},
        {"error account already bind", 200, "error account already bind"},
        {"an error on account is bound!", 200, FacebookExtrPlat::boundElsewhere},
        {"", 200, "ok"},
    };
    for (const auto& [reply, status, result] : binds) {
        EXPECT_FALSE(LoginRecord::facebook());
        answerWith("/login_server.php", reply, status);
        network.bindFacebook(ServerInfo::onlyId);
        extension.tellWhoItIs();
        player.wait(1s);
        EXPECT_EQ(network.result, result);
    }
    EXPECT_TRUE(LoginRecord::facebook());
    player.wait(10s);
    network.logout();
    extension.say("loggedOut");
    EXPECT_THAT(events, ElementsAre("bindError", "bindError", "bindError", "bindOk", "logoutGame"));
    EXPECT_FALSE(LoginRecord::facebook());
    EXPECT_THAT(Folders::readStored("tavelkLog.txt"), Optional(HasSubstr("has run out")));
    expectInNoFile({"T0KEN"});
}

// Wins a battle and stops at its result, where callers find the button for sharing. The fixed seed
// gives the same enemy base in every run, and six mammoths are meant to flatten it within the 120
// seconds.
void flattenRival(Front& game, const std::string& ownName = "Monty") {
    game.setOutWith({{UnitTypes::UNIT_VEHICLE_MAMMOTH, 6}});
    server::makeCommander(game.server.change(Front::rival), {.level = 3, .seed = 1});
    BASE::_myPlayerName = ownName;
    game.scout(Front::rival);
    game.attack();
    landWholeArmy();
    game.charge();
    game.waitForResult(120s);
}

TEST(SocialNetwork, AFlattenedBaseIsToldToItsOwnerAndPosted) {
    NetworkExtension extension;
    Front game;
    // The name holds a letter beyond ASCII and both separators of a form, and must arrive whole in
    // the message.
    flattenRival(game, "Zoë&Co=1");
    EXPECT_THAT(AtTheDesk::journal("pushes", "alias"), ElementsAre(std::to_string(Front::rival)));
    EXPECT_THAT(AtTheDesk::journal("pushes", "msg_content"), ElementsAre(StartsWith("Zoë&Co=1 has overrun")));
    EXPECT_EQ(game.record().verification().attacks(), 1);

    game.player.tap("social.fb_btn");
    extension.tellWhoItIs();
    extension.say("dialogFinished");
    game.player.waitFrames();
    EXPECT_THAT(AtTheDesk::journal("posts", "serverid"), ElementsAre("3"));
}

TEST(SocialNetwork, AVictoryIsSharedThroughTheStandIn) {
    Front game;
    FacebookExtrPlat& network = FacebookExtrPlat::instance();
    FacebookExtrPlat::suportFacebook = AddressInfo::acceptsStandInNetwork = true;
    network.init();
    int outcomes = 0;
    for (const auto outcome : {network.shareOk, network.shareError})
        network.addEventListener(outcome, [&] { ++outcomes; });
    flattenRival(game);

    game.player.tap("social.fb_btn");
    game.player.type("ann");
    game.player.tap("mima");
    game.player.type("madeup99");
    game.player.tap("sure");
    EXPECT_EQ(outcomes, 1);
    EXPECT_EQ(network.openId, "ann");
    game.player.tap("btn1");
    EXPECT_TRUE(game.player.waitUntil([] { return GLOBAL::_mode == Mode::Build && !BASE::_loading; }));
}

TEST_F(AtTheDesk, TheStandInPostsEveryOtherTime) {
    enterBase();
    FacebookExtrPlat& network = FacebookExtrPlat::instance();
    network.share("Won", "Easily");
    tap({"sure"});
    EXPECT_EQ(textOf("error_tf"), Locales::Get("standIn_incomplete"));
    logInAtStandIn("ann", "madeup99");
    network.setLoginWithFacebookComplete();
    // Chance decides each post. At even odds 40 tries give 20 on average with a deviation of about
    // 3, so the limits of 10 and 30 leave ample room.
    for (int post = 0; post < 40; ++post)
        network.share("Won", "Easily");
    EXPECT_TRUE(isTold("has been posted"));
    EXPECT_THAT(journal("posts", "serverid"), SizeIs(AllOf(Gt(10), Lt(30))));
}

TEST(SocialNetwork, KnowsAnApplicationAlsoInItsDebugBuild) {
    EXPECT_EQ(FacebookConfig::rowOf("air.com.brivane.tavelk.debug").appId, "1944060600");
    // An unknown application is an error and does not fall back on another row.
    EXPECT_THROW(FacebookConfig::rowOf("com.brivane.other"), std::logic_error);
}

} // namespace
