/*
 * Makes a player record into the veteran's by passing it through a fixed list of functions, each
 * of which changes it in place. Only the career is set here; the other functions are declared here
 * and defined with their features. What one step writes, the later ones can read, so the order of
 * the list is part of the result.
 */
#include "server/prepared/Veteran.h"

#include "player.pb.h"
#include "server/Time.h"
#include "server/prepared/Newcomer.h"

namespace server {

// No header declares these functions, so name and parameter must match the definitions. A new
// share needs a declaration here and a row in `veteranShares`; only the row decides when it runs.
void giveVeteranArena(Player&);
void giveVeteranActivities(Player&);
void giveVeteranArmy(Player&);
void giveVeteranArmyGroup(Player&);
void giveVeteranAssaults(Player&);
void giveVeteranArsenal(Player&);
void giveVeteranBag(Player&);
void giveVeteranVip(Player&);
void giveVeteranFriends(Player&);
void giveVeteranGifts(Player&);
void giveVeteranMembership(Player&);
void giveVeteranRank(Player&);
void giveVeteranCasket(Player&);
void giveVeteranBase(Player&);
void giveVeteranConquests(Player&);
void giveVeteranDefenceRuns(Player&);
void giveVeteranDefences(Player&);
void giveVeteranDrawings(Player&);
void giveVeteranBattles(Player&);
void giveVeteranFestivals(Player&);
void giveVeteranDrill(Player&);
void giveVeteranMissions(Player&);
void giveVeteranGenerals(Player&);
void giveVeteranResearch(Player&);

namespace {

void giveVeteranCareer(Player& player) {
    constexpr std::int64_t secondsOfService = 200 * 24 * 3600;
    player.set_name("Iron Duchess");
    player.set_created(unixTime() - secondsOfService);
    player.set_tutorial_stage(tutorialCompleted);
    player.set_credits(25'000);
    player.set_exploit(18'400);
    player.set_prestige(26'400);
}

/// One row for each feature, whose function stands with its answers. A share may build on those above it.
constexpr void (*veteranShares[])(Player&) = {
    // clang-format off
    giveVeteranCareer,
    giveVeteranBag,
    giveVeteranVip,
    giveVeteranActivities,
    giveVeteranFriends,
    giveVeteranGifts,
    giveVeteranMembership,
    giveVeteranFestivals,
    giveVeteranRank,
    giveVeteranCasket,
    giveVeteranBase,
    giveVeteranResearch,
    giveVeteranArmy,
    giveVeteranDefences,
    giveVeteranArsenal,
    giveVeteranDrawings,
    giveVeteranDefenceRuns,
    giveVeteranBattles,
    giveVeteranDrill,
    giveVeteranMissions,
    giveVeteranGenerals,
    giveVeteranConquests,
    giveVeteranArmyGroup,
    giveVeteranArena,
    giveVeteranAssaults,
    // clang-format on
};

} // namespace

// The base comes before the army and the defences, which look for buildings in the record. The
// army comes before the defences because `giveVeteranArmy` clears all units, and would wipe out
// the bunker crews that `giveVeteranDefences` enlists.
void makeVeteran(Player& player) {
    for (const auto giveShare : veteranShares)
        giveShare(player);
}

} // namespace server
