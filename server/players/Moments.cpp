/*
 * Walks a record by protobuf reflection, down through nested messages and map entries, and moves
 * back those integers that the schema marks as moments or days. `moveMomentsBack` puts the two
 * clocks into a `Correction`, `correctAll` finds the fields, `correct` reads and writes one of
 * them, and `Correction::of` decides how far it moves.
 */
#include "server/players/Moments.h"

#include "moment.pb.h"
#include "server/Time.h"

#include <google/protobuf/message.h>

using namespace google::protobuf;

namespace server {
namespace {

struct Correction {
    std::int64_t wrongNow, now;

    std::int64_t of(std::int64_t time, const FieldOptions& meaning) const {
        // With a wrong clock of 1000 and a right one of 400, 1300 becomes 700, while 350 has
        // already happened and stays.
        if (meaning.GetExtension(wire::moment) && time > now)
            return time - (wrongNow - now);
        if (meaning.GetExtension(wire::day) && time > dayOf(now))
            return time - (dayOf(wrongNow) - dayOf(now));
        return time;
    }
};

void correct(Message& record, const FieldDescriptor* field, const FieldOptions& meaning, const Correction& correction) {
    const Reflection& access = *record.GetReflection();
    if (field->cpp_type() == FieldDescriptor::CPPTYPE_INT64)
        access.SetInt64(&record, field, correction.of(access.GetInt64(record, field), meaning));
    else if (field->cpp_type() == FieldDescriptor::CPPTYPE_INT32)
        access.SetInt32(&record, field, int(correction.of(access.GetInt32(record, field), meaning)));
}

/// An entry of a map has the meaning of the map.
void correctAll(Message& record, const Correction& correction, const FieldOptions* meaningOfMap = nullptr) {
    const Reflection& access = *record.GetReflection();
    std::vector<const FieldDescriptor*> fields;
    // Lists only the fields that are set, so `MutableMessage` below adds no empty messages to the
    // record.
    access.ListFields(record, &fields);
    for (const FieldDescriptor* field : fields) {
        const FieldOptions* ofEntries = field->is_map() ? &field->options() : nullptr;
        if (field->cpp_type() != FieldDescriptor::CPPTYPE_MESSAGE) {
            // The key of an entry is what it is found by, so it keeps its value even in a marked
            // map.
            if (!field->is_repeated() && field != record.GetDescriptor()->map_key())
                correct(record, field, meaningOfMap ? *meaningOfMap : field->options(), correction);
        } else if (field->is_repeated()) {
            // Reflection shows a map as repeated entries, whose own value field has no mark.
            for (int index = 0; index < access.FieldSize(record, field); ++index)
                correctAll(*access.MutableRepeatedMessage(&record, field, index), correction, ofEntries);
        } else {
            correctAll(*access.MutableMessage(&record, field), correction);
        }
    }
}

} // namespace

void moveMomentsBack(Message& record, std::int64_t wrongNow, std::int64_t now) {
    correctAll(record, {wrongNow, now});
}

} // namespace server
