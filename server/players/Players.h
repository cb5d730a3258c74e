#pragma once

#include "player.pb.h"

#include <filesystem>
#include <map>

namespace server {

/// All players, each in a text file of its own. A reference to a player stays good for as long as this object.
class Players {
public:
    /// Reads the records that an earlier run left. A damaged one is warned of and left alone.
    explicit Players(std::filesystem::path folder);

    /// A newcomer under the next free id; ids have eleven digits or more.
    Player& create(const std::string& name);
    Player* find(std::int64_t id);
    const std::map<std::int64_t, Player>& all() const { return _players; }

    /// Writes the record if it has changed. The player of a session is saved after each of its requests.
    void save(const Player& player);

private:
    void load(const std::filesystem::path& file);

    std::filesystem::path _folder;
    std::map<std::int64_t, Player> _players;
    std::map<std::int64_t, std::string> _onDisk;
    std::int64_t _lastId = 10'000'000'000;
};

} // namespace server
