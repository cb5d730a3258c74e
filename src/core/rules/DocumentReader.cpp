#include "core/rules/DocumentReader.h"

#include "platform/foundation/JsonText.h"
#include "platform/foundation/Strings.h"

using namespace platform;

std::vector<DocumentReader::Row> DocumentReader::processData(std::string_view text) {
    const std::vector<std::string> lines = split(text, "\r\n");
    std::vector<Row> rows;
    for (auto line = lines.begin() + 1; line != lines.end(); ++line)
        if (!line->empty())
            rows.push_back(split(*line, "\t"));
    return rows;
}

std::string DocumentReader::getElementSplit(std::string_view cell, char open, char close) {
    if (cell.find(open) == cell.npos || cell.find(close) == cell.npos)
        return std::string(cell);
    const std::string_view rest = cell.substr(cell.find(open) + 1);
    return std::string(rest.substr(0, std::min(rest.find(open), rest.find(close))));
}

Json DocumentReader::jsonIn(std::string_view cell) {
    constexpr std::pair<std::string_view, std::string_view> wrappings[] = {
        {"\"{", "{"}, {"}\"", "}"}, {"\"[", "["}, {"]\"", "]"}};
    std::string text(cell);
    for (const auto& [wrapped, bare] : wrappings)
        text = replaceFirst(text, wrapped, bare);
    return parseJson(replaceAll(text, "\"\"", "\""));
}
