#pragma once

#include <string>
#include <vector>

struct PlatformFriend {
    std::string id;  ///< on the platform
    std::string gid; ///< in the game; empty for a friend who does not play
    std::string name;
    std::string pic;
};

/// What an edition's platform knows of the player.
struct PlatformUserInfo {
    /// Keeps those who play the game.
    void setPlatFrieds(std::vector<PlatformFriend> friends) {
        friendsArray = std::move(friends);
        std::erase_if(friendsArray, [](const PlatformFriend& person) { return person.gid.empty(); });
    }

    bool suportPlatHeadpic = false;
    bool suportPlatUsername = false;
    bool suportPlatFriendInfo = false;
    std::string platUserName;
    std::string platOpenId;
    std::string headPicUrl;
    std::vector<PlatformFriend> friendsArray;
};
