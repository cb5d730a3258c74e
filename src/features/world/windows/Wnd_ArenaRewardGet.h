#pragma once

#include "net/WireList.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/Tabs.h"

#include <map>

namespace wire {
class RewardInfo;
}

/// What the player's rank in the arena earns today, and the claim of yesterday's reward.
class Wnd_ArenaRewardGet : public Wnd_Base {
public:
    Wnd_ArenaRewardGet();

    void updateInfo();

private:
    void excuteBeforeOpen() override;

    void showToday();
    void showYesterday();
    void showRewards(const std::string& partName, const std::string& caption,
                     const WireList<wire::RewardInfo>& rewards);

    Tabs _tabs{material(), {"tab0", "tab1"}, [this](int) { updateInfo(); }};
    std::map<std::string, std::string> _tips; ///< by the path of an item's slot
};
