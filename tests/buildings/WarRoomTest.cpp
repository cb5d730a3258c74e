/*
 * Puts a war room into the yard and lets a local web server play the map's part. A room at level 2
 * asks for map version 2 and takes world, base and outposts from the reply. Recycling asks for
 * version 1, and the room goes when the map agrees but stays when the connection breaks.
 */
#include "InTheYard.h"
#include "base/yard/Loading.h"
#include "core/global/Launch.h"
#include "core/global/Outposts.h"
#include "core/global/SingleBuildings.h"
#include "core/global/Wealth.h"
#include "ui/Blockers.h"

namespace {

/// The map's web address answers what the test has set.
struct WarRooms : InTheYard {
    void SetUp() override {
        InTheYard::SetUp();
        GLOBAL::_mapURL = web.address();
    }

    std::string answer;
    std::vector<std::string> versions;
    // Declared after the two members that its handler uses, so it is destroyed before them. An
    // empty answer breaks the connection instead of sending an empty body.
    server::HttpServer web{Listener::anyFreePort, [this](const auto& request, auto reply) {
                               versions.push_back(request.path + " " + request.field("version"));
                               answer.empty() ? reply.hangUp() : reply.send({.body = answer});
                           }};
};

TEST_F(WarRooms, AtTheSecondLevelMoveTheAccountToTheNewWorldOnce) {
    // The outpost [3] lacks a second coordinate and must be dropped, which leaves (1, 2) alone.
    answer =
        R"({"error": 0, "baseurl": "file:///etc/", "homebaseid": 88, "homebase": [5, 6], "outposts": [[1, 2], [3]]})";
    const std::string address = GLOBAL::_baseURL;
    put({.t = WarRoom, .l = 2});
    player.wait(30s);
    // Still a single entry after 30 s, so the request is not repeated.
    EXPECT_THAT(versions, ElementsAre("/setmapversion 2"));
    EXPECT_EQ(GLOBAL::_advancedMap, 1);
    EXPECT_EQ(BASE::_loadedBaseID, "88");
    EXPECT_THAT(GLOBAL::_mapOutpost, ElementsAre(Point{1, 2}));
    EXPECT_EQ(GLOBAL::_baseURL, address) << "only a web address is taken";
    EXPECT_FALSE(GLOBAL::BlockerActive());
}

TEST_F(WarRooms, AreRecycledWhenTheMapHasAgreed) {
    answer = R"({"error": 0, "baseurl": "https://example.org/base/"})";
    put({.t = WarRoom}).Recycle();
    player.tap("rightBtn");
    EXPECT_THAT(versions, ElementsAre("/setmapversion 1"));
    EXPECT_FALSE(GLOBAL::_bMap);
    EXPECT_EQ(GLOBAL::_baseURL, "https://example.org/base/");
    EXPECT_EQ(BASE::_resources.r1, startingStock + 800);
}

TEST_F(WarRooms, StayWhenTheMapDoesNotAnswer) {
    put({.t = WarRoom}).Recycle();
    player.tap("rightBtn");
    EXPECT_TRUE(GLOBAL::_bMap);
    EXPECT_THAT(player.texts(), Contains(Locales::getMsg("error_popup")));
}

} // namespace
