#pragma once

#include "platform/foundation/Json.h"

#include <algorithm>
#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// How the text of a cell becomes the value of a member: false if it is not what it should be. An empty cell never gets
// here. A member of another type needs a `readCell` beside that type.

bool readCell(std::string_view cell, std::string& text);
bool readCell(std::string_view cell, std::int64_t& number);
bool readCell(std::string_view cell, int& number);
bool readCell(std::string_view cell, double& number);
/// Any number; only 0 is false.
bool readCell(std::string_view cell, bool& flag);
/// "x,5,10": the first element does not count.
bool readCell(std::string_view cell, std::vector<int>& list);
bool readCell(std::string_view cell, std::vector<double>& list);
/// As a spreadsheet writes it: in quotation marks, with those inside it doubled.
bool readCell(std::string_view cell, platform::Json& value);

template <class Enum>
requires std::is_enum_v<Enum>
bool readCell(std::string_view cell, Enum& value) {
    int number = 0;
    if (!readCell(cell, number))
        return false;
    value = static_cast<Enum>(number);
    return true;
}

/// The field that a header cell names in parentheses, and the member that takes its cells.
template <class Row>
struct Column {
    template <class Value>
    Column(std::string_view field, Value Row::*member)
        : field(field), read([member](std::string_view cell, Row& row) { return readCell(cell, row.*member); }) {}
    /// For a column with a form of its own.
    Column(std::string_view field, bool (*read)(std::string_view cell, Row& row)) : field(field), read(read) {}

    std::string_view field;
    std::function<bool(std::string_view cell, Row& row)> read;
};

template <class Row>
using Columns = std::vector<Column<Row>>;

/// The cells of a table's text by row and field, and the place where its faults are reported.
class TableCells {
public:
    /// A header cell without a name stands over a column like any other, or over none.
    enum class Unnamed { Columns, Gaps };
    /// False if the cell is not what it should be.
    using CellReader = std::function<bool(std::size_t row, std::string_view cell)>;

    TableCells(std::string_view table, std::string_view text, Unnamed unnamed = Unnamed::Columns);

    std::size_t rowCount() const { return _rows.size(); }
    /// What the header names, from left to right.
    const std::vector<std::string>& fields() const { return _fields; }
    /// Hands over each cell that is not empty.
    void readColumn(std::size_t column, const CellReader& read) const;
    /// The first column of that name.
    void readColumn(std::string_view field, const CellReader& read) const;

private:
    std::string _table;
    std::vector<std::string> _fields;
    std::vector<std::vector<std::string>> _rows;
};

/// The rows of a tab-separated table as structs. All that a table needs of its own stands in a `rules/` folder:
///
///     struct FeastRow {
///         int id = 0;
///         std::string name;
///         int price = 0;
///
///         static constexpr std::string_view table = "MilitaryFeastData";
///         static Columns<FeastRow> columns() {
///             return {{"id", &FeastRow::id}, {"name", &FeastRow::name}, {"costCredit", &FeastRow::price}};
///         }
///     };
///
/// The client asks `AssetManager::table<FeastRow>()`, the server `server::table<FeastRow>()`. A missing column or a
/// cell that cannot be read is warned of, with table, row and column; the member then keeps its first value, as it does
/// for an empty cell.
template <class Row>
class Table {
public:
    Table() = default;
    explicit Table(std::string_view text) : Table(TableCells(Row::table, text)) {}
    explicit Table(const TableCells& cells) : _rows(cells.rowCount()) {
        for (const Column<Row>& column : Row::columns())
            cells.readColumn(column.field,
                             [&](std::size_t row, std::string_view cell) { return column.read(cell, _rows[row]); });
    }

    /// In the order of the text.
    const std::vector<Row>& rows() const { return _rows; }

    /// The first row that has the value, or null: `feasts.find(&FeastRow::id, 3)`.
    template <class Value>
    const Row* find(Value Row::*member, const std::type_identity_t<Value>& value) const {
        const auto row = std::ranges::find(_rows, value, member);
        return row == _rows.end() ? nullptr : &*row;
    }

private:
    std::vector<Row> _rows;
};
