/*
 * Reads one building out of a JSON object: first the single fields, then the plain numbers of a
 * table, then the lists. An absent number comes back as 0 and an absent list as an empty array, so
 * the reading code needs no checks for either. The record's own keepSound runs last, once every
 * value is in place.
 */
#include "buildings/rules/KeyedRecord.h"

#include "core/rules/Values.h"
#include "platform/foundation/Numbers.h"

using platform::Json;

namespace {

// A further plain int field needs only an entry here, as buildingRecordIn stores through the
// member pointer. Key and field may differ in name, as for lightPower.
constexpr std::pair<const char*, int BuildingRecord::*> keyedNumbers[] = {
    {"id", &BuildingRecord::id},
    {"X", &BuildingRecord::X},
    {"Y", &BuildingRecord::Y},
    {"l", &BuildingRecord::l},
    {"cB", &BuildingRecord::cB},
    {"prefab", &BuildingRecord::prefab},
    {"cU", &BuildingRecord::cU},
    {"st", &BuildingRecord::st},
    {"cP", &BuildingRecord::cP},
    {"rIP", &BuildingRecord::rIP},
    {"rCP", &BuildingRecord::rCP},
    {"f", &BuildingRecord::f},
    {"cR", &BuildingRecord::cR},
    {"changeLevel", &BuildingRecord::changeLevel},
    {"lightPowerReactionSliceCurrCnt", &BuildingRecord::lightPower},
};

double numberUnder(const Json& keyed, const char* key) {
    return keyed.contains(key) ? numberIn(keyed[key]) : 0;
}

int intUnder(const Json& keyed, const char* key) {
    return toInt32(numberUnder(keyed, key));
}

// Returned by value, so a loop over the result keeps it alive; a value that is not an array counts
// as empty.
Json listUnder(const Json& keyed, const char* key) {
    return keyed.contains(key) && keyed[key].is_array() ? keyed[key] : Json::array();
}

bool isPair(const Json& value) {
    return value.is_array() && value.size() == 2;
}

void readKeyedLists(BuildingRecord& record, const Json& keyed) {
    for (const Json& units : listUnder(keyed, "mq")) {
        // Only the malformed entry is dropped: [[1, 5], [2]] adds just {1, 5}.
        if (isPair(units))
            record.mq.push_back({toInt32(numberIn(units[0])), toInt32(numberIn(units[1]))});
    }
    if (const Json rally = listUnder(keyed, "rally"); isPair(rally))
        record.rally = platform::Point{double(toInt32(numberIn(rally[0]))), double(toInt32(numberIn(rally[1])))};
    for (const Json& troop : listUnder(keyed, "troops"))
        record.troops.push_back(
            {intUnder(troop, "id"), intUnder(troop, "health"), intUnder(troop, "stance"), intUnder(troop, "armyId")});
    for (const Json& helper : listUnder(keyed, "hl"))
        record.hl.push_back(platform::wholePart(numberIn(helper)));
}

} // namespace

BuildingRecord buildingRecordIn(const Json& keyed) {
    // Negative numbers part the two tests: -1 makes rE false but pr true.
    BuildingRecord record{.t = BuildingType{intUnder(keyed, "t")},
                          .rE = intUnder(keyed, "rE") > 0,
                          .pr = intUnder(keyed, "pr") != 0,
                          .saved = platform::wholePart(numberUnder(keyed, "saved")),
                          .pod = intUnder(keyed, "pod") != 0,
                          .thread = {.id = intUnder(keyed, "ti"),
                                     .senderId = platform::wholePart(numberUnder(keyed, "sid")),
                                     .senderName = textAt(keyed, "snm"),
                                     .senderPic = textAt(keyed, "spc"),
                                     .subject = textAt(keyed, "sbj")}};
    for (const auto& [key, field] : keyedNumbers)
        record.*field = intUnder(keyed, key);
    // A missing key sets the table's fields to 0, but leaves hp as the record was created.
    if (keyed.contains("hp"))
        record.hp = intUnder(keyed, "hp");
    readKeyedLists(record, keyed);
    record.keepSound();
    return record;
}
