/*
 * Opens dialog windows with various arguments, taps their buttons and checks texts, callbacks and
 * the state of the game behind them. LongText measures how a page follows finger and wheel, and
 * another test fetches an announcement from a small web server that it runs itself. The last one
 * needs no window: it feeds pages to pageToMarkup, which turns HTML into the markup that a text
 * field reads.
 */
#include "core/global/Player.h"
#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "harness/Matchers.h"
#include "platform/device/Device.h"
#include "platform/scene/Scene.h"
#include "server/http/HttpServer.h"
#include "ui/Layers.h"
#include "ui/OnTheGlass.h"
#include "ui/WindowArguments.h"
#include "ui/controls/TextFieldScroll.h"
#include "ui/dialogs/PageText.h"
#include "ui/dialogs/Wnd_CommonAlertPanelLP.h"

using namespace platform;

namespace {

using DialogWindows = OnTheGlass;

TEST_F(DialogWindows, AnAlertActsAlsoInTheTutorialAndMayBringAnother) {
    TUTORIAL::_completed = false;
    // Opens the same kind of window from within the callback of the first, so the closing of the
    // first must not take the second along.
    const auto again = [this] {
        windows.openWindow(WindowManager::AlertWindow, AlertArguments{.title = "Again", .clickFunc = tell("second")});
    };
    windows.openWindow(WindowManager::AlertWindow, AlertArguments{.info = "No <b>line</b>", .clickFunc = again});
    EXPECT_EQ(textOf("info"), "No line");
    EXPECT_FALSE(player.sees("title"));

    player.tap("sharebtn");
    EXPECT_EQ(textOf("title"), "Again");
    EXPECT_FALSE(player.sees("crest"));
    player.tap("sharebtn");
    EXPECT_THAT(story, ElementsAre("second"));
    EXPECT_FALSE(player.sees("messageWindow"));
}

TEST_F(DialogWindows, AConfirmWindowRunsTheCallbackOfItsButton) {
    // The close button runs neither callback, the left one the last and the right one the first,
    // hence "no" and then "yes".
    for (const char* button : {"close_btn", "leftBtn", "rightBtn"}) {
        windows.openWindow(WindowManager::ConfirmWindow, ConfirmArguments{"", "a &amp; b", tell("yes"), tell("no")});
        // Text without tags is shown as it stands, entity and all. The body below has a tag and is
        // read as markup, so its &amp; becomes a plain &.
        EXPECT_EQ(textOf("simpleInfo"), "a &amp; b");
        player.tap(button);
        EXPECT_FALSE(player.sees("messageWindow"));
    }
    EXPECT_THAT(story, ElementsAre("no", "yes"));

    windows.openWindow(WindowManager::ConfirmWindow, ConfirmArguments{.body = "<b>a</b> &amp; b"});
    EXPECT_EQ(textOf("simpleInfo"), "a & b");
    EXPECT_FALSE(player.sees("leftBtn"));
}

TEST_F(DialogWindows, TheCommonAlertIsFilledAnewWhileItIsOpen) {
    ALERT_COMMOM_LP::showAlert({.title = "First", .okCaption = "Buy", .ok = tell("first"), .cancel = tell("first")});
    // The second call fills the open panel and keeps nothing of the first: title and caption fall
    // back to the standard texts, and the first cancel callback is forgotten.
    ALERT_COMMOM_LP::showAlert({.text = "Second", .ok = tell("second")});
    EXPECT_EQ(textOf("title"), Locales::Get("commom_alert_lp_tips"));
    EXPECT_EQ(textOf("okBtnTxt"), Locales::Get("commom_alert_lp_ok"));

    player.tap("okBtn");
    player.tap("cancelBtn");
    EXPECT_THAT(story, ElementsAre("second"));
    EXPECT_FALSE(player.sees("commonAlertPanelLP"));
}

TEST_F(DialogWindows, TheCommonAlertGivesTheHudBackOnlyIfNoWindowLiesBeneathItAnyMore) {
    windows.openWindow(WindowManager::LONG_TEXT_WINDOW);
    ALERT_COMMOM_LP::showAlert({});
    // The long text still lies beneath, so the hud stays hidden and the scene paused.
    player.tap("cancelBtn");
    EXPECT_FALSE(GLOBAL::_layerUI->visible());
    EXPECT_TRUE(Scene::getInstance().isPaused());

    ALERT_COMMOM_LP::showAlert({});
    // This time the window beneath goes first, while the alert is open. Closing the alert then
    // leaves no window, and the hud comes back.
    player.tap("exit_bt");
    player.tap("cancelBtn");
    EXPECT_TRUE(GLOBAL::_layerUI->visible());
    EXPECT_FALSE(Scene::getInstance().isPaused());
}

class LongText : public OnTheGlass {
protected:
    // The heading counts as a line, so open(3) gives it and two rules.
    void open(int lines) {
        std::string text = "<b>Rules</b>";
        while (--lines > 0)
            text += "\nAnother rule";
        windows.openWindow(WindowManager::LONG_TEXT_WINDOW, LongTextArguments{.text = text});
    }
    TextFieldScroll& page() { return player.get<TextFieldScroll>("LONGTEXTWINDOW.content_tf"); }
    TextField& field() { return page().textField(); }
    double top() { return page().scrollPosition(); }
    // Moves a pixel at a time from the middle of the stage and keeps the finger down, so that the
    // position can be read before letGo. A negative distance goes up.
    void dragAndHold(double distance) {
        player.input().press({480, 320});
        for (int moved = 1; moved <= std::abs(distance); ++moved)
            player.input().move({480, 320 + std::copysign(moved, distance)});
    }
    void letGo() { player.input().release(player.input().pointer()); }
};

TEST_F(LongText, AShortOneStaysWhereItIs) {
    open(3);
    EXPECT_THAT(field().text(), StartsWith("<b>"));
    const Rect frame = player.get("LONGTEXTWINDOW.frame").boundsIn(player.stage());
    EXPECT_LT(frame.height, 260) << "nor is its window taller than it needs to be";
    EXPECT_NEAR(frame.center().y, 320, 1);
    dragAndHold(-100);
    EXPECT_EQ(top(), 0);
}

TEST_F(LongText, FollowsTheFingerAfterTenPixelsAndSlidesBackFromBeyondItsEnds) {
    open(22);
    // The page is lower than its text, so this is negative: the scroll position at which the last
    // line rests on the lower edge.
    const double end = page().height() - field().height();
    const struct {
        double drag, held, rested;
    } drags[] = {{-10, 0, 0}, {111, 100, 0}, {-61, -50, -50}, {-311, -350, end}};
    // Ten pixels move nothing, and the text follows from the eleventh on, so 111 gives 100 and -61
    // gives -50. The last drag starts from there: -50 - 300 = -350, beyond the end, from where it
    // slides back.
    for (const auto& [drag, held, rested] : drags) {
        dragAndHold(drag);
        EXPECT_NEAR(top(), held, 1e-6);
        letGo();
        player.wait(520ms);
        EXPECT_NEAR(top(), rested, 1e-6);
    }

    // The last drag left the pointer near the upper edge of the stage, and the wheel is to turn
    // over the page. A big turn stops at the top.
    player.input().move({480, 320});
    player.input().turnWheel(100);
    player.wait(1s);
    EXPECT_EQ(top(), 0);
}

TEST_F(LongText, ClosedInTheMiddleOfADragItLetsGoOfTheStage) {
    // Counted before the window opens, so that whatever window and drag add to the stage has to be
    // gone again after clear().
    const int listeners = player.stage().listenerCount();
    open(40);
    dragAndHold(50);
    windows.clear();
    EXPECT_EQ(player.stage().listenerCount(), listeners);
}

TEST_F(DialogWindows, AnnouncementsAreFetchedOnceAnOpeningAndOpenInTheBrowser) {
    using server::HttpServer;
    int asked = 0;
    // Port 0 lets the system pick a free one, which web.port() then tells.
    HttpServer web(0, [&](const HttpServer::Request&, HttpServer::Reply reply) {
        // The first request fails with 503 and later ones succeed, so the test sees both outcomes
        // with one server.
        reply.send({.status = ++asked == 1 ? 503 : 200, .body = "<h1>Victory</h1>"});
    });
    const std::string page = "http://127.0.0.1:" + std::to_string(web.port()) + "/news.html";
    BASE::_loginID = "17";
    // The characters with a meaning in an address must be escaped, or this id would smuggle in a
    // second uid.
    BASE::_myOnlyUid = "a&uid=1 b";

    windows.openWindow(WindowManager::AnnouncementWindow, page);
    player.waitFrames();
    // A whole minute brings no second request. The page is asked for again only when the window is
    // opened anew.
    player.wait(1min);
    EXPECT_EQ(textOf("status"), Locales::Get("announcement_unreachable"));
    EXPECT_EQ(asked, 1);
    player.tap("browserBtn");
    player.tap("exit_bt");
    windows.openWindow(WindowManager::AnnouncementWindow, page);
    player.waitFrames();
    EXPECT_EQ(player.textOf("AnnouncementWindow.content_tf"), "Victory");
    EXPECT_EQ(textOf("status"), "");
    player.tap("browserBtn");

    const auto& opened = Device::openedAddresses();
    // Both taps open the same page for the same player, yet the addresses must differ, which the
    // random part at the end sees to.
    ASSERT_THAT(opened, ElementsAre(_, Ne(opened.at(0))));
    EXPECT_THAT(opened[0], StartsWith(page + "?uid=17&serverid=0&openid=a%26uid%3D1%20b&guildid=0&random="));
}

TEST(PageText, KeepsWhatAPageSays) {
    // Covers pages that are cut off within a tag or a script, and signs such as "<3" that only
    // look like the start of a tag.
    const std::pair<const char*, const char*> pages[] = {
        {"<head><TITLE>x</TITLE><style>p > b {}</style></head><body>\n  Good\n  <b>news</b> </body>", "Good news"},
        {"<h1>Title</h1><p>One<br/>two</p><ul><li>a<li>b</ul>", "Title\nOne\ntwo\n\n•  a\n•  b"},
        {"a<!-- <p>hidden</p> -->b<script>if (1 < 2) say('</p>')</script>c", "abc"},
        {"<a href='event:buy'>R&amp;D</a> &lt;3", "R&D <3"},
        {"Level < 5 or <3 <b>stars</b>", "Level < 5 or <3 stars"},
        {"cut <script>off", "cut"},
        {"cut <", "cut"},
        {"cut </", "cut"},
        {"<img src='poster.png'>", ""},
    };
    for (const auto& [html, text] : pages)
        EXPECT_EQ(StyledText::fromMarkup(pageToMarkup(html)).text, text) << html;
    // A link to an event loses its address, while a link to the web below keeps it.
    EXPECT_THAT(pageToMarkup("<a href='event:buy'>x</a>"), Not(HasSubstr("href")));
    // The address is written between single quotes, so the quotes within it have to become &apos;
    // or they would end it early.
    EXPECT_THAT(pageToMarkup("<a class=x HREF=\"https://example.org/?a=1&b='2'\">News</a>."),
                HasSubstr("<a href='https://example.org/?a=1&amp;b=&apos;2&apos;'>News</a>"));
    // A huge page is cut, and the ellipsis tells the reader so.
    EXPECT_THAT(pageToMarkup(std::string(1'000'000, 'a')), AllOf(SizeIs(Lt(30'000)), EndsWith("…")));
}

} // namespace
