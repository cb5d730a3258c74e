#pragma once

#include "ui/Wnd_Base.h"
#include "ui/controls/Tabs.h"

namespace wire {
class RankUserInfo;
}

/// The arena's top ten of today and of yesterday.
class Wnd_ArenaRank : public Wnd_Base {
public:
    Wnd_ArenaRank();

    void updateRankInfo();

private:
    void excuteBeforeOpen() override;

    void showClearTime();
    void showRewardOf(int index);
    /// -1 for none.
    void highlight(int index);

    /// Of the chosen tab, the best first.
    std::vector<wire::RankUserInfo> standings() const;
    platform::Sprite& row(int index) const { return part<platform::Sprite>("item_" + std::to_string(index)); }

    Tabs _tabs{material(), {"label_1", "label_2"}, [this](int) { updateRankInfo(); }};
};
