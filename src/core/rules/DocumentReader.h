#pragma once

#include "platform/foundation/Json.h"

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

/// Reads the text of a data table; `assets/tables/README.md` tells the format. Client and server share it.
class DocumentReader {
public:
    using Row = std::vector<std::string>;
    enum class Elements { Integers = 1, Reals = 2 };

    /// The header and the data rows, cell by cell.
    static std::vector<Row> processData(std::string_view text);
    /// Records by the text of their first cell. A cell that spells a number, or is empty, is a number.
    static std::unordered_map<std::string, platform::Json> getDataObject(std::string_view text);
    /// Records in the order of their rows. The catalogues' list and JSON columns are decoded, other cells stay texts,
    /// and those that are empty or do not decode are left out.
    static std::vector<platform::Json> getDataObjectNew(std::string_view text);

    /// "lv" from the header cell "Level(lv)". A cell that lacks one of the marks stays as it is.
    static std::string getElementSplit(std::string_view cell, char open = '(', char close = ')');
    /// The numbers of the list cell "x,5,10", whose first element does not count. Nothing for an empty cell.
    static std::optional<std::vector<double>> getStrSplitToArr(std::string_view cell, Elements kind, double factor = 1);
    /// A spreadsheet wraps JSON in quotation marks and doubles those inside it. Null if the cell holds none.
    static platform::Json jsonIn(std::string_view cell);
};
