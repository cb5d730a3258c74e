#include "server/players/RecordText.h"

#include <google/protobuf/text_format.h>

using google::protobuf::TextFormat;

namespace server {
namespace {

// A text that was cut off between two fields would read well. So one that has the first line must have the last.
constexpr std::string_view firstWords = "# The record of a ";
constexpr std::string_view lastLine = "# End of the record\n";

} // namespace

std::string recordText(const wire::Message& record, std::string_view kind) {
    TextFormat::Printer printer;
    printer.SetUseUtf8StringEscaping(true);
    std::string fields;
    printer.PrintToString(record, &fields);
    return std::string(firstWords).append(kind).append("\n").append(fields).append(lastLine);
}

bool readRecord(const std::string& text, wire::Message& record) {
    if (text.starts_with(firstWords) && !text.ends_with(lastLine))
        return false;
    TextFormat::Parser parser;
    parser.AllowUnknownField(true);
    return parser.ParseFromString(text, &record);
}

} // namespace server
