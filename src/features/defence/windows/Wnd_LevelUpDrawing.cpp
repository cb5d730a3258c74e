/*
 * Raises the drawing in one slot of a tower, using up a chosen material drawing and either exploit
 * or credits. On opening, the slot arrives as the window's argument and decides the levels, the
 * notes and the prices. The material comes in afterwards through setChooseDrawing, which also
 * shows the success rate. Paying checks the material, then the funds, hands everything to
 * DefenceDrawingInfoManager and closes the window.
 */
#include "features/defence/windows/Wnd_LevelUpDrawing.h"

#include "buildings/BuildingBase.h"
#include "core/global/Switches.h"
#include "core/text/Locales.h"
#include "features/defence/windows/EventParts.h"
#include "features/ranks/RankRecords.h"
#include "platform/layout/Controls.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "ui/controls/TipAt.h"

using namespace platform;
using enum DrawingPayment;

namespace {

void showDrawingAndLevel(Sprite& card, const DefenceDrawingCfg& drawing) {
    showDrawingPicture(card.get<Holder>("imgContainer"), drawing);
    card.get<TextField>("level_tf").setText(Locales::Get("levelNum_levelUpDrawingWindow", positional(drawing.level)));
}

} // namespace

Wnd_LevelUpDrawing::Wnd_LevelUpDrawing()
    : Wnd_Base({.windowClassName = "DrawingLevelUpMaterial", .isNeedBlock = true}) {}

void Wnd_LevelUpDrawing::excuteBeforeOpen() {
    _slot = arguments<DrawingSlot>();
    // Everything below needs a tower, so the window closes at once without one.
    if (!_slot.building)
        return closeWindow();

    // A slot can come without a drawing. The cost then stays unset, and showPrices hides both ways
    // to pay.
    if (const DefenceDrawingCfg* drawing = _slot.info.row) {
        _cost = DefenceDrawingInfoManager::tables().getDrawingLevelupCost(*drawing);
        showLevels(*drawing);
    }
    showPrices();
    onClick("skillLite0",
            [this] { WindowManager::getInstance().openWindow(WindowManager::ChooseDrawingWindow, _slot); });
    onClick("exploit.button", [this] { pay(ExploitLevelUp); });
    onClick("medal.button", [this] { pay(MedalLevelUp); });
}

void Wnd_LevelUpDrawing::setChooseDrawing(const BagDrawing_Struct& material) {
    // Call this only after opening, since the rate compares the material with the slot's drawing.
    // The material is kept for pay(), which refuses to go on without one.
    _chosen = material;
    part("skillLite0.plus").setVisible(false);
    showDrawingAndLevel(part<Sprite>("skillLite0"), *material.defenceDrawingCfg);
    if (!_slot.info.row)
        return;
    const int rate = drawings::computeLevelUpRate(*_slot.info.row, *material.defenceDrawingCfg);
    field("successRrate_tf").setVisible(true);
    field("successRrate_tf")
        .setHtmlText(Locales::Get("successRate_ChooseDrawingWindow", positional(std::to_string(rate) + "%")));
}

// ---- Filling it ----

void Wnd_LevelUpDrawing::showLevels(const DefenceDrawingCfg& drawing) {
    const int towerLevel = _slot.building->_lvl;
    showLevel(part<Sprite>("now"), drawing);
    field("maxLevelTip")
        .setText(Locales::Get("canReachMaxLevel_levelUpDrawingWindow",
                              positional(drawings::getDrawingCanReachLevel(drawing, towerLevel))));

    // The verdict picks what is shown: a note at the top level, another when the tower is too low,
    // or the next level's card if the raise is possible.
    const DrawingResult verdict = drawings::canRaise(drawing, towerLevel);
    part("reachMax_tf").setVisible(verdict == DrawingResult::TopLevel);
    part("levelUpBuildingTf").setVisible(verdict == DrawingResult::TowerTooLow);
    const DefenceDrawingCfg* next = DefenceDrawingInfoManager::tables().getNextLevelDrawing(drawing);
    if (next && verdict == DrawingResult::Done)
        showLevel(part<Sprite>("next"), *next);
}

void Wnd_LevelUpDrawing::showLevel(Sprite& card, const DefenceDrawingCfg& drawing) {
    card.setVisible(true);
    showDrawingAndLevel(card, drawing);
    // The click keeps a reference to the drawing, not a copy. Pass a row that outlives the card,
    // as the table rows used here do, and not a temporary.
    addTargetEvent(card, MouseEvent::click, [&card, &drawing] { showTipAt(card, getTipString(drawing)); });
}

void Wnd_LevelUpDrawing::showPrices() {
    DisplayObject &exploit = part("exploit"), &medal = part("medal");
    // Exploit shows only where the cost accepts it, and medals only while the switch is off.
    // Without a cost both are hidden, so pay() can count on _cost being set.
    exploit.setVisible(_cost && _cost->takesExploit());
    medal.setVisible(_cost && !GLOBAL::_drelkWenhuashu);
    if (!_cost)
        return;
    field("exploit.price_tf").setText(Locales::Get("costExploit_levelUpDrawingWindow", positional(_cost->armymoney)));
    field("medal.price_tf").setText(Locales::Get("costMedal_levelUpDrawingWindow", positional(_cost->credit)));

    // A lone button moves to the middle of the two: from 100 and 300 it goes to 200. Run this once
    // per opening, because a second run would start from the moved position and land on 150 or
    // 250.
    const double middle = (exploit.x() + medal.x()) / 2;
    if (exploit.visible() != medal.visible())
        (exploit.visible() ? exploit : medal).setX(middle);
}

// ---- Paying ----

void Wnd_LevelUpDrawing::pay(DrawingPayment payment) {
    if (!_chosen)
        return TextTipManager::getInstance().addTip(Locales::Get("hasnotChooseDrawing_LevelUpWindow"));
    if (!_slot.building)
        return;
    // Exploit equal to the price is enough.
    if (payment == ExploitLevelUp && _cost->armymoney > MilitaryRankManager::exploit)
        return TextTipManager::getInstance().addTip(Locales::Get("exploit_not_enough"));
    if (payment == MedalLevelUp && !creditsCover(_cost->credit))
        return;
    DefenceDrawingInfoManager::levelUpDrawing(*_slot.building, _slot.info, *_chosen, payment);
    // Closing comes last, because the call above still reads the slot and the material held by
    // this window.
    closeWindow();
}
