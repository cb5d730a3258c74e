#pragma once

#include <optional>
#include <string>

// Which events are worth a story, and the name of the picture that the platform shows beside it.

/// The title, as the player reads it, is part of some names.
std::optional<std::string> unitFeedPicture(int type, int level, const std::string& title);
std::optional<std::string> buildingFeedPicture(int type, int level);
std::optional<std::string> mineFeedPicture(int mine);
/// 1 is metal, 2 oil.
std::optional<std::string> giftFeedPicture(int resource);
