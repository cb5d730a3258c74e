#pragma once

#include "features/guild/GuildRecords.h"
#include "features/guild/rules/GuildTables.h"
#include "platform/events/EventDispatcher.h"

namespace wire {
class RseGuildInfo;
class RseGuildOp;
} // namespace wire

/// All that the client knows of the player's guild. `QVGuildInteract` fills it, and the guild's windows draw from it.
class GuildInfoManager : public platform::EventDispatcher {
public:
    static constexpr int LeaderPositionId = ::LeaderPositionId, NormalPosition = ::NormalPosition;
    /// The members or the join requests are not what they were.
    static constexpr platform::EventType<> listsChanged{"guildListsChanged"};

    static GuildInfoManager& getInstance();

    // ---- For the other rooms (GuildInfoManager.cpp) ----

    /// 0 without a guild.
    int guildId() const { return _own.personal.guildId; }
    bool hasGuild() const { return guildId() != 0; }
    bool couldOpenGuild() const;
    /// The list of guilds, or the player's own.
    void openGuildWindow();
    const GuildPersonalInfo_Struct& getRankListPersonalInfo();
    const GuildSimpleInfo_Struct& getRankListGuildInfo();
    /// The base of a member or an applicant is being looked at, and may not be attacked.
    bool isViewMode() const { return _isViewMode; }
    void resetViewMode() { _isViewMode = false; }
    /// For a line that was lost: no later answer tells who has gone meanwhile, so the lists are fetched anew.
    void forgetLists();

    // ---- For the guild's windows ----

    const GuildPersonalInfo_Struct& personalInfo() const { return _own.personal; }
    const GuildSimpleInfo_Struct& guildSimpleInfo() const { return _own.summary; }
    const GuildDonateInfo_Struct& donateInfo() const { return _own.donations; }
    /// Null if the player's position has no row.
    const QVGuildPositionCfgItem* ownPosition() const;
    bool isLeader() const { return _own.personal.position == LeaderPositionId; }
    static bool isOwnId(const std::string& uid);

    /// The leader first; within a position by recent honour, all honour and fight points.
    const std::vector<MemberInfo_Struct>& getMembers() const { return _own.members; }
    const MemberInfo_Struct* getMemberById(const std::string& uid) const;
    const MemberInfo_Struct* getLeaderMemberInfo() const;
    std::vector<MemberInfo_Struct> getMembersCanAppiont(int posLv) const;
    std::int64_t getGuildTotalFightPoint() const;
    const std::vector<RequestInfo_Struct>& applyInfoArray() const { return _own.requests; }

    std::vector<PositionInfo_Struct> getPositionListInfo() const;
    int getCouldUnlockPositionNum() const;

    /// All three in days.
    std::int64_t leaderAbsence() const;
    int leaderDisappearTime() const { return _leaderDisappearTime; }
    int transferLimitDay() const { return _transferLimitDay; }

    bool hasRequestGuild(int guildId) const { return _own.appliedGuilds.contains(guildId); }
    int getReqeustGuildsCount() const { return static_cast<int>(_own.appliedGuilds.size()); }
    void delRequestGuild(int guildId) { _own.appliedGuilds.erase(guildId); }
    std::int64_t nextJoinGuildTimestamp() const { return _nextJoinGuildTimestamp; }

    /// Each tells whether it has changed anything.
    bool resetDayIfDue();
    bool endGiftUnlockIfDue();

    void goUserHome(const GuildPlayer& player);

    // ---- Orders; but for the unlocking of a slot, the windows have checked the player's right (GuildOrders.cpp) ----

    void agreeApply(const RequestInfo_Struct& request);
    void rejectApply(const RequestInfo_Struct& request);
    void kickMember(const MemberInfo_Struct& member);
    void kickLeader(const MemberInfo_Struct& leader);
    void Abdicate(const MemberInfo_Struct& successor);
    void unLockOfficer(const PositionInfo_Struct& slot);
    void appiontOfficer(const MemberInfo_Struct& member, const PositionInfo_Struct& slot);
    void dismissOfficer(const PositionInfo_Struct& slot);
    void changeGuildAnnouncement(const std::string& text);
    void ExitGuild();

private:
    friend class QVGuildInteract;

    enum class Wait { No, Yes };

    /// What ends with a membership.
    struct Records {
        GuildPersonalInfo_Struct personal;
        GuildSimpleInfo_Struct summary;
        GuildDonateInfo_Struct donations;
        std::vector<MemberInfo_Struct> members;
        std::vector<RequestInfo_Struct> requests;
        std::vector<GuildRankStatus_Struct> slots; ///< by position, and then the most advanced first
        std::set<int> appliedGuilds;
    };

    GuildInfoManager();

    // GuildOrders.cpp
    void initGuildInfo(Wait wait = Wait::No);
    void countUnlocksDown();
    void sendUnlockSuccess(int position);

    // What the server tells (GuildNews.cpp)
    void updatePersonalInfo(const wire::RseGuildInfo& push);
    void updateGuildInfo(const wire::RseGuildOp& answer);
    void updateFightInfo(const wire::RseGuildOp& answer);
    void updateFightTimes(const wire::RseGuildOp& answer);
    void updateOwnGuild(const wire::GuildSimpleInfo& guild);
    void insertMemInfo(const wire::GuildInfoMember& told);
    void sortMembers();
    void agreeApplySuccess(const std::string& uid);
    void rejectApplySuccess(const std::string& uid, int guildId);
    void kickMemberSuccess(const std::string& uid);
    void ExitGuildSuccess(const std::string& uid);
    void delMemberApply(const std::string& uid);
    void setLeaderPosion();
    void leaveGuild();

    Records _own;
    bool _isFirstRequestSimpleInfo = true; ///< the guild's detail is still to be asked for
    bool _isViewMode = false;
    std::int64_t _nextJoinGuildTimestamp = 0;
    int _leaderDisappearTime = 0, _transferLimitDay = 0;
};
