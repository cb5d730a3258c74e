/*
 * Holds the guilds in memory by id, with a copy of each one as it stood before its first unsaved
 * change. Lookups skip guilds without members, so a guild that everyone has left keeps its record
 * and id but is no longer found. Changes go through `change`, which makes the copy; `changes` then
 * gives the rows to write, and either confirming or reverting ends the round.
 */
#include "server/guilds/Guilds.h"

#include "platform/foundation/Strings.h"
#include "server/Time.h"
#include "server/guilds/Members.h"
#include "server/players/Moments.h"
#include "server/prepared/PreparedGuilds.h"

using namespace platform;

namespace server {
namespace {

const Guild* firstGuild(const std::map<int, Guild>& guilds, const auto& fits) {
    for (const auto& [id, guild] : guilds) {
        if (!guild.members().empty() && fits(guild))
            return &guild;
    }
    return nullptr;
}

} // namespace

Guilds::Guilds(const Records& records) {
    std::vector<Guild> guilds = preparedGuilds();
    // Stored guilds come after the prepared ones, so that a record replaces the prepared guild
    // with the same id.
    for (const auto& [name, bytes] : records.all("guilds/"))
        guilds.emplace_back().ParsePartialFromString(bytes);
    for (Guild& guild : guilds) {
        // Memberless guilds count too, so `create` does not hand out their ids again.
        _lastId = std::max(_lastId, guild.id());
        _guilds[guild.id()] = std::move(guild);
    }
}

std::vector<const Guild*> Guilds::all() const {
    std::vector<const Guild*> guilds;
    for (const auto& [id, guild] : _guilds) {
        if (!guild.members().empty())
            guilds.push_back(&guild);
    }
    // Guilds with equal honour stay in the order of their ids.
    std::ranges::stable_sort(guilds, std::greater(), &Guild::honor);
    return guilds;
}

const Guild* Guilds::find(int id) const {
    return firstGuild(_guilds, [id](const Guild& guild) { return guild.id() == id; });
}

const Guild* Guilds::named(std::string_view name) const {
    return firstGuild(_guilds, [name](const Guild& guild) { return toLower(guild.name()) == toLower(name); });
}

const Guild* Guilds::guildOf(std::int64_t playerId) const {
    return firstGuild(_guilds, [playerId](const Guild& guild) { return findMember(guild, playerId) != nullptr; });
}

std::vector<const Guild*> Guilds::appliedToBy(std::int64_t playerId) const {
    std::vector<const Guild*> guilds = all();
    std::erase_if(guilds, [playerId](const Guild* guild) { return !hasApplied(*guild, playerId); });
    return guilds;
}

Guild& Guilds::create() {
    Guild& guild = _guilds[++_lastId];
    guild.set_id(_lastId);
    // The copy for reverting is taken while the guild has only its id. Reverting thus leaves a
    // memberless guild, which no lookup finds.
    return change(guild);
}

Guild& Guilds::change(const Guild& guild) {
    // Does nothing if a copy is there already, so reverting goes back to the state before the
    // first of several changes.
    _beforeChanges.try_emplace(guild.id(), guild);
    Guild& changed = _guilds.at(guild.id());
    // The stamp tells how far the record's moments lie ahead of the present, so they must be moved
    // before it is overwritten.
    if (changed.clock() > unixTime())
        moveMomentsBack(changed, changed.clock(), unixTime());
    changed.set_clock(unixTime());
    return changed;
}

Records::Rows Guilds::changes() const {
    Records::Rows rows;
    for (const auto& [id, before] : _beforeChanges)
        rows["guilds/" + std::to_string(id)] = _guilds.at(id).SerializePartialAsString();
    return rows;
}

void Guilds::revertChanges() {
    for (auto& [id, before] : std::exchange(_beforeChanges, {}))
        _guilds[id] = std::move(before);
}

} // namespace server
