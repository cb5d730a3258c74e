/*
 * Turns a ready answer into a refusal of the same message type, by reflection, so that it needs no
 * code for single types. It finds the field that tells success or failure, copies the answer,
 * clears what the request didn't supply itself, and writes the code last. Without such a field
 * there is no refusal and the caller gets null.
 */
#include "server/line/Refusal.h"

#include <google/protobuf/text_format.h>
#include <set>

using google::protobuf::Reflection;
using google::protobuf::TextFormat;
using wire::Field;

namespace server {
namespace {

/// The field in which an answer says whether the request was carried out, if it has one.
const Field* verdictIn(const wire::MessageClass& answer) {
    const std::set<std::string> names{"err", "error", "errorid", "ret", "result", "succ", "success"};
    for (int f = 0; f < answer.field_count(); ++f) {
        const Field& field = *answer.field(f);
        // Names are compared in lower case, so "errorId" matches too. The first match in the
        // message's field order wins.
        if (names.contains(field.lowercase_name()) && field.type() != Field::TYPE_MESSAGE)
            return &field;
    }
    return nullptr;
}

bool isCopiedFrom(const wire::Message& request, const wire::Message& answer, const Field& field) {
    const Field* asked = request.GetDescriptor()->FindFieldByLowercaseName(field.lowercase_name());
    if (!asked || asked->is_repeated() || field.is_repeated())
        return false;
    std::string theirs, ours;
    // Comparing as text lets differing number types match: an int32 and an int64 of 7 both print
    // "7". The -1 is protobuf's index for a field that isn't repeated.
    TextFormat::PrintFieldValueToString(request, asked, -1, &theirs);
    TextFormat::PrintFieldValueToString(answer, &field, -1, &ours);
    return theirs == ours;
}

void setVerdict(wire::Message& answer, const Field& verdict, int code) {
    const Reflection& access = *answer.GetReflection();
    // A bool can't carry the code, so it just says false; a string gets the digits. SetInt32
    // requires an int32 field.
    if (verdict.type() == Field::TYPE_BOOL)
        access.SetBool(&answer, &verdict, false);
    else if (verdict.type() == Field::TYPE_STRING)
        access.SetString(&answer, &verdict, std::to_string(code));
    else
        access.SetInt32(&answer, &verdict, code);
}

} // namespace

std::unique_ptr<wire::Message> refusalOf(const wire::Message& request, const wire::Message& answer, int code) {
    const Field* verdict = verdictIn(*answer.GetDescriptor());
    if (!verdict)
        return nullptr;
    std::unique_ptr<wire::Message> refusal(answer.New());
    refusal->CopyFrom(answer);
    std::vector<const Field*> fields;
    answer.GetReflection()->ListFields(answer, &fields);
    // ListFields gives the fields that are set. Required ones stay, since protobuf counts a
    // message without them as incomplete.
    for (const Field* field : fields)
        if (!field->is_required() && !isCopiedFrom(request, answer, *field))
            answer.GetReflection()->ClearField(refusal.get(), field);
    // Has to follow the clearing, which may have removed the verdict along with the rest.
    setVerdict(*refusal, *verdict, code);
    return refusal;
}

} // namespace server
