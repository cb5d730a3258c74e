#pragma once

#include "core/GameEvent.h"
#include "platform/events/EventDispatcher.h"

#include <cstdint>
#include <memory>
#include <string>

namespace google::protobuf {
template <class>
class RepeatedPtrField;
}

namespace wire {
class ExtraBld;
class FuncFlags;
class GuildCombatResInfo;
class LuckyOnlineInfo;
class RseNewTask;
} // namespace wire

struct FreshTargetConfig;

struct GuildEnemyInfo {
    std::int64_t r1 = 100, r2 = 100; ///< the honour and contribution that the attacker can win
    std::int64_t r3 = 100, r4 = 100; ///< the same for the guild
    int position = 1;                ///< the enemy's post
    std::int64_t honor = 1000;
    int guildlv = 10;
    std::string guildname;
    int changeprice = 10; ///< credits for another opponent
    std::string uid;
};

struct ArenaAttackInfo {
    std::string uid; ///< the opponent's
};

/// What the server hands out with a base or a feature's answer, and screens of several features read.
/// Times are seconds of the server's clock.
class GlobalReference {
public:
    // ---- News for whoever is open and listens (core/GameNews.h) ----

    /// Announces each `GameEvent`.
    static inline platform::EventDispatcher dispatcher;

    // ---- The reward for staying online (features/activities/OnlineAward.cpp) ----

    /// Null if there is none. Its countdown begins now.
    static void setOnlineAwardInfo(const wire::LuckyOnlineInfo* info);
    static const wire::LuckyOnlineInfo* onlineAwardInfo();
    static bool hasOnlineAward() { return onlineAwardInfo() != nullptr; }
    static bool onlineAwardCanGet();
    /// Seconds to wait; -1 without a reward.
    static std::int64_t onlineAwardCanGetTime();
    /// Tells the player what the reward was.
    static void showOnlineAward();

    // ---- Rewards for topping up (features/activities/TopUpRewards.cpp) ----

    /// Of the first top-up, one of `FirstPayStatus`. Each change is announced.
    static int firstPayStatus();
    static void setFirstPayStatus(int status);

    // The rebate of a single large one, which can be claimed once a day
    static inline std::int64_t lastSinglePayGetAwardTime = 0;
    static inline std::int64_t endSinglePayGetAwardTime = 0;

    // ---- The month card, whose icon greets the day's first login (features/activities/MonthCard.cpp) ----

    /// Works out `todayFirstLogin`, by days of UTC.
    static void noteLastLogin(std::int64_t time);

    static inline bool monthCardOpen = false;
    static inline bool canGetMonthCardReward = false;
    static inline bool todayFirstLogin = false;

    // ---- The terms of the activities (features/activities/ActivityTerms.h) ----

    static inline std::int64_t luckyTimeDiff = 0; ///< added to a Unix time, gives the server's calendar in UTC
    static inline int minLevelToBuyTower = 50;    ///< -1 once the tower is bought

    // ---- Newcomer targets (features/tutorial/FreshTargets.cpp) ----

    /// Read when it is first asked for.
    static const FreshTargetConfig& freshTargetConfig();
    /// What the player has done of them; null until the server has told.
    static const wire::RseNewTask* newTaskInfo() { return _rseNewTask.get(); }
    static inline std::shared_ptr<wire::RseNewTask> _rseNewTask;

    // ---- VIP functions (features/store/VipFunctions.cpp) ----

    /// Does nothing without a record.
    static void initFuncFlags(const wire::FuncFlags* flags);

    static inline bool isVipFuncOn = false;
    static inline unsigned vipLv = 0;
    static constexpr bool isShardglow = false; ///< a member of the outside platform, which no edition has

    // ---- Buildings that the server allows beyond the catalogue's count (buildings/ExtraBuildings.cpp) ----

    static void initBldLimit(const google::protobuf::RepeatedPtrField<wire::ExtraBld>& limits);
    static void setBldExtraLimit(int type, int count);
    static int getBldExtraLimit(int type);

    // ---- An attack in the guild war (features/guild/GuildAttack.h) ----

    static inline bool isGuildAttack = false;
    static inline GuildEnemyInfo guildEnemyInfo;
    static inline std::shared_ptr<wire::GuildCombatResInfo> guildFightResult;

    // ---- An attack in the arena (features/world/ArenaAttack.h) ----

    static inline bool isArenaAttack = false;
    static inline ArenaAttackInfo arenaAttackInfo;

    // ---- The defence event's entry (features/defence/DefenceEntry.h) ----

    static inline int defenceNeedMinLv = 2;

    // ---- Uncaught errors: one that follows an error message ends the game (core/ErrorWatch.cpp) ----

    /// Whether the server wishes that.
    static void setErrExitFun(bool on);
    static void startListeningErr();
    static void stopListeningErr();
    static inline bool ErrOccured = false;
};
