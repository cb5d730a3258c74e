/*
 * Converts the frame header to and from its eight bytes, through two big-endian helpers.
 */
#include "net/PkgHead.h"

// The caller must supply eight bytes, since `substr` shortens or throws on fewer.
PkgHead PkgHead::Read(std::string_view bytes) {
    return {.length = static_cast<std::uint16_t>(fromBigEndian(bytes.substr(0, 2))),
            .type = static_cast<std::uint16_t>(fromBigEndian(bytes.substr(2, 2))),
            .index = static_cast<std::int32_t>(fromBigEndian(bytes.substr(4, 4)))};
}

std::string PkgHead::Write() const {
    return toBigEndian(length, 2) + toBigEndian(type, 2) + toBigEndian(index, 4);
}

std::uint32_t fromBigEndian(std::string_view bytes) {
    std::uint32_t number = 0;
    for (const unsigned char byte : bytes)
        number = number << 8 | byte;
    return number;
}

// The highest wanted byte goes first: 258 in two bytes gives 01 02. Bits above `byteCount` bytes
// are dropped.
std::string toBigEndian(std::uint32_t number, int byteCount) {
    std::string bytes;
    while (byteCount-- > 0)
        bytes += static_cast<char>(number >> 8 * byteCount);
    return bytes;
}
