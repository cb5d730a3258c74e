#pragma once

#include "activities.pb.h"
#include "features/activities/rules/ActivityRules.h"

#include <cstdint>
#include <deque>

// What the games of chance keep while the hub is closed. First what holds for the whole run, and then how things stand
// on the table.

struct PrizeProbobility {
    int coins = 0;       ///< credits
    int probobility = 0; ///< its weight in the draw, which is the server's
};

/// One play of the lucky roll: the first, the second and so on each have their own price and prizes.
struct ActivityRegularOfTimes {
    /// The lowest and the highest prize.
    struct Range {
        int min = 0, max = 0;
    };

    int joinTimes = 0; ///< which play it is, from 1
    int costCoins = 0;
    std::int64_t totalWeight = 0;
    std::map<int, PrizeProbobility> prizes; ///< by their ids

    /// 0 for a prize that this play does not have.
    int getPrizeMedalById(int id) const;
    std::optional<Range> getPrizeRank() const;
};

namespace IALuckyGamblingData {

/// Whether the server has told. It is asked once in a run.
bool isInited();
/// Adds to what is held. The first item of a play sets its price.
void processDataFromPkg(const wire::RseLuckyGamblingConfig& config);
/// Plays are counted from 1. Null for one that there is not.
const ActivityRegularOfTimes* getConfigByTimes(std::int64_t play);
int getTotalJoinTimes();

} // namespace IALuckyGamblingData

namespace IALuckyGoodsData {

/// What every play of an activity brings on top of its prize. Null if that is nothing.
const ActivityReward* getActivityReward(ActivityType type);

} // namespace IALuckyGoodsData

/// The three cards on the table, and their prices.
class IALuckyCardData {
public:
    static IALuckyCardData& getInstance();

    void processPkg(const wire::RseLuckyCardGetInfo& set);
    const wire::RseLuckyCardGetInfo& set() const { return _set; }

    /// Whether this is what the server has dealt, and not placeholders.
    bool isInited() const { return _isInited; }
    /// After a lost answer.
    void forget() { _isInited = false; }

private:
    IALuckyCardData();

    wire::RseLuckyCardGetInfo _set;
    bool _isInited = false;
};

/// The dream wheel, and the latest wins on it.
class IALuckyDialData {
public:
    struct Win {
        std::int64_t arrival = 0;
        std::string player;
        int itemId = 0;
        std::string count;
    };

    static IALuckyDialData& getInstance();

    /// The values of a broadcast: name, item and count.
    void addBroadCast(const std::vector<std::string>& values);
    /// For the end of the wheel's period.
    void clear();

    std::optional<wire::LuckyDialInfo> info;
    std::deque<Win> broadcasts; ///< newest first
};
