/*
 * Shows one tower's drawing slots together with its stats and strength icons. Opening stores a
 * weak handle to the tower, wires the buttons and ends in updateWindow, which redraws whatever
 * depends on the fitted drawings and can be called again later. Fitted drawings are looked up in
 * DefenceDrawingInfoManager at each redraw and each click, so the window keeps no copy that could
 * go stale. The functions that draw the tower dereference the weak handle unchecked and rely on
 * updateWindow having tested it first.
 */
#include "features/defence/windows/Wnd_MainDefenceDrawing.h"

#include "buildings/BuildingBase.h"
#include "buildings/Buildings.h"
#include "core/GlobalConsts.h"
#include "core/global/Formats.h"
#include "core/text/Locales.h"
#include "features/defence/windows/DrawingParts.h"
#include "features/store/BagInfo.h"
#include "platform/foundation/Numbers.h"
#include "platform/layout/Controls.h"
#include "ui/Notices.h"
#include "ui/WindowManager.h"
#include "ui/controls/RemotePicture.h"

#include <cmath>

using namespace platform;

namespace {

// The drawing's own effect comes first, then the effect at the next level if there is one, and
// last whatever the suit adds.
std::string effectsInSlot(const DefenceDrawingCfg& drawing, const DrawingSet& fitted) {
    std::string text = Locales::Get("effect_drawingTip") + getDefenceDrawingEffectTip(drawing);
    if (const DefenceDrawingCfg* next = DefenceDrawingInfoManager::tables().getNextLevelDrawing(drawing))
        text += Locales::Get("effect_drawingTip_nextLevel") + getDefenceDrawingEffectTip(*next);
    return text + getSuitTipIfAchieve(drawing, fitted);
}

/// The whole value, and the drawings' share of it.
std::string statWithDrawings(BuildingBase& tower, BuildingStat stat) {
    // The sign of the share is told by the choice of text, so the number goes in without it. A
    // value of 1200 with an add of -50 reads as 1200 followed by the second text holding 50.
    const int value = wholePartInt(Buildings::GetProperty(tower._type, stat, tower._lvl, &tower));
    const int add = DefenceDrawingInfoManager::getPropertyAdd(tower, stat);
    if (add == 0)
        return GLOBAL::FormatNumber(value);
    return GLOBAL::FormatNumber(value) + Locales::Get(add > 0 ? "MainDefenceDrawingWindow_suitAdditionShow_1"
                                                              : "MainDefenceDrawingWindow_suitAdditionShow_2",
                                                      positional(GLOBAL::FormatNumber(std::abs(add))));
}

} // namespace

Wnd_MainDefenceDrawing::Wnd_MainDefenceDrawing() : Wnd_Base({.windowClassName = "DefenceDrawingMaterial"}) {}

void Wnd_MainDefenceDrawing::excuteBeforeOpen() {
    _building = arguments<Weak<BuildingBase>>();
    // The tower may be gone by the time the window opens. Returning here keeps the lines below
    // from dereferencing an empty handle.
    if (!_building)
        return closeWindow();

    field("tower_tf").setText(_building->name());
    RemotePicture::show(part<Holder>("towerPicture"), Buildings::pictureOf(_building->_type));
    // The buttons are wired here and not in updateWindow, so a redraw does not add their listeners
    // a second time.
    for (int position = 0; position < MaxItemNum; ++position)
        connectSlot(position);
    onClick("bangzhu_bt", [] {
        GlobalFunction::openLongTextInfoWindow(Locales::Get("helpTitle_MainDefenceDrawingWindow"),
                                               Locales::Get("helpInfo_MainDefenceDrawingWindow"));
    });
    updateWindow();
}

void Wnd_MainDefenceDrawing::updateWindow() {
    if (!_building)
        return;
    for (int position = 0; position < MaxItemNum; ++position)
        showSlot(position);
    showStats();
    showStrengths();
}

// ---- The slots ----

void Wnd_MainDefenceDrawing::connectSlot(int position) {
    MovieClip& slot = slotAt(position);
    // The handlers capture the position, not a drawing, because the slot's content may change
    // between wiring and click. An empty slot passes on a drawing that has nothing but its
    // position set.
    addTargetEvent(slot.get("empty.btn_equipt"), MouseEvent::click, [this, position] {
        WindowManager::getInstance().openWindow(WindowManager::EquipDrawingWindow,
                                                DrawingSlot{_building, {.position = position}});
    });
    addTargetEvent(slot.get("filled.btn_levelup"), MouseEvent::click, [this, position] {
        if (const FittedDrawing* drawing = drawingAt(position))
            WindowManager::getInstance().openWindow(WindowManager::LevelUpDrawingWindow,
                                                    DrawingSlot{_building, *drawing});
    });
    addTargetEvent(slot.get("filled.btn_unload"), MouseEvent::click, [this, position] {
        // A drawing that is found also proves that the tower still exists, since drawingAt gives
        // null without one. That is what allows the dereference of _building.
        if (const FittedDrawing* drawing = drawingAt(position))
            DefenceDrawingInfoManager::unloadDrawing(*_building, *drawing);
    });
}

void Wnd_MainDefenceDrawing::showSlot(int position) {
    MovieClip& slot = slotAt(position);
    const FittedDrawing* fitted = drawingAt(position);
    // There are three cases: an empty slot, a fitted drawing with its table row, and a fitted
    // drawing whose row is null. The last shows the filled part with its buttons, but no lines and
    // the default picture.
    const DefenceDrawingCfg* drawing = fitted ? fitted->row : nullptr;
    slot.get("empty").setVisible(!fitted);
    slot.get("filled").setVisible(fitted);
    slot.get("lines").setVisible(drawing);
    if (!drawing)
        return RemotePicture::show(slot.get<Holder>("imgMc"),
                                   std::string(Item::pictureFolder) + BagInfo::DefaultCardName);

    showDrawingPicture(slot.get<Holder>("imgMc"), *drawing);
    slot.get<TextField>("lines.drawingName_tf").setHtmlText(nameLineOf(*drawing));
    slot.get<TextField>("lines.quility_tf").setHtmlText(qualityLineOf(*drawing));
    slot.get<TextField>("lines.level_tf").setHtmlText(levelLineOf(*drawing));
    slot.get<TextField>("lines.fightPoint_tf")
        .setHtmlText(Locales::Get("fightPoint_drawingTip", positional(drawing->combatpower)));
    slot.get<TextField>("lines.effect_tf")
        .setHtmlText(effectsInSlot(*drawing, DefenceDrawingInfoManager::getInstance().setOf(*_building)));
}

MovieClip& Wnd_MainDefenceDrawing::slotAt(int position) const {
    return part<MovieClip>("item_" + std::to_string(position));
}

// The search goes by the position field, as the list need not have an entry for each slot: a lone
// drawing in slot 2 is at index 0. The pointer leads into the manager's list, so use it before
// that list can change.
const FittedDrawing* Wnd_MainDefenceDrawing::drawingAt(int position) const {
    if (!_building)
        return nullptr;
    const std::vector<FittedDrawing>& fitted =
        DefenceDrawingInfoManager::getInstance().getDefDrawingByBuilding(*_building);
    const auto drawing = std::ranges::find(fitted, position, &FittedDrawing::position);
    return drawing == fitted.end() ? nullptr : &*drawing;
}

// ---- The tower ----

void Wnd_MainDefenceDrawing::showStats() {
    field("attack_num_tf").setHtmlText(statWithDrawings(*_building, BuildingStat::Damage));
    field("hp_num_tf").setHtmlText(statWithDrawings(*_building, BuildingStat::Hp));
    field("range_num_tf").setHtmlText(statWithDrawings(*_building, BuildingStat::Range));
}

void Wnd_MainDefenceDrawing::showStrengths() {
    const std::array<double, 4>* strengths = BuildingStrengths::getBuildingStrength(*_building);
    // Without strengths for this tower the whole group is hidden, and no icon is touched.
    part("strengths").setVisible(strengths != nullptr);
    if (!strengths)
        return;

    const std::array<int, 4> adds = BuildingStrengths::getDrawingStrenth(*_building);
    for (int kind = 0; const int add : adds) {
        // The strength is turned into parts of DrawingEffect::whole, the unit of the adds, and
        // rounded so that a product just under a whole number does not lose a part. The division
        // then cuts down to full tenths: 0.75 with no add gives 7. This must come before the icon
        // is fetched, since kind moves on there.
        const int tenths =
            (int(std::lround((*strengths)[kind] * DrawingEffect::whole)) + add) / (DrawingEffect::whole / 10);
        MovieClip& icon = part<MovieClip>("strengths.mcIcon" + std::to_string(kind++));
        icon.gotoAndStop(tenths - 1);
        // An add of zero sets an empty filter list, which clears the outline left by an earlier
        // redraw.
        icon.setFilters(add == 0 ? Filters{}
                                 : Filters{add > 0 ? GlobalConsts::greenGF_Outer : GlobalConsts::redGF_Outer});
    }
}
