#pragma once

namespace google::protobuf {
template <class>
class RepeatedPtrField;
}

/// A message's repeated field, for headers that only pass it on.
template <class Record>
using WireList = google::protobuf::RepeatedPtrField<Record>;
