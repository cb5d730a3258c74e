#include "outer/EventForwarder.h"

#include "launcher/operator/GoogleAnalyticsHelper.h"
#include "launcher/operator/TongjiEvent.h"
#include "outer/WithModule.h"

using namespace platform;
using testing::ElementsAre;

namespace {

/// A device that has all three extensions, with the game running.
class Forwarding : public WithModule {
protected:
    // The extensions must be there before the start, because the start itself already sends
    // commands, and these stay in calls. Only the web requests of the download are cleared, so
    // that the tests can count from zero.
    Forwarding() {
        install(GoogleAnalyticsHelper::extensionId, GoogleAnalyticsHelper::extensionFunction);
        install(EventForwarder::offerWallExtension, "connect");
        install(EventForwarder::pushExtension, "register");
        release(smallGame());
        startAndDownload();
        requests.clear();
    }

    void install(const char* extension, const char* function) {
        Extensions::install(extension, {{function, [this](const Json& arguments) {
                                             // A plain string is kept without the quotes that
                                             // dump() would put around it.
                                             calls.push_back(arguments.is_string() ? arguments.get<std::string>()
                                                                                   : arguments.dump());
                                             return Json();
                                         }}});
    }

    void raise(TongjiEvent::Type type, const Json& data = {}) {
        player->get("smallGame").dispatchEvent(type, TongjiEvent(data));
    }

    void report(const char* extension, const char* code, const char* text) {
        Extensions::events(extension).dispatchEvent(Extensions::status, {code, text});
        // The event may lead to a web request, which needs some frames to arrive.
        player->waitFrames();
    }

    std::vector<std::string> calls;
};

} // namespace

TEST_F(Forwarding, TheStartIsReported) {
    EXPECT_THAT(calls, ElementsAre(R"({"method":"start"})",
                                   R"({"method":"sendCampaign","trackId":"easy","screenLabel":"Home Screen",)"
                                   R"("campaignParam":"utm_source","webUrl":"https://example.org/campaign"})",
                                   R"({"method":"sendView","trackId":"easy","screenLabel":"Start Screen"})"));
}

TEST_F(Forwarding, EachRequestBecomesOneCommand) {
    // Missing texts become empty and a quantity that is no number becomes 0. The key custonId of
    // the request is written as customId in the command. A campaign's own address is ignored in
    // favour of the same fixed one that the start uses. An unknown type or a null request gives no
    // command.
    const std::pair<const char*, std::string> cases[] = {
        {R"({"type":"sendView","trackId":"t","screenLabel":"s"})",
         R"({"method":"sendView","trackId":"t","screenLabel":"s"})"},
        {R"({"type":"sendCustomMetric","custonId":4,"value":"v"})",
         R"({"method":"sendCustomMetric","trackId":"","customId":4,"value":"v"})"},
        {R"({"type":"sendCampaign","webUrl":"https://example.org/other"})",
         R"({"method":"sendCampaign","trackId":"","screenLabel":"","campaignParam":"",)"
         R"("webUrl":"https://example.org/campaign"})"},
        {R"({"type":"createItem","sku":"k","price":0.99,"quantity":"many"})",
         R"({"method":"createItem","trackId":"","transactionId":"","name":"","sku":"k","category":"","price":0.99,)"
         R"("quantity":0,"currencyCode":""})"},
        {R"({"type":"stop"})", ""},
        {"null", ""},
    };
    for (const auto& [request, command] : cases) {
        // Removes the commands of the start and of the case before, so the comparison can demand
        // exactly one command or none.
        calls.clear();
        raise(TongjiEvent::tongji, Json::parse(request));
        EXPECT_EQ(calls, command.empty() ? std::vector<std::string>() : std::vector{command});
    }
}

TEST_F(Forwarding, TheReferrerGoesOutOnceWithTheLatestRequest) {
    const std::string url = web->address() + "qudao.jsp";
    raise(TongjiEvent::googleQudao, {{"uid", "1"}, {"url", url}});
    raise(TongjiEvent::googleQudao, {{"uid", "2"}, {"url", url}});
    // A status with another code must not send anything; only sendUtmContent carries the referrer.
    report(GoogleAnalyticsHelper::extensionId, "native", "chatter");
    report(GoogleAnalyticsHelper::extensionId, "sendUtmContent", "a=b&c");
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests[0].method, "GET");
    // The uid is 2, since the later event replaced the data of the earlier one. The referrer holds
    // = and &, so it comes back whole only if it was escaped in the address.
    EXPECT_EQ(requests[0].fields, Json({{"uid", "2"}, {"url", url}, {"qudao", "a=b&c"}}));
}

TEST_F(Forwarding, ThePushTokenIsPostedWhenTheDeviceIsRegistered) {
    const std::string url = web->address() + "pushToken.php";
    raise(TongjiEvent::GooglePush, {{"serverid", 3}, {"url", url}});
    // The event asks for the registration at once; the post has to wait for the token.
    EXPECT_THAT(calls.back(), testing::HasSubstr("2130837538"));
    report(EventForwarder::pushExtension, "error", "no account");
    // The error before it neither posts nor discards the waiting data, so this registration can
    // still use it.
    report(EventForwarder::pushExtension, "registered", "t0ken");
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests[0].method, "POST");
    // The server id went in as the number 3 and arrives as text, as form fields do.
    EXPECT_EQ(requests[0].fields, Json({{"serverid", "3"}, {"url", url}, {"pushToken", "t0ken"}}));
}

TEST_F(Forwarding, TheOfferWallGetsItsKey) {
    raise(TongjiEvent::tapjoy);
    // The event carries no data, so the key has to come from the forwarder's side.
    EXPECT_EQ(Json::parse(calls.back())["secretKey"], "k3y");
}
