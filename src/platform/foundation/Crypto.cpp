/*
 * Wraps OpenSSL's one-shot calls so that plain strings go in and come out. Both digests run
 * through one helper, which hands its raw sum to the hexadecimal writer. No state is kept between
 * calls. A missing digest or source of randomness throws, whereas bad Base64 gives an empty
 * optional.
 */
#include "platform/foundation/Crypto.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <stdexcept>

namespace platform {
namespace {

const unsigned char* input(std::string_view bytes) {
    return reinterpret_cast<const unsigned char*>(bytes.data());
}
unsigned char* output(std::string& bytes) {
    return reinterpret_cast<unsigned char*>(bytes.data());
}

std::string digest(std::string_view bytes, const EVP_MD* kind) {
    std::string sum(EVP_MD_get_size(kind), '\0');
    if (!EVP_Digest(bytes.data(), bytes.size(), output(sum), nullptr, kind, nullptr))
        throw std::runtime_error(std::string("this system does not offer ") + EVP_MD_get0_name(kind));
    return toHex(sum);
}

} // namespace

std::string md5(std::string_view bytes) {
    return digest(bytes, EVP_md5());
}

std::string sha256(std::string_view bytes) {
    return digest(bytes, EVP_sha256());
}

std::string toHex(std::string_view bytes) {
    constexpr std::string_view digits = "0123456789abcdef";
    std::string text;
    // Bytes are read as unsigned, since a signed one from 0x80 up would give a negative index.
    // 0xab is 171: 171 / 16 picks 'a', 171 % 16 picks 'b'.
    for (const unsigned char byte : bytes)
        text += {digits[byte / 16], digits[byte % 16]};
    return text;
}

std::string toBase64(std::string_view bytes) {
    // Each started group of three bytes takes four digits: 4 bytes give (4 + 2) / 3 * 4 = 8. The
    // closing zero that OpenSSL adds lands on the string's own terminator.
    std::string text((bytes.size() + 2) / 3 * 4, '\0');
    EVP_EncodeBlock(output(text), input(bytes), static_cast<int>(bytes.size()));
    return text;
}

std::optional<std::string> fromBase64(std::string_view text) {
    std::string digits(text);
    std::erase_if(digits, [](char digit) { return digit == '\r' || digit == '\n'; });
    // "TQ==" has its last other digit at 1, so the padding is 4 - 2 = 2, and the three decoded
    // bytes are cut to one. If there is no other digit, npos + 1 wraps to 0 and the whole text
    // counts as padding.
    const std::size_t padding = digits.size() - (digits.find_last_not_of('=') + 1);
    if (padding > 2 || digits.find('=') < digits.size() - padding)
        return std::nullopt;

    std::string bytes(digits.size(), '\0');
    const int count = EVP_DecodeBlock(output(bytes), input(digits), static_cast<int>(digits.size()));
    if (count < 0)
        return std::nullopt;
    bytes.resize(count - padding); // OpenSSL decodes the padding as zeros
    return bytes;
}

std::string secureRandomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(output(bytes), static_cast<int>(count)) != 1)
        throw std::runtime_error("this system has no source of secure chance");
    return bytes;
}

bool isSameSecret(std::string_view one, std::string_view other) {
    // The sizes are compared first because CRYPTO_memcmp reads the same number of bytes from both.
    return one.size() == other.size() && CRYPTO_memcmp(one.data(), other.data(), one.size()) == 0;
}

} // namespace platform
