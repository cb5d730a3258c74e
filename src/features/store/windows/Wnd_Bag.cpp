/*
 * Shows the bag's records in a paged grid, or the log in its place. Choosing a tab leads through
 * showPage to showGrid or showLog; showGrid takes the tab's records into _entries and sets
 * _slotCount, and the slot methods then read both by index. A click on a filled slot opens a tip,
 * and one on the lock slot opens the offer of more slots.
 */
#include "features/store/windows/Wnd_Bag.h"

#include "core/text/Locales.h"
#include "features/store/BUY.h"
#include "features/store/BagLogData.h"
#include "features/store/windows/BagDialogs.h"
#include "features/store/windows/StoreParts.h"
#include "platform/foundation/Strings.h"
#include "ui/WindowManager.h"

using namespace platform;

namespace {

// In the order of the layout's tabs, whose numbers start at 1. The log button is number 7 and has
// no entry here.
constexpr BagTab bagTabs[] = {BagTab::All,   BagTab::Resources,    BagTab::Units,
                              BagTab::Props, BagTab::Collectibles, BagTab::Temporary};
/// The temporary bag shows at least so many slots.
constexpr int TempShowNum = 20;

} // namespace

Wnd_Bag::Wnd_Bag() : Wnd_Base({.windowClassName = "bagWindow"}) {}

void Wnd_Bag::excuteBeforeOpen() {
    showBalance(field("credits"), Price::credits);
    onClick("arrangeBtn", &Wnd_Bag::updateWindowShow);
    onClick("topUpBtn", [this] {
        closeWindow();
        BUY::Show();
    });
    // The tip lies beside the artwork, so a press on the tip itself does not come this way.
    addTargetEvent(material(), MouseEvent::mouseDown, &Wnd_Bag::closeTip, Phase::Capture);
    // The tip stands beside a slot of the page that is being left.
    addTargetEvent(_grid.pages(), PagedStrip::pageChanged, &Wnd_Bag::closeTip);

    _tabs.choose(1);
    setGridNumShow();
}

void Wnd_Bag::updateWindowShow() {
    setGridNumShow();
    // While the log is shown the chosen tab is the seventh, which currentTab cannot look up, so
    // the grid is left alone.
    if (!isLogShown())
        showGrid();
}

void Wnd_Bag::updateBagLog() {
    const std::string lines = join(BagLogData::logList, "");
    _log.setHtmlText(lines.empty() ? Locales::Get("bag_emptyLog") : lines);
}

// ---- The two pages ----

void Wnd_Bag::showPage(int tab) {
    tab > std::ssize(bagTabs) ? showLog() : showGrid();
}

BagTab Wnd_Bag::currentTab() const {
    return bagTabs[_tabs.chosen() - 1];
}

void Wnd_Bag::showGrid() {
    const bool isTemporary = currentTab() == BagTab::Temporary;
    _entries = _bag.getShowItemArray(currentTab());
    // Records beyond the capacity still get a slot. With 3 records, a bag of 60 shows 60 slots and
    // the temporary bag shows 20.
    _slotCount = std::max(int(_entries.size()), isTemporary ? TempShowNum : _bag.getCurrentGridNum());

    part("logPage").setVisible(false);
    part("gridPage").setVisible(true);
    const char* noteKey = isTemporary ? "bag_tempbag_desc" : _entries.empty() ? "bag_emptyTab" : nullptr;
    field("gridPage.note").setText(noteKey ? Locales::Get(noteKey) : "");

    const auto fill = [this](MovieClip& slot, int index) { fillSlot(slot, index); };
    const auto connect = [this](MovieClip& slot, int index) {
        addTargetEvent(slot, MouseEvent::click, [this, &slot, index] { onSlot(slot, index); });
    };
    // isLockSlot compares with _slotCount, so that has to be set by now. With 60 slots the lock
    // slot is the 61st cell, at index 60.
    _grid.setCells(isLockSlot(_slotCount) ? _slotCount + 1 : _slotCount, fill, connect);
}

void Wnd_Bag::showLog() {
    part("gridPage").setVisible(false);
    part("logPage").setVisible(true);
    _log.setHtmlText(join(BagLogData::logList, "")); // the server tells whether nothing has happened yet
    _bag.requestItemLog();
}

void Wnd_Bag::setGridNumShow() {
    const auto used = _bag.getShowItemArray(BagTab::All).size();
    field("capacity").setText(Locales::Get("bag_Capacity", positional(used, _bag.getCurrentGridNum())));
}

// ---- Slots ----

void Wnd_Bag::fillSlot(MovieClip& slot, int index) const {
    // A slot past the records and a record without configuration both count as having no item.
    const Item* item = index < std::ssize(_entries) ? _entries[index].configData() : nullptr;
    slot.gotoAndStop(item ? "filled" : isLockSlot(index) ? "locked" : "empty");
    if (!item)
        return;
    slot.get<TextField>("name").setText(item->name);
    slot.get<TextField>("count").setText("x" + std::to_string(_entries[index].count));
    slot.get("new").setVisible(_entries[index].getTime > _bag.getLastOpenTime());
    showItemPicture(slot, "picture", item->id);
}

bool Wnd_Bag::isLockSlot(int index) const {
    return index == _slotCount && currentTab() == BagTab::All && !_bag.isUnlockMax();
}

void Wnd_Bag::onSlot(const DisplayObject& slot, int index) {
    // The lock slot's index lies at or past the end of _entries, so it has to be tested before the
    // bounds check below.
    if (isLockSlot(index))
        return offerExpansion();
    if (index >= std::ssize(_entries))
        return;
    // The old tip is cleared before the assignment to _tip destroys it.
    closeTip();
    _tip = BasePanel::make<BagCardTip>(_entries[index]);
    windowContainer().addChild(_tip->panelContainer());
    _tip->placeBeside(slot);
}

void Wnd_Bag::offerExpansion() {
    const ExpendBagArguments offer{.gridNum = _bag.getGridIncrease(), .cost = _bag.getMedalCost(), .confirmFunc = [] {
                                       BagInfo::getInstance().sendBagUpgrade();
                                   }};
    WindowManager::getInstance().openWindow(WindowManager::ExpendBagWindow, offer);
}

void Wnd_Bag::closeTip() {
    if (_tip)
        _tip->clear();
}
