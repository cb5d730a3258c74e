#pragma once

#include "features/guild/GuildRecords.h"
#include "features/guild/rules/GuildTables.h"
#include "platform/events/EventDispatcher.h"

namespace wire {
class RseGuildInfo;
class RseGuildOp;
} // namespace wire

/// What the client knows of the player's guild. Whoever asks, only OwnGuild.cpp writes it: from what the server tells,
/// and by the clock.
class OwnGuild : public platform::EventDispatcher {
public:
    /// The members or the join requests are not what they were.
    static constexpr platform::EventType<> listsChanged{"guildListsChanged"};

    // ---- The player ----

    /// 0 without a guild.
    int guildId() const { return _records.personal.guildId; }
    bool hasGuild() const { return guildId() != 0; }
    const GuildPersonalInfo_Struct& personalInfo() const { return _records.personal; }
    /// Null if the player's position has no row.
    const QVGuildPositionCfgItem* ownPosition() const;
    bool isLeader() const { return _records.personal.position == LeaderPositionId; }
    static bool isOwnId(const std::string& uid);

    // ---- The guild and its people ----

    const GuildSimpleInfo_Struct& guildSimpleInfo() const { return _records.summary; }
    const GuildDonateInfo_Struct& donateInfo() const { return _records.donations; }
    /// The leader first; within a position by recent honour, all honour and fight points.
    const std::vector<MemberInfo_Struct>& getMembers() const { return _records.members; }
    int getMemSize() const { return static_cast<int>(_records.members.size()); }
    const MemberInfo_Struct* getMemberById(const std::string& uid) const;
    bool hasMem(const std::string& uid) const { return getMemberById(uid) != nullptr; }
    const MemberInfo_Struct* getLeaderMemberInfo() const;
    std::int64_t getGuildTotalFightPoint() const;
    const std::vector<RequestInfo_Struct>& applyInfoArray() const { return _records.requests; }

    // ---- Its officer slots ----

    /// Their states, by position, and then the most advanced first.
    const std::vector<GuildRankStatus_Struct>& guildRankStatusArray() const { return _records.slots; }
    std::vector<PositionInfo_Struct> getPositionListInfo() const;
    int getCouldUnlockPositionNum() const;
    std::vector<MemberInfo_Struct> getMembersCanAppiont(int posLv) const;

    // ---- A leader who stays away; all three in days ----

    std::int64_t leaderAbsence() const;
    int leaderDisappearTime() const { return _leaderDisappearTime; }
    int transferLimitDay() const { return _transferLimitDay; }

    // ---- The applications of a player without a guild ----

    bool hasRequestGuild(int guildId) const { return _records.appliedGuilds.contains(guildId); }
    int getReqeustGuildsCount() const { return static_cast<int>(_records.appliedGuilds.size()); }
    std::int64_t nextJoinGuildTimestamp() const { return _nextJoinGuildTimestamp; }

    // ---- What ends by the clock; each tells whether it has changed anything ----

    bool resetDayIfDue();
    bool endGiftUnlockIfDue();

protected:
    // ---- What the server tells. Whatever a message leaves out stays as it is. ----

    /// The push is a whole record, and nothing else makes the player a member.
    void updatePersonalInfo(const wire::RseGuildInfo& push);
    void updateGuildInfo(const wire::RseGuildOp& answer);
    void updateFightInfo(const wire::RseGuildOp& answer);
    void setApplyInfoArray(std::vector<RequestInfo_Struct> requests);
    void setGuildRankStatusArray(std::vector<GuildRankStatus_Struct> slots);
    void addRequestGuild(int guildId);
    void delRequestGuild(int guildId);
    void removeMemByUID(const std::string& uid);
    void delMemberApply(const std::string& uid);
    void clearReqestGuild();

    /// By a second. Gives the positions of the slots whose unlocking is over.
    std::vector<int> countUnlocksDown();

    /// All that ends with a membership.
    void clearGuildInfo();

private:
    struct Records {
        GuildPersonalInfo_Struct personal;
        GuildSimpleInfo_Struct summary;
        GuildDonateInfo_Struct donations;
        std::vector<MemberInfo_Struct> members;
        std::vector<RequestInfo_Struct> requests;
        std::vector<GuildRankStatus_Struct> slots;
        std::set<int> appliedGuilds;
    };

    void updateFightTimes(const wire::RseGuildOp& answer);
    void updateSummary(const wire::GuildSimpleInfo& guild);
    /// Tells whoever shows the members and the join requests.
    void updateMemberInfoPanel() { dispatchEvent(listsChanged); }
    void insertMemInfo(const wire::GuildInfoMember& told);
    void sortMembers();
    void setLeaderPosion();

    Records _records;
    std::int64_t _nextJoinGuildTimestamp = 0;
    int _leaderDisappearTime = 0, _transferLimitDay = 0;
};
