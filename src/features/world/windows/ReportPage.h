#pragma once

#include "ui/BasePanel.h"
#include "ui/controls/ScrollSet.h"
#include "ui/controls/Tabs.h"
#include "ui/controls/TextFieldScroll.h"

namespace wire {
class FightReport;
class RseFightEquipReprot;
class RseFightReprot;
} // namespace wire

/// The map room's list of the player's battles, and the sheet that tells of one of them.
class ReportPage : public BasePanel {
public:
    ReportPage() : BasePanel("spyReports") {}

    /// Its tab was chosen. The list is asked for once.
    void ShowReport();
    void createDetail(const wire::RseFightReprot& answer);
    /// Is dropped unless the sheet shows that battle.
    void createXiangxi(const wire::RseFightEquipReprot& events);

private:
    void registerEvent() override;

    void connectRow(platform::MovieClip& row, const wire::FightReport& report);
    void showZhanbaoNeirong(const wire::FightReport& report);
    void showSheetPage(int tab);
    void closeSheet();
    void shareClick();
    void detailShare();

    bool _requestBattleReported = false;
    int _destroytime = 0;
    std::shared_ptr<const wire::FightReport> _shownReport; ///< null while the sheet is closed

    ScrollSet& _rows = ScrollSet::Init(part("reports"));
    Tabs _sheetTabs{material(), {"sheet.summaryTab", "sheet.detailsTab"}, [this](int tab) { showSheetPage(tab); }};
    TextFieldScroll& _attackerLosses = TextFieldScroll::InitPage(field("sheet.summary.attacker.losses"));
    TextFieldScroll& _defenderLosses = TextFieldScroll::InitPage(field("sheet.summary.defender.losses"));
    TextFieldScroll& _course = TextFieldScroll::InitPage(field("sheet.details.course"));
};
