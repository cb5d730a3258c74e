/*
 * Holds extra building counts by type number; a later value replaces an earlier one, a type never
 * set reads as 0, and a new message leaves types it omits unchanged.
 */
#include "buildings/ExtraBuildings.h"

#include "buildings.pb.h"

namespace {

std::map<int, int> extraBuildings;

} // namespace

void GlobalReference::initBldLimit(const google::protobuf::RepeatedPtrField<wire::ExtraBld>& limits) {
    for (const wire::ExtraBld& limit : limits)
        setBldExtraLimit(limit.bid(), limit.num());
}

void GlobalReference::setBldExtraLimit(int type, int count) {
    extraBuildings[type] = count;
}

int GlobalReference::getBldExtraLimit(int type) {
    const auto found = extraBuildings.find(type);
    return found == extraBuildings.end() ? 0 : found->second;
}
