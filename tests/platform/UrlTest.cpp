/*
 * Checks that query strings are written and read without loss of order or precision, and which
 * addresses count as web pages. The large id is one more than 2 to the power of 53, which a double
 * cannot hold.
 */
#include "platform/network/Url.h"

#include <gmock/gmock.h>

using namespace platform;

TEST(Url, QueriesSurviveTheRoundTripInTheirOrder) {
    EXPECT_EQ(Url::query({{"z", "a b&c=é"}, {"id", 9007199254740993}, {"tiny", 1e-7}, {"list", {1, true}}}),
              "z=a%20b%26c%3D%C3%A9&id=9007199254740993&tiny=0.0000001&list=%5B1%2Ctrue%5D");
    // Empty parts are skipped, a name without "=" gets an empty value, the first "=" divides, and
    // broken percent codes stay as they are.
    EXPECT_EQ(Url::parseQuery("z=a+b%2B%c3%a9&&flag&odd=100%&e==%-1%4"),
              Json({{"z", "a b+é"}, {"flag", ""}, {"odd", "100%"}, {"e", "=%-1%4"}}));
    EXPECT_EQ(Url::withQuery("http://h/p?a=1#top", "b=2"), "http://h/p?a=1&b=2#top");
    EXPECT_EQ(Url::withQuery("http://h/p?", "b=2"), "http://h/p?b=2");
    EXPECT_EQ(Url::withQuery("http://h/p", ""), "http://h/p");
}

TEST(Url, OnlyHttpAndHttpsAreTheWeb) {
    for (const char* url : {"http://a", "HTTPS://a.example:8/x?y=http://z"})
        EXPECT_TRUE(Url::isWeb(url)) << url;
    for (const char* url :
         {"", "http://", "http:///x", "file:///x", "javascript:go('http://a')", " http://a", "http://a\n"})
        EXPECT_FALSE(Url::isWeb(url)) << url;
}
