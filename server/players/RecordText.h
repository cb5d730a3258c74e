#pragma once

// How the records of players and guilds stand in their files.

#include "net/Message.h"

#include <string>
#include <string_view>

namespace server {

/// `kind` goes into the first line: "player", "guild".
std::string recordText(const wire::Message& record, std::string_view kind);
/// False if the text is damaged or cut off. Fields that another version of the server knew are passed over.
bool readRecord(const std::string& text, wire::Message& record);

} // namespace server
