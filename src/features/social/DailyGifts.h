#pragma once

#include "base/rules/LevelGifts.h"
#include "base/yard/PlayerLevel.h"
#include "features/social/rules/GiftResults.h"
#include "features/store/GotItems.h"

#include <algorithm>
#include <array>
#include <memory>
#include <string>
#include <vector>

/// The gifts for coming day after day, as the server last told of them.
struct DailyGifts {
    int daycout = 1; ///< the days in a row, of which today is the last
    bool isTaken = false;
    /// Metal, oil and troops for each day, as far as there are any.
    std::array<std::vector<GotItem>, daysOfLoginGifts> days;

    /// Which of them today's are. A longer run stays at the last.
    int today() const { return std::clamp(daycout, 1, daysOfLoginGifts); }
};

namespace BASE {

inline int friendGiftNum = 0, friendRequestNum = 0;
inline int _selfgiftcount = 0, _giftwincount = 0; ///< as the server counts them; nothing shows them
inline std::string levelGiftflag = "0";           ///< which level gifts were claimed
inline std::shared_ptr<DailyGifts> dailyGiftData; ///< null until the server has told of the login gift
inline bool dailyGiftInited = false;

/// Those for a level that can be claimed now.
inline int levelGiftCount() {
    return pendingLevelGifts(levelGiftflag, _baseLevel);
}

/// Today's, one for a level or a friend's.
inline bool isGiftWaiting() {
    return levelGiftCount() > 0 || friendGiftNum > 0 || (dailyGiftData && !dailyGiftData->isTaken);
}

} // namespace BASE

namespace POPUPS {

/// Shows today's gift if the server has offered it since the last time, as soon as the player is at home.
void offerDailyGift();

} // namespace POPUPS
