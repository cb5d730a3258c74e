/*
 * Builds messages by chance through protobuf reflection, and redraws one field of a message that
 * exists. fill() goes through the fields of a class, fillField() decides how many values each one
 * gets, and putValue() writes a single value or returns to fill() for a nested message. All chance
 * comes from the Random that is passed along, so the same state of it gives the same message.
 */
#include "support/RandomMessage.h"

using platform::Random;
using wire::Field;

namespace {

std::int64_t randomNumber(Random& random) {
    constexpr std::int64_t edges[] = {-1, 0, 1, 2, 3, 5, 100, INT32_MIN, INT32_MAX, INT64_MIN, INT64_MAX};
    if (random.below(2) == 0)
        return edges[random.below(std::size(edges))];
    // Zero to eight bytes are shifted in, so short numbers come up as readily as long ones. The
    // bytes 1 and 44 give 1 << 8 | 44 = 300; only with eight bytes can the sign bit be set.
    std::uint64_t bits = 0;
    for (int bytes = random.below(9); bytes > 0; --bytes)
        bits = bits << 8 | random.below(256);
    return static_cast<std::int64_t>(bits);
}

/// Many numbers travel as text.
std::string randomText(Random& random) {
    if (random.below(4) == 0)
        return std::to_string(randomNumber(random));
    constexpr const char* letters[] = {"a", "Z", "7", " ", ",", "\n", "ä", "坦", "🎖"};
    std::string text;
    for (int length = random.below(12); length > 0; --length)
        text += letters[random.below(std::size(letters))];
    return text;
}

void fill(wire::Message& message, Random& random);

void putValue(wire::Message& message, const Field* field, Random& random) {
    using Access = google::protobuf::Reflection;
    const Access& access = *message.GetReflection();
    // The cast cuts the 64-bit draw down to the field's type: INT64_MAX becomes -1 in an int32
    // field, and INT64_MIN becomes 0.
    const auto put = [&]<class T>(void (Access::*set)(wire::Message*, const Field*, T) const, decltype(set) add,
                                  auto value) {
        (access.*(field->is_repeated() ? add : set))(&message, field, static_cast<T>(value));
    };
    switch (field->type()) {
    case Field::TYPE_INT32:
        return put(&Access::SetInt32, &Access::AddInt32, randomNumber(random));
    case Field::TYPE_UINT32:
        return put(&Access::SetUInt32, &Access::AddUInt32, randomNumber(random));
    case Field::TYPE_INT64:
        return put(&Access::SetInt64, &Access::AddInt64, randomNumber(random));
    case Field::TYPE_BOOL:
        return put(&Access::SetBool, &Access::AddBool, random.below(2));
    case Field::TYPE_MESSAGE:
        return fill(field->is_repeated() ? *access.AddMessage(&message, field)
                                         : *access.MutableMessage(&message, field),
                    random);
    // Text and bytes end here. Reflection ends the program when SetString meets a field of another
    // type, so a new type in the schema needs its own case.
    default:
        return put(&Access::SetString, &Access::AddString, randomText(random));
    }
}

void fillField(wire::Message& message, const Field* field, Random& random) {
    // A repeated field gets 0 to 3 values, a required one exactly 1, and an optional one is set
    // four times in five, as the condition counts as 1 or 0.
    int values = field->is_repeated() ? random.below(4) : field->is_required() || random.below(5) > 0;
    while (values-- > 0)
        putValue(message, field, random);
}

void fill(wire::Message& message, Random& random) {
    for (int f = 0; f < message.GetDescriptor()->field_count(); ++f)
        fillField(message, message.GetDescriptor()->field(f), random);
}

} // namespace

std::unique_ptr<wire::Message> randomMessage(const wire::Message& prototype, Random& random) {
    std::unique_ptr<wire::Message> message(prototype.New());
    fill(*message, random);
    return message;
}

void spoilOneField(wire::Message& message, Random& random) {
    const google::protobuf::Reflection& access = *message.GetReflection();
    std::vector<const Field*> fields;
    access.ListFields(message, &fields);
    if (fields.empty())
        return;
    const Field* field = fields[random.below(static_cast<int>(fields.size()))];
    // A plain field is redrawn at once, a nested message only once in five; otherwise the walk
    // goes a level deeper. The redraw may leave an optional or repeated field empty, or hit the
    // old value again.
    if (field->type() != Field::TYPE_MESSAGE || random.below(5) == 0) {
        access.ClearField(&message, field);
        return fillField(message, field, random);
    }
    if (!field->is_repeated())
        return spoilOneField(*access.MutableMessage(&message, field), random);
    // ListFields leaves out empty repeated fields, so there is at least one element to choose
    // from.
    spoilOneField(*access.MutableRepeatedMessage(&message, field, random.below(access.FieldSize(message, field))),
                  random);
}
