#pragma once

#include "server/records/Records.h"

namespace server {

/// The records cannot be had as they are. `what` is for the terminal. For the player there is the text `textKey`, in
/// which `detail` stands for "#v1#": a file, or the time of the copy that serves.
struct RecordsUnavailable : std::runtime_error {
    RecordsUnavailable(const std::string& what, std::string textKey, std::string detail,
                       std::filesystem::path note = {})
        : runtime_error(what), textKey(std::move(textKey)), detail(std::move(detail)), note(std::move(note)) {}
    std::string textKey;
    std::string detail;
    /// If there is one, every start says the same until this file is removed: once the player has seen the text.
    std::filesystem::path note;
};

/// The records in this folder. The first time, they begin with the text files of earlier servers.
///
/// Of a damaged database all sound records stay. If there are others, the copy serves for them, and that is thrown
/// until the player has seen it: only then does a start go on from there. What cannot be read is never written over.
Records openRecords(const std::filesystem::path& folder);

/// Unless there is a copy of this day. Sound records only; the server asks for it while it runs, too.
void copyDaily(const Records& records, const std::filesystem::path& folder);

} // namespace server
