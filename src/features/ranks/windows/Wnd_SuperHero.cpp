/*
 * Shows one hero at a time beside a list of tags, and leads to the window that composes it from
 * pieces. Heroes are unit types numbered on from firstHero, so a tag's index gives its hero
 * directly. The panel follows _curHeroID: updateInfoPanel sets it, redraws the marks and the
 * details and requests the piece count, which updatePieceNum writes in. The compose window takes
 * the hero's number as its argument and sends the request itself.
 */
#include "features/ranks/windows/Wnd_SuperHero.h"

#include "battle/army/Academy.h"
#include "battle/units/Obj_unitData.h"
#include "battle/units/UnitIcon.h"
#include "battle/units/UnitsStats.h"
#include "battle/units/looks/UnitSheet.h"
#include "core/global/Formats.h"
#include "core/global/TutorialProgress.h"
#include "core/text/Locales.h"
#include "features/ranks/HeroExchanges.h"
#include "features/ranks/rules/Gems.h"
#include "features/ranks/windows/RankParts.h"
#include "features/weapons/CombatPowerSetData.h"
#include "platform/layout/Controls.h"
#include "ui/WindowManager.h"
#include "ui/controls/RemotePicture.h"
#include "ui/dialogs/Wnd_CommonAlertPanelLP.h"

using namespace platform;

namespace {

void showHero(Sprite& layout, int hero) {
    layout.get<TextField>("heroName").setText(Units::dataOf(hero)->name);
    RemotePicture::show(layout.get<Holder>("portrait"), UnitIcon::pictureOf(hero));
}

} // namespace

void Wnd_SuperHero::excuteBeforeOpen() {
    offerHelp(material(), "superHero", "superHeroWenHao");
    onClick("composeBtn",
            [this] { WindowManager::getInstance().openWindow(WindowManager::SuperHeroComposePanel, _curHeroID); });
    // The unit is looked up when the tips ask for it, so they follow the selection.
    offerStrengthTips(*this, [this]() -> const UnitKind& { return *Units::dataOf(_curHeroID); });
    // The cards are set up first, because updateInfoPanel refreshes them.
    setHeroTagItem();
    updateInfoPanel(firstHero);
}

void Wnd_SuperHero::excuteBeforeClose() {
    ALERT_COMMOM_LP::hied();
}

void Wnd_SuperHero::setHeroTagItem() {
    const auto fill = [this](MovieClip& tag, int index) {
        showHero(tag, firstHero + index);
        tag.get("mark").setVisible(firstHero + index == _curHeroID);
    };
    const auto connect = [this](MovieClip& tag, int index) {
        addTargetEvent(tag, MouseEvent::click, [this, index] { updateInfoPanel(firstHero + index); });
    };
    // The list does not scroll until the tutorial is completed.
    _tags.setScrollable(TUTORIAL::_completed);
    _tags.setCards(
        {.symbol = "SuperHeroTagPanel", .count = HERO_TOTLE_NUM, .gap = {0, 6}, .fill = fill, .connect = connect});
}

void Wnd_SuperHero::updateInfoPanel(int hero) {
    // Set before the refresh, because fill compares each tag with it to place the mark.
    _curHeroID = hero;
    _tags.refresh();
    CommunicateWatcher::requestPieceCount(hero);

    const Obj_unitData& unit = *Units::dataOf(hero);
    showHero(material(), hero);
    showUnitStats(*this, unit);
    const int points = CombatPowerSetData::getFightPointsNum(*Units::dataOf(hero), Academy::levelOf(hero));
    field("powerNum").setText(GLOBAL::FormatNumber(points));
    field("herodescribe").setText(Locales::getUnitsInfo("unit" + std::to_string(hero) + "_description"));
    // Blank until updatePieceNum is called, so that the former hero's count does not stand beside
    // this one.
    field("heroChipNum").setText("");
}

void Wnd_SuperHero::updatePieceNum(int count) {
    field("heroChipNum").setText(std::to_string(count));
}

void Wnd_SuperHeroCompose::excuteBeforeOpen() {
    const int hero = arguments<int>();
    // Leaves before showHero, which dereferences the unit's data without a check.
    if (!isHero(hero))
        return closeWindow();
    showHero(material(), hero);
    field("isCompose").setHtmlText(Locales::Get("superHero_isCost", positional(Units::dataOf(hero)->name)));
    onClick("btn", [hero] { CommunicateWatcher::requestComposeHero(hero); });
}
