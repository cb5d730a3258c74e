#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace platform {

// All texts are UTF-8. A byte that is not counts as one replacement character.

std::u32string toCodePoints(std::string_view text);
std::string toUtf8(std::u32string_view codePoints);

/// The length that limits and the wire count in: 2 for a character beyond the basic plane, 1 for any other.
int utf16Length(std::string_view text);
/// The longest beginning of at most so many units. No character is cut in two.
std::string truncateUtf16(std::string_view text, int units);
/// The bytes of the text in GB2312: 1 for ASCII, 2 for any other character, also for one that the code page lacks.
int gb2312Length(std::string_view text);

/// Keeps empty parts: the empty text has one.
std::vector<std::string> split(std::string_view text, std::string_view separator);
std::string join(const std::vector<std::string>& parts, std::string_view separator);
/// Without blanks, tabs and line breaks at either end.
std::string trim(std::string_view text);
/// From left to right; what was put in is not searched again.
std::string replaceAll(std::string_view text, std::string_view what, std::string_view with);
std::string replaceFirst(std::string_view text, std::string_view what, std::string_view with);
bool contains(std::string_view text, std::string_view part);

/// These two change ASCII letters only, whatever the system's locale.
std::string toLower(std::string_view text);
std::string toUpper(std::string_view text);

} // namespace platform
