#pragma once

#include "ui/Wnd_Base.h"

namespace wire {
class RseQVSinglePayAward;
class RseQVSinglePayGetInfo;
} // namespace wire

/// One large top-up earns a rebate on each of the next days. It leads to the top-up, and then hands the rebates over.
class Wnd_QVSinglePay : public Wnd_Base {
public:
    Wnd_QVSinglePay();

    static void rseSinglePayGetInfo_hd(const wire::RseQVSinglePayGetInfo& answer);
    static void rseSinglePayGetAward_hd(const wire::RseQVSinglePayAward& answer);

private:
    struct Terms {
        int minPay = 0;
        int rebateDays = 0;
        int rebatePerDay = 0;
    };

    void excuteBeforeOpen() override;
    void showTerms();
    void updateActivityTimeState();
    void onClickPlay();
    static Wnd_QVSinglePay* self();

    static std::optional<Terms> _terms; ///< asked for once in a run
};
