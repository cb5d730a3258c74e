#pragma once

#include "core/rules/Values.h"

#include <cstdint>

/// The player's standing in the VIP club, which goes by all the credits that were ever paid for.
class VipInfo {
public:
    static VipInfo& getInstance() {
        static VipInfo instance;
        return instance;
    }

    bool isJoinVipClub() const { return _hasJoined; }
    void setIsJoinVipClub(bool hasJoined) { _hasJoined = hasJoined; }
    std::int64_t totalMedalsEverPay() const { return _totalPaid; }
    void setTotalMedalsEverPay(std::int64_t credits) { _totalPaid = soundAmount(credits); }

private:
    bool _hasJoined = false;
    std::int64_t _totalPaid = 0;
};
