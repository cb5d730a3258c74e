#pragma once

#include "activities.pb.h"
#include "features/activities/windows/ActivityPanel.h"
#include "features/activities/windows/ActivityParts.h"

/// A needle over eight rewards. A box gives one play a day for some days; more plays are bought one by one.
class MagicBoxPanel : public ActivityPanel {
public:
    MagicBoxPanel();

    bool isPlaying() const override { return _playState != State::kStateNormal; }
    void updatePanel(const wire::Message& answer) override;
    void showResult(const wire::Message& answer) override;
    void abortPlay() override;

private:
    enum class State { kStateNormal, kStateWheeling, kStateSpeedDown };

    void initActivityOther() override;
    void requestActivityInfo() override;
    /// The box was asked for when the panel was built, whether or not it was on sale.
    void onActivityBegin() override {}
    std::string_view endTimeKey() const override { return "qv_IA_activity_endtimedesc9"; }
    void showCards();
    void updateData();
    bool CanUseMagicBox() const { return _box.magicboxlefttimes() > 0 && !_box.playedtoday(); }
    bool isPlayOnOffer() const { return _box.leftextratotaltimes() > 0 || _box.isnextfree() || CanUseMagicBox(); }

    void onClickBuyBox();
    void onClickWheel();
    void askToPay(const std::string& question, int price, Action buy);

    void playEffect();
    void onFrame();
    void speedDown();
    void pulse(int times);
    void comeToRest();

    std::vector<RewardCell> _wheel = RewardCell::row(material(), "card", ActivitySize::boxCards);
    std::vector<RewardCell> _featured = RewardCell::row(material(), "show", ActivitySize::boxFeatured);
    ActivityBuyDialog _buyDialog{part<platform::Sprite>("buyDialog")};
    wire::RseLuckyMagicBoxGetInfo _box; ///< with what later answers have changed
    State _playState = State::kStateNormal;
    platform::Duration _stateSince{};
    std::optional<int> _rewardIndex;
};
