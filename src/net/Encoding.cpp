/*
 * Turns protobuf messages into frame bodies and back. On the way out, a message with gaps is
 * copied and the copy's missing required fields are filled by reflection, so the caller's message
 * stays untouched. On the way in, `Scan` walks the bytes against the class's descriptor and
 * encodes the accepted fields again, and the library then parses that second version instead of
 * the body itself. Nested records get a `Scan` of their own, and the first failure at any depth
 * ends the walk and is handed to the caller.
 */
#include "net/Encoding.h"

#include "platform/foundation/Strings.h"

#include <google/protobuf/io/coded_stream.h>
#include <google/protobuf/wire_format_lite.h>

#include <memory>
#include <vector>

namespace {

using wire::Field;
using Format = google::protobuf::internal::WireFormatLite;

// Setting a field to its own default marks it as present, and only then does the serializer write
// it. For a record, `MutableMessage` alone does that. The last case fits strings and bytes only,
// so a schema with another type, such as an enum, needs a case of its own here: reflection aborts
// on a setter of the wrong type.
void setToDefault(wire::Message& message, const Field& field) {
    const auto& access = *message.GetReflection();
    switch (field.type()) {
    case Field::TYPE_INT32:
        return access.SetInt32(&message, &field, field.default_value_int32());
    case Field::TYPE_UINT32:
        return access.SetUInt32(&message, &field, field.default_value_uint32());
    case Field::TYPE_INT64:
        return access.SetInt64(&message, &field, field.default_value_int64());
    case Field::TYPE_BOOL:
        return access.SetBool(&message, &field, field.default_value_bool());
    case Field::TYPE_MESSAGE:
        access.MutableMessage(&message, &field);
        return;
    default:
        return access.SetString(&message, &field, field.default_value_string());
    }
}

void fillRequired(wire::Message& message) {
    const auto& access = *message.GetReflection();
    for (int f = 0; f < message.GetDescriptor()->field_count(); ++f) {
        const Field* field = message.GetDescriptor()->field(f);
        if (field->is_required() && !access.HasField(message, field))
            setToDefault(message, *field);
        if (field->type() != Field::TYPE_MESSAGE)
            continue;
        if (field->is_repeated()) {
            for (int i = 0; i < access.FieldSize(message, field); ++i)
                fillRequired(*access.MutableRepeatedMessage(&message, field, i));
        } else if (access.HasField(message, field)) {
            // This also reaches a record that was created just above and whose own required fields
            // are still missing. An optional record that is absent stays absent.
            fillRequired(*access.MutableMessage(&message, field));
        }
    }
}

/// Bytes that are used up from the front. Each step returns false if they end too early.
class Source {
public:
    explicit Source(std::string_view bytes) : _rest(bytes) {}

    bool isEmpty() const { return _rest.empty(); }

    // A library reader is set up on the rest for each number, and its final position tells how
    // many bytes to drop: AC 02 gives 300 and drops two.
    bool readVarint(std::uint64_t& value) {
        google::protobuf::io::CodedInputStream input(reinterpret_cast<const std::uint8_t*>(_rest.data()),
                                                     static_cast<int>(_rest.size()));
        return input.ReadVarint64(&value) && skip(input.CurrentPosition());
    }

    /// A length, then that many bytes.
    bool readBlock(std::string_view& block) {
        std::uint64_t length = 0;
        if (!readVarint(length))
            return false;
        // `substr` cuts a length that points past the end down to what is left. `skip` then
        // returns false, and the block must not be used.
        block = _rest.substr(0, length);
        return skip(length);
    }

    bool skip(std::uint64_t count) {
        if (count > _rest.size())
            return false;
        _rest.remove_prefix(count);
        return true;
    }

private:
    // A view, like the blocks cut from it: the bytes must outlive both.
    std::string_view _rest;
};

/// Walks the bytes of one record by its class, up to the first failure, and keeps the fields that are good: those that
/// the class declares, each under the wire type that it declares. It goes as deep as the schemas do, none of which
/// holds itself.
class Scan {
public:
    // The whole walk runs here, so `good` and `failure` are final once the object exists.
    Scan(const wire::MessageClass& type, std::string_view bytes)
        : _type(type), _source(bytes), _seen(type.field_count()) {
        while (!failure && !_source.isEmpty())
            scanField();
        // Missing fields are looked for only after a walk without failure, so that an earlier
        // failure is not replaced.
        for (int f = 0; !failure && f < type.field_count(); ++f) {
            if (type.field(f)->is_required() && !_seen[f])
                failAt(*type.field(f), "must be set.");
        }
    }

    // The accepted fields in the order of their arrival. After a failure it still holds those that
    // came before.
    std::string good;
    std::optional<std::string> failure;

private:
    void scanField() {
        std::uint64_t tag = 0;
        if (!expect(_source.readVarint(tag)))
            return;
        // A tag is the field number shifted left by three, plus the wire type: 0x12 is field 2
        // with wire type 2, a block with a length.
        const int wireType = Format::GetTagWireType(static_cast<std::uint32_t>(tag));
        const Field* field = _type.FindFieldByNumber(Format::GetTagFieldNumber(static_cast<std::uint32_t>(tag)));
        // A number that the class does not declare is stepped over and not kept, so the parsed
        // message never sees it.
        if (!field)
            return skipValue(wireType);
        if (!field->is_repeated() && _seen[field->index()])
            return failAt(*field, "cannot be set twice.");
        _seen[field->index()] = true;

        // The declared type decides how the value is read. The wire type matters only for repeated
        // numbers, which may come singly or packed into one block.
        if (!Field::IsTypePackable(field->type()))
            scanBlock(*field);
        else if (field->is_repeated() && wireType == Format::WIRETYPE_LENGTH_DELIMITED)
            scanPackedNumbers(*field);
        else
            scanNumber(*field, _source);
    }

    // The source is a parameter because numbers come from the record itself or from a packed
    // block. Each is kept under a tag of its own, a form that the parser accepts for packed fields
    // too: 1A 02 01 02 becomes 18 01 18 02.
    void scanNumber(const Field& field, Source& source) {
        std::uint64_t value = 0;
        if (!expect(source.readVarint(value)))
            return;
        keep(Format::MakeTag(field.number(), Format::WIRETYPE_VARINT));
        keep(value);
    }

    void scanPackedNumbers(const Field& field) {
        std::string_view block;
        expect(_source.readBlock(block));
        // If the block was cut short, `failure` is already set and the loop does not start.
        for (Source run(block); !failure && !run.isEmpty();)
            scanNumber(field, run);
    }

    void scanBlock(const Field& field) {
        std::string_view block;
        if (!expect(_source.readBlock(block)))
            return;
        if (field.type() == Field::TYPE_BYTES)
            return keepBlock(field, block);
        // The text may change its length here, since a replacement character takes three bytes in
        // UTF-8, so `keepBlock` writes the new size.
        if (field.type() == Field::TYPE_STRING)
            return keepBlock(field, platform::toUtf8(platform::toCodePoints(block)));
        const Scan record(*field.message_type(), block);
        // Copying the inner failure ends the outer walk as well.
        failure = record.failure;
        if (!failure)
            keepBlock(field, record.good);
    }

    // The value must be read even though it is dropped, or the next tag would be looked for in its
    // middle. Groups, wire types 3 and 4, end in the last branch.
    void skipValue(int wireType) {
        std::uint64_t number = 0;
        std::string_view block;
        if (wireType == Format::WIRETYPE_VARINT)
            expect(_source.readVarint(number));
        else if (wireType == Format::WIRETYPE_LENGTH_DELIMITED)
            expect(_source.readBlock(block));
        else if (wireType == Format::WIRETYPE_FIXED64 || wireType == Format::WIRETYPE_FIXED32)
            expect(_source.skip(wireType == Format::WIRETYPE_FIXED64 ? 8 : 4));
        else
            failure = "Invalid wire type: " + std::to_string(wireType);
    }

    void keepBlock(const Field& field, std::string_view block) {
        keep(Format::MakeTag(field.number(), Format::WIRETYPE_LENGTH_DELIMITED));
        keep(block.size());
        good += block;
    }

    void keep(std::uint64_t varint) {
        // The longest varint: 64 bits at seven per byte take ten bytes.
        std::uint8_t bytes[10];
        good.append(bytes, google::protobuf::io::CodedOutputStream::WriteVarint64ToArray(varint, bytes));
    }

    bool expect(bool wasRead) {
        if (!wasRead)
            failure = "End of data inside a value.";
        return wasRead;
    }

    void failAt(const Field& field, const char* complaint) {
        failure = "Bad data format: " + _type.name() + "." + field.name() + " " + complaint;
    }

    const wire::MessageClass& _type;
    Source _source;
    // By the field's index in the class, not by its number.
    std::vector<bool> _seen;
};

} // namespace

std::string encodeMessage(const wire::Message& message) {
    if (message.IsInitialized())
        return message.SerializePartialAsString();
    const std::unique_ptr<wire::Message> complete(message.New());
    complete->CopyFrom(message);
    fillRequired(*complete);
    return complete->SerializePartialAsString();
}

std::optional<std::string> decodeMessage(std::string_view body, wire::Message& message) {
    const Scan scan(*message.GetDescriptor(), body);
    // Parsing clears `message` first, so nothing that it held before remains, even after a
    // failure. The partial form accepts missing required fields.
    message.ParsePartialFromString(scan.good);
    return scan.failure;
}
