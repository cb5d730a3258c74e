#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace platform {

/// Digests, in lower-case hexadecimal.
std::string md5(std::string_view bytes);
std::string sha256(std::string_view bytes);

std::string toHex(std::string_view bytes);

/// The standard alphabet, padded, on one line.
std::string toBase64(std::string_view bytes);
/// Line breaks are skipped. Nothing if the rest is not Base64.
std::optional<std::string> fromBase64(std::string_view text);

/// Bytes that nobody can guess, whatever seed the game has.
std::string secureRandomBytes(std::size_t count);
/// Compares in a time that does not tell where the two differ.
bool isSameSecret(std::string_view one, std::string_view other);

} // namespace platform
