#pragma once

#include "base/rules/Resource.h"
#include "core/global/Player.h"

#include <cstdint>
#include <string>
#include <vector>

struct BaseRecord;

/// Somebody who attacked the base while the player was away.
struct Attacker {
    std::string userid;
    std::string name;
    std::string pic;
    int count = 1;
    std::int64_t lastTime = 0;
    MetalAndOil loot; ///< the first attacker's holds what all of them took
    bool isStrike = false;
};

/// What the server has sent of the base on the map, and of its owner.
namespace BASE {

/// Takes the record over and builds its base.
void loadProcess(const BaseRecord& record);
/// As plain text; the rank follows the name of a player's base.
std::string BaseNameWithRank();

inline std::string _loadedBaseID;
inline std::string _userID;                      ///< the owner's
inline const std::string& _userOriID = _loginID; ///< the player's own
inline std::string _baseName;                    ///< of a computer base, the title of its campaign
inline std::string _roleName;
inline std::string _ownerName;
inline int _factionID = 0;              ///< from 1 to 6; 0 for a player's base
inline std::int64_t _isProtected = 0;   ///< until when, by the game clock
inline std::int64_t _isProtectedWM = 0; ///< the same from the computer's raids
inline std::vector<Attacker> _attackerArray;
inline std::int64_t _damagedBaseWarnTime = 0; ///< when the owner was last warned of damage
inline int _attackcnt = 0, _destroycnt = 0;   ///< attacks that the player has made, and won

} // namespace BASE
