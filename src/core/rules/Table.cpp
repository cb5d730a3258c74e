#include "core/rules/Table.h"

#include "core/rules/DocumentReader.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"

#include <utility>

using namespace platform;

TableCells::TableCells(std::string_view table, std::string_view text, Unnamed unnamed)
    : _table(table), _rows(DocumentReader::processData(text)) {
    if (_rows.empty())
        return;
    for (const std::string& cell : _rows.front())
        _fields.push_back(DocumentReader::getElementSplit(cell));
    if (unnamed == Unnamed::Gaps)
        std::erase(_fields, "");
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
        if (column < cells.size() && !cells[column].empty() && !read(row, cells[column]))
            warn("the table \"" + _table + "\", row " + std::to_string(row + 1) + ", column \"" + _fields[column] +
                 "\": cannot read \"" + cells[column] + '"');
    }
}

// ---- Cells ----

namespace {

template <class Value>
bool takeIfAny(const std::optional<Value>& parsed, Value& value) {
    value = parsed.value_or(value);
    return parsed.has_value();
}

template <class Number>
bool readList(std::string_view cell, std::vector<Number>& list) {
    const std::vector<std::string> elements = split(replaceAll(cell, "\"", ""), ",");
    std::vector<Number> numbers(elements.size() - 1);
    for (std::size_t i = 0; i < numbers.size(); ++i)
        if (!readCell(elements[i + 1], numbers[i]))
            return false;
    list = std::move(numbers);
    return true;
}

} // namespace

bool readCell(std::string_view cell, std::string& text) {
    text = cell;
    return true;
}

bool readCell(std::string_view cell, std::int64_t& number) {
    return takeIfAny(parseInteger(cell), number);
}

bool readCell(std::string_view cell, int& number) {
    const auto wide = parseInteger(cell);
    if (!wide || !std::in_range<int>(*wide))
        return false;
    number = static_cast<int>(*wide);
    return true;
}

bool readCell(std::string_view cell, double& number) {
    return takeIfAny(parseNumber(cell), number);
}

bool readCell(std::string_view cell, bool& flag) {
    if (cell != "0" && cell != "1")
        return false;
    flag = cell == "1";
    return true;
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
    value = std::move(parsed);
    return true;
}
