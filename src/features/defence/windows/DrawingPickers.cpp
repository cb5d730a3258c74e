/*
 * Lets the player pick one drawing from the bag and hands it on. The base class opens the window,
 * lays out the pages, and keeps track of the choice; a subclass supplies the list and decides what
 * confirming does. One fits the drawing into the slot of a tower, the other passes it as material
 * to the window that raises drawings. The slot from the opening arguments has to be stored before
 * the list is asked for, since a list may depend on it.
 */
#include "features/defence/windows/DrawingPickers.h"

#include "buildings/BuildingBase.h"
#include "core/text/Locales.h"
#include "features/defence/windows/Wnd_LevelUpDrawing.h"
#include "platform/layout/Controls.h"
#include "ui/TextTipManager.h"
#include "ui/WindowManager.h"
#include "ui/controls/TipAt.h"

using namespace platform;

// The keys are views and own no text, so what they point to must outlive the window, as string
// literals do.
DrawingPicker::DrawingPicker(const Keys& keys)
    : Wnd_Base({.windowClassName = "drawingPicker", .isNeedBlock = true}), _keys(keys) {}

void DrawingPicker::excuteBeforeOpen() {
    _slot = arguments<DrawingSlot>();
    // The tower is held weakly and may be gone by now; without it there is nothing to list.
    if (!_slot.building)
        return closeWindow();

    // This virtual call belongs here and not in the constructor, where the subclass would not
    // exist yet.
    _cards = list(*_slot.building);
    field("title").setText(Locales::Get(_keys.title));
    field("tip_tf").setText(Locales::Get(_keys.emptyList));
    field("tip_tf").setVisible(_cards.empty());
    field("btn.btn_txt").setText(Locales::Get(_keys.confirm));
    onClick("btn", &DrawingPicker::onConfirm);

    _strip.showPageIn(field("pageNum_txt"));
    _strip.turnWith(part<Button>("prevBtn"), part<Button>("nextBtn"));
    _strip.setCards({.symbol = "SelectDrawingItemMaterial",
                     .count = int(_cards.size()),
                     .fill = [this](MovieClip& entry, int index) { fillEntry(entry, index); },
                     .connect =
                         [this](MovieClip& entry, int index) {
                             // The index is used directly on _cards, so it must count through the
                             // whole list and not within a page.
                             addTargetEvent(entry, MouseEvent::click,
                                            [this, &entry, index] { selectDrawing(entry, index); });
                         }});
}

void DrawingPicker::fillEntry(MovieClip& entry, int index) const {
    const DefenceDrawingCfg& drawing = *_cards[index].defenceDrawingCfg;
    entry.get<TextField>("name_txt").setHtmlText(colouredNameOf(drawing));
    showDrawingPicture(entry.get<Holder>("imgContainer"), drawing);
    // An empty choice equals no index, so no entry is marked until one is tapped.
    entry.get("chosen").setVisible(_selected == index);
}

void DrawingPicker::selectDrawing(MovieClip& entry, int index) {
    // The choice is stored before the refresh, because fillEntry reads it to move the mark from
    // the old entry to the new.
    _selected = index;
    _strip.refresh();
    showTipAt(entry, getTipString(*_cards[index].defenceDrawingCfg));
}

void DrawingPicker::onConfirm() {
    if (!_selected)
        TextTipManager::getInstance().addTip(Locales::Get(_keys.nothingPicked));
    else if (_slot.building)
        confirm(*_slot.building, _cards[*_selected]);
}

// ---- For an empty slot ----

Wnd_EquipDrawing::Wnd_EquipDrawing()
    : DrawingPicker({.title = "title_EquipDrawingWindow",
                     .emptyList = "noDrawingTip_EquipDrawingWindow",
                     .confirm = "btnTxt_EquipDrawingWindow",
                     .nothingPicked = "hasnotChooseDrawing"}) {}

std::vector<BagDrawing_Struct> Wnd_EquipDrawing::list(const BuildingBase& tower) const {
    return DefenceDrawingInfoManager::getDrawingList(tower);
}

void Wnd_EquipDrawing::confirm(const BuildingBase& tower, const BagDrawing_Struct& card) {
    const DrawingSet& fitted = DefenceDrawingInfoManager::getInstance().setOf(tower);
    const DrawingResult verdict = fitted.canEquip(*card.defenceDrawingCfg, tower._type, tower._lvl);
    // Either refusal leaves the window open, so the player can pick another drawing straight away.
    if (verdict == DrawingResult::AboveTower)
        return TextTipManager::getInstance().addTip(Locales::Get("cannotUseDrawingTopThanBuilding"));
    if (verdict == DrawingResult::SameGroup)
        return TextTipManager::getInstance().addTip(Locales::Get("cannotUseDrawingSameType"));
    // The card is a reference into this window's own list, so it is used before the window closes.
    // The position is the one thing an empty slot brings along.
    DefenceDrawingInfoManager::equipDrawing(tower, _slot.info.position, card);
    closeWindow();
}

// ---- As material ----

Wnd_ChooseDrawing::Wnd_ChooseDrawing()
    : DrawingPicker({.title = "title_ChooseDrawingWindow",
                     .emptyList = "noDrawingTip_ChooseDrawingWindow",
                     .confirm = "btnTxt_ChooseDrawingWindow",
                     .nothingPicked = "hasnotChooseDrawing_ChooseDrawingWindow"}) {}

std::vector<BagDrawing_Struct> Wnd_ChooseDrawing::list(const BuildingBase& tower) const {
    // What may serve as material depends on the drawing being raised, which the slot carries.
    return DefenceDrawingInfoManager::getCanLevelUpDrawingList(_slot.info, tower);
}

void Wnd_ChooseDrawing::confirm(const BuildingBase&, const BagDrawing_Struct& card) {
    // If the window for raising is no longer open, the choice is dropped and this one closes all
    // the same.
    if (auto* levelUp = WindowManager::getInstance().getCurrentWindowOpened<Wnd_LevelUpDrawing>(
            WindowManager::LevelUpDrawingWindow))
        levelUp->setChooseDrawing(card);
    closeWindow();
}
