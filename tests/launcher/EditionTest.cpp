/*
 * Tests what the launcher leaves to the edition it runs in: the top-up catalogue, purchases,
 * reports, head pictures, friends and shares. Calls go in through PlatformManager, and the results
 * are read at the far end, as requests that reached the server, commands that reached an
 * extension, or pixels of the picture drawn. The tests built on the Edition fixture start a
 * session first, because the player's IDs and the server's answers depend on it.
 */
#include "core/global/Player.h"
#include "core/tables/XMLParser.h"
#include "core/util/PersistentObj.h"
#include "harness/Matchers.h"
#include "launcher/OnTheRoad.h"
#include "launcher/PlatformManager.h"
#include "launcher/Trading.h"
#include "launcher/edition/HeadPictures.h"
#include "launcher/edition/StoreBilling.h"
#include "launcher/operator/GoogleAnalyticsHelper.h"
#include "platform/foundation/Crypto.h"
#include "platform/foundation/Log.h"
#include "support/SocialEdition.h"

using namespace platform;

namespace {

using Edition = OnTheRoad;

// Other elements are skipped, and the root's platName is copied into each row. Only "1" means a
// discount, so "2" and "true" do not, and a flag that is no number becomes 0.
TEST(TopUpCatalogueFile, MissingAndOddAttributesAreHarmless) {
    const auto document = XMLParser::parse(R"(<x platName="p">
        <item itemId="a" discount="1" flag="3" line3="7"/><other/><item discount="2" flag="x"/><item discount="true"/></x>)");
    EXPECT_THAT(ItemsXmlLoaderProxy::decodeItemsXml(*document),
                ElementsAre(FieldsAre("", "", "a", true, 3, "", "", "7", "p"),
                            FieldsAre("", "", "", false, 0, "", "", "", "p"), Field(&TopUpItem::discount, false)));
}

// One waiting listener is held at a time: 'b' takes the place of 'a', whose request failed, and
// 'c' is served from memory. Two requests in all also show that the failed one is not repeated
// during the ten seconds.
TEST_F(Edition, CatalogueGoesToWhoeverAskedLastAndIsThenHeld) {
    startSession();
    const std::string path = "/assets/operator/Globe_En_Items_test.xml";
    std::string heard;
    const auto ask = [&](char who) {
        PlatformManager::getDetailItems(Owner::none(), [&heard, who](const TopUpCatalogue& items) {
            heard += who;
            EXPECT_THAT(items.at(6).itemId, HasSubstr("monthCard"));
        });
    };
    server.mischief.deadPaths = {path};
    ask('a');
    player.wait(10s);
    server.mischief.deadPaths.clear();
    ask('b');
    player.waitFrames();
    ask('c');
    EXPECT_EQ(heard, "bc");
    EXPECT_THAT(PersistentObj("purchaseConfig").getValueByKey("credits_500"), SizeIs(9))
        << "all that is known of a product";
    EXPECT_THAT(requestsFor(path), SizeIs(2));
}

TEST_F(Edition, PurchaseGoesToTheStoreAndItsPriceToAnalytics) {
    std::vector<Json> reports;
    Extensions::install(GoogleAnalyticsHelper::extensionId,
                        {{GoogleAnalyticsHelper::extensionFunction, [&](const Json& command) {
                              // The command arrives as a JSON string that itself holds JSON, hence
                              // the second parse. The stored report doubles as the return value
                              // the extension has to give.
                              return reports.emplace_back(Json::parse(command.get<std::string>()));
                          }}});
    // Plays the store: it adds an order number and reports the purchase as done while buy() is
    // still running. That is why no waiting is needed before the reports are counted.
    Extensions::install(StoreBilling::extensionId, {{"buy", [](Json order) {
                                                         order["orderId"] = "o1";
                                                         return Extensions::events(StoreBilling::extensionId)
                                                             .dispatchEvent(Extensions::status,
                                                                            {"purchased", order.dump()});
                                                     }}});
    startSession();
    // The catalogue has to be loaded before anything is bought. A product that is not in it, like
    // "unlisted" below, leaves no report.
    PlatformManager::getDetailItems(Owner::none(), {});
    player.waitFrames();

    PlatformManager::buy("unlisted");
    EXPECT_THAT(reports, IsEmpty());
    PlatformManager::buy("credits_500");
    ASSERT_THAT(reports, SizeIs(2));
    EXPECT_EQ(reports[0]["revenue"], 4.99);
    EXPECT_EQ(reports[1]["sku"], "credits_500");
}

TEST(GoogleAnalytics, TracesOnlyWhatIsMeantForDevelopers) {
    std::vector<std::string> traced;
    watchWarnings([&](const std::string& text) { traced.push_back(text); });
    // The result is not used; the call makes sure that the helper exists and listens before the
    // events are sent.
    GoogleAnalyticsHelper::instance();
    for (const char* code : {"native", "error", "unknown"})
        Extensions::events(GoogleAnalyticsHelper::extensionId).dispatchEvent(Extensions::status, {code, code});
    EXPECT_THAT(traced, ElementsAre("native", "error"));
}

TEST_F(Edition, UploadedHeadPictureReplacesTheOneThatWasKept) {
    startSession();
    const auto colorOfHead = [&] {
        // The web address passed along must have no effect: for the player's own ID the picture
        // comes from the game server.
        const DisplayObjectPtr head = PlatformManager::getHeadpicById(BASE::_loginID, 20, "http://ignored.example/");
        player.waitFrames();
        return head->snapshot().image->color(10, 10);
    };
    // Fully transparent, as this player has not uploaded a picture yet.
    EXPECT_EQ(colorOfHead().alpha, 0);

    int uploads = 0;
    PlatformManager::setUploadPicComfn(Owner::none(), [&] { ++uploads; });
    PlatformManager::uploadHeadPic(Image(100, 100, 0xff0000));
    player.waitFrames();
    EXPECT_EQ(colorOfHead().rgb, 0xff0000);

    // The second upload fails, so the red picture stays and the callback is not called again; the
    // count remains 1.
    server.mischief.deadPaths = {"/headpic.php"};
    PlatformManager::uploadHeadPic(Image(100, 100, 0x0000ff));
    player.waitFrames();
    EXPECT_EQ(colorOfHead().rgb, 0xff0000);
    EXPECT_EQ(uploads, 1);
}

TEST_F(Edition, TakesAHeadPictureOnlyFromItsPlayerAndOnlyInTheRightSize) {
    startSession();
    const auto upload = [&](const std::string& account, const Image& picture) {
        // Asks the endpoint directly, so that the server's own checks are tested without the
        // client preparing the picture.
        const Json fields{{"uid", BASE::_loginID}, {"u", account}, {"image", toBase64(picture.encodePng())}};
        return server.endpoints().answer(server, {.path = "/headpic.php", .fields = fields}).body;
    };
    // The picture is a valid one here, so the refusal can only come from the missing account. In
    // the next line it is the other way round.
    EXPECT_EQ(upload("", Image(100, 100)), "error on login");
    EXPECT_EQ(upload(BASE::_myOnlyUid, Image(8192, 8)), "error on picture");
    EXPECT_EQ(upload(BASE::_myOnlyUid, Image(100, 100)), "ok");
}

TEST_F(Edition, AVeteranHasAFaceOfHerOwn) {
    // Has to be set before the session starts, because the account is made then. Without an upload
    // the picture is already opaque, unlike a newcomer's.
    server.makesVeterans = true;
    startSession();
    const DisplayObjectPtr head = PlatformManager::getHeadpicById(BASE::_loginID, 20);
    player.waitFrames();
    EXPECT_EQ(head->snapshot().image->color(10, 10).alpha, 1);
}

TEST(AnotherEdition, TakesFriendsAndTheFirstLoginFromTheSocketAddress) {
    SocialEdition& edition = SocialEdition::install();
    EXPECT_THROW(PlatformManager::getPlatName(), std::logic_error);

    // The arguments count by position: the sixth marks the first login, which leads to a share,
    // and the seventh holds the friends as Base64 of a JSON array. Bob has no "gid" and is left
    // out; Ann's number 7 becomes text.
    PlatformManager::processOtherArg({"", "", "", "", "", "1", toBase64(R"([{"gid":7,"name":"Ann"},{"name":"Bob"}])")});
    EXPECT_THAT(edition.user.friendsArray, ElementsAre(FieldsAre("", "7", "Ann", "")));
    // Unreadable friends empty the list instead of keeping the old one, and a list of arguments
    // that ends early does no harm.
    PlatformManager::processOtherArg({"", "", "", "", "", "0", "not Base64!"});
    PlatformManager::processOtherArg({"", "", "", "", ""});
    EXPECT_THAT(edition.user.friendsArray, IsEmpty());
    EXPECT_EQ(edition.shares, 1);

    std::string heard;
    PlatformManager::share(
        "", "", [&] { heard += "shared"; }, [&] { heard += "failed"; });
    // The first outcome settles the share and releases both callbacks, so the success that follows
    // is no longer heard.
    edition.dispatchEvent(PlatformEvent::shareFail);
    edition.dispatchEvent(PlatformEvent::shareSuccess);
    EXPECT_EQ(heard, "failed");
}

} // namespace
