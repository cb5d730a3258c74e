#pragma once

#include "features/activities/windows/ActivityPanel.h"
#include "features/activities/windows/ActivityParts.h"

namespace wire {
class LuckyEggInfo;
class RseLuckyEggSmash;
} // namespace wire

/// Six eggs, each smashed for credits. One of them holds the big reward.
class KnockEggPanel : public ActivityPanel {
public:
    KnockEggPanel();

    bool isPlaying() const override { return _isPlaying; }
    void updatePanel(const wire::Message& answer) override;
    void showResult(const wire::Message& answer) override;
    void abortPlay() override;

private:
    void initActivityOther() override;
    void requestActivityInfo() override;
    void takeEggs(const auto& answer);
    void showEggs(const wire::LuckyEggInfo& eggs);
    void emptyPanel();
    void onClickEgg(int index);
    void showRewards(const wire::RseLuckyEggSmash& smash);
    bool isWhole(int index) const;
    bool hasSmashedEgg() const;
    platform::MovieClip& egg(int index) const { return part<platform::MovieClip>("egg" + std::to_string(index)); }

    RewardCell _bigReward{part<platform::MovieClip>("bigReward")};
    std::optional<int> _price; ///< nothing until the server has named it
    bool _isPlaying = false;
};
