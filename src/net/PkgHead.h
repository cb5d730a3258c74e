#pragma once

#include <cstdint>
#include <string>
#include <string_view>

/// The eight bytes in front of every message, all big-endian.
struct PkgHead {
    static constexpr std::size_t size = 8;
    /// The length counts what follows it: the id and the index, then the body.
    static constexpr std::size_t leastLength = 6;
    static constexpr std::size_t longestBody = 0xFFFF - leastLength;

    std::uint16_t length = leastLength;
    std::uint16_t type = 0; ///< the message's id
    std::int32_t index = 0; ///< the server counts its frames from 1; the client always writes 0

    /// From the first `size` bytes.
    static PkgHead Read(std::string_view bytes);
    std::string Write() const;
};

std::uint32_t fromBigEndian(std::string_view bytes);
std::string toBigEndian(std::uint32_t number, int byteCount);
