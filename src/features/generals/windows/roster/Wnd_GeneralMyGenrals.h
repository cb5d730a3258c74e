#pragma once

#include "features/generals/windows/GeneralParts.h"
#include "features/generals/windows/roster/GeneralBanishPanel.h"
#include "features/generals/windows/roster/GeneralInfoPanel.h"
#include "features/generals/windows/roster/GeneralTeachPanel.h"
#include "ui/controls/ScrollSet.h"
#include "ui/controls/Tabs.h"

/// The list of the own generals, beside four tabs: the chosen general, the transfer of experience, the exchange of
/// soul, and banishing several at once.
class Wnd_GeneralMyGenrals : public generals::Window {
public:
    static constexpr WindowManager::Name name = WindowManager::GENERAL_MY_GENERALS_WINDOW;

    Wnd_GeneralMyGenrals() : Window("General_MyGeneralsWindow") {}

    /// Reads the list anew, and chooses its first.
    void updateMyGeneralsList();
    /// After another general was chosen.
    void showChosen();
    /// Shows the chosen one anew.
    void updateGeneralInfo();
    void updateCurrentSoul();
    void resetBanishTab() { _banish->resetPanel(); }

private:
    void excuteBeforeOpen() override;
    void excuteBeforeClose() override;

    void showTab(int tab);
    void showWhoMayCome();
    void fillRow(platform::MovieClip& row, int index) const;
    void showNextPosting();

    Generals _generals;
    ScrollSet& _list = ScrollSet::Init(part("listContainer"));
    std::unique_ptr<GeneralInfoPanel> _info = BasePanel::make<GeneralInfoPanel>();
    std::unique_ptr<GeneralTeachPanel> _teach = BasePanel::make<GeneralTeachPanel>();
    std::unique_ptr<GeneralBanishPanel> _banish = BasePanel::make<GeneralBanishPanel>();
    Tabs _tabs{material(), {"tabBtn_1", "tabBtn_2", "tabBtn_3", "tabBtn_4"}, [this](int tab) { showTab(tab); }};
};
