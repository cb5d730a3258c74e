/*
 * Takes a table's embedded copy apart and returns its text only if that text hashes to the digest
 * in front.
 */
#include "core/tables/EmbeddedTables.h"

#include "net/Rc4.h"
#include "platform/foundation/Crypto.h"

using namespace platform;

std::optional<std::string> EmbeddedTables::read(std::string_view name) {
    const auto copy = copyOf(name);
    return copy ? decipher(*copy) : std::nullopt;
}

std::optional<std::string> EmbeddedTables::decipher(std::string_view copy) {
    constexpr std::size_t digestLength = 32;
    // A copy of just the 32 digits passes here, with an empty text.
    if (copy.size() < digestLength)
        return std::nullopt;
    const std::string_view digest = copy.substr(0, digestLength);
    std::string text(copy.substr(digestLength));
    Rc4(digest).apply(text);
    return md5(text) == digest ? std::optional(text) : std::nullopt;
}
