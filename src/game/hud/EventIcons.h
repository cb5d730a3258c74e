#pragma once

#include "platform/foundation/Lifetime.h"

#include <string_view>
#include <vector>

namespace platform {
class Sprite;
}

class MainUiAdapt;

/// The icons around the top bar, each of which shows only while its feature has something to offer.
class EventIcons : public platform::Tracked {
public:
    explicit EventIcons(MainUiAdapt& layout);

    /// False away from home, and while the top bar is hidden.
    void setVisible(bool visible);
    /// Those that come and go while the bars show. The others wait for `setVisible`.
    void Update();

    void showStanding();
    /// The newcomer's icon flashes once more, unless he has looked at his targets.
    void UIDonghua();

    // Each applies the rule of one icon, and of those that share its place.
    void setNewShopIcon();
    void setChatIcon();
    void setFestivalIcon();
    void setOnlineRewardIconVisible();
    void updateLaba();
    void updateGiftIcon();
    /// After a new level: its gifts are counted as they are asked for.
    void UpdateRank() { updateGiftIcon(); }

private:
    void connectTaps();
    void closeUpColumn();
    void showOnlineRewardTime();
    bool isOffering() const;
    platform::Sprite& icon(std::string_view name) const;

    MainUiAdapt& _layout;
    std::vector<double> _slots; ///< the heights of the column's places, from the top
    const bool _hasNewcomerTargets;
    bool _isShown = false;
    bool monthCardIconClicked = false;
    bool noShowXinshoutarget = false; ///< the newcomer has looked at the targets
};
