/*
 * This walks through a series of arrivals and checks what kind of attack each base counts as. The
 * state in ATTACK is kept from row to row, so the rows depend on their order.
 */
#include "battle/attacks/AttackKind.h"

#include "core/global/Modes.h"

using Kind = ATTACK::Kind;

TEST(AttackKind, IsWhatThePlayerSetOutForOnceThatBaseHasComeAndUntilAnotherDoes) {
    // An intent holds for the next arrival only. Setting out for "9" as a campaign and arriving at
    // home, "0", uses it up, so "9" later counts as a faction; "10" arrives as intended and stays
    // a campaign stage.
    const struct {
        const char* what;
        std::optional<std::pair<Kind, const char*>> setsOutFor;
        Mode mode;
        const char* arrives;
        Kind kind;
    } road[] = {
        {"a guild's enemy", {{Kind::GuildWar, "7"}}, Mode::View, "7", Kind::GuildWar},
        {"the same, loaded anew", {}, Mode::View, "7", Kind::GuildWar},
        {"another player in the arena", {{Kind::Arena, "8"}}, Mode::View, "8", Kind::Arena},
        {"home", {}, Mode::Build, "0", Kind::Player},
        {"the arena's opponent, on a visit", {}, Mode::View, "8", Kind::Player},
        {"home, since the stage did not come", {{Kind::Campaign, "9"}}, Mode::Build, "0", Kind::Player},
        {"that base later", {}, Mode::WmView, "9", Kind::Faction},
        {"a stage", {{Kind::Campaign, "10"}}, Mode::WmView, "10", Kind::Campaign},
        {"a boss, whoever asked for it", {}, Mode::WmView, "201", Kind::WorldBoss},
        {"a gem trial, likewise", {}, Mode::WmView, "5001", Kind::GemTrial},
    };
    for (const auto& [what, setsOutFor, mode, arrives, kind] : road) {
        ASSERT_TRUE(!setsOutFor || ATTACK::setOut(setsOutFor->first, setsOutFor->second));
        GLOBAL::_mode = mode;
        ATTACK::arrive(arrives);
        EXPECT_EQ(ATTACK::kind(), kind) << what;
    }
    // Left by the last row, whose base has that id.
    EXPECT_EQ(GLOBAL::jewelFlag(), 5001);
}
