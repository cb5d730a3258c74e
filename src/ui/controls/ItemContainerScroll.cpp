#include "ui/controls/ItemContainerScroll.h"

using namespace platform;

ItemContainerScroll& ItemContainerScroll::Init(const std::vector<DisplayObjectPtr>& items, Size size, double gap) {
    const auto column = std::make_shared<ItemContainerScroll>();
    column->takePlaceOf(*items.at(0), Axis::Vertical, size);
    for (const DisplayObjectPtr& item : items) {
        item->setPosition({0, (item->height() + gap) * column->itemsCount()});
        column->_listView.addItem(item);
    }
    column->rejust();
    return *column;
}
