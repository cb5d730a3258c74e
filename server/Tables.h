#pragma once

#include "core/rules/Table.h"
#include "platform/storage/Folders.h"

namespace server {

/// The server's own copy of a table of `assets/tables/`, read when it is first asked for.
template <class Row>
const Table<Row>& table() {
    static const Table<Row> rows(
        platform::Folders::readInstalled("assets/tables/" + std::string(Row::table) + ".txt").value_or(""));
    return rows;
}

} // namespace server
