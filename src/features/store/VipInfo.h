/*
 * One shared object, made on first use, whose setters drop their value and only report being not
 * built yet.
 */
#pragma once

#include "core/NotBuiltYet.h"

/// The VIP club.
class VipInfo {
public:
    static VipInfo& getInstance() {
        static VipInfo instance;
        return instance;
    }

    void setIsJoinVipClub(int /*flag*/) { notBuiltYet("VipInfo::setIsJoinVipClub"); }
    void setTotalMedalsEverPay(int /*credits*/) { notBuiltYet("VipInfo::setTotalMedalsEverPay"); }
};
