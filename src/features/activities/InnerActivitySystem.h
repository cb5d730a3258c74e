#pragma once

#include "features/activities/LuckyData.h"
#include "features/activities/rules/ActivityType.h"
#include "net/Message.h"
#include "net/WireList.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace platform {
class Holder;
}
namespace wire {
class LuckyActivityInfo;
class LuckyReward;
} // namespace wire

/// Which timed activities there are and when they run, and the way from the server's answers to the panel that the
/// activity hub shows.
class InnerActivitySystem {
public:
    using enum ActivityType;

    // ---- Periods, in seconds of the server's clock; both ends are 0 for a type that was never listed ----

    /// The list of a base load. A type that it leaves out keeps its last period, but is no longer offered.
    static void setActivity(const WireList<wire::LuckyActivityInfo>& list);
    struct Record {
        std::int64_t beginTime = 0;
        std::int64_t endTime = 0;
        std::int64_t times = 0; ///< how often the player has taken part
    };
    static const std::map<ActivityType, Record>& activitys() { return _activitys; }
    /// In the server's order.
    static const std::vector<ActivityType>& activitysArray() { return _activitysArray; }
    /// The first top-up is listed even after its reward was taken.
    static bool isOffered(ActivityType type);

    static std::int64_t getActivityBebinTimeByType(ActivityType type) { return recordOf(type).beginTime; }
    static std::int64_t getActivityEndTimeByType(ActivityType type) { return recordOf(type).endTime; }
    // The same two of the one that the hub shows
    static std::int64_t getActivityBeginTime() { return getActivityBebinTimeByType(currentActivityType); }
    static std::int64_t getActivityEndTime() { return getActivityEndTimeByType(currentActivityType); }
    static bool getActivityIsRunning(ActivityType type);

    // ---- The hub ----

    enum class Locked { No, Yes };
    /// Without a type, at the first that is offered. Locked, it shows no other.
    static void openInnerActivityWindow(std::optional<ActivityType> type = {}, Locked locked = Locked::No);
    static void closeWindow();
    /// The one that the hub shows, or showed last.
    static inline ActivityType currentActivityType = ACTIVITY_TYPE_LUCKY;

    /// These reach whichever panel shows, and nobody while the hub is closed.
    static void updateWindow(const wire::Message& answer);
    static void showResult(const wire::Message& answer);
    /// The answer to a play of that activity will not come.
    static void abortPlay(ActivityType type);
    /// The hub closes when the player has read it.
    static void showErrMsg(int code);

    // ---- The next play of the lucky roll ----

    static void updateCurActivityJoinTimes(int playsMade);
    static int getActivityLeftTimes();
    /// -1 if there is no next play.
    static int getActivityCost();
    static std::optional<ActivityRegularOfTimes::Range> getActivityRewardRank();

    // ---- Rewards ----

    /// Puts the item's picture there.
    static void getRewardImage(platform::Holder& place, int itemId);
    /// "Oil Drum×3,  Engine×2"
    static std::string listOf(const WireList<wire::LuckyReward>& rewards);
    static std::string getRewardTip(const wire::LuckyReward& reward);
    static std::string getRewardTip(const std::string& rewards);

private:
    static Record recordOf(ActivityType type);
    static std::int64_t getCurActivityJoinTimes();

    static inline std::map<ActivityType, Record> _activitys;
    static inline std::vector<ActivityType> _activitysArray;
};
