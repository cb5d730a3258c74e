#pragma once

#include <string>
#include <vector>

namespace server {

class Player;

/// A player's posted generals, taken together.
struct RankedStaff {
    const Player* player = nullptr;
    int score = 0;
    int generals = 0;
};

struct RankedGeneral {
    const Player* player = nullptr;
    int score = 0;
    int id = 0;
    int level = 0;
    int trainLevel = 0;
};

struct RankedGuild {
    const Player* player = nullptr; ///< its leader
    int score = 0;                  ///< its honour
    std::string name;
    int level = 0;
    bool hasViewer = false; ///< the player who asks is a member
};

struct RankedMember {
    const Player* player = nullptr;
    int score = 0; ///< the player's own honour
    std::string guildName;
};

/// Who is to be ranked, of all realms and in any order: see `Hooks::rankLists`. The web service sorts the lists, cuts
/// them and finds the viewer's place. Combat power is ranked by each player's `Standing`.
struct RankLists {
    std::vector<RankedStaff> staffs;
    std::vector<RankedGeneral> generals;
    std::vector<RankedGuild> guilds;
    std::vector<RankedMember> members;
};

} // namespace server
