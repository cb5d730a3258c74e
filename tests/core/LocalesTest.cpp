/*
 * Checks how texts are found in the language pack, filled with values and put into text fields,
 * and that the real pack is complete. The Locales tests install a small pack whose entries each
 * provoke one rule of lookup, filling or escaping. The LanguagePack tests use the pack that comes
 * with the stage and go through the layouts and the numbered key families. The TextFields tests
 * follow a number as it counts up, with the clock advanced by hand.
 */
#include "CoreSupport.h"
#include "core/GameSystemData.h"
#include "core/functions/FieldTexts.h"
#include "core/text/EmbedFontUtil.h"
#include "core/text/RefusalText.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Layouts.h"
#include "platform/text/TextField.h"
#include "server/http/HttpServer.h"

#include <set>

using namespace platform;
using server::HttpServer;

namespace {

// "both" differs between core and game, so the result tells which section answered. The names
// between # signs are entries of core themselves; "#a_b_cd#" and "#word#" have entries too, but
// must stay untouched in a text.
constexpr std::string_view pack = R"({
    "core": {"both": "core", "coreOnly": "#game_name# &Eacute;", "blank": "",
             "#game_name#": "Tavelk", "#a_b_c#": "ABC", "#a_b_cd#": "no", "#word#": "no"},
    "game": {"both": "game #v1#", "blank": "fallback", "empty": "", "twice": "#v1# #v1# #v2#",
             "tokens": "# #game_name##game_name# #a_b_c# #a_b_cd# #word# #not_there#",
             "entities": "&Eacute;&eacute;&ldquo;&amp;&&Yuml;&AElig;"},
    "messages": {"saving": "Saving"},
    "feed": {"battle": {"won": "&quot;#v1#&quot; #game_name#"}}})";

// With no pack the game still has to show something: Get() gives the key in brackets, with or
// without values, while getMsg() gives an empty text.
TEST(Locales, AnswersWithTheKeyWhileThereIsNoPack) {
    EXPECT_EQ(Locales::Get("btn_ok"), "[btn_ok]");
    EXPECT_EQ(Locales::Get("btn_ok", positional(1)), "[btn_ok]");
    EXPECT_EQ(Locales::getMsg("saving"), "");
    EXPECT_EQ(Locales::getTranslation("won", "feed", "battle"), "[won]语言包键值错误");
}

// Without values core is asked first, and game only if core has no text. With values, even an
// empty list, game is asked, so "both" gives "game #v1#".  Each value fills just the first of its
// placeholders, which leaves the second #v1# of "twice" standing. Numbers are grouped by
// thousands, texts such as "1944" are not. Feed texts stay raw until values are given; then
// entities and tokens are replaced as well.
TEST(Locales, LooksUpAndFills) {
    Locales::install(pack);
    const std::pair<std::string, std::string_view> cases[] = {
        {Locales::Get("both"), "core"},
        {Locales::Get("both", positional(0.5)), "game 0.5"},
        {Locales::Get("both", {}), "game #v1#"},
        {Locales::Get("coreOnly"), "#game_name# É"},
        {Locales::Get("blank"), "fallback"},
        {Locales::Get("empty"), ""},
        {Locales::Get("twice", {{"v2", "x"}, {"v1", 12'000'000'000}}), "12,000,000,000 #v1# x"},
        {Locales::Get("both", positional(-1234567.25)), "game -1,234,567.25"},
        {Locales::Get("both", positional("1944")), "game 1944"},
        {Locales::Get("tokens"), "# TavelkTavelk ABC #a_b_cd# #word# #not_there#"},
        {Locales::Get("entities"), "Éé\"&amp;&Ÿ&AElig;"},
        {Locales::getMsg("saving"), "Saving"},
        {Locales::getBattleFeed("won"), "&quot;#v1#&quot; #game_name#"},
        {Locales::getTranslation("won", "feed", "battle"), "&quot;#v1#&quot; #game_name#"},
        {Locales::getTranslation("won", "feed", "battle", positional("Ann")), "\"Ann\" Tavelk"},
        {Locales::getTranslation("won", "feed", "level"), "[won]语言包键值错误"},
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(text, expected);
}

// A plain Get() of an unknown key returns an empty text and reports nothing here. With values the
// key itself comes back and is reported: "coreOnly" counts as missing because values make the
// lookup go to game. getTranslation() reports a missing key too, but returns an empty text.
TEST(Locales, ReportsWhatIsMissingWhenValuesAreGiven) {
    Locales::install(pack);
    std::vector<std::string> reports;
    Locales::_logFunction = [&](std::string_view, std::string_view text) { reports.emplace_back(text); };

    EXPECT_EQ(Locales::Get("absent"), "");
    EXPECT_EQ(Locales::Get("coreOnly", positional(1)), "coreOnly");
    EXPECT_EQ(Locales::getTranslation("lost", "feed", "battle"), "");
    EXPECT_THAT(reports, testing::ElementsAre("missing key: coreOnly", "missing key: lost"));
}

// "absent" is asked for twice and warned of once, which keeps a text that is redrawn often from
// flooding the log.
TEST(Locales, WarnsOnceOfEachKeyThatItLacks) {
    Locales::install(pack);
    std::vector<std::string> warnings;
    watchWarnings([&](const std::string& text) { warnings.push_back(text); });
    for (const char* key : {"both", "absent", "absent"})
        Locales::Get(key);
    Locales::Get("coreOnly", positional(1));
    EXPECT_THAT(warnings, testing::ElementsAre(testing::HasSubstr("absent"), testing::HasSubstr("coreOnly")));
}

// The name holds a tag, an entity, a placeholder, a token and both quotes, all of which mean
// something in a pack text. PlayerName must bring each through as plain characters.
TEST(Locales, APlayersNameIsShownAsItWasTyped) {
    Locales::install(pack);
    const std::string name = "<b>坦克&eacute;#v2##game_name#\"'";
    // The value "x" has to land in the template's own #v2#, not in the one that the name contains.
    const StyledText shown = StyledText::fromMarkup(Locales::Get("twice", positional(PlayerName{name}, "x")));
    EXPECT_EQ(shown.text, name + " #v1# x");
    // Position 4 lies behind the typed <b>, where the text would be bold if the tag had been
    // obeyed.
    EXPECT_FALSE(shown.styleAt(4).bold);
    // A raw quote could end a quoted attribute when the text is placed inside one, so quotes must
    // be escaped too.
    EXPECT_THAT(Locales::Get("both", positional(PlayerName{name})), testing::Not(testing::ContainsRegex("[\"']")));

    TextField plain;
    // A plain field does not read markup, so the escapes must be undone before the name is shown.
    GlobalFunction::setTextByKey(&plain, "both", PlayerName{"<O'Hara & Sons>"});
    EXPECT_EQ(plain.text(), "game <O'Hara & Sons>");
}

// A failed status and a body that is not a pack both lead to another try. The requests go out at
// 0, 5 and 10 s, so two have been made after 9.9 s, and none follows the valid answer in the next
// 20 s.
TEST(Locales, SetupTriesEveryFiveSecondsUntilAValidPackComes) {
    const std::vector<HttpServer::Answer> answers{{.status = 404}, {.body = "<html>"}, {.body = std::string(pack)}};
    std::size_t asked = 0;
    // Declared after the answers and the counter, because its handler refers to both until it is
    // destroyed.
    const HttpServer web(Listener::anyFreePort, [&](const HttpServer::Request& request, HttpServer::Reply reply) {
        EXPECT_EQ(request.path, "/lang/en.json");
        reply.send(answers.at(asked++));
    });
    GameSystemData::assetURL = web.address();
    int first = 0, second = 0;
    Locales::Setup([&] { ++first; });
    // A second call while the first is still loading runs its callback at once and starts no
    // requests of its own; otherwise more than two would be counted below.
    Locales::Setup([&] { ++second; });
    EXPECT_EQ(second, 1);

    Clock::advance(9900ms);
    EXPECT_EQ(asked, 2);
    EXPECT_EQ(first, 0);
    Clock::advance(20s);
    EXPECT_EQ(asked, 3);
    EXPECT_EQ(first, 1);
    EXPECT_EQ(Locales::Get("both"), "core");
}

// Builds each layout once with a caption function that looks up every key it is handed. Missing
// keys are gathered in a set with the symbol's name, so one run lists them all and names each once
// per layout.
TEST(LanguagePack, HasEveryCaption) {
    const harness::Player player;
    Samples::setStage();
    std::set<std::string> missing;
    for (const std::string& symbol : Layouts::symbols()) {
        Layouts::setCaptions([&](const std::string& key) {
            if (Locales::Get(key).empty())
                missing.insert(symbol + ": " + key);
            // The key serves as the caption, so building goes on after a missing text.
            return key;
        });
        Layouts::make(symbol);
    }
    EXPECT_THAT(missing, testing::IsEmpty());
}

// These keys are assembled from a stem and a number at run time, so a search for the full key
// finds no use of it. A family that grows needs its last number raised here.
TEST(LanguagePack, HasEveryKeyThatIsPutTogether) {
    const harness::Player player;
    Samples::setStage();
    // The % stands for the number, and both ends are included. A family with a gap has a row for
    // each part, such as units 2 to 28 and 32 to 51.
    const struct {
        const char *section, *key;
        int first, last;
    } families[] = {
        {"game", "DrawingEffect_%", 1, 6},
        {"game", "fenfuwindow_severState_%", 1, 4},
        {"game", "general_skill_desc_%", 1, 9},
        {"game", "general_skill_name_%", 1, 9},
        {"game", "loadingInfo_%", 1, 15},
        {"game", "qv_error_%", 1, 20},
        {"game", "qv_guild_gift%", 1, 10},
        {"game", "qv_guild_position%", 1, 8},
        {"game", "qv_month%", 1, 12},
        {"game", "tips_%", 1, 8},
        {"mine", "mine%_name", 0, 4},
        {"npc", "npc%_name", 0, 5},
        {"units", "unit%_name", 2, 28},
        {"units", "unit%_name", 32, 51},
        {"game", "newshop_info_%", 0, 5},
        {"game", "useSuc_bagItemUse_%", 0, 3},
        {"store", "metal_purchased_des%", 1, 3},
        {"store", "oil_purchased_des%", 1, 3},
        {"store", "borders_expanded_des%", 1, 5},
        {"store", "resources_compressed_des%", 1, 5},
        {"store", "walls_upgraded_des%", 1, 2},
        {"game", "festival_redPacketerr%", 1, 2},
        {"game", "festivalWordRewardErr%", 1, 3},
        {"game", "festival_exSnowMan_giveSnowerr%", 0, 3},
        {"game", "festival_exSnowMan_stageNum%", 0, 3},
        {"game", "festival_exSnowMan_rewardInfostage%", 1, 3},
        {"game", "military_rank_name_%", 1, 22},
        {"game", "military_rank_historyDesc_%", 1, 22},
        {"game", "military_rank_err%", 1, 9},
        {"game", "MarshalSkill_%", 1, 16},
        {"game", "military_skill_desc_%", 1, 6},
        {"game", "military_skill_desc_%", 16, 19},
        {"game", "military_skill_name_%", 1, 6},
        {"game", "military_skill_name_%", 16, 19},
        {"game", "jewelOperr_%", 2, 13},
        {"game", "superHeroPiece%", 0, 10},
    };
    for (const auto& [section, key, first, last] : families)
        for (int n = first; n <= last; ++n)
            EXPECT_NE(Locales::getTranslation(replaceAll(key, "%", std::to_string(n)), section), "") << key << n;
}

// A code without a text of its own, like -77, falls back to the general qv_error_20, so a refusal
// is not shown empty.
TEST(LanguagePack, HasAReasonForEveryRefusal) {
    const harness::Player player;
    Samples::setStage();
    EXPECT_EQ(refusalText("jewelOperr_", 2), Locales::Get("jewelOperr_2"));
    EXPECT_EQ(refusalText("jewelOperr_", -77), Locales::Get("qv_error_20"));
}

// Values after the key fill #v1#, #v2# and so on in order. Setting a text also turns off the
// field's mouse input. An unknown key is shown as it stands, and a null field is passed over.
TEST(TextFields, ShowTheTextOfAKeyOrElseTheKey) {
    Locales::install(pack);
    TextField field;
    GlobalFunction::setTextByKey(&field, "twice", 5, "x");
    EXPECT_EQ(field.text(), "5 #v1# x");
    EXPECT_FALSE(field.mouseEnabled());
    GlobalFunction::setHtmlTextByKey(&field, "absent");
    EXPECT_EQ(field.text(), "absent");
    GlobalFunction::setTextByKey(nullptr, "both");
}

// FromShown starts at the number in the field, or at 0 if there is none, as with "n/a"; FromZero
// ignores what is shown. The target 500.9 is cut to 500. After 500 ms the value only has to lie
// between 300 and 499, which leaves the curve of the count open, and after 1100 ms it must have
// arrived.
TEST(TextFields, CountInWholeNumbers) {
    using enum EmbedFontUtil::Count;
    const struct {
        std::string_view shown;
        EmbedFontUtil::Count count;
        int start;
    } cases[] = {{"120", FromShown, 120}, {"120", FromZero, 0}, {"n/a", FromShown, 0}};
    for (const auto& [shown, count, start] : cases) {
        TextField field;
        field.setText(shown);
        EmbedFontUtil::setText(&field, "500.9", {}, count);
        EXPECT_EQ(field.text(), std::to_string(start));
        Clock::advance(500ms);
        EXPECT_THAT(field.text(), testing::MatchesRegex("[34][0-9][0-9]"));
        Clock::advance(600ms);
        EXPECT_EQ(field.text(), "500");
    }
}

// The target is read from the same field that the count overwrites from 0 on. The end must still
// be 1,750, with its comma.
TEST(TextFields, CountUpToWhatTheyShowAlready) {
    TextField field;
    field.setText("1,750");
    EmbedFontUtil::setText(&field, field.text(), {}, EmbedFontUtil::Count::FromZero);
    Clock::advance(1100ms);
    EXPECT_EQ(field.text(), "1,750");
}

// The count would run on for some time after 300 ms. If the new text did not stop it, its next
// step would write a number over "full".
TEST(TextFields, ANewTextEndsACount) {
    TextField field;
    EmbedFontUtil::setText(&field, "500", {}, EmbedFontUtil::Count::FromZero);
    Clock::advance(300ms);
    EmbedFontUtil::setText(&field, "full");
    Clock::advance(1s);
    EXPECT_EQ(field.text(), "full");
}

// The blanks are part of the expected text: each attribute brings its own, which makes two between
// colour and size. Without attributes the tag stays bare.
TEST(TextFields, FontTags) {
    EXPECT_EQ(EmbedFontUtil::createHtmlText("a"), "<font>a</font>");
    EXPECT_EQ(EmbedFontUtil::createHtmlText("a", "#ff0000"), "<font color='#ff0000' >a</font>");
    EXPECT_EQ(EmbedFontUtil::createHtmlText("a", "#ff0000", 14), "<font color='#ff0000'  size='14' >a</font>");
}

} // namespace
