#pragma once

#include "features/world/PlayerLayer.h"
#include "features/world/windows/ReportPage.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/ScrollSet.h"

/// The map room: the bases of everyone and of the player's rivals, and the reports of past battles.
class Wnd_Spy : public Wnd_Base {
public:
    Wnd_Spy();
    /// Null while it is closed.
    static Wnd_Spy* ifOpen();

    /// The player has asked for the map room while it is open.
    void showAgain();
    /// The server's answer to a list request; one of another `type` than the last begins the list anew.
    void handleLoadSuccessful(int type, std::span<const BaseObject> players);
    ReportPage& reports() { return *_reports; }

private:
    /// The numbers travel to the server as the way in which a base was reached.
    enum ViewKind { VIEW_EVERYONE = 0, VIEW_RIVALS = 1, VIEW_REPORT = 3 };

    void excuteBeforeOpen() override;
    void excuteAfterClose() override;

    void showView(ViewKind view);
    void askForList();
    void completeList(std::span<const BaseObject> players);
    void toggleAttackableOnly();

    void showRows();
    bool passesFilters(const BaseObject& base) const;
    void fillRow(platform::MovieClip& row, const BaseObject& base) const;
    void onView(const BaseObject& base);

    ViewKind _currentView = VIEW_EVERYONE;
    bool _attackableOnly = false;
    PlayerLayer _players;
    ScrollSet& _rows = ScrollSet::Init(part("bases.list"));
    const std::unique_ptr<ReportPage> _reports = BasePanel::make<ReportPage>();
};
