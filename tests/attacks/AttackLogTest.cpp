/*
 * These tests check the log of an attack, with its lines by the second and its summary, and the
 * stock of lines the factions speak. The logger merges what happens within one second and dates it
 * by the game clock, so the waits between the calls decide the expected numbers.
 */
#include "attacks/AtTheFront.h"
#include "battle/attacks/AttackLogger.h"
#include "battle/attacks/Factions.h"

TEST_F(AtTheFront, TheLogTellsEachSecondOfAnAttackAndSumsItUp) {
    player.wait(10s); // the answer to the first save corrects the game clock
    AttackLogger logger;
    logger.StartLogging();
    logger.RegisterUnitsDeploy(Units::UNIT_FOOT_RIFLE, 2);
    logger.RegisterUnitsDeploy(Units::UNIT_FOOT_SNIPER);
    logger.RegisterBuildingDamage(4, "A storage was looted.");
    player.wait(3s);
    // The same building as before, 4: the log keeps this message and not the one about looting.
    logger.RegisterBuildingDamage(4, "A storage was destroyed.");
    player.wait(2s);
    // True counts the death for the attacking side, false for the defenders. Hence the summary has
    // the attacker's sniper with no death, and two dead snipers under "defend".
    logger.RegisterUnitDeath(true, Units::UNIT_FOOT_RIFLE);
    logger.RegisterUnitDeath(false, Units::UNIT_FOOT_SNIPER);
    logger.RegisterUnitDeath(false, Units::UNIT_FOOT_SNIPER);
    logger.StopLogging();

    EXPECT_EQ(logger.GetLog(), (std::vector<AttackLogItem>{{1, "2 Riflemen, 1 Sniper were deployed."},
                                                           {3, "A storage was destroyed."},
                                                           {5, "1 Rifleman was lost."},
                                                           {5, "2 Snipers were killed."}}));
    EXPECT_EQ(logger.GetSummary().dump(), R"({"attack":{"Rifleman":{"deploy":2,"dead":1},)"
                                          R"("Sniper":{"deploy":1,"dead":0}},"defend":{"Sniper":{"dead":2}}})");
    logger.Clear();
    EXPECT_TRUE(logger.GetLog().empty());
}

TEST_F(AtTheFront, EveryFactionHasThreeTauntsAndTwoLinesForEachOutcome) {
    for (int faction = 0; faction < 6; ++faction)
        for (const Factions::Line kind : {Factions::TAUNT, Factions::WIN, Factions::LOSE}) {
            std::set<std::string> lines;
            // The lines are drawn at random. With 60 even draws, the chance of missing one of
            // three is below one in a billion.
            for (int draw = 0; draw < 60; ++draw)
                lines.insert(Factions::GetTextRandom(faction, kind));
            EXPECT_EQ(lines.size(), kind == Factions::TAUNT ? 3u : 2u);
            EXPECT_FALSE(lines.contains("") || Factions::_names[faction].empty());
        }
}
