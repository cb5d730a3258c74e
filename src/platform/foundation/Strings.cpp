/*
 * Handles text both by character and by byte. Decoding, counting and truncating take characters
 * off the front of a shrinking view through one helper, so they agree on what a malformed byte
 * counts as. Splitting, joining, trimming and changing case work on bytes.
 */
#include "platform/foundation/Strings.h"

#include <algorithm>
#include <glib.h>

namespace platform {
namespace {

constexpr char32_t replacementCharacter = 0xfffd;

/// Takes the first character off a text that is not empty.
char32_t takeCharacter(std::string_view& text) {
    // GLib answers malformed or incomplete input with values that are no characters, which the
    // next check recognises.
    const char32_t character = g_utf8_get_char_validated(text.data(), static_cast<gssize>(text.size()));
    const bool isValid = g_unichar_validate(character);
    // GLib also reports a nul byte as incomplete, so it is told apart here and kept as itself.
    const char32_t standIn = text.front() == '\0' ? U'\0' : replacementCharacter;
    // A malformed byte is skipped alone, so reading resumes at the very next one. At least one
    // byte goes each time, which is what ends the callers' loops.
    text.remove_prefix(isValid ? g_unichar_to_utf8(character, nullptr) : 1);
    return isValid ? character : standIn;
}

int utf16Units(char32_t character) {
    return character > 0xffff ? 2 : 1;
}

int sumOver(std::string_view text, int (*weight)(char32_t)) {
    int sum = 0;
    while (!text.empty())
        sum += weight(takeCharacter(text));
    return sum;
}

std::string withEachByte(std::string_view text, char (*change)(char)) {
    std::string changed(text);
    // Bytes from 0x80 up pass through GLib's ASCII functions unchanged, so longer characters stay
    // whole.
    std::ranges::transform(changed, changed.begin(), change);
    return changed;
}

} // namespace

std::u32string toCodePoints(std::string_view text) {
    std::u32string codePoints;
    while (!text.empty())
        codePoints += takeCharacter(text);
    return codePoints;
}

std::string toUtf8(std::u32string_view codePoints) {
    std::string text;
    for (const char32_t character : codePoints) {
        char bytes[6];
        // Surrogates and values beyond Unicode are replaced before they are encoded.
        text.append(bytes, g_unichar_to_utf8(g_unichar_validate(character) ? character : replacementCharacter, bytes));
    }
    return text;
}

int utf16Length(std::string_view text) {
    return sumOver(text, utf16Units);
}

std::string truncateUtf16(std::string_view text, int units) {
    for (std::string_view rest = text; !rest.empty();) {
        // Measured before the character is taken, so the cut falls in front of the one that does
        // not fit. With 2 units, "a" leaves 1, a following emoji leaves -1, and only "a" is
        // returned.
        const std::size_t kept = text.size() - rest.size();
        units -= utf16Units(takeCharacter(rest));
        if (units < 0)
            return std::string(text.substr(0, kept));
    }
    return std::string(text);
}

int gb2312Length(std::string_view text) {
    // A malformed byte arrives as the replacement character and so counts 2.
    return sumOver(text, [](char32_t character) { return character < 0x80 ? 1 : 2; });
}

std::vector<std::string> split(std::string_view text, std::string_view separator) {
    std::vector<std::string> parts;
    // An empty separator would be found at 0 for ever; the extra test makes the whole text the
    // only part. "a,,b" gives "a", "" and "b".
    for (auto end = text.find(separator); end != text.npos && !separator.empty(); end = text.find(separator)) {
        parts.emplace_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
    }
    parts.emplace_back(text);
    return parts;
}

std::string join(const std::vector<std::string>& parts, std::string_view separator) {
    std::string text;
    for (const std::string& part : parts)
        text.append(&part == parts.data() ? "" : separator).append(part);
    return text;
}

std::string trim(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n";
    // In a text of blanks alone the search gives npos, which is held to the size. The text is then
    // empty, and below npos + 1 wraps to 0.
    text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
    return std::string(text.substr(0, text.find_last_not_of(blanks) + 1));
}

std::string replaceAll(std::string_view text, std::string_view what, std::string_view with) {
    // If `what` is empty, the split yields one part and the text comes back unchanged.
    return join(split(text, what), with);
}

std::string replaceFirst(std::string_view text, std::string_view what, std::string_view with) {
    std::string changed(text);
    // An empty `what` would be found at 0 and put `with` in front.
    if (const auto place = text.find(what); place != text.npos && !what.empty())
        changed.replace(place, what.size(), with);
    return changed;
}

bool contains(std::string_view text, std::string_view part) {
    return text.find(part) != text.npos;
}

std::string toLower(std::string_view text) {
    return withEachByte(text, g_ascii_tolower);
}

std::string toUpper(std::string_view text) {
    return withEachByte(text, g_ascii_toupper);
}

} // namespace platform
