/*
 * Checks the converters between the client's records and the protobuf messages of the wire. The
 * tests convert one way or there and back, and compare with values written out by hand, which pins
 * down field names, gaps and malformed input.
 */
#include "base/yard/RecordConverters.h"
#include "support/Messages.h"

#include <gmock/gmock.h>

using namespace platform;

TEST(Converters, CountersTravelUnderTheirFieldsAndOthersStayBehind) {
    const QuestCounters carried{
        {"b33lvl", 1}, {"worder_count", 2}, {"_maxKillsLRS", 3}, {"_lrs10", 4}, {"_destroy_base", 5}};
    QuestRecord record{carried, {{"Q3", MissionState::Completed}}};
    record.g["built5"] = record.g["pveLevel"] = 9;

    const wire::Quest sent = quests_JsonToProto(record);
    const wire::QuestRule& g = sent.g();
    EXPECT_EQ(std::tuple(g.b33lvl(), g.wordercount(), g.maxkillslrs(), g.lrs10(), g.destroybase()),
              std::tuple(1, 2, 3, 4, 5));
    // wallcount was never put into the record but is sent all the same; that is why a handful of
    // counters comes back as 71.
    EXPECT_TRUE(g.has_wallcount());

    const QuestRecord back = quests_ProtoToJson(sent);
    EXPECT_EQ(back.g.size(), 71u);
    EXPECT_THAT(back.g, testing::IsSupersetOf(carried));
    EXPECT_EQ(back.c, record.c);
}

TEST(Converters, OnlyThirteenSettingsTravel) {
    // The text "3" arrives as the number 3, and tip is sent though it was not given.
    const wire::Stats sent = stats_JsonToProto({7, {{"CM", "3"}, {"e_lp", 4}, {"mrl", 2}}});
    EXPECT_EQ(std::tuple(sent.updateid(), sent.cm(), sent.elp(), sent.has_tip()), std::tuple(7, 3, 4, true));
    EXPECT_EQ(stats_ProtoToJson(sent).other.size(), 13u);
}

TEST(Converters, RaidsAndDrillsComeBackAsTheyWent) {
    const auto raids = make<wire::AiAttack>("currentid: 1 nextAttack: 2 lastattack: 3 queued { attack { time: 30 "
                                            "type: 4 count: 10 area: 25 } warned: 1 startUnits: 6 }");
    // Protobuf messages have no operator==, so their printed forms are compared.
    EXPECT_EQ(aiattacks_JsonToProto(aiattacks_ProtoToJson(raids)).DebugString(), raids.DebugString());

    const DrillRecord drill = monsterbaiter_ProtoToJson(make<wire::Monsterbaiter>("queue: [2, 5, 14, 1, 9] musk: 80"));
    // The queue is a flat list of type and count in turn: 2, 5 means five of type 2. The last 9
    // has no count and is dropped.
    EXPECT_EQ(drill.queue, (ByUnitType{{2, 5}, {14, 1}}));
    EXPECT_THAT(monsterbaiter_JsonToProto(drill).queue(), testing::ElementsAre(2, 5, 14, 1));
}

TEST(Converters, GroundEffectsMayBeWrappedTwiceOrBroken) {
    const Json effects{{"4711", Json::array()}};
    EXPECT_EQ(effects_ProtoToJson(effects.dump()), effects);
    // Dumping the dumped text once more gives a JSON string that holds JSON, which has to be
    // parsed twice.
    EXPECT_EQ(effects_ProtoToJson(Json(effects.dump()).dump()), effects);
    EXPECT_EQ(effects_ProtoToJson("{"), Json::object());
}

TEST(Converters, ScrapHeapsBecomeRows) {
    const auto heaps = make<wire::Mushroom>("s: 3 l { X: 1 Y: 2 f: 4 st: 5 } l { X: 6 }");
    // Each row is X, Y, f, st in that order, with 0 for a field the message lacks.
    EXPECT_EQ(mushrooms_ProtoToJson(heaps), Json::parse(R"({"s": 3, "l": [[1, 2, 4, 5], [6, 0, 0, 0]]})"));
}
