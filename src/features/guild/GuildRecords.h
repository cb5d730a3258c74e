#pragma once

// What the client keeps of the player's guild. Times are seconds of the server's clock.

#include "features/guild/rules/GuildRules.h"

#include <set>
#include <vector>

namespace wire {
class DonateCfg;
class GuildInfoMember;
class GuildRankStatus;
class GuildSimpleInfo;
class RequestListInfo;
} // namespace wire

/// A guild fight, told from the player's side.
struct GuildFight_Struct {
    bool isAttack = false;
    bool isWon = false;
    std::int64_t time = 0;
    std::string enemyGuildName, enemyName;
    int enemyPosition = 0;
    GuildPoints gains;
};

/// The player's own standing.
struct GuildPersonalInfo_Struct {
    int guildId = 0;
    std::int64_t honor = 0;
    std::int64_t contribution = 0;
    int position = 0; ///< 0 until a list of members has named the player

    // Today's counts
    int changeWelfareTimes = 0;
    int leftFightTimes = 0;
    int extraBuyTimes = 0;
    std::int64_t timeToResetCombatNum = 0; ///< of them and of the donations; 0 while it is not known

    std::vector<GuildFight_Struct> fightHistory; ///< oldest first
};

struct GuildSimpleInfo_Struct {
    /// What the record leaves out, or names without a row in the tables, stays as it is.
    void fillWithData(const wire::GuildSimpleInfo& guild);

    int guildId = 0;
    std::string guildName;
    int guildIconId = 0;
    std::string pronouncement;
    std::string leaderName;
    std::int64_t leaderlastLogin = 0;
    int memberNum = 0, maxMemerNum = 0;
    std::int64_t guildHonor = 0, guildContribute = 0;

    int guildLevel = 0;
    std::int64_t upgradeEndTime = 0; ///< 0 unless the next level is under way

    std::set<int> unlockedGifts;
    int unlockingGiftLv = 0;
    std::int64_t unlockGiftEndTime = 0; ///< 0 unless a gift is being unlocked
};

/// What members and applicants have in common.
struct GuildPlayer {
    std::string uid;
    std::string userName;
    std::string photo;
    int userLevel = 0;
    int rank = 0; ///< the military one
    int fightPoint = 0;
};

struct MemberInfo_Struct : GuildPlayer {
    void fillWithData(const wire::GuildInfoMember& member);

    int position = 0;
    int honor_total = 0, honor_threeDays = 0;
};

struct RequestInfo_Struct : GuildPlayer {
    void fillWithData(const wire::RequestListInfo& request);

    std::int64_t applyTime = 0;
};

/// The state of an officer slot.
struct GuildRankStatus_Struct {
    void fillWithData(const wire::GuildRankStatus& slot);

    int rank = 0; ///< its position
    SlotStatus status = SlotStatus::Locked;
    std::int64_t timeTick = 0; ///< seconds left of an unlock
    bool isCountingDown = false;
    GuildPlayer holder; ///< id, name and military rank; no id unless it is held
};

/// An officer slot of the table, with its state.
struct PositionInfo_Struct {
    int posLv = 0;
    int unLocklv = 0;
    GuildRankStatus_Struct guildRankStatus_Struct; ///< locked if the server has named none
};

class GuildDonateInfo_Struct {
public:
    struct Resource : DonationTerms {
        std::int64_t donated = 0; ///< today

        bool isUsedUp() const { return donated >= limit; }
    };

    /// The terms; what was donated stays.
    void fillWithData(const wire::DonateCfg& cfg);

    Resource& operator[](Donated kind) { return _resources[static_cast<int>(kind) - 1]; }
    const Resource& operator[](Donated kind) const { return _resources[static_cast<int>(kind) - 1]; }

private:
    Resource _resources[std::size(allDonations)];
};
