/*
 * Checks the news strip in two halves. The first queues messages in BroadcastData and follows the
 * strip's text as time passes; the second hands single messages to BroadcastView and compares the
 * sentences it builds from an id and a list of values.
 */
#include "core/text/Locales.h"
#include "features/social/ticker/BroadcastData.h"
#include "features/social/ticker/BroadcastView.h"
#include "ui/Layers.h"
#include "ui/OnTheGlass.h"

using namespace platform;

namespace {

class Ticker : public OnTheGlass {
protected:
    static std::string plainText(const BroadcastDataItem& item) {
        return StyledText::fromMarkup(BroadcastView::broadcastContentDeal(item)).text;
    }
};

TEST_F(Ticker, RunsTheNewsInTheirOrderAndThenHides) {
    GLOBAL::_layerBroadCast->addChild(BroadcastView::getInstance().broadcastUI());
    EXPECT_FALSE(player.sees("strip"));
    for (const char* news : {"first", "second", "third"})
        BroadcastData::getInstance().addMessage({10000, {news}});

    for (const char* news : {"first", "second", "third"}) {
        ASSERT_EQ(textOf("strip.broadcast_mask.tf"), news);
        // The text moves 3 units every 30 ms until it has covered this way. For a way of 400 that
        // is 134 steps: after 133 the text is still there, and one step later the next has taken
        // its place.
        const double way = player.get("strip").width() + player.get<TextField>("broadcast_mask.tf").textWidth() - 22;
        player.wait(30ms * (int(std::ceil(way / 3)) - 1));
        ASSERT_EQ(textOf("strip.broadcast_mask.tf"), news);
        player.wait(30ms);
    }
    EXPECT_FALSE(player.sees("strip"));
}

TEST_F(Ticker, TurnsTheValuesOfEachKindIntoItsSentence) {
    Locales::install(R"({"core": {"ok": "OK"}, "game": {
        "broadcast_message_0": "news", "Default_CardName": "thing", "worldBossName3": "Boss", "towerType2": "Tower",
        "arena_res1": "won", "broadcast_message_7": "#serverName##v1# #v2#", "broadcast_message_205": "#v1# #v2# #v3#",
        "broadcast_message_601": "#v1# #v2# #v3# #v4# #v5#", "broadcast_message_704": "#v1# #v2#",
        "broadcast_message_705": "#v1# #v2# #v3# #v4#", "broadcast_message_10000": "#v1#"}})");
    // Markup counts only in id 10000; elsewhere a value is shown as written. An unknown id falls
    // back to message 0, and too few values leave the placeholders standing. In 705 the values are
    // boss, player, tower, number of prizes, then pairs of prize and amount. A number of
    // 2000000000 must not be believed: only the one complete pair is listed, and the lone -2 is
    // dropped.
    const std::pair<BroadcastDataItem, const char*> cases[] = {
        {{7, {"Ann", "5"}}, "Ann 5"},
        {{7, {"Ann", "5"}, 404}, "[]Ann 5"},
        {{7, {"<b>Ann", "#serverName#"}}, "<b>Ann #serverName#"},
        {{10000, {"<b>Halt</b>"}}, "Halt"},
        {{205, {"Ann", "-1", "x"}}, "Ann thing x"},
        {{601, {"Ann", "Bob", "4", "1"}}, "Ann Bob 4 Ann won"},
        {{601, {"Ann"}}, "#v1# #v2# #v3# #v4# #v5#"},
        {{704, {"3", "Ann"}}, "Ann Boss"},
        {{705, {"3", "Ann", "2", "2", "-1", "5", "-2", "1"}}, "Ann Tower thing x5、thing x1 Boss"},
        {{705, {"3", "Ann", "2", "2000000000", "-1", "5", "-2"}}, "Ann Tower thing x5 Boss"},
        {{9999, {"Ann"}}, "news"},
    };
    for (const auto& [item, sentence] : cases)
        EXPECT_EQ(plainText(item), sentence) << item.msgid;
}

} // namespace
