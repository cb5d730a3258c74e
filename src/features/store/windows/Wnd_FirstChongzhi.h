#pragma once

#include "ui/Wnd_Base.h"

namespace wire {
class RseFirstPay;
}

/// The first top-up: an invitation before it, its rewards afterwards.
class Wnd_FirstChongzhi : public Wnd_Base {
public:
    Wnd_FirstChongzhi();

    void setShow(const wire::RseFirstPay& state);

private:
    struct Rewards {
        bool isGiftTaken = true;
        bool isRebateTaken = true;
        int rebateWait = 0; ///< seconds
        int rebate = 0;     ///< credits
    };

    void excuteBeforeOpen() override;
    void showRewards(const Rewards& rewards);
};
