#pragma once

#include <cstdint>

namespace google::protobuf {
class Message;
}

namespace server {

/// For a record whose time was counted by a clock that ran ahead, and has been put right. What lies ahead of the right
/// moment moves back by as much as the clock, so no wait is longer than it was, and what has happened stays so.
/// It reaches all fields that the schemas mark: see net/messages/moment.proto.
void moveMomentsBack(google::protobuf::Message& record, std::int64_t wrongNow, std::int64_t now);

} // namespace server
