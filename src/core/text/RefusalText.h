#pragma once

#include <string>

/// Why the server has refused something: the text under `family` and the code, or a general one for a code without.
std::string refusalText(const std::string& family, int code);
/// The same text's key.
std::string refusalKey(const std::string& family, int code);
