/*
 * Makes Ed25519 keys, signs and verifies through OpenSSL's EVP interface. Each call that needs a
 * key builds it anew from raw bytes, and smart pointers free it and the context on every way out,
 * exceptions included. Signing and deriving throw on failure, while verifying answers false.
 */
#include "platform/foundation/Signature.h"

#include "platform/foundation/Crypto.h"

#include <memory>
#include <openssl/evp.h>
#include <stdexcept>

namespace platform {
namespace {

constexpr std::size_t signatureSize = 64;

using Key = std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)>;
using Context = std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)>;

const unsigned char* raw(std::string_view bytes) {
    return reinterpret_cast<const unsigned char*>(bytes.data());
}

Key readPrivateKey(std::string_view bytes) {
    // OpenSSL returns null for a wrong length, so the size needs no check of its own.
    Key key(EVP_PKEY_new_raw_private_key(EVP_PKEY_ED25519, nullptr, raw(bytes), bytes.size()), EVP_PKEY_free);
    if (!key)
        throw std::invalid_argument("that is no Ed25519 private key");
    return key;
}

} // namespace

std::string Signature::newPrivateKey() {
    // Any 32 bytes will do as an Ed25519 private key, so there is nothing to test or draw again.
    return secureRandomBytes(keySize);
}

std::string Signature::publicKeyOf(std::string_view privateKey) {
    unsigned char key[keySize];
    std::size_t size = keySize;
    // The temporary key lives until the whole condition is evaluated, long enough for this call.
    // `size` goes in as the room available and comes back as the bytes written.
    if (EVP_PKEY_get_raw_public_key(readPrivateKey(privateKey).get(), key, &size) != 1)
        throw std::runtime_error("this system cannot derive a public key");
    return {key, key + size};
}

std::string Signature::sign(std::string_view bytes, std::string_view privateKey) {
    const Key key = readPrivateKey(privateKey);
    const Context context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    unsigned char signature[signatureSize];
    std::size_t size = signatureSize;
    // No digest is named, because Ed25519 does its own hashing and takes the message in one piece.
    if (EVP_DigestSignInit(context.get(), nullptr, nullptr, nullptr, key.get()) != 1 ||
        EVP_DigestSign(context.get(), signature, &size, raw(bytes), bytes.size()) != 1)
        throw std::runtime_error("this system cannot sign");
    return {signature, signature + size};
}

bool Signature::fits(std::string_view signature, std::string_view bytes, std::string_view publicKey) {
    const Key key(EVP_PKEY_new_raw_public_key(EVP_PKEY_ED25519, nullptr, raw(publicKey), publicKey.size()),
                  EVP_PKEY_free);
    const Context context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    // The key is tested first, so that a null one does not reach OpenSSL. Only 1 means a match;
    // comparing with it also turns error codes into false.
    return key && EVP_DigestVerifyInit(context.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
           EVP_DigestVerify(context.get(), raw(signature), signature.size(), raw(bytes), bytes.size()) == 1;
}

} // namespace platform
