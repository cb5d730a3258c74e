/*
 * Feeds markup, much of it malformed, to the parser and checks the plain text and the style of its
 * last letter. Nothing is rejected: what cannot be read as markup stays as text or is dropped.
 * Escaping is checked by sending a hostile name through and getting it back.
 */
#include "platform/text/Markup.h"

#include <gtest/gtest.h>

namespace platform {
namespace {

TEST(Markup, LeavesTheTextThatAReaderExpects) {
    // Entities are decoded once, so an escaped ampersand before "lt;" leaves "&lt;". Surrogates,
    // zero and unknown names stay as written, and an invalid byte becomes U+FFFD.
    const std::pair<const char*, const char*> cases[] = {
        {"a<br>b<BR/>c<br />d", "a\nb\nc\nd"},
        {"<p>one</p><p>two</p>", "one\ntwo"},
        {"Rules:<li>win</li><li>again</li>", "Rules:\n• win\n• again"},
        {"1 < 2 > 0 & <3", "1 < 2 > 0 & <3"},
        {"&lt;b&gt; &amp;lt; &#65;&#x5efa; &#xd800; &#0; &what;", "<b> &lt; A建 &#xd800; &#0; &what;"},
        {"<blink>old</blink></b></font>", "old"},
        {"cut <font color='", "cut <font color='"},
        {"a\r\nb\rc\xff", "a\nb\nc\ufffd"},
    };
    for (const auto& [markup, text] : cases)
        EXPECT_EQ(StyledText::fromMarkup(markup).text, text) << markup;
}

TEST(Markup, ReadsStylesHoweverSloppilyTheyAreWritten) {
    // Unreadable values leave the outer style in force, and "+2" adds to it: 20 + 2 = 22. A
    // closing font tag also ends the bold opened inside it.
    const std::pair<const char*, TextStyle> lastLetters[] = {
        {"<font color=\"#FF0000\">x</font>", {.color = 0xff0000}},
        {"<FONT COLOR = '#66ff66' size = 20>x", {.color = 0x66ff66, .size = 20}},
        {"<font color='#ff00' >x", {.color = 0x00ff00}},
        {"<font color='#123456'><font color='' size='big'>x", {.color = 0x123456}},
        {"<font size='20'><font size='+2'>x", {.size = 22}},
        {"<font color='#1'>a<font color='#2'>b</font>x", {.color = 1}},
        {"<font size='9'><b>a</font>x", {}},
        {"<b><u><a href='event:a&amp;b/c'>x", {.bold = true, .underline = true, .link = "event:a&b/c"}},
    };
    for (const auto& [markup, style] : lastLetters) {
        const StyledText read = StyledText::fromMarkup(markup);
        EXPECT_EQ(read.styleAt(read.text.size() - 1), style) << markup;
    }
}

TEST(Markup, AnEscapedNameStaysANameInTextAndInAttributes) {
    const std::string name = "'><font size=\"99\">&amp;";
    const StyledText read = StyledText::fromMarkup("<a href='" + escapeMarkup(name) + "'>" + escapeMarkup(name));
    EXPECT_EQ(read.text, name);
    // Comparing the whole style also shows that the size in the name was not applied.
    EXPECT_EQ(read.styleAt(name.size() - 1), TextStyle{.link = name});
}

} // namespace
} // namespace platform
