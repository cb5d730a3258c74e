#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

/// The RC4 stream cipher. Enciphering and deciphering are the same step.
class Rc4 {
public:
    /// The empty key counts as one zero byte.
    explicit Rc4(std::string_view key);

    /// The key stream runs on from call to call.
    void apply(std::string& bytes);

private:
    std::array<std::uint8_t, 256> _box;
    std::uint8_t _i = 0;
    std::uint8_t _j = 0;
};
