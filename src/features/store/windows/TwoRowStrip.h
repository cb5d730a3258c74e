#pragma once

#include "ui/controls/PagedStrip.h"

/// Pages of two rows that fill column by column, as the bag and the new shop have them.
class TwoRowStrip {
public:
    /// Takes the place of a slot of the layout, and works the layout's "pager". The symbol of a column has the two
    /// cells "cell1" and "cell2".
    TwoRowStrip(platform::Sprite& layout, std::string_view slot, std::string column);

    /// Shows the first page. `fill` and `connect` are those of `Cards`, for one cell.
    void setCells(int count, Cards::Visitor fill, Cards::Visitor connect);
    PagedStrip& pages() const { return _pages; }

private:
    PagedStrip& _pages;
    std::string _column;
};
