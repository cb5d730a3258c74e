#pragma once

#include "features/activities/windows/ActivityPanel.h"

/// The reward for a first top-up: it leads to the top-up, and afterwards hands the reward over.
class FirstPayPanel : public ActivityPanel {
public:
    FirstPayPanel();

    bool isPlaying() const override { return _isPlaying; }
    void showResult(const wire::Message& answer) override;
    void abortPlay() override { _isPlaying = false; }

private:
    void initActivityOther() override;
    void showStatus();
    void onClickPlay();

    bool _isPlaying = false;
};
