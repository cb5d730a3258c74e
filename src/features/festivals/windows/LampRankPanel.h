#pragma once

#include "features/festivals/windows/LampPanel.h"
#include "ui/controls/Tabs.h"

#include <map>

namespace wire {
class DailyReward;
class RseLoadLampRank;
} // namespace wire

/// The day's ranking by candies, the festival's by socks, and the rewards for the day's lightings. It asks for them
/// when it opens, and shows no page until then.
class LampRankPanel : public LampPanel {
public:
    explicit LampRankPanel(platform::Sprite& window);

    void initPaihang(const wire::RseLoadLampRank& answer);

private:
    /// The texts of a ranking's rewards, by place.
    using Prizes = std::map<int, std::string>;
    enum class ClaimState { NotEarned, Waiting, Taken };

    void switchPage(int tab);
    void showTangguo(const wire::RseLoadLampRank& answer);
    void showWazi(const wire::RseLoadLampRank& answer);
    void showJiangli(const wire::RseLoadLampRank& answer);
    void fillDailyRow(platform::Sprite& row, int number, const wire::DailyReward& reward, ClaimState state);

    void offerRankReward(platform::Sprite& page, int rewardId, int claimIndex, Prizes prizes);
    /// `holder` has a button "claimBtn". The announcement is made once the server has agreed.
    void offerReward(platform::Sprite& holder, int rewardId, ClaimState state, const std::string& announcement);
    static void showClaimState(platform::Sprite& holder, ClaimState state);

    Tabs _tabs{material(), {"tangguoTab", "waziTab", "jiangliTab"}, [this](int tab) { switchPage(tab); }};
    bool _isFilled = false;
};
