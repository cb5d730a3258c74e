/*
 * Parses with a callback that watches the depth, and answers bad text with null instead of an
 * exception.
 */
#include "platform/foundation/JsonText.h"

namespace platform {

Json parseJson(std::string_view text) {
    constexpr int deepest = 100;
    bool isTooDeep = false;
    const auto keeps = [&](int depth, Json::parse_event_t, Json&) {
        // Once set, the flag stays set, so that whatever follows is dropped too.
        isTooDeep |= depth > deepest;
        return !isTooDeep;
    };
    Json value = Json::parse(text, keeps, /*allow_exceptions=*/false);
    return isTooDeep || value.is_discarded() ? Json() : std::move(value);
}

} // namespace platform
