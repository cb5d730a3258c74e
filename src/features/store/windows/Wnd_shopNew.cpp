/*
 * Lists the goods of the new shop in cards and opens the buying window for the one that is
 * clicked. Its list is a copy of its own, so a changed number left must be brought in through
 * updateItem.
 */
#include "features/store/windows/Wnd_shopNew.h"

#include "features/store/BUY.h"
#include "features/store/windows/StoreParts.h"
#include "ui/WindowManager.h"

using namespace platform;

Wnd_shopNew::Wnd_shopNew() : Wnd_Base({.windowClassName = "newShopWindow"}) {}

void Wnd_shopNew::excuteBeforeOpen() {
    _goods = arguments<std::vector<ShopItemData>>();
    showBalances(material());
    part("empty").setVisible(_goods.empty());
    onClick("topUpBtn", [this] {
        closeWindow();
        BUY::Show();
    });

    const auto fill = [this](MovieClip& card, int index) { showShopGood(card, _goods[index]); };
    const auto connect = [this](MovieClip& card, int index) {
        // Looked up at the click, so the buying window receives the number left that updateItem
        // wrote last.
        addTargetEvent(card, MouseEvent::click, [this, index] {
            WindowManager::getInstance().openWindow(WindowManager::ShopNewBuyWindow, _goods[index]);
        });
    };
    _strip.setCells(int(_goods.size()), fill, connect);
}

void Wnd_shopNew::updateItem(int ShopItemData::*key, int value, int left) {
    // The caller picks the field to search by; if no good matches, nothing changes.
    const auto good = std::ranges::find(_goods, value, key);
    if (good == _goods.end())
        return;
    good->_buyNumMax = left;
    _strip.pages().refresh();
}
