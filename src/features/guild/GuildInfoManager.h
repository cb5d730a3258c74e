#pragma once

#include "features/guild/OwnGuild.h"

/// The player's guild: what is known of it, the ways to it, and the orders that can be given there. `QVGuildInteract`
/// brings the answers.
class GuildInfoManager : public OwnGuild {
public:
    static constexpr int LeaderPositionId = ::LeaderPositionId, NormalPosition = ::NormalPosition;

    static GuildInfoManager& getInstance();

    // ---- For the other rooms ----

    bool couldOpenGuild() const;
    /// The list of guilds, or the player's own.
    void openGuildWindow();
    void openGuildMainWindow() const;
    static void openOfficerWindow();
    // The dialog about that player.
    static void memberInfoCheck(const MemberInfo_Struct& member);
    static void memberInfoCheck(const RequestInfo_Struct& request);
    // These two see to it that what is still unknown comes soon.
    const GuildPersonalInfo_Struct& getRankListPersonalInfo();
    const GuildSimpleInfo_Struct& getRankListGuildInfo();

    void goUserHome(const GuildPlayer& player);
    /// The base of a member or an applicant is being looked at, and may not be attacked.
    bool isViewMode() const { return _isViewMode; }
    void resetViewMode() { _isViewMode = false; }

    // ---- Orders; but for the unlocking of a slot, the windows have checked the player's right ----

    void agreeApply(const RequestInfo_Struct& request);
    void rejectApply(const RequestInfo_Struct& request);
    void kickMember(const MemberInfo_Struct& member);
    void kickLeader(const MemberInfo_Struct& leader);
    void Abdicate(const MemberInfo_Struct& successor);
    void ExitGuild();
    void changeGuildAnnouncement(const std::string& text);
    void unLockOfficer(const PositionInfo_Struct& slot);
    void appiontOfficer(const MemberInfo_Struct& member, const PositionInfo_Struct& slot);
    void dismissOfficer(const PositionInfo_Struct& slot);

private:
    friend class QVGuildInteract;

    enum class Wait { No, Yes };

    GuildInfoManager();
    void initGuildInfo(Wait wait = Wait::No);
    void sendUnlockSuccess();

    // ---- What the server has agreed to, whoever asked for it ----

    void agreeApplySuccess(const std::string& uid);
    void rejectApplySuccess(const std::string& uid, int guildId);
    void kickMemberSuccess(const std::string& uid);
    void ExitGuildSuccess(const std::string& uid);
    void AbdicateSuccess();
    void leaveGuild();

    bool _isFirstRequestSimpleInfo = true; ///< the guild's detail is still to be asked for
    bool _isViewMode = false;
};
