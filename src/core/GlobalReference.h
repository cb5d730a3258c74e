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
    std::string uid;
    std::string name;
};

/// What the server hands out with a base or a feature's answer, and screens of several features read.
/// Times are seconds of the server's clock.
class GlobalReference {
public:
    /// Announces each `GameEvent`.
    static inline platform::EventDispatcher dispatcher;

    // The reward for staying online

    /// Null if there is none. Its countdown begins now.
    static void setOnlineAwardInfo(const wire::LuckyOnlineInfo* info);
    static const wire::LuckyOnlineInfo* onlineAwardInfo();
    static bool hasOnlineAward() { return onlineAwardInfo() != nullptr; }
    static bool onlineAwardCanGet();
    /// Seconds to wait; -1 without a reward.
    static std::int64_t onlineAwardCanGetTime();
    /// Tells the player what the reward was.
    static void showOnlineAward();

    // Newcomer targets

    static const FreshTargetConfig& freshTargetConfig();
    static const wire::RseNewTask* newTaskInfo() { return _rseNewTask.get(); }
    static inline std::shared_ptr<wire::RseNewTask> _rseNewTask;

    // Top-ups and VIP; each setter announces its change

    /// 0 nothing to offer, 1 not yet topped up, 2 the reward is ready.
    static int firstPayStatus() { return _firstPayStatus; }
    static void setFirstPayStatus(int status);
    static std::int64_t lastSinglePayGetAwardTime() { return _lastSinglePayGetAwardTime; }
    static void setLastSinglePayGetAwardTime(std::int64_t time);
    static std::int64_t endSinglePayGetAwardTime() { return _endSinglePayGetAwardTime; }
    static void setEndSinglePayGetAwardTime(std::int64_t time);
    /// Does nothing without a record.
    static void initFuncFlags(const wire::FuncFlags* flags);
    /// Keeps it as `lastLoginTime` and works out `todayFirstLogin`, by days of UTC.
    static void noteLastLogin(std::int64_t time);

    static constexpr bool supportShardglow = true;
    static constexpr bool isShardglow = false;
    static inline bool isVipFuncOn = false;
    static inline unsigned vipLv = 0;
    static inline bool monthCardOpen = false;
    static inline bool canGetMonthCardReward = false;
    static inline std::int64_t lastLoginTime = 0;
    static inline bool todayFirstLogin = false;

    // Buildings that the server allows beyond the catalogue's count

    static void initBldLimit(const google::protobuf::RepeatedPtrField<wire::ExtraBld>& limits);
    static void setBldExtraLimit(int type, int count);
    static int getBldExtraLimit(int type);

    // Guild war and arena

    static inline bool isGuildAttack = false;
    static inline GuildEnemyInfo guildEnemyInfo;
    static inline std::shared_ptr<wire::GuildCombatResInfo> guildFightResult;
    static inline bool isArenaAttack = false;
    static inline ArenaAttackInfo arenaAttackInfo;

    // Uncaught errors: where the server wishes it, one that follows an error message ends the game

    static void setErrExitFun(bool on);
    static void startListeningErr();
    static void stopListeningErr();
    static inline bool ErrOccured = false;

    // Single values

    static inline std::int64_t luckyTimeDiff = 0; ///< added to a Unix time, gives the server's calendar in UTC
    static inline int defenceNeedMinLv = 2;
    static inline int minLevelToBuyTower = 50; ///< -1 once the tower is bought
    static inline int screenWidth = 5000;      ///< what lies beyond is culled
    static inline int screenHeight = 5000;

private:
    static inline int _firstPayStatus = 0;
    static inline std::int64_t _lastSinglePayGetAwardTime = 0;
    static inline std::int64_t _endSinglePayGetAwardTime = 0;
};
