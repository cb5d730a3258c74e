/*
 * Checks key derivation, signing and verifying against a published example and against altered
 * input.
 */
#include "platform/foundation/Signature.h"

#include "platform/foundation/Crypto.h"

#include <gmock/gmock.h>

using namespace platform;

TEST(Signature, GivesThePublishedOneForTheEmptyMessage) {
    const std::string key = *fromBase64("nWGxne/9WmC6hEr0kuwsxERJxWl7MmkZcDusAxyuf2A="); // RFC 8032, 7.1
    EXPECT_EQ(toHex(Signature::publicKeyOf(key)), "d75a980182b10ab7d54bfed3c964073a0ee172f3daa62325af021a68f707511a");
    // These 32 hex digits are the first 16 bytes of the signature, so the rest goes unchecked
    // here.
    EXPECT_THAT(toHex(Signature::sign("", key)), testing::StartsWith("e5564300c360ac729086e2cc806e828a"));
}

TEST(Signature, FitsOnlyItsOwnBytesAndKey) {
    const std::string privateKey = Signature::newPrivateKey();
    const std::string key = Signature::publicKeyOf(privateKey);
    const std::string signature = Signature::sign("attack at dawn", privateKey);

    EXPECT_TRUE(Signature::fits(signature, "attack at dawn", key));
    EXPECT_FALSE(Signature::fits(signature, "attack at dusk", key));
    // A valid key of another pair must fail as well as a malformed one. An empty key, a signature
    // one byte too long and an empty signature all give false, not an exception.
    EXPECT_FALSE(Signature::fits(signature, "attack at dawn", Signature::publicKeyOf(Signature::newPrivateKey())));
    EXPECT_FALSE(Signature::fits(signature, "attack at dawn", ""));
    EXPECT_FALSE(Signature::fits(signature + "x", "attack at dawn", key));
    EXPECT_FALSE(Signature::fits("", "attack at dawn", key));
}
