#pragma once

#include "server/records/Records.h"

namespace server {

/// The records cannot be had as they are. `what` is for the terminal. For the player there is the text `textKey`, in
/// which `file` stands for "#v1#".
struct RecordsUnavailable : std::runtime_error {
    RecordsUnavailable(const std::string& what, std::string textKey, std::filesystem::path file)
        : runtime_error(what), textKey(std::move(textKey)), file(std::move(file)) {}
    std::string textKey;
    std::filesystem::path file;
};

/// The records in this folder. The first time, they begin with the text files of earlier servers. A sound database is
/// copied, at most once a day.
///
/// The copy takes the place of a database that is damaged or gone. That is thrown too: the player hears of it before
/// the next start goes on from there. What cannot be read is never written over.
Records openRecords(const std::filesystem::path& folder);

} // namespace server
