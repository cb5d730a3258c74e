/*
 * Staffs a player with generals, either picked by level for a prepared commander or taken from a
 * fixed list for a veteran. Both ways go through `appoint`, which welcomes a general into the
 * staff and then raises its experience and skills; posting it is left to the caller. A commander's
 * picks come from a stream seeded with his id, so the same id at the same level gets the same
 * generals.
 */
#include "server/prepared/Generals.h"

#include "platform/foundation/Random.h"
#include "server/Time.h"
#include "server/generals/Staff.h"
#include "server/store/Bag.h"

namespace server {
namespace {

struct ServiceRecord {
    int id = 0;
    int level = 1;
    int trainings = 0;
    int skillLevel = 1;
    std::vector<int> learned;
};

wire::AdmiralData& appoint(Player& player, const ServiceRecord& service) {
    const AdmiralTables& tables = admiralTables();
    // The first welcome brings the general in and the further ones are its trainings: 6 trainings
    // take seven welcomes.
    for (int visit = 0; visit <= service.trainings; ++visit)
        std::ignore = welcome(player, *tables.general(service.id));
    wire::AdmiralData& general = *findGeneral(player, service.id);
    // A third of the way between the two totals, clear of either: totals of 300 and 600 give 400.
    // Level 1 is left out, as it would look up level 0.
    if (service.level > 1)
        gainExperience(general,
                       (2 * tables.getTotalExpByLv(service.level - 1) + tables.getTotalExpByLv(service.level)) / 3);
    general.mutable_skill(0)->set_level(service.skillLevel);
    // Half the level of the first skill, but at least 1: 5 gives 2, and 1 would give 0.
    for (const int skill : service.learned)
        teach(player, general, skill, std::max(service.skillLevel / 2, 1));
    return general;
}

} // namespace

void appointGenerals(Player& commander) {
    constexpr int levelsBehind = 7, levelsForEachQuality = 11, levelsForEachSkillLevel = 8;
    // A commander of level 40 counts as 33: quality white + 3, generals of level 16 or 17, skill
    // level 5. Below 7 this is negative, and the division still ends at white.
    const int level = commander.level() - levelsBehind;
    const int quality = GeneralQuality::white + level / levelsForEachQuality;
    std::vector<int> candidates;
    for (const AdmiralRow& row : admiralTables().generals()) {
        if (row.quality == quality)
            candidates.push_back(row.id);
    }

    commander.clear_staff();
    platform::Random random(commander.id());
    for (int slot = 0; slot < admiralTables().getCountByUserLv(level); ++slot) {
        const auto pick = candidates.begin() + random.below(static_cast<int>(candidates.size()));
        appoint(commander,
                {.id = *pick, .level = level / 2 + random.below(2), .skillLevel = 1 + level / levelsForEachSkillLevel});
        commander.mutable_staff()->add_posted(*pick);
        // Taken out so that nobody is posted twice. The quality must therefore offer at least as
        // many generals as there are slots.
        candidates.erase(pick);
    }
}

// Adds to the staff without clearing it first, unlike `appointGenerals`.
void giveVeteranGenerals(Player& player) {
    const ServiceRecord posted[] = {{37, 34, 1, 6, {7020, 7015, 7012}},
                                    {38, 31, 0, 5, {7016, 7021}},
                                    {28, 30, 6, 6, {7013, 7002}},
                                    {27, 27, 3, 4, {7008}},
                                    {30, 24, 1, 3, {}}};
    const ServiceRecord reserve[] = {{32, 12, 1, 2, {7018}},
                                     {36, 1},
                                     {18, 19, 0, 3, {7003}},
                                     {20, 15},
                                     {23, 8},
                                     {9, 22, 0, 4},
                                     {10, 6},
                                     {13, 3},
                                     {15, 1},
                                     {1, 10, 0, 2},
                                     {2, 1},
                                     {4, 2},
                                     {7, 1}};
    constexpr Counted items[] = {{10004, 3}, {10006, 1}, {10007, 14}, {10008, 5}, {42007, 2}, {42022, 1}};
    constexpr int pointsInEachAbility = 12;

    Staff& staff = *player.mutable_staff();
    for (const ServiceRecord& service : posted) {
        wire::AdmiralData& general = appoint(player, service);
        for (const BattleAbility ability : AdmiralTypes::abilities)
            addPoints(general, ability, pointsInEachAbility);
        staff.add_posted(service.id);
    }
    for (const ServiceRecord& service : reserve)
        appoint(player, service);
    staff.set_is_welcomed(true);
    (*staff.mutable_visits()->mutable_all_free_at())[0] = unixTime() + 9'000;
    (*staff.mutable_visits()->mutable_all_free_at())[2] = unixTime() + 100'000;
    player.set_soul(2'640);
    for (const Counted& each : items)
        putIntoBag(player, each);
}

} // namespace server
