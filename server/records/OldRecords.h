#pragma once

#include "server/records/Records.h"

namespace server {

/// What earlier servers kept in a text file for each player, guild and account. The files are only read. Throws
/// `RecordsUnavailable` with the first that is damaged, or that belongs to a player whose file is missing: nothing is
/// left behind without a word.
Records::Rows readOldRecords(const std::filesystem::path& folder);

} // namespace server
