#pragma once

#include "ui/Wnd_Base.h"
#include "ui/controls/ScrollSet.h"

namespace wire {
class RseVipGet;
class RseVipGetReward;
} // namespace wire

/// The VIP club: the player's level, and the weekly gift and the privileges of that level and of all above it.
class Wnd_VipClub : public Wnd_Base {
public:
    Wnd_VipClub();

    void rseVipGetReward_hd(const wire::RseVipGetReward& answer);

private:
    void excuteBeforeOpen() override;

    void fill(const wire::RseVipGet& info);
    int levelOfRow(int index) const;
    void fillRow(platform::MovieClip& row, int index);
    std::string countdownText() const;
    void onGift(platform::DisplayObject& gift, int index);
    void showErrMsg(int code);

    /// Null until it has come. The VIP store takes what it sells out of the same record.
    std::shared_ptr<wire::RseVipGet> _info;
    ScrollSet& _levels = ScrollSet::Init(part("levels"));
};
