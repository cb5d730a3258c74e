#pragma once

#include <functional>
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
    using AddressOfId = std::function<std::string(const std::string& id)>;

    std::string getPlatPhotoUrl(const std::string& id) const { return platGetPhotoFn ? platGetPhotoFn(id) : ""; }
    std::string getPlatHeadPicUrl(const std::string& id) const { return createPlatPicUrl ? createPlatPicUrl(id) : ""; }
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
    AddressOfId platGetPhotoFn;
    AddressOfId createPlatPicUrl;
    std::vector<PlatformFriend> friendsArray;
};
