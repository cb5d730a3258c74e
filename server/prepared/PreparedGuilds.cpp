/*
 * Fills two sorts of guilds with prepared commanders: twelve made from fixed sketches, and one led
 * by the veteran. Every fifth commander is held back from the twelve, and the veteran's guild
 * draws its members and applicants from those. Members of both sorts are enrolled through the same
 * helper, which splits their honour into old and recent. The twelve must already be in the
 * `Guilds` when the veteran's guild is made, because its fights look up four of them by id.
 */
#include "server/prepared/PreparedGuilds.h"

#include "player.pb.h"
#include "server/Time.h"
#include "server/guilds/Guilds.h"
#include "server/guilds/Members.h"
#include "server/prepared/Commanders.h"

namespace server {
namespace {

// The order matters twice. A row's position gives the guild its id, counted from 1, and
// `giveVeteranFights` names the ids 5, 6, 10 and 12. Levels never fall from row to row, so dealing
// from the back hands the strongest commander to the highest guild.
constexpr struct GuildSketch {
    const char* name;
    int level;
    const char* announcement;
} guildSketches[] = {
    {"Acorns", 1, "Small today, mighty tomorrow. Beginners are welcome."},
    {"Tinhat", 2, "No parades and no shouting. Give what you can spare."},
    {"Otters", 2, "We hold the river crossings. Bring dry socks."},
    {"Embers", 3, "One fight a day keeps the fire burning."},
    {"Badger", 3, "Dig in, hold fast, bite back."},
    {"Hornet", 4, "Strike fast, strike together, be home for supper."},
    {"Anvil", 5, "Let them hammer. Donate daily, and the depot stays full."},
    {"Drakes", 6, "Air superiority wins wars. Pilots wanted."},
    {"Lancer", 7, "First into the breach. Use all your fights before midnight."},
    {"Falcon", 8, "We see everything and forget nothing."},
    {"Aurora", 9, "The northern front is ours. Dress warmly, and pull your weight."},
    {"Titans", 10, "Undefeated since the first winter. Keep it that way."},
};

// Holds for the indexes 3, 8, 13 and so on.
bool isUnattached(int commander) {
    return commander % 5 == 3;
}

/// With honour of so much in all, a part of it from the last days.
GuildMember& enrolWithHonor(Guild& guild, std::int64_t id, int position, std::int64_t honor) {
    GuildMember& member = enrol(guild, id, position);
    // Between 5 and 20 percent, depending on the id. Id 3 gives 21 % 16 = 5, so 10 percent: of
    // 1000 honour, 100 is recent and 900 is set directly.
    const std::int64_t recent = honor * (5 + id * 7 % 16) / 100;
    member.set_honor(honor - recent);
    award(guild, member, {.honor = recent, .contribution = honor / 3});
    return member;
}

/// The first few to join get the highest offices that the guild's level has.
int nextPositionIn(const Guild& guild) {
    constexpr int officers = 4;
    const QVGuildCfgItem level = guildTables().levelOrNothing(guild.level());
    for (int position = LeaderPositionId; position <= MaxPosLv; ++position) {
        // The size is read before the newcomer is enrolled, so the first four to join can get an
        // office. After that no position passes, and everybody else gets the normal one.
        if (officesPaidFor(guild, position) == 0 && level.seatsOf(position) > 0 && guild.members_size() < officers)
            return position;
    }
    return NormalPosition;
}

Guild guildAfter(const GuildSketch& sketch, int id) {
    const QVGuildCfgItem level = guildTables().levelOrNothing(sketch.level);
    Guild guild;
    guild.set_id(id);
    guild.set_name(sketch.name);
    guild.set_flag(1 + id % guildFlagCount);
    guild.set_announcement(sketch.announcement);
    guild.set_level(sketch.level);
    // With a need of 1000 and id 2 this is 1200 + 860 = 2060. The share with the id keeps guilds
    // of the same level apart.
    guild.set_honor(level.levelUpNeedHonor * 6 / 5 + 430 * id);
    guild.set_contribution(level.levelUpNeedContri / 2 + 310 * id);
    for (const QVGuildWelfareCfgItem& gift : guildTables().gifts()) {
        if (gift.openLv <= sketch.level)
            guild.add_gifts(gift.giftLv);
    }
    return guild;
}

/// Against the second in command of four other guilds.
void giveVeteranFights(const Guilds& guilds, GuildMember& veteran) {
    constexpr std::int64_t hour = 60 * 60;
    constexpr struct {
        int hoursAgo, type, guildId;
        bool isWon;
        int honor, contribution;
    } fights[] = {{52, guildBattleType, 6, true, 132, 125},
                  {30, 0, 10, false, -23, -18},
                  {27, guildBattleType, 12, false, 76, 72},
                  {5, 0, 5, true, 38, 30}};
    for (const auto& row : fights) {
        const Guild* hostile = guilds.find(row.guildId);
        // The size is tested first, since `members(1)` needs a second member. A fight whose guild
        // or opponent does not fit is left out, and the others still count.
        if (!hostile || hostile->members_size() < 2 || !isCommander(hostile->members(1).id()))
            continue;
        wire::CombatDetailInfo& fight = *veteran.add_fights();
        fight.set_atktime(static_cast<std::int32_t>(unixTime() - row.hoursAgo * hour));
        fight.set_type(row.type);
        fight.set_enemyguildname(hostile->name());
        fight.set_enemyname(commanderWithoutBase(hostile->members(1).id()).name());
        fight.set_enemyguildrank(hostile->members(1).position());
        fight.set_success(row.isWon);
        fight.set_honor(row.honor);
        fight.set_conval(row.contribution);
        // Whole numbers, cut towards zero: 132 becomes 158, and -23 becomes -27.
        fight.set_guildhonor(row.honor * 6 / 5);
        fight.set_guildconval(row.contribution);
    }
}

/// Three officers, nine more members and three who would like to be.
void musterVeteransGuild(Guilds& guilds, Guild& guild) {
    constexpr int officers[] = {2, 3, 7};
    constexpr int members = 13, applicants = 3;
    // Goes down from the strongest commander until three have applied or none are left. Seats are
    // filled first, and applications begin once the guild has 13 members.
    for (int commander = commanderCount - 1; commander >= 0 && guild.applications_size() < applicants; --commander) {
        const std::int64_t id = commanderId(commander);
        // Passes over those whom another veteran's guild has already taken or who have applied
        // somewhere.
        if (!isUnattached(commander) || guilds.guildOf(id) || !guilds.appliedToBy(id).empty())
            continue;
        if (const int place = guild.members_size(); place < members) {
            // The leader must be enrolled before this, so `place` starts at 1 and `officers[place
            // - 1]` stays in range. Places 1 to 3 get the positions 2, 3 and 7, and places 4 to 12
            // the normal one.
            enrolWithHonor(guild, id, place <= std::ssize(officers) ? officers[place - 1] : NormalPosition,
                           commander * 47);
            continue;
        }
        GuildApplication& application = *guild.add_applications();
        application.set_id(id);
        // The new application is already counted here, so the three date from two days ago, one
        // day ago and now.
        application.set_time(unixTime() - (applicants - guild.applications_size()) * secondsInADay);
    }
}

} // namespace

/// The commanders are dealt out from the strongest down, so each guild has members of every level.
std::vector<Guild> preparedGuilds() {
    std::vector<Guild> guilds;
    for (const GuildSketch& sketch : guildSketches)
        guilds.push_back(guildAfter(sketch, static_cast<int>(guilds.size()) + 1));
    std::size_t dealt = 0;
    for (int commander = commanderCount - 1; commander >= 0; --commander) {
        if (isUnattached(commander))
            continue;
        // `dealt` counts only commanders who get a guild, so those held back leave no gap in the
        // round. The first goes to the last guild, the twelfth to the first, and the thirteenth to
        // the last again. Members of one guild therefore stand 15 indexes apart.
        Guild& guild = guilds[guilds.size() - 1 - dealt++ % guilds.size()];
        // The share grows with the index: commander 0 has 2 percent of the guild's honour,
        // commander 92 a quarter.
        enrolWithHonor(guild, commanderId(commander), nextPositionIn(guild), guild.honor() * (commander + 8) / 400);
    }
    return guilds;
}

void giveVeteranGuild(Guilds& guilds, const Player& veteran) {
    constexpr int operationsOfficer = 4, quartermaster = 5;
    constexpr std::int64_t untilQuartermaster = 3 * 60 * 60;
    // Must be asked before the new guild takes the name. Later guilds are called by their id, such
    // as "W14".
    const bool isFirst = !guilds.named("Wolves");
    Guild& guild = guilds.create();
    guild.set_name(isFirst ? "Wolves" : "W" + std::to_string(guild.id()));
    guild.set_flag(1);
    guild.set_announcement("The pack hunts at dusk. Donate daily, and leave no fight unfought.");
    guild.set_level(5);
    guild.set_honor(26'400);
    guild.set_contribution(31'250);
    for (const int gift : {1, 2})
        guild.add_gifts(gift);

    // The leader comes first, because `musterVeteransGuild` counts places from the one already
    // taken.
    giveVeteranFights(guilds, enrolWithHonor(guild, veteran.id(), LeaderPositionId, 6'840));
    musterVeteransGuild(guilds, guild);
    guild.add_offices()->set_position(operationsOfficer);
    GuildOffice& opening = *guild.add_offices();
    opening.set_position(quartermaster);
    opening.set_opens_at(unixTime() + untilQuartermaster);
}

} // namespace server
