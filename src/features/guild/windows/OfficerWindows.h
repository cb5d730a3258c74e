#pragma once

// The guild's officer slots, and the two dialogs that unlock and fill one. Both are opened with the slot's
// `PositionInfo_Struct`.

#include "features/guild/GuildRecords.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/PagedStrip.h"

class Wnd_OfficerUnlock : public Wnd_Base {
public:
    Wnd_OfficerUnlock() : Wnd_Base({.windowClassName = "OfficerUnlockWINDOW_GUILD"}) {}

    /// The slots that wait to be unlocked or filled.
    static int getRedTopNum();

private:
    void excuteBeforeOpen() override;

    void update();
    void connectRow(platform::MovieClip& row, int index);

    std::vector<PositionInfo_Struct> _slots; ///< always as many as the table has
    PagedStrip& _rows = PagedStrip::Init(part("rows"));
};

/// What unlocking a slot costs.
class Wnd_UnlockLimit : public Wnd_Base {
public:
    Wnd_UnlockLimit() : Wnd_Base({.windowClassName = "UnlockLimitMaterial"}) {}

private:
    void excuteBeforeOpen() override;
};

/// The members who qualify for a vacant slot, as they were when it opened.
class Wnd_AppiontOfficer : public Wnd_Base {
public:
    Wnd_AppiontOfficer() : Wnd_Base({.windowClassName = "AppointOfficerMaterial", .isNeedBlock = true}) {}

private:
    void excuteBeforeOpen() override;

    void fillRow(platform::MovieClip& row, int index) const;
    void choose(int index);
    void appoint();

    std::vector<MemberInfo_Struct> _candidates;
    std::optional<int> _chosen;
    PagedStrip& _rows = PagedStrip::Init(part("rows"));
};
