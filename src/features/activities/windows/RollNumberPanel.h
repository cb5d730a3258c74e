#pragma once

#include "features/activities/windows/ActivityPanel.h"

/// The lucky roll: five reels spin until the server has drawn, and stop on the credits won.
class RollNumberPanel : public ActivityPanel {
public:
    RollNumberPanel();

    bool isPlaying() const override { return _state != State::STATE_STOPED; }
    void updatePanel(const wire::Message& answer) override;
    void showResult(const wire::Message& answer) override;
    void abortPlay() override;

private:
    enum class State { STATE_FULL_SPEED, STATE_DECREASE_SPEED, STATE_STOPING, STATE_STOPED };

    /// Its strip has the digits from 0 downwards, and moves up.
    struct Reel {
        platform::DisplayObject* strip = nullptr;
        double speed = 0;     ///< pixels in a second
        double stopDelay = 0; ///< seconds until it begins to slow down
        double target = 0;
    };

    void initActivityOther() override;
    void requestActivityInfo() override;
    void updateJoinTimes();
    void onClickPlay();
    void rollNumberDestination(int prize);
    void moveRollNumber();
    void moveReel(Reel& reel, double seconds);
    void finishRoll();

    std::vector<Reel> _reels; ///< the units first
    double _digitHeight = 0;
    State _state = State::STATE_STOPED;
    int _prize = 0;
    platform::Duration _lastStep{};

    static constexpr int ROLLNUMBER_COUNT = 5;
    static constexpr double MAX_ROLL_SPEED = 1000, DECREASE_SPEED = 200;
};
