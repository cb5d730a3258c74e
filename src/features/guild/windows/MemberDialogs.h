#pragma once

// The three dialogs about one player. Their answers close the first two; see `GuildInfoManager`.

#include "core/Action.h"
#include "features/guild/GuildRecords.h"
#include "ui/WindowManager.h"

/// A picture, up to five facts and up to three buttons.
class GuildPlayerDialog : public Wnd_Base {
protected:
    struct Fact {
        std::string_view captionKey;
        std::string value;
    };
    struct Choice {
        std::string_view button; ///< "actionBtn", "secondBtn" or "visitBtn"
        std::string_view labelKey;
        Action action;
    };

    explicit GuildPlayerDialog(std::string_view titleKey);

    void showPlayer(const GuildPlayer& player, const std::vector<Fact>& facts);
    /// The captions alone, without one.
    void showMember(const MemberInfo_Struct* member);
    void offer(const std::vector<Choice>& choices);
};

/// Visit a member, remove one, or hand the guild over. It is opened with a `MemberInfo_Struct`.
class Wnd_GuildMemberDeal : public GuildPlayerDialog {
public:
    Wnd_GuildMemberDeal() : GuildPlayerDialog("title_GuildMemberDealWindow") {}
    static void closeWnd() { WindowManager::getInstance().closeWindow(WindowManager::GuildMemberDealWindow); }

private:
    void excuteBeforeOpen() override;
};

/// Accept, refuse or visit an applicant. It is opened with a `RequestInfo_Struct`.
class Wnd_GuildMemberApplyDeal : public GuildPlayerDialog {
public:
    Wnd_GuildMemberApplyDeal() : GuildPlayerDialog("title_GuildMemberApplyDealWindow") {}

private:
    void excuteBeforeOpen() override;
};

/// It is opened with the `PositionInfo_Struct` of a slot that is held.
class Wnd_DismissOfficer : public GuildPlayerDialog {
public:
    Wnd_DismissOfficer() : GuildPlayerDialog("title_DismissOfficerWindow") {}

private:
    void excuteBeforeOpen() override;
    void dismiss();
};
