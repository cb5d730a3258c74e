#pragma once

#include <string>
#include <string_view>

namespace platform {

/// Ed25519. Keys and signatures are raw bytes.
class Signature {
public:
    static constexpr std::size_t keySize = 32;

    static std::string newPrivateKey();
    /// These two throw `std::invalid_argument` if that is no private key.
    static std::string publicKeyOf(std::string_view privateKey);
    static std::string sign(std::string_view bytes, std::string_view privateKey);

    /// Also false if the signature or the key is malformed.
    static bool fits(std::string_view signature, std::string_view bytes, std::string_view publicKey);
};

} // namespace platform
