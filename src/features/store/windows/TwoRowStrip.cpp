/*
 * Lays cells out in columns of two and hands the columns to a PagedStrip as its cards. Callers
 * count, fill and connect single cells; forEachCell turns a visit to a column into visits to its
 * cells.
 */
#include "features/store/windows/TwoRowStrip.h"

#include "platform/display/Button.h"
#include "platform/text/TextField.h"

using namespace platform;

namespace {

constexpr int rowsOfStrip = 2;

/// The last column may be half empty.
Cards::Visitor forEachCell(int count, Cards::Visitor visit) {
    return [count, visit = std::move(visit)](MovieClip& column, int columnIndex) {
        for (int row = 0; row < rowsOfStrip; ++row) {
            MovieClip& cell = column.get<MovieClip>("cell" + std::to_string(row + 1));
            // Column 2 holds cells 4 and 5. With a count of 5, cell 5 is hidden and not visited.
            const int index = columnIndex * rowsOfStrip + row;
            cell.setVisible(index < count);
            if (index < count)
                visit(cell, index);
        }
    };
}

} // namespace

TwoRowStrip::TwoRowStrip(Sprite& layout, std::string_view slot, std::string column)
    : _pages(PagedStrip::Init(layout.get(slot), {.turnsAfter = 20})), _column(std::move(column)) {
    _pages.turnWith(layout.get<Button>("prevBtn"), layout.get<Button>("nextBtn"));
    _pages.showPageIn(layout.get<TextField>("pageNum_txt"));
}

void TwoRowStrip::setCells(int count, Cards::Visitor fill, Cards::Visitor connect) {
    // The count is rounded up to whole columns: 5 cells give (5 + 1) / 2 = 3.
    _pages.setCards({.symbol = _column,
                     .count = (count + rowsOfStrip - 1) / rowsOfStrip,
                     .fill = forEachCell(count, std::move(fill)),
                     .connect = forEachCell(count, std::move(connect))});
    _pages.showPage(1);
}
