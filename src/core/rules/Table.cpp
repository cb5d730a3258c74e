/*
 * Keeps a table's text as rows of cells under named columns and turns single cells into typed
 * values. The constructor parts the header from the data, and `readColumn` hands the cells of one
 * column to a reader and warns where that returns false. The `readCell` overloads do the
 * converting; those for numbers and lists share the range check in `take`.
 */
#include "core/rules/Table.h"

#include "core/rules/DocumentReader.h"
#include "core/rules/Values.h"
#include "platform/foundation/Log.h"

#include <cmath>
#include <limits>
#include <utility>

using namespace platform;

TableCells::TableCells(std::string_view table, std::string_view text, Unnamed unnamed)
    : _table(table), _rows(DocumentReader::processData(text)) {
    if (_rows.empty())
        return;
    for (const std::string& cell : _rows.front())
        _fields.push_back(DocumentReader::getElementSplit(cell));
    // Removing the unnamed fields moves later ones to the left: in a header of "a", "" and "b",
    // the field "b" gets index 1, so the data rows must have no cell for the gap.
    if (unnamed == Unnamed::Gaps)
        std::erase(_fields, "");
    // From here on row 0 is the first data row, and `rowCount` leaves out the header.
    _rows.erase(_rows.begin());
}

void TableCells::readColumn(std::string_view field, const CellReader& read) const {
    const std::size_t column = std::ranges::find(_fields, field) - _fields.begin();
    if (column == _fields.size())
        return warn("the table \"" + _table + "\" has no column \"" + std::string(field) + '"');
    readColumn(column, read);
}

void TableCells::readColumn(std::size_t column, const CellReader& read) const {
    for (std::size_t row = 0; row < _rows.size(); ++row) {
        const std::vector<std::string>& cells = _rows[row];
        // A row that ends before this column is passed over without a warning, just like an empty
        // cell. The warning counts data rows from 1.
        if (column < cells.size() && !cells[column].empty() && !read(row, cells[column]))
            warn("the table \"" + _table + "\", row " + std::to_string(row + 1) + ", column \"" + _fields[column] +
                 "\": cannot read \"" + cells[column] + '"');
    }
}

// ---- Cells ----

namespace {

/// A whole number loses its fraction. What is no number, or does not fit, leaves the value as it is.
template <class Number>
bool take(double read, Number& value) {
    // The negated comparison also refuses NaN. For whole types the maximum plus 1 is a power of
    // two, which a double holds exactly: for `int`, 2147483647.5 passes and becomes 2147483647,
    // while 2147483648 is refused.
    if (!(std::abs(read) < double(std::numeric_limits<Number>::max()) + 1))
        return false;
    value = static_cast<Number>(read);
    return true;
}

template <class Number>
bool readList(std::string_view cell, std::vector<Number>& list) {
    const std::vector<double> numbers = DocumentReader::getStrSplitToArr(cell, DocumentReader::Elements::Reals).value();
    // Zeros go in first, so an element that cannot be read leaves a 0 and the others keep their
    // places: "x,5,a,10" gives 5, 0, 10 and returns false.
    list.assign(numbers.size(), 0);
    bool areAllRead = true;
    for (std::size_t i = 0; i < numbers.size(); ++i)
        areAllRead &= take(numbers[i], list[i]);
    return areAllRead;
}

} // namespace

bool readCell(std::string_view cell, std::string& text) {
    text = cell;
    return true;
}

bool readCell(std::string_view cell, std::int64_t& number) {
    return take(toNumber(cell), number);
}

bool readCell(std::string_view cell, int& number) {
    return take(toNumber(cell), number);
}

bool readCell(std::string_view cell, double& number) {
    return take(toNumber(cell), number);
}

bool readCell(std::string_view cell, bool& flag) {
    // Starting from the flag's own value means that an unreadable cell leaves the flag as it was.
    double number = flag;
    const bool isRead = take(toNumber(cell), number);
    flag = number != 0;
    return isRead;
}

bool readCell(std::string_view cell, std::vector<int>& list) {
    return readList(cell, list);
}

bool readCell(std::string_view cell, std::vector<double>& list) {
    return readList(cell, list);
}

bool readCell(std::string_view cell, Json& value) {
    Json parsed = DocumentReader::jsonIn(cell);
    if (parsed.is_null())
        return false;
    // The member is overwritten only after the cell has been decoded.
    value = std::move(parsed);
    return true;
}
