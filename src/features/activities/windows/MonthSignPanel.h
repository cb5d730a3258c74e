#pragma once

#include "activities.pb.h"
#include "features/activities/windows/ActivityPanel.h"
#include "features/activities/windows/ActivityParts.h"

/// A calendar of this month on which the player signs in once a day, and five rewards for so many sign-ins.
class MonthSignPanel : public ActivityPanel {
public:
    MonthSignPanel();

    void updatePanel(const wire::Message& answer) override;
    void showResult(const wire::Message& answer) override;

private:
    void initActivityOther() override;
    void requestActivityInfo() override;
    void initCalendar();
    void initRewardPanel();
    void takeState(const auto& answer);
    void updateDays(const wire::LuckyCalendarDays& days);
    void updateAwardPanelByRewardList(const wire::LuckyCalendarRewardsList& tiers);
    void updateAwardPanel();
    /// Null if the server has named no such tier.
    const wire::LuckyCalendarReward* tier(int id) const;

    std::vector<RewardCell> _grids = RewardCell::row(material(), "rewardgrid", MAX_REWARD_COUNT);
    std::optional<wire::LuckyCalendarRewardsList> _tiers;
    wire::LuckyCalendarStatusList _statuses;
    int _firstDayCell = 0;
    int _chosenTier = 1;
    int _claimedTier = 1;

    static constexpr int MAX_DAYS = 42, MAX_REWARD_COUNT = 5;
};
