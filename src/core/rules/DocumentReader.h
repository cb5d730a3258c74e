#pragma once

#include "platform/foundation/Json.h"

#include <string>
#include <string_view>
#include <vector>

/// Reads the text of a data table; `assets/tables/README.md` tells the format. Client and server share it.
class DocumentReader {
public:
    using Row = std::vector<std::string>;

    /// The header and the data rows, cell by cell.
    static std::vector<Row> processData(std::string_view text);

    /// "lv" from the header cell "Level(lv)". A cell that lacks one of the marks stays as it is.
    static std::string getElementSplit(std::string_view cell, char open = '(', char close = ')');
    /// A spreadsheet wraps JSON in quotation marks and doubles those inside it. Null if the cell holds none.
    static platform::Json jsonIn(std::string_view cell);
};
