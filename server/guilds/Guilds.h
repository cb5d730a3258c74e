#pragma once

#include "guild_record.pb.h"
#include "platform/storage/Files.h"

#include <filesystem>
#include <map>

namespace server {

/// All guilds, each in a text file of its own. Who is a member, and who has applied, stands here and nowhere else.
/// A session keeps their changes, or takes them back, together with its player's.
class Guilds {
public:
    /// Reads the records that an earlier run left; a damaged one is warned of and left alone. The prepared guilds get
    /// their files once they change.
    explicit Guilds(std::filesystem::path folder);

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

    /// All of them or, with false, none.
    bool saveChanges();
    /// For who writes them along with other files, and then calls `confirmChanges` or `revertChanges`.
    platform::Files::Contents changedFiles() const;
    void confirmChanges() { _beforeChanges.clear(); }
    void revertChanges();

private:
    std::filesystem::path fileOf(int id) const;

    std::filesystem::path _folder;
    std::map<int, Guild> _guilds;
    std::map<int, Guild> _beforeChanges;
    int _lastId = 0;
};

} // namespace server
