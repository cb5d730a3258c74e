#pragma once

#include "core/GlobalConsts.h"
#include "core/rules/Values.h"

#include <cstdint>
#include <cstdlib>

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

    bool couldJoinVipClub() const { return _totalPaid >= GlobalConsts::VIP_CLUB_LIMIT; }
    bool couldSeeVipIcon() const { return _totalPaid >= GlobalConsts::SEE_VIP_ICON_LIMIT; }
    std::int64_t joinVipClubGap() const { return std::abs(_totalPaid - GlobalConsts::VIP_CLUB_LIMIT); }

private:
    bool _hasJoined = false;
    std::int64_t _totalPaid = 0;
};
