#pragma once

#include "core/NotBuiltYet.h"

/// The VIP club.
class VipInfo {
public:
    static VipInfo& getInstance() {
        static VipInfo instance;
        return instance;
    }

    void setTotalMedalsEverPay(int /*credits*/) { notBuiltYet("VipInfo::setTotalMedalsEverPay"); }
};
