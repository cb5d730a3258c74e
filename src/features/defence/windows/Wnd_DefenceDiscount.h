#pragma once

#include "ui/Wnd_Base.h"
#include "ui/controls/ScrollSet.h"

namespace wire {
class TimeLimitDiscountPackageDetails;
}

/// The packages that today's waves put on offer. Only the server refuses a purchase.
class Wnd_DefenceDiscount : public Wnd_Base {
public:
    Wnd_DefenceDiscount();
    /// Null while it is closed.
    static Wnd_DefenceDiscount* opened();

    void updateGoodsItem();
    void setTimeLeftShow();

private:
    void excuteBeforeOpen() override;
    void connectPackage(platform::MovieClip& row, const wire::TimeLimitDiscountPackageDetails& package);

    ScrollSet& _packages = ScrollSet::Init(part("maskpanel"));
};
