/*
 * Runs the window around the own generals: a list, and beside it pages of which the tabs show one.
 * _generals is the list's own data, read anew by updateMyGeneralsList(), and rows find their
 * general in it by index. The chosen general is not kept here but in AdmiralSystem; a tap on a row
 * sets him there, and showChosen() brings the rows and the info page into line with him.
 */
#include "features/generals/windows/roster/Wnd_GeneralMyGenrals.h"

#include "core/functions/FieldTexts.h"
#include "core/global/Formats.h"
#include "core/global/Switches.h"
#include "features/generals/AdmiralActions.h"
#include "features/generals/AdmiralLineUps.h"
#include "features/generals/AdmiralStaff.h"
#include "features/generals/AdmiralValues.h"
#include "platform/display/Stage.h"
#include "platform/layout/Controls.h"
#include "ui/controls/RemotePicture.h"
#include "ui/controls/TipAt.h"

using namespace platform;

namespace {

// In the order of the tabs, as showTab() counts through them from 1: the third path goes with tab
// 3.
constexpr const char* rosterPages[] = {"infoPanel", "teachPanel", "exchangePanel", "banishPanel"};

} // namespace

void Wnd_GeneralMyGenrals::excuteBeforeOpen() {
    const auto place = [this](const BasePanel& panel, const char* page) {
        part<Sprite>(page).addChild(panel.material().shared_from_this());
    };
    place(*_info, "infoPanel");
    place(*_teach, "teachPanel");
    place(*_banish, "banishPanel");
    // With the switch on, the exchange has no button and the fourth button moves into its place.
    // The pages keep their numbers, so that button still belongs to page 4.
    if (GLOBAL::_drelkWenhuashu) {
        part("tabBtn_4").setX(part("tabBtn_3").x());
        part("tabBtn_3").setVisible(false);
    }
    field("exchangePanel.soulNum").setText(GLOBAL::FormatNumber(AdmiralSystem::getChargeSoul()));
    onClick("exchangePanel.btn", AdmiralSystem::chargeAdmiral);
    showWhoMayCome();

    onClick("listBtn", &Wnd_GeneralMyGenrals::showNextPosting);
    offerHelp("general_my_generals", "general_help_2");
    offerWayBackToHub();
    _tabs.choose(1);
    updateCurrentSoul();
    updateMyGeneralsList();
}

void Wnd_GeneralMyGenrals::excuteBeforeClose() {
    _info->clear();
    _teach->clear();
    _banish->clear();
}

/// To the exchange, as far as there is room for their portraits.
void Wnd_GeneralMyGenrals::showWhoMayCome() {
    // With 7 violet generals in the table, heads 0 to 6 get a portrait and the others are left as
    // they are.
    constexpr std::size_t portraits = 10;
    const std::vector<const AdmiralRow*> generals = admiralTables().generalsOfQuality(GeneralQuality::violet);
    for (std::size_t index = 0; index < std::min(portraits, generals.size()); ++index)
        RemotePicture::show(part<Holder>("exchangePanel.head" + std::to_string(index)), generals[index]->portrait());
}

void Wnd_GeneralMyGenrals::updateMyGeneralsList() {
    const int allowed = AdmiralSystem::getAllowedPosCount();
    GlobalFunction::setTextByKey(&field("posCount_txt"), "general_txt_8", AdmiralSystem::getPosAdmiralCount(), allowed);
    // Hidden once all slots are allowed, so that showNextPosting() isn't asked about a slot past
    // the last.
    part("listBtn").setVisible(allowed < AdmiralTypes::postingSlots);

    _generals = AdmiralSystem::getAdmiralList();
    part("empty_txt").setVisible(_generals.empty());
    const auto connect = [this](MovieClip& row, int index) {
        addTargetEvent(row, MouseEvent::click,
                       [this, index] { AdmiralSystem::selectCurrentAdmiral(_generals[index]); });
    };
    _list.setCards({.symbol = "General_MyGeneralListItem",
                    .count = int(_generals.size()),
                    .gap = {0, 6},
                    .fill = [this](MovieClip& row, int index) { fillRow(row, index); },
                    .connect = connect});
    _list.ScrollTo(0);
    // An empty list has nobody to select, so the info page is hidden directly.
    if (_generals.empty())
        updateGeneralInfo();
    else
        AdmiralSystem::selectCurrentAdmiral(_generals.front());
    Stage::current().input().endClick(); // the buttons under the finger are another general's now
}

// Relies on a general having been chosen whenever the list isn't empty, because the optional is
// dereferenced unchecked.
void Wnd_GeneralMyGenrals::updateGeneralInfo() {
    _info->material().setVisible(!_generals.empty());
    if (!_generals.empty())
        _info->showGeneral(*AdmiralSystem::getCurrentOptAdmiral());
}

void Wnd_GeneralMyGenrals::updateCurrentSoul() {
    GlobalFunction::setTextByKey(&field("exchangePanel.soul_tf"), "general_soulNum", BASE::_admiralSoul);
}

void Wnd_GeneralMyGenrals::showTab(int tab) {
    for (int page = 1; const char* path : rosterPages)
        part(path).setVisible(page++ == tab);
}

void Wnd_GeneralMyGenrals::fillRow(MovieClip& row, int index) const {
    const AdmiralOptData& general = _generals[index];
    generals::showHead(row, general);
    row.get<TextField>("level_txt").setText(generals::levelLabel(general));
    row.get("mark").setVisible(AdmiralSystem::checkHasPostion(general.id()));
    const std::optional<AdmiralOptData>& chosen = AdmiralSystem::getCurrentOptAdmiral();
    row.get("bg").setVisible(chosen && chosen->id() == general.id());
}

// fillRow() shows the background by comparing ids with the chosen general, so the rows must be
// drawn again or the former one stays lit.
void Wnd_GeneralMyGenrals::showChosen() {
    _list.refresh();
    updateGeneralInfo();
}

// With 2 places allowed, next is 3, and the tip gets the level that getLvByCount(3) returns,
// followed by the 3.
void Wnd_GeneralMyGenrals::showNextPosting() {
    const int next = AdmiralSystem::getAllowedPosCount() + 1;
    showTipAt(part("listBtn"), Locales::Get("general_txt_9", positional(admiralTables().getLvByCount(next), next)));
}
