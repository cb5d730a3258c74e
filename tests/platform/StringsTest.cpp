/*
 * Pins down how text is measured, cut, split and encoded, and what the digests and Base64 give for
 * known input. Tables of input and expected output include empty, zero-carrying and malformed
 * text. The tests share no state, so their order does not matter.
 */
#include "platform/foundation/Strings.h"
#include "platform/foundation/Crypto.h"

#include <gmock/gmock.h>

using namespace platform;
using namespace std::string_literals;
using testing::ElementsAre;

TEST(Strings, CountsAndCutsByCharacters) {
    // The emoji takes two units, so a cut after two units would split it and gives just "a". Each
    // stray byte of the broken last text counts as one unit and two GB2312 bytes.
    const std::tuple<std::string, int, int, std::string> cases[] = {
        // text, UTF-16 units, GB2312 bytes, the first two units
        {"", 0, 0, ""},     {"abc", 3, 3, "ab"},     {"坦克a", 3, 5, "坦克"},
        {"a😀b", 4, 4, "a"}, {"a\0b"s, 3, 3, "a\0"s}, {"\xe5\x9d", 2, 4, "\xe5\x9d"},
    };
    for (const auto& [text, units, bytes, beginning] : cases) {
        EXPECT_EQ(utf16Length(text), units) << text;
        EXPECT_EQ(gb2312Length(text), bytes) << text;
        EXPECT_EQ(truncateUtf16(text, 2), beginning) << text;
    }
    EXPECT_EQ(toUtf8(toCodePoints("é😀\xff!")), "é😀\uFFFD!");
}

TEST(Strings, SplitsTrimsAndReplaces) {
    // Three separators give four pieces, the empty ones included.
    EXPECT_THAT(split("[,]a[,][,]", "[,]"), ElementsAre("", "a", "", ""));
    EXPECT_EQ(trim(" \t a b\r\n"), "a b");
    EXPECT_EQ(trim("  "), "");
    // Inserted text is not searched again, or this would never end.
    EXPECT_EQ(replaceAll("aaa", "a", "aa"), "aaaaaa");
    EXPECT_EQ(replaceAll("abc", "", "x"), "abc");
    EXPECT_EQ(replaceFirst("#v1# #v1#", "#v1#", "7"), "7 #v1#");
}

TEST(Crypto, GivesThePublishedDigests) {
    EXPECT_EQ(md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(sha256("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

TEST(Crypto, Base64GoesBothWaysAndRefusesWhatIsNot) {
    const std::pair<std::string, std::string> cases[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"\xfb\xff\0"s, "+/8A"}};
    for (const auto& [bytes, text] : cases) {
        EXPECT_EQ(toBase64(bytes), text);
        EXPECT_EQ(fromBase64(text + "\r\n"), bytes);
    }
    // Padding must be complete, follow some data and have nothing but line breaks after it.
    for (const char* text : {"Zg=", "Z!==", "====", "Zg==Zg==", "=", "  ==", "Zg"})
        EXPECT_EQ(fromBase64(text), std::nullopt) << text;
}
