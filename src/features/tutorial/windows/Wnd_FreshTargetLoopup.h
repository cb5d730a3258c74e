#pragma once

#include "features/tutorial/TutorialExchanges.h"
#include "features/tutorial/rules/TargetDay.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/Tabs.h"

class ScrollSet;

/// A newcomer's targets: a tab for each day, its rows on the left, and the chosen row with its reward on the right.
/// It shows the progress that `GlobalReference` has kept.
class Wnd_FreshTargetLoopup : public Wnd_Base {
public:
    Wnd_FreshTargetLoopup();

    /// The server has granted the reward of that row.
    void onFinishNewTask(int day, int taskid);

private:
    void excuteBeforeOpen() override;
    void showCalendar();
    void showDay(int day);
    void fillRow(platform::MovieClip& card, int row) const;
    void chooseRow(int row);
    void showRewards(const FreshTargetReward& reward);

    void take();
    void offerToFinish();
    void finish(CommunicateWatcher::Payment payment);
    TargetDay dayAt(int day) const;

    const FreshTargetConfig& _config;
    std::vector<DayProgress> _progress; ///< from day 1 on
    int _today = 1;
    int _day = 1; ///< the one that shows
    int _row = 1;
    ScrollSet& _list;
    Tabs _tabs;
};
