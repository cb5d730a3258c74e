// The clients of the operator's scripts, against replies that our own server would never give.

#include "core/global/Launch.h"
#include "core/global/Player.h"
#include "harness/Matchers.h"
#include "launcher/GlobalConfig.h"
#include "launcher/OnTheRoad.h"
#include "launcher/account/LoginRecord.h"
#include "launcher/account/ServerInfo.h"
#include "launcher/web/AccountServer.h"
#include "launcher/web/AddressInfo.h"
#include "launcher/web/URLLoaderApi.h"
#include "launcher/web/VersionInfo.h"
#include "platform/network/Listener.h"

using namespace platform;

namespace {

// Calls the web clients directly, without launching the game. Requests run while the player waits,
// so each test has to let frames or time pass before it looks at a result.
class Web : public OnTheRoad {
protected:
    Web() {
        GlobalConfig::init();
        // Set after the configuration's init(), so that the clients talk to the test's server.
        AddressInfo::Game_PreUrl = server.webAddress();
        LoginRecord::prepare();
        // The guest's account must exist, and the way of logging in be chosen, before a server
        // list can be asked for.
        server.accounts().ofGuest(LoginRecord::openid());
        ServerInfo::setLoginWay(ServerInfo::LocalLoginWay);
    }

    // The path comes without a leading slash, because the web address already ends with one. The
    // request may take 15 seconds.
    void post(const std::string& path, HttpRequest::Reload reload = HttpRequest::Reload::No) {
        HttpRequest::postRequest(server.webAddress() + path, {}, Owner::none(), hear(), 15s, reload);
    }
    HttpRequest::Callback hear() {
        return [this](const std::string& reply) { replies.push_back(reply); };
    }

    /// "ok", or the failure's code.
    std::string outcomeOfList(const std::string& reply) {
        answer(loginScript, reply);
        // Callbacks append to the text, so a second call would show as "okok" and a missing one as
        // an empty text.
        std::string outcome;
        ServerInfo::requestServerInfo(
            Owner::none(), [&] { outcome += "ok"; }, [&](int code) { outcome += std::to_string(code); });
        player.waitFrames();
        return outcome;
    }

    bool acceptsSocketAddress(const std::string& reply) {
        answer(loginScript, reply);
        std::optional<bool> accepted;
        ServerInfo::requestSocketInfo(
            Owner::none(), [&] { accepted = true; }, [&] { accepted = false; });
        player.waitFrames();
        // value() throws if neither callback came, so silence is not mistaken for a refusal.
        return accepted.value();
    }

    std::vector<std::string> replies;
};

TEST_F(Web, EachFailureIsOneText) {
    server.mischief.deadPaths = {"/dead"};
    post("dead");
    player.waitFrames();
    post("missing");
    player.waitFrames();
    // The answer would come after 20 s, the request gives up after 15. At 14 s there is no third
    // reply yet; at 24 s there is the time-out, and the late answer has added nothing to it.
    server.mischief.webDelay = 20s;
    post("ru.war");
    player.wait(14s);
    EXPECT_THAT(replies, SizeIs(2));
    player.wait(10s);
    EXPECT_THAT(replies, ElementsAre(R"({"code":"101","desc":"IOError"})", R"({"code":"102","desc":404})",
                                     R"({"code":"103","desc":"time out"})"));
}

TEST_F(Web, ARefusalThatBreaksOffIsStillARefusal) {
    std::unique_ptr<Socket> line;
    const Listener door(Listener::anyFreePort, [&](std::unique_ptr<Socket> caller) {
        line = std::move(caller);
        // Promises 100 bytes, sends three and hangs up. The status was already complete, so the
        // reply must be the 404 and not the broken connection's code 101.
        line->send("HTTP/1.1 404 Not Found\r\nContent-Length: 100\r\n\r\nNot");
        line->close();
    });
    HttpRequest::postRequest("http://127.0.0.1:" + std::to_string(door.port()), {}, Owner::none(), hear());
    player.waitFrames(2);
    EXPECT_THAT(replies, ElementsAre(R"({"code":"102","desc":404})"));
}

TEST_F(Web, ReloadGivesASecondTimeOut) {
    server.mischief.webDelay = 1min;
    post("ru.war", HttpRequest::Reload::Once);
    // Two attempts of 15 s end at 30 s: nothing at 29 s, one failure at 31 s. The caller hears
    // only of the second, though the server saw both.
    player.wait(29s);
    EXPECT_THAT(replies, IsEmpty());
    player.wait(2s);
    EXPECT_THAT(replies, ElementsAre(HasSubstr("103")));
    EXPECT_THAT(webRequests, SizeIs(2));
}

TEST_F(Web, OlderInterfaceAddsTheIdentityAndEscapes) {
    answer("/old", "not JSON");
    GLOBAL::_fbdata = {{"fb_sig", "a&b"}, {"fb_friends", "1,2"}, {"session", "s"}, {"secret", "x"}};
    GLOBAL::openId = "o";
    URLLoaderApi api;
    // Starts as null, so the empty object below proves that the callback ran and that unreadable
    // text became an empty record.
    Json reply;
    api.load(server.webAddress() + "old", {{"v", 1}, {"v", "x&pf=y"}}, [&](const Json& record) { reply = record; });
    player.waitFrames();

    EXPECT_EQ(reply, Json::object());
    // Both values of "v" are sent in their order, with the ampersand and the equals sign escaped
    // so that "pf=y" cannot pass for a parameter of its own. The identity follows, with empty
    // fields included.
    EXPECT_EQ(webRequests.at(0).body, "&v=1&v=x%26pf%3Dy&openid=o&openkey=&pf=&pfkey=");
    EXPECT_EQ(webRequests[0].field("fb_sig"), "a&b");
    // The friends and the secret are gone from the shared data, while the other entries stay.
    EXPECT_EQ(GLOBAL::_fbdata, (Json{{"fb_sig", "a&b"}, {"session", "s"}}));
    // An object can hold a key only once, so here the later value wins, and the space is escaped.
    EXPECT_EQ(URLLoaderApi::getHashedObject({{"v", 1}, {"v", "a b"}}), (Json{{"v", "a%20b"}}));
}

TEST_F(Web, AddressSetIsFetchedOnce) {
    answer("/urlConf.php", R"({"game":"http://g/","event":"http://log/x/event.jsp"})");
    int successes = 0;
    for (int call = 0; call < 2; ++call) {
        // The failure callback is empty, as only success is expected. The second call must report
        // it from what the first one fetched.
        AddressInfo::RequestWebSites(Owner::none(), [&] { ++successes; }, {});
        player.waitFrames();
    }
    EXPECT_EQ(successes, 2);
    EXPECT_THAT(webRequests, SizeIs(1));
    EXPECT_EQ(GLOBAL::webUrl(), "http://g/login_server.php");
    // Derived from the event address: the last part is exchanged and the folder "x" stays.
    EXPECT_EQ(AddressInfo::OperateLog_Url, "http://log/x/operate.jsp");
}

TEST_F(Web, OnlyANewerVersionWithALinkStopsTheLogin) {
    // The pair is the reply and whether it stops the login. The version 20151230 is not newer, so
    // it lets the player through even with a link. A missing or "error" link does the same, and so
    // does a failure text, although it contains a comma like a real answer.
    const std::pair<const char*, bool> cases[] = {
        {"20151231,http://get/", true},
        {"20151230,http://get/", false},
        {"20151231,", false},
        {"20151231", false},
        {"20151231,http://error/", false},
        {R"({"code":"103","desc":"time out"})", false},
    };
    for (const auto& [reply, isUpdate] : cases) {
        answer("/version.php", reply);
        // Left empty until one of the callbacks runs, so a check that reports nothing fails for
        // either expectation.
        std::optional<bool> updates;
        VersionInfo::checkVersion(
            Owner::none(), [&] { updates = false; }, [&] { updates = true; });
        player.waitFrames();
        EXPECT_EQ(updates, isUpdate) << reply;
    }
}

TEST_F(Web, ServerListComesAsJson) {
    // Empty entries between and after the commas are skipped, and the uid arrives as a number but
    // is kept as text.
    EXPECT_EQ(outcomeOfList(R"({"code":0,"serverlist":"3:Old:2:0,,5:New:1:1,","email":"","u":"ab","uid":12})"), "ok");
    // The newest comes first, so id 5 stands before 3, although the reply had them the other way
    // round.
    EXPECT_THAT(ServerInfo::getServerArray(), ElementsAre(FieldsAre(5, "New", 1, 1), FieldsAre(3, "Old", 2, 0)));
    EXPECT_EQ(ServerInfo::uid, "12");
    EXPECT_EQ(ServerInfo::getNowServerId(), 5) << "the recommended one, since none is named";
    EXPECT_EQ(ServerInfo::getServerNameByServerId(4), "");

    EXPECT_EQ(outcomeOfList(R"({"code":"101","desc":"IOError"})"), "101");
    // Whatever is not a list counts as 0, be it a wrong status, an error code, a missing field or
    // no JSON at all. Only the broken connection keeps its 101, and a refusal has a code of its
    // own.
    for (const char* reply : {R"({"code":"102","desc":404})", R"({"code":5,"serverlist":""})", "{}", "[]", "oops", ""})
        EXPECT_EQ(outcomeOfList(reply), "0") << reply;
    EXPECT_EQ(outcomeOfList("error on login"), std::to_string(ServerInfo::refused));
}

TEST_F(Web, ServerListComesWithCommas) {
    ServerInfo::requestUseJson = false;
    // In this form the last server's id comes first and each item ends with a comma. Without the
    // final comma the text counts as cut off.
    EXPECT_EQ(outcomeOfList("7,7:Seven:1:0"), "0");
    EXPECT_EQ(outcomeOfList("7,7:Seven:1:0,"), "ok");
    EXPECT_THAT(ServerInfo::getServerIdArray(), ElementsAre(7));
    EXPECT_EQ(ServerInfo::getNowServerId(), 7);
}

TEST_F(Web, SocketAddressNeedsFiveItemsAHostAndAPort) {
    // The first two have three and four items where five are needed. The others have an empty host
    // or a port that is 0, above 65535 or not a number.
    for (const char* reply : {"sorry, try again, later", "u,host,80,1", "u,,80,1,s", "u,host,0,1,s", "u,host,65536,1,s",
                              "u,host,eighty,1,s"})
        EXPECT_FALSE(acceptsSocketAddress(reply)) << reply;
    // None of the rejected replies may leave part of itself behind in the shared state.
    EXPECT_EQ(BASE::_loginID, "");

    // The line break at the end must not become part of the secret.
    EXPECT_TRUE(acceptsSocketAddress("u,host,80,12,secret\n"));
    EXPECT_EQ(std::tie(BASE::_myOnlyUid, GLOBAL::_ip, GLOBAL::_port, BASE::_loginID, BASE::_secret, BASE::_mobile),
              std::make_tuple("u", "host", 80, "12", "secret", ""));

    // In the longer reply the tenth item is the mail address and the eleventh the mobile number.
    // An address means that the player is registered, so the flag must fall.
    GLOBAL::notZhuced = true;
    EXPECT_TRUE(acceptsSocketAddress("u,host,80,12,secret,0,,0,,me@example.org,555"));
    EXPECT_EQ(std::tie(GLOBAL::emailStr, GLOBAL::notZhuced, BASE::_mobile),
              std::make_tuple("me@example.org", false, "555"));
}

TEST_F(Web, NoRequestGoesOutWithoutAWayOrItsAccount) {
    for (const auto way : {ServerInfo::LoginWay::None, ServerInfo::OtherLoginWay}) {
        ServerInfo::setLoginWay(way);
        // The way is checked before anything is sent: one is missing altogether, the other has no
        // account to go with it. Both are a caller's mistake and throw at once, without using the
        // failure callback.
        EXPECT_THROW(ServerInfo::requestServerInfo(Owner::none(), {}, {}), std::logic_error);
    }
    player.waitFrames();
    EXPECT_THAT(webRequests, IsEmpty());
}

TEST_F(Web, RenamingReachesThePlayerOfTheChosenServer) {
    ServerInfo::setServerId(2);
    // The umlaut and the ampersand must reach the server unharmed. The wait before the next call
    // keeps the replies in order.
    ServerInfo::rename("Füchse & Co", Owner::none(), hear());
    player.waitFrames();
    ServerInfo::rename("a,b", Owner::none(), hear());
    player.waitFrames();
    EXPECT_THAT(replies, ElementsAre(StartsWith("ok,"), "error on nickname"));
    // There is just one player, and he still has the first name, so the refused one changed
    // nothing.
    EXPECT_THAT(server.players().all(), ElementsAre(Pair(_, testing::Property(&server::Player::name, "Füchse & Co"))));
}

} // namespace
