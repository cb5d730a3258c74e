#pragma once

#include "guild_record.pb.h"
#include "server/records/Records.h"

namespace server {

/// All guilds, each with a record. Who is a member, and who has applied, stands here and nowhere else.
/// `Server::keep` writes what has changed; a session takes it back together with its player's changes.
class Guilds {
public:
    /// The prepared guilds get their records once they change.
    explicit Guilds(const Records& records);

    /// Those that have members, the one with the most honour first.
    std::vector<const Guild*> all() const;
    const Guild* find(int id) const;
    /// Upper and lower case count alike.
    const Guild* named(std::string_view name) const;
    const Guild* guildOf(std::int64_t playerId) const;
    std::vector<const Guild*> appliedToBy(std::int64_t playerId) const;

    /// A new one, with nothing but its id.
    Guild& create();
    /// The only way to a guild that can be changed.
    Guild& change(const Guild& guild);

    /// The records that are to be written. Then follows one of the others.
    Records::Rows changes() const;
    void confirmChanges() { _beforeChanges.clear(); }
    void revertChanges();

private:
    std::map<int, Guild> _guilds;
    std::map<int, Guild> _beforeChanges;
    int _lastId = 0;
};

} // namespace server
