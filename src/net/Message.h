#pragma once

#include <google/protobuf/message.h>

/// The schemas in `messages/` become classes of this namespace: `wire::RceInit` in "session.pb.h".
namespace wire {

using Message = google::protobuf::Message;
using MessageClass = google::protobuf::Descriptor;
using Field = google::protobuf::FieldDescriptor;

} // namespace wire
