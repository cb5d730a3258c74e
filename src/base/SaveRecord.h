#pragma once

#include "base/rules/Mission.h"
#include "battle/drills/GOGOBAR.h"
#include "battle/drills/Raids.h"

#include <optional>

/// The player's small settings.
struct StatsRecord {
    int updateid = 0;     ///< the what's-new notice that was shown last
    platform::Json other; ///< see `GLOBAL::_otherStats`
};

/// What a save carries. Stock is the server's to keep; buildings and units travel in the base's report.
struct SaveRecord {
    struct OwnBase {
        std::optional<StatsRecord> stats;
        std::int64_t points = 0;
        std::int64_t basevalue = 0;
        std::optional<RaidHistory> aiattacks;
        DrillRecord monsterbaiter;
    };

    bool isCampaignAttack = false;
    std::string appliedupdates; ///< of `UPDATES`; the message has no field for it yet
    std::optional<QuestRecord> quests;
    std::optional<OwnBase> selfInfo;
};

/// What the answers to a save and to an update-save have in common. A balance that the server left out is empty.
struct SaveAnswer {
    std::optional<std::int64_t> credits;
    std::int64_t protectedUntil = 0;
    bool fan = false;
    bool bookmarked = false;
    std::vector<platform::Json> updates; ///< for `UPDATES`
};

struct UpdateSaveAnswer : SaveAnswer {
    platform::Json flags;
    std::optional<std::int64_t> r1, r2;
    int unreadmessages = 0;
    std::optional<int> giftsentcount;
};
