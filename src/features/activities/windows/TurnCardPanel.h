#pragma once

#include "features/activities/windows/ActivityPanel.h"
#include "features/activities/windows/ActivityParts.h"

/// Three rewards lie face up. They are turned and gathered, the player picks one, and the server says what it was.
class TurnCardPanel : public ActivityPanel {
public:
    TurnCardPanel();

    bool isPlaying() const override { return _picked != nullptr; }
    void updatePanel(const wire::Message& answer) override;
    void showResult(const wire::Message& answer) override;
    void abortPlay() override;

private:
    enum class State { STATE_NORMAL, STATE_PLAY_EFFECT, STATE_WAIT_CHOOSE, STATE_REQUEST_RESULT };

    void initActivityOther() override;
    void requestActivityInfo() override;
    void onActivityBegin() override;
    void onActivityEnd() override { enable("updatelevel_btn", false); }
    void showSet();
    void onClickUpdate();
    void onClickPlay();
    void playEffect();
    void onClickCard(RewardCell& card);

    std::vector<RewardCell> _cards = RewardCell::row(material(), "card", ActivitySize::cards);
    RewardCell* _picked = nullptr; ///< until the answer is there
    State _state = State::STATE_NORMAL;
};
