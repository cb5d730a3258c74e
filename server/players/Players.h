#pragma once

#include "platform/storage/Files.h"
#include "player.pb.h"

#include <filesystem>
#include <map>

namespace server {

/// All players, each in a text file of its own. A reference to a player stays good for as long as this object.
class Players {
public:
    /// Stands for the player of an account that cannot be read. No record has it, and it counts as unreadable.
    static constexpr std::int64_t unknownId = 10'000'000'000;

    /// Reads the records that an earlier run left. A damaged one is warned of and left alone.
    /// No newcomer gets an id up to `highestTaken`: an account may point at a record that was never written.
    Players(std::filesystem::path folder, std::int64_t highestTaken);

    /// A newcomer under the next free id; ids have eleven digits or more.
    Player& create(const std::string& name);
    /// Null also for a record that cannot be read. That is tried anew each time, since it may have been put right.
    Player* find(std::int64_t id);
    bool isUnreadable(std::int64_t id);
    /// Those who play.
    const std::map<std::int64_t, Player>& all() const { return _players; }
    /// The prepared commanders too, who are all made for it.
    std::vector<Player*> everyone();

    /// Writes the record if it has changed; false if that fails. A session saves its own player after each request.
    bool save(const Player& player) { return saveTogether({&player}, {}); }
    /// Writes all that have changed, and the other files with them, or nothing.
    bool saveTogether(const std::vector<const Player*>& players, platform::Files::Contents otherFiles);
    /// Takes back all changes since the last save.
    void revert(Player& player);

private:
    std::filesystem::path fileOf(std::int64_t id) const;
    Player* load(std::int64_t id);
    Player& commander(std::int64_t id);

    std::filesystem::path _folder;
    std::map<std::int64_t, Player> _players;
    std::map<std::int64_t, Player> _commanders;
    std::map<std::int64_t, std::string> _onDisk;
    std::int64_t _lastId = unknownId;
};

} // namespace server
