/*
 * Checks how the XML of the configuration turns into a config object, and how web addresses are
 * built from it and from the edition. The decoder tests hand text to ConfigDecoder::decode() and
 * read the fields of the result, independent of each other. The address test works on static state
 * instead: it changes the prefixes one after another, and each expectation relies on the changes
 * made before it.
 */
#include "harness/Matchers.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/GlobalConfig.h"
#include "launcher/config/ConfigDecoder.h"
#include "launcher/rules/Deployment.h"
#include "launcher/web/AddressInfo.h"
#include "platform/storage/Folders.h"

#include <gmock/gmock.h>

namespace {

// The params block counts before the assets block wherever it stands, so baseURL ends as "last".
// Placeholders see only earlier rows: locale gives storageURL "s/de/", which gives "s/de/ui_de",
// while mapURL comes before storageURL and keeps its placeholder.
TEST(Configuration, RowsAreReadByBlockAndBuildOnEarlierOnes) {
    const auto cfg = ConfigDecoder::decode(R"(<any name="n" platform="android" version="1">
        <assets>
          <a name="baseURL" value="last"/>
          <a name="swf" value="${storageURL}ui_${locale}" version="2.9"/>
          <a name="png" value="p" version="1"/><a name="png" value="p" version="x"/>
        </assets>
        <params>
          <p name="mapURL" value="${storageURL}map"/>
          <p name="locale" value="de"/><p name="storageURL" value="s/${locale}/"/>
          <p name="baseURL" value="first"/><p name="version" value="2"/>
          <p name="isPhp" value="true"/><p name="paymentEnabled" value="TRUE"/><p name="encrypt" value="1"/>
          <p name="unknown" value="x"/>
        </params></any>)");
    EXPECT_EQ(cfg->caption(), "n android 2");
    EXPECT_EQ(cfg->baseURL, "last");
    EXPECT_EQ(cfg->mapURL, "${storageURL}map");
    EXPECT_THAT(cfg->assetUrls, ElementsAre("s/de/ui_de"));
    EXPECT_THAT(cfg->pngUrls, ElementsAre("p", "p"));
    // Only the whole number at the front of a version counts: "2.9" gives 2 and "x" gives 0. The
    // repeated "p" stays twice in the list, but its later version replaces the earlier one.
    EXPECT_THAT(cfg->versions, ElementsAre(Pair("p", 0), Pair("s/de/ui_de", 2)));
    EXPECT_TRUE(cfg->isPhp);
    // Only "true" in small letters switches on; "TRUE", "1" and a missing row all leave false.
    EXPECT_FALSE(cfg->paymentEnabled || cfg->gameEncryption || cfg->doubleConmmunication);
}

TEST(Configuration, TextsComeFromTheFirstLanguageBlock) {
    const auto cfg = ConfigDecoder::decode(R"(<c>
        <language><ln name="a" value="1"/><ln name="a" value="2"/><ln name="empty" value=""/></language>
        <language><ln name="b" value="3"/></language></c>)");
    // A repeated name takes its last value, an empty value stays empty, and an unknown name comes
    // back as its own text.
    EXPECT_EQ(cfg->getLanguage("a"), "2");
    EXPECT_EQ(cfg->getLanguage("empty"), "");
    EXPECT_EQ(cfg->getLanguage("b"), "b");
}

TEST(Configuration, NameAndVersionCannotLeadAnywhere) {
    for (const std::string bad : {"..", "../x", "/etc", "a/b", "a\\b"}) {
        const auto cfg = ConfigDecoder::decode("<c name='" + bad + "' version='" + bad + "'/>");
        EXPECT_EQ(cfg->name + cfg->version, "") << bad;
    }
    // XML that is not well formed gives a null pointer, so a caller has to check before using the
    // result.
    EXPECT_EQ(ConfigDecoder::decode("<c><params></c>"), nullptr);
}

TEST(Configuration, OursHasWhatMenusAndLocalCopiesNeed) {
    const auto cfg = ConfigDecoder::decode(*platform::Folders::readInstalled("assets/config.xml"));
    EXPECT_TRUE(cfg->isPhp);
    EXPECT_EQ(cfg->platform, "android");
    EXPECT_EQ(cfg->lang, "lang/en.json");
}

TEST(Addresses, FollowTheEdition) {
    using Environment = EnvironmentParameter;
    GlobalConfig::init();
    AddressInfo::Game_PreUrl = "http://game/";
    EXPECT_EQ(Environment::cdnCaheConfig_PreUrl(), "http://game/cachefiles/global_en/cacheconfig/");
    EXPECT_EQ(Environment::cdnCaheImg_PreUrl(), "assets/");
    // Giving a CDN prefix moves the pictures from the installed folder to the web.
    Environment::extrObj = {.cdnPreUrl = "http://cdn/"};
    EXPECT_EQ(Environment::cdnCaheImg_PreUrl(), "http://cdn/global_en/cachematerial/");

    // Without dynamic addresses the internal test prefix applies until extrObj brings one of its
    // own. SocketTest is read after an address has been asked for, and is true only with the
    // outside test prefix.
    GlobalConfig::DynamicAddressOn = false;
    EXPECT_EQ(Environment::gamePreUrl(), Deployment::setting("internalTestPrefix"));
    EXPECT_FALSE(Environment::SocketTest);
    Environment::extrObj.preUrl = Deployment::setting("outsideTestPrefix");
    EXPECT_EQ(Environment::strategyWebsite(), Environment::extrObj.preUrl + "strategy/strategy.html");
    EXPECT_TRUE(Environment::SocketTest);
}

} // namespace
