/*
 * Turns tab-separated text into JSON records. `processData` cuts the text into rows; `readRecords`
 * takes the field names from the first of them and pairs them with the cells of the others. A cell
 * reader decides what each cell becomes: `numberOrText` for `getDataObject`, `byColumn` for
 * `getDataObjectNew`. The functions for single cells can also be called on their own.
 */
#include "core/rules/DocumentReader.h"

#include "core/rules/Values.h"
#include "platform/foundation/JsonText.h"
#include "platform/foundation/Strings.h"

#include <cmath>

using namespace platform;

namespace {

using Row = DocumentReader::Row;
/// Null leaves the field out.
using CellReader = Json (*)(const std::string& field, const std::string& cell);

/// Whole numbers stay whole, so that they are written without a fraction and can be read as ids.
Json numberValue(double number) {
    // Up to 2 to the power of 53 a double holds each whole number exactly, so the cast loses
    // nothing: 5.0 becomes 5, while 5.5, NaN and the infinities stay doubles.
    const bool isWhole = number == std::trunc(number) && std::abs(number) <= 0x1p53;
    return isWhole ? Json(static_cast<std::int64_t>(number)) : Json(number);
}

Json numberOrText(const std::string& /*field*/, const std::string& cell) {
    const double number = toNumber(cell);
    return std::isnan(number) ? Json(cell) : numberValue(number);
}

Json listOf(const std::string& cell, DocumentReader::Elements kind) {
    // `value()` relies on a cell that is not empty, as `getStrSplitToArr` gives nothing for an
    // empty one; `byColumn` returns before it decodes such a cell.
    const std::vector<double> numbers = DocumentReader::getStrSplitToArr(cell, kind).value();
    Json list = Json::array();
    for (const double number : numbers)
        list.push_back(numberValue(number));
    return list;
}

Json integers(const std::string& cell) {
    return listOf(cell, DocumentReader::Elements::Integers);
}

Json reals(const std::string& cell) {
    return listOf(cell, DocumentReader::Elements::Reals);
}

/// Element n belongs to level n.
Json realsFromLevelZero(const std::string& cell) {
    // The 0 in front fills index 0: "x,5,10" is read as [5, 10] and becomes [0, 5, 10], so level 1
    // finds 5.
    Json list = reals(cell);
    list.insert(list.begin(), 0);
    return list;
}

Json exportedJson(const std::string& cell) {
    return DocumentReader::jsonIn(cell);
}

Json weaponStats(const std::string& cell) {
    Json stats = exportedJson(cell);
    // If the cell did not decode, `stats` is null: the loop has nothing to visit, and the null
    // makes `readRecords` leave the field out.
    for (Json& entry : stats) {
        if (!entry.is_object())
            continue;
        // Members become whole numbers even if they were texts: "12.7" gives 12, and what is no
        // number gives 0.
        for (Json& value : entry)
            value = toInt32(numberIn(value));
        // `emplace` adds the 0 only where the member is missing, so a value that was read stays.
        for (const char* needed : {"damage", "rate", "splash"})
            entry.emplace(needed, 0);
    }
    return stats;
}

Json byColumn(const std::string& field, const std::string& cell) {
    static const std::unordered_map<std::string_view, Json (*)(const std::string&)> decoders{
        {"costs", exportedJson},   {"stats", weaponStats}, {"hp", integers},      {"quantity", realsFromLevelZero},
        {"repairTime", reals},     {"capacity", reals},    {"cycleTime", reals},  {"produce", reals},
        {"storage", reals},        {"deployCap", reals},   {"storageAir", reals}, {"damage", reals},
        {"damage_percent", reals},
    };
    if (cell.empty())
        return {};
    const auto decoder = decoders.find(field);
    // A column without a decoder keeps its text, even if that spells a number.
    return decoder == decoders.end() ? Json(cell) : decoder->second(cell);
}

/// Each data row as its key and its record.
std::vector<std::pair<std::string, Json>> readRecords(std::string_view text, CellReader read) {
    const std::vector<Row> rows = DocumentReader::processData(text);
    if (rows.empty())
        return {};
    Row fields;
    for (const std::string& cell : rows.front())
        fields.push_back(DocumentReader::getElementSplit(cell));

    std::vector<std::pair<std::string, Json>> records;
    for (auto row = rows.begin() + 1; row != rows.end(); ++row) {
        Json record = Json::object();
        // A row may be shorter or longer than the header; what has no counterpart is ignored.
        for (std::size_t i = 0; i < std::min(fields.size(), row->size()); ++i)
            if (Json value = read(fields[i], (*row)[i]); !value.is_null())
                record[fields[i]] = std::move(value);
        // The key is the raw text of the first cell, whatever the reader made of that cell.
        records.emplace_back(row->front(), std::move(record));
    }
    return records;
}

} // namespace

std::vector<Row> DocumentReader::processData(std::string_view text) {
    // Lines have to end in "\r\n": with a bare "\n" the whole text would be one line, and the loop
    // below would skip it.
    const std::vector<std::string> lines = split(text, "\r\n");
    std::vector<Row> rows;
    // The first line is passed over, so the header is the first line after it that is not empty.
    // `begin() + 1` relies on `split` giving at least one element.
    for (auto line = lines.begin() + 1; line != lines.end(); ++line)
        if (!line->empty())
            rows.push_back(split(*line, "\t"));
    return rows;
}

std::unordered_map<std::string, Json> DocumentReader::getDataObject(std::string_view text) {
    std::unordered_map<std::string, Json> byKey;
    for (auto& [key, record] : readRecords(text, numberOrText))
        byKey[key] = std::move(record);
    return byKey;
}

std::vector<Json> DocumentReader::getDataObjectNew(std::string_view text) {
    std::vector<Json> inOrder;
    for (auto& [key, record] : readRecords(text, byColumn))
        inOrder.push_back(std::move(record));
    return inOrder;
}

std::string DocumentReader::getElementSplit(std::string_view cell, char open, char close) {
    if (cell.find(open) == cell.npos || cell.find(close) == cell.npos)
        return std::string(cell);
    const std::string_view rest = cell.substr(cell.find(open) + 1);
    // The name ends at the next mark of either kind, so "a(b(c)" gives "b". If no mark follows,
    // `min` gives `npos` and `substr` takes all the rest.
    return std::string(rest.substr(0, std::min(rest.find(open), rest.find(close))));
}

std::optional<std::vector<double>> DocumentReader::getStrSplitToArr(std::string_view cell, Elements kind,
                                                                    double factor) {
    if (cell.empty())
        return std::nullopt;
    const std::vector<std::string> elements = split(replaceAll(cell, "\"", ""), ",");
    std::vector<double> numbers;
    for (auto element = elements.begin() + 1; element != elements.end(); ++element) {
        const double number = toNumber(*element);
        // The fraction goes before the factor is applied: 2.7 as an integer with the factor 0.5
        // gives 1, not 1.35. An element that is no number becomes 0 among integers but NaN among
        // reals.
        numbers.push_back((kind == Elements::Integers ? toInt32(number) : number) * factor);
    }
    return numbers;
}

Json DocumentReader::jsonIn(std::string_view cell) {
    constexpr std::pair<std::string_view, std::string_view> wrappings[] = {
        {"\"{", "{"}, {"}\"", "}"}, {"\"[", "["}, {"]\"", "]"}};
    std::string text(cell);
    // Each wrapping is taken off once, then the doubled marks are halved: "{""a"":1}" with its
    // outer marks becomes {"a":1}.
    for (const auto& [wrapped, bare] : wrappings)
        text = replaceFirst(text, wrapped, bare);
    return parseJson(replaceAll(text, "\"\"", "\""));
}
