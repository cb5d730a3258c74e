#pragma once

#include "player.pb.h"
#include "server/records/Records.h"

#include <set>

namespace server {

/// All players, each with a record. A reference to a player stays good for as long as this object.
/// `Server::keep` writes them: newcomers with whatever is written next, since their accounts name them already.
class Players {
public:
    explicit Players(const Records& records);

    /// A newcomer under the next free id; ids have eleven digits or more.
    Player& create();
    Player& create(const std::string& name);
    /// As one begins, without a place here. His first name is no one else's.
    static Player newcomer(std::int64_t id);
    /// Null if there is none. One that can be changed comes from `Server::change`.
    const Player* find(std::int64_t id);
    /// The prepared commanders too. Upper and lower case count alike.
    const Player* named(std::string_view name);
    /// Those who play.
    const std::map<std::int64_t, Player>& all() const { return _players; }
    /// The prepared commanders too, who are all made for it.
    std::vector<const Player*> everyone();

    Records::Rows newcomers() const;
    void confirmNewcomers() { _newcomers.clear(); }
    /// Takes back all changes since the record was last written.
    void revert(Player& player) const;
    static std::string recordName(std::int64_t id) { return "players/" + std::to_string(id); }

private:
    friend class Server;

    Player& record(std::int64_t id);
    Player& commander(std::int64_t id);

    static constexpr std::int64_t idBeforeTheFirst = 10'000'000'000;

    const Records& _records;
    std::map<std::int64_t, Player> _players;
    std::map<std::int64_t, Player> _commanders;
    std::set<std::int64_t> _newcomers; ///< who have no record yet
    std::int64_t _lastId = idBeforeTheFirst;
};

} // namespace server
