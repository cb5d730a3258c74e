/*
 * Checks the rank lists in two ways: with a veteran whose own server and all servers are filled,
 * and with replies made up by hand. In the second way the web endpoint returns a given body, a
 * click on the icon makes the client fetch it, and the window shows whatever could be read. The
 * switches from the server decide which lists are asked for and which get a tab, so they are set
 * before the click.
 */
#include "core/global/Formats.h"
#include "features/world/RankListManager.h"
#include "session.pb.h"
#include "world/InTheWorld.h"

using namespace std::chrono_literals;

namespace {

class RollOfHonour : public InTheWorld {
protected:
    // Stays in force until the next call. The body is copied into the handler, which is used after
    // this function has returned.
    void replyWith(const std::string& body) {
        server.endpoints().set(
            "/rank.php", [body](server::Server&, const auto&) { return server::HttpServer::Answer{.body = body}; });
    }
    void ask() {
        RankListManager::getInstance().onRankListIconClick();
        player.wait(600ms);
    }
};

} // namespace

TEST_F(WithGame, TheVeteranFindsHerselfInEveryRankList) {
    startAsVeteran();
    const auto tap = [this](const std::string& path) {
        player.tap(path);
        player.wait(600ms);
    };
    tap("fightPointMC");
    for (int tab = 0; tab < 5; ++tab) {
        tap("label_" + std::to_string(tab + 1));
        // The value of a kind is the position of its tab, while the labels count from one: tab 0
        // is label_1.
        const RankKind kind{tab};
        const auto& own = RankListManager::getInstance().getRankInfo(kind, RankChannel::OwnServer);
        const auto& all = RankListManager::getInstance().getRankInfo(kind, RankChannel::AllServers);
        SCOPED_TRACE(namesOf(kind).name);
        ASSERT_GT(own.ownTop, 0);
        EXPECT_EQ(textOf("own1.property_value"), std::to_string(own.ownTop));
        EXPECT_GT(all.records.size(), own.records.size());
        EXPECT_TRUE(std::ranges::is_sorted(all.records, std::greater(), &RankRecord::score));

        // Places count from one, so place 1 is record 0. This also requires the list to have no
        // gaps down to the player's place.
        const RankRecord& row = own.records.at(own.ownTop - 1);
        // The lists of generals use the second line for the general's name, which moves the score
        // to the third.
        const bool hasThreeLines = kind == RankKind::BattleGenerals || kind == RankKind::GeneralPoints;
        EXPECT_EQ(textOf(hasThreeLines ? "own3.property_value" : "own2.property_value"),
                  GLOBAL::FormatNumber(row.score));
        EXPECT_GT(row.score, 0);
        EXPECT_EQ(row.serverName, "Amber Coast");
        if (kind == RankKind::GeneralPoints) {
            EXPECT_THAT(row.generalName, HasSubstr(textOf("own2.property_value"))) << "the best, not only of the posted";
        }
        // The guild list is left out here, as the check of the player's name does not apply to it.
        if (kind != RankKind::GuildHonor) {
            EXPECT_EQ(row.userName, "Iron Duchess");
        }
    }

    tap("label_2");
    // A general can be looked at from the list of the own server, but the same card among all
    // servers opens nothing.
    tap("allChannel_btn");
    tap("card0");
    EXPECT_FALSE(WindowManager::getInstance().getWindowLabel(WindowManager::CheakBattleGeneralWindow));
    tap("myChannel_btn");
    tap("card0");
    EXPECT_TRUE(WindowManager::getInstance().getWindowLabel(WindowManager::CheakBattleGeneralWindow));
}

TEST_F(RollOfHonour, ItShowsWhatIsSoundOfAReplyAndSaysSoIfNothingIs) {
    // Nothing at all, no JSON, JSON that is not an object, and an object with a code other than 0:
    // each must end in exactly one tip.
    for (const char* reply : {"", "<html>", "[1]", R"({"code": 3})"}) {
        replyWith(reply);
        ask();
        EXPECT_THAT(takeTips(), ElementsAre(Locales::Get("hasNoRankListData"))) << reply;
        player.wait(1s);
    }

    // Kinds that are not named here go out as 0 in the request, and three switches make three
    // tabs, so there is no label_4.
    RankListManager::getInstance().setSwitchInfo(make<wire::MiscLock>("rankcombatval: 7 rankadmiral: 1 rankguild: 1"));
    std::string wanted, rows = "5";
    // Appends, so a second request would spoil the comparison below.
    server.onWebRequest = [&](const auto& request) { wanted += request.field("rankMsg"); };
    // The bare 5 in front is no record and must be skipped. The places run from 11 down to 1, and
    // the client keeps that order: card0 is place 11 without a medal, and card10, on the second
    // page, is place 1 with one.
    for (int place = 11; place >= 1; --place)
        rows += R"(, {"name": "<b>Ann", "score": "12", "top": )" + std::to_string(place) + "}";
    // Here "all" is a number instead of an object, and the general 999 is dropped, which makes Bob
    // the first card. The guild list is missing, so its tab stays empty with one page.
    replyWith(R"({"code": 0, "fight": {"single": {"rankmsg": [)" + rows + R"(]}}, "user_admiral": {"all": 4, "single": {
        "rankmsg": [{"generalId": 999, "top": 1}, {"generalId": 1, "name": "<b>Bob", "top": 2}]}}})");
    ask();
    EXPECT_EQ(wanted, R"({"fight":7,"admiral_user":0,"user_admiral":1,"honorGuild":1,"honorUser":0})");
    EXPECT_FALSE(player.sees("label_4"));
    EXPECT_EQ(textOf("own1.property_value"), "Not listed");
    EXPECT_EQ(textOf("card0.txt_1") + textOf("card0.txt_2") + textOf("card0.txt_3"), "11<b>Ann12");
    EXPECT_FALSE(player.sees("card0.medal") || player.sees("card0.check"));
    tap("right_btn");
    // A tap on the tab that is already open must not turn back to the first page.
    tap("label_1");
    EXPECT_EQ(textOf("pageNum_txt"), "2/2");
    EXPECT_TRUE(player.sees("card10.medal"));

    tap("label_2");
    EXPECT_EQ(textOf("card0.txt_5"), "<b>Bob");
    EXPECT_EQ(textOf("own2.property_value"), "No general");
    tap("label_3");
    EXPECT_EQ(textOf("pageNum_txt"), "1/1");
    EXPECT_TRUE(player.sees("empty"));
    EXPECT_EQ(textOf("own1.property_value"), "No guild");
    tap("exit_bt");

    // With all switches off there is nothing to ask for, and the player is told that the lists are
    // not open.
    RankListManager::getInstance().setSwitchInfo({});
    ask();
    EXPECT_THAT(takeTips(), ElementsAre(Locales::Get("RankList_NotOpen")));
}
