#pragma once

#include <cstdint>
#include <string>

/// Another player's base or a faction's, as a target to view or to attack.
struct BaseObject {
    /// "Ann" of "Ann's base".
    std::string ownerName() const { return basename.substr(0, basename.find("'s")); }

    std::string baseid, userid;
    std::string basename, pic;
    int level = 0;
    int attacktime = 0;      ///< battles fought with its owner
    int attackpermitted = 0; ///< 1 allows an attack, 2 and 4 after a warning; any other code is a reason to refuse
    int retaliatecount = 0;
    std::uint32_t fightPoint = 0;
    bool online = false;
    bool isFriend = false;
    bool isenemy = false;
    std::string attacker; ///< who is attacking it now, if that is known
    bool wm = false;      ///< it belongs to a faction
};
