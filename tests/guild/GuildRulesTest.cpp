/*
 * Checks the guild's arithmetic, its rules for names and the reading of its tables by direct
 * calls, with no window or connection in between. The tables are tried twice: first with short
 * made-up texts that have gaps, repeats and cut-off lists, then with the game's own, whose shape
 * the windows depend on. The test of recent honour moves the shared clock forward, day by day.
 */
#include "features/guild/rules/GuildRules.h"
#include "features/guild/rules/GuildTables.h"
#include "features/social/rules/ChatRules.h"
#include "features/store/rules/Items.h"
#include "harness/Matchers.h"
#include "platform/foundation/Strings.h"
#include "platform/time/Clock.h"
#include "server/Tables.h"
#include "server/guilds/Members.h"

namespace {

TEST(GuildRules, ADonationIsRoundedDownToWholePointsOfHonour) {
    const struct {
        int rate, typed, honor, sent;
    } cases[] = {{1000, 345, 34, 340}, {250, 7, 2, 5},    {250, 8, 3, 7},
                 {250, 2, 0, 0},       {100, 57, 57, 57}, {0, 500, 0, 0}};
    for (const auto& [rate, typed, honor, sent] : cases) {
        // The rate is the price of 100 points. At 250, 8 typed make 800 / 250 = 3 points, and 3 *
        // 250 / 100 = 7.5 is cut to 7 to be sent. A rate of 0 must give 0 instead of dividing.
        const DonationTerms terms{.rates = {.honor = rate}};
        EXPECT_EQ(terms.gainsOf(typed).honor, honor) << typed << " at " << rate;
        EXPECT_EQ(terms.rounded(typed), sent) << typed << " at " << rate;
    }
}

TEST(GuildRules, RecentHonourIsThatOfTodayAndTheTwoDaysBefore) {
    server::Guild guild;
    server::GuildMember member;
    for (const std::int64_t earned : {1, 20, 300, 4'000}) {
        // The day moves on before each award, so 4'000 is today's and 1 is three days old. Recent
        // honour is 20 + 300 + 4'000 = 4'320, while the total keeps the 1.
        platform::Clock::setDate(platform::Clock::date() + std::chrono::days(1));
        server::award(guild, member, {.honor = earned});
    }
    EXPECT_THAT(std::pair(server::recentHonor(member), member.honor()), Pair(4'320, 4'321));
}

TEST(GuildRules, AChineseCharacterIsOneInANameAndTwoInAnAnnouncement) {
    // The ideographic space and the tab go first, which leaves six characters, the most that pass.
    EXPECT_EQ(whyNotGuildName(withoutWhiteSpace("一二三\u3000四五六\t")), GuildError::None);
    EXPECT_EQ(whyNotGuildName("一二三四五六七"), GuildError::NameTooLong);
    // One for a, two for the Chinese character and one for the accented letter, though that takes
    // two bytes.
    EXPECT_EQ(weightOfLine("a一é"), 4);
}

TEST(GuildRules, ANameHasNoWhiteSpaceOfAnyKind) {
    // The word joiner and the byte order mark are removed as well, although Unicode does not class
    // them as white space.
    EXPECT_EQ(withoutWhiteSpace("\u2028A\u2029 b\u0085\u202f\u205f\u2060c\ufeff"), "Abc");
    EXPECT_EQ(whyNotGuildName(withoutWhiteSpace("\u2028\ufeff")), GuildError::NameEmpty);
}

TEST(GuildRules, TablesOfAnyShapeAreReadWithoutHarm) {
    const std::map<std::string_view, std::string> texts{
        {"Guild", "-\ns2 s3 s4\n1 0 1\n1 2 0\n3 2 2\n"},
        {"GuildWelfare", "-\nid openlv rewards\n1 3 7,1,8\n2 4 \n3 3 \n"},
        {"GuildExtraFight", "-\nviplv\n1\n"},
        {"GuildExtraFightPrice", "-\nid price\n1 10\n3 30\n4 40\n3 99\n"},
    };
    const GuildTables tables([&](std::string_view name) {
        // The texts are written with spaces for legibility and turned into tab-separated lines
        // with CRLF ends. Tables not listed are read as empty.
        return texts.contains(name)
                   ? platform::replaceAll(platform::replaceAll(texts.at(name), " ", "\t"), "\n", "\r\n")
                   : "";
    });
    using Slot = GuildTables::Slot;
    // A slot is a position and the level that adds it, found by comparing each level with the one
    // before. Column s4 reads 1, 0, 2: one slot at level 1, none for the drop, two at level 3.
    EXPECT_EQ(tables.getPosCfgArray(),
              (std::vector<Slot>{{2, 1}, {2, 3}, {2, 3}, {3, 2}, {3, 2}, {4, 1}, {4, 3}, {4, 3}}));
    EXPECT_EQ(tables.getGuildInfoByLv(0), nullptr);
    EXPECT_EQ(tables.getGuildInfoByLv(4), nullptr);
    // The list 7,1,8 gives the pair 7 and 1; the 8 has no count and is dropped.
    EXPECT_THAT(tables.getWelfareByLv(1)->rewardsVec, ElementsAre(FieldsAre(7, 1)));
    EXPECT_THAT(tables.getGiftsByLv(3),
                ElementsAre(Field(&QVGuildWelfareCfgItem::giftLv, 1), Field(&QVGuildWelfareCfgItem::giftLv, 3)));
    EXPECT_THAT(tables.getGiftsByLv(5), IsEmpty());
    EXPECT_EQ(tables.getLowPositionToUnlock(), LeaderPositionId);
    EXPECT_EQ(tables.extraFightPrices().getItemsCount(), 3);
    // After one purchase the second price is due, and there is no row 2.
    EXPECT_EQ(tables.extraFightPrice(1), std::nullopt);
    // Beyond the table's end a price is still found. It is 30 and not 99, so the first of the two
    // rows numbered 3 counts.
    EXPECT_EQ(tables.extraFightPrice(9), 30);
    EXPECT_EQ(tables.sharesAt(100).wonByAttacker(500), 0);
}

TEST(GuildRules, TheGamesOwnTablesAreWhatTheWindowsCountOn) {
    const GuildTables& tables = server::guildTables();
    EXPECT_EQ(tables.getPosCnt(), NormalPosition);
    int seatsAtTheTop = 0;
    for (int position = LeaderPositionId; position <= MaxPosLv; ++position)
        seatsAtTheTop += tables.levelOrNothing(tables.getMaxGuildLv()).seatsOf(position);
    // Slots are counted from increases, so a level that took a seat away and a later one that gave
    // it back would make more slots than seats.
    EXPECT_THAT(tables.getPosCfgArray(), SizeIs(seatsAtTheTop)) << "no level takes a seat away";

    for (int number = 0, openLv = 0; const QVGuildWelfareCfgItem& gift : tables.gifts()) {
        EXPECT_EQ(gift.giftLv, ++number);
        // The exchange returns the level of the gift before, so the opening levels must rise
        // strictly, beginning above 0.
        EXPECT_LT(std::exchange(openLv, gift.openLv), gift.openLv);
        for (const auto& [itemId, count] : gift.rewardsVec)
            EXPECT_NE(server::table<Item>().find(&Item::id, itemId), nullptr) << itemId;
    }
    for (int purchases = 0; purchases < 10; ++purchases)
        EXPECT_THAT(tables.extraFightPrice(purchases), Optional(Gt(0)));
    // Each full ten per cent of damage must pay more than the per cent just below it, as 10
    // against 9.
    for (int damage = 10; damage <= 100; damage += 10)
        EXPECT_GT(tables.sharesAt(damage).wonByAttacker(100), tables.sharesAt(damage - 1).wonByAttacker(100));
}

} // namespace
