#pragma once

#include "features/activities/windows/ActivityPanel.h"
#include "features/activities/windows/ActivityParts.h"

/// A ring of sixteen rewards. For a ticket a light runs round it and stops on one, which then leaves the ring.
/// The wheel itself is kept in `IALuckyDialData`.
class DreamWheelPanel : public ActivityPanel {
public:
    DreamWheelPanel();

    bool isPlaying() const override { return _curState != State::STATE_NORMAL; }
    void updatePanel(const wire::Message& answer) override;
    void showResult(const wire::Message& answer) override;
    void abortPlay() override;

private:
    enum class State { STATE_NORMAL, STATE_WHEELING, STATE_FINDING, STATE_STOPING, STATE_DROPING };

    void initActivityOther() override;
    void requestActivityInfo() override;
    void onActivityBegin() override;
    void onActivityEnd() override;
    void showWhetherOpen();
    void updatePanelWithCache();
    void showCounts(int drawsUnderWay);
    void showBroadcasts();
    void onClickReset();

    void playEffect();
    void stopSpin();
    void onFrame();
    void drop();
    /// The next cell that still shows, in the direction 1 or -1.
    int nextVisible(int cell, int direction) const;
    void highlight(int cell);

    std::vector<RewardCell> _ring = RewardCell::row(material(), "gift", ActivitySize::wheelCells);
    std::vector<RewardCell> _won = RewardCell::row(material(), "reward", ActivitySize::wheelDraws);
    State _curState = State::STATE_NORMAL;
    std::optional<int> _destinationCardId;
    int _findcardId = 0; ///< where the light slows down
    int _lastHightLightGrid = ActivitySize::wheelCells - 1;
    platform::Duration _lastMove{};
    platform::Duration _spinStart{};
};
