/*
 * Shuffles a table of 256 bytes by the key, then mixes one byte drawn from it into each byte of
 * the text.
 */
#include "net/Rc4.h"

#include <numeric>
#include <utility>

Rc4::Rc4(std::string_view key) {
    std::iota(_box.begin(), _box.end(), 0);
    std::uint8_t j = 0;
    for (std::size_t i = 0; i < _box.size(); ++i) {
        j += _box[i] + (key.empty() ? 0 : key[i % key.size()]);
        std::swap(_box[i], _box[j]);
    }
}

void Rc4::apply(std::string& bytes) {
    for (char& byte : bytes) {
        // Byte indexes wrap from 255 to 0.
        _j += _box[++_i];
        std::swap(_box[_i], _box[_j]);
        byte ^= _box[static_cast<std::uint8_t>(_box[_i] + _box[_j])];
    }
}
