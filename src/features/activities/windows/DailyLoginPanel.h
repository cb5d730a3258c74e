#pragma once

#include "features/activities/windows/ActivityPanel.h"

namespace wire {
class RseLuckySignGetInfo;
}

/// The roll call: sign-ins on days in a row, up to a full series.
class DailyLoginPanel : public ActivityPanel {
public:
    DailyLoginPanel();

    bool isPlaying() const override { return _isPlaying; }
    void updatePanel(const wire::Message& answer) override;
    void showResult(const wire::Message& answer) override;
    void abortPlay() override { _isPlaying = false; }

private:
    void initActivityOther() override;
    void requestActivityInfo() override;
    void showStreak(const wire::RseLuckySignGetInfo& streak);

    bool _isPlaying = false;
    int _lastStreak = 0;
};
