#pragma once

#include <string>

namespace platform {
class Sprite;
}

/// A player's face: what fills the symbol "headPicture". A silhouette stands for whoever has none.
///
///     HeadPicture{.userId = member.id()}.showIn(row.get<Sprite>("head"));
struct HeadPicture {
    std::string userId;
    std::string platformAddress; ///< counts only in an edition whose platform has pictures

    void showIn(platform::Sprite& head) const;
};
