#pragma once

namespace wire {
class ExtraBld;
} // namespace wire

/// Buildings that the server allows beyond the catalogue's count.
namespace GlobalReference {

void initBldLimit(const google::protobuf::RepeatedPtrField<wire::ExtraBld>& limits);
void setBldExtraLimit(int type, int count);
int getBldExtraLimit(int type);

} // namespace GlobalReference
