#pragma once

#include "core/rules/Table.h"
#include "platform/storage/Folders.h"

namespace server {

/// Empty if there is no such table.
inline std::string tableText(std::string_view name) {
    return platform::Folders::readInstalled("assets/tables/" + std::string(name) + ".txt").value_or("");
}

/// The server's own copy of a table of `assets/tables/`, read when it is first asked for.
template <class Row>
const Table<Row>& table() {
    static const Table<Row> rows(tableText(Row::table));
    return rows;
}

} // namespace server
