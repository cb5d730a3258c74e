/*
 * Checks how costs and times are written and coloured, which font a text ends up with, and how a
 * name is searched for banned words.
 */
#include "ui/TextManager.h"
#include "core/global/Wealth.h"
#include "ui/FontEmbedUtil.h"
#include "ui/OnTheGlass.h"
#include "ui/WordManager.h"

using namespace platform;

namespace {

using Costs = OnTheGlass;

TEST_F(Costs, TurnRedWhenThePlayerLacksThem) {
    using enum TextManager::Kind;
    using Check = TextManager::Check;
    constexpr std::uint32_t red = 0xff5040, white = 0xf1f4fc;
    // Metal is held against r1 and oil against r2. One metal is missing for 5,000, while 5,000 oil
    // is exactly enough and 5,001 is not.
    BASE::_resources = {.r1 = 4999, .r2 = 5000};
    const struct {
        TextManager::Kind kind;
        int amount;
        Check check;
        const char* text;
        std::uint32_t color;
        double alpha = 1;
    } costs[] = {
        {Metal, 5000, Check::Yes, "5,000", red}, {Metal, 5000, Check::No, "5,000", white},
        {Oil, 5000, Check::Yes, "5,000", white}, {Oil, 5001, Check::Yes, "5,001", red},
        {Oil, 0, Check::Yes, "0", white, 0.5},   {Number, 9000, Check::Yes, "9,000", white},
    };
    // One field serves all rows, so the red or half transparent look of one cost must not stay for
    // the next.
    TextField field;
    for (const auto& cost : costs) {
        TextManager::setResource(field, cost.kind, cost.amount, cost.check);
        EXPECT_EQ(field.text(), cost.text);
        EXPECT_EQ(field.format().color.rgb, cost.color) << cost.text;
        EXPECT_EQ(field.alpha(), cost.alpha);
    }
    // 3725 is 3600 + 2 * 60 + 5.
    TextManager::setResource(field, Seconds, 3725);
    EXPECT_THAT(field.text(), testing::MatchesRegex("01h ?02m ?05s ?"));
}

TEST(FontEmbedUtil, WithoutAFontsNamePlainTextLosesItsFontAndMarkupKeepsIt) {
    TextField field;
    FontEmbedUtil::embedHtmlText(field, "<b>Tank</b>");
    EXPECT_EQ(field.format().font, Font::Game);
    FontEmbedUtil::embedText(field, "Tank");
    EXPECT_EQ(field.format().font, Font::Device);
    // The field has the device font from the call before, so this shows that a named font brings
    // the game's back.
    FontEmbedUtil::embedHtmlText(field, "<b>Tank</b>", "Normal");
    EXPECT_EQ(field.format().font, Font::Game);
}

TEST(WordManager, FindsABannedWordInsideAnother) {
    EXPECT_FALSE(WordManager::getInstance().isBad(""));
    EXPECT_FALSE(WordManager::getInstance().isBad("Iron Duke"));
    EXPECT_TRUE(WordManager::getInstance().isBad("Bigshithead"));
}

} // namespace
