/*
 * Checks the store's arithmetic and conditions by calling them directly, with no window and no
 * player's record. The inputs, the present time among them, are passed in as plain values, and
 * many tests walk through a table of cases chosen on both sides of a limit, naming the case that
 * fails. The last test is of another kind: it reads the installed item, VIP and top-up tables
 * along with the pictures, so a change of data alone can break it.
 */
#include "features/store/rules/CreditPrices.h"
#include "features/store/rules/Items.h"
#include "features/store/rules/NameRules.h"
#include "features/store/rules/ShopRules.h"
#include "features/store/rules/StoreOffers.h"
#include "harness/Matchers.h"
#include "platform/foundation/Log.h"
#include "platform/storage/Folders.h"
#include "server/Tables.h"
#include "server/store/TopUps.h"

#include <set>

namespace {

// The free time ends at 300 seconds for a plain player, at 480 after a top-up and at 600 for a
// member; one second more costs 5. With Priced even 0 seconds cost 5, but a negative time and the
// tutorial stay at 0.
TEST(CreditPrices, OfTime) {
    using enum CreditPrices::ShortTimes;
    const CreditTerms plain, toppedUp{.hasToppedUp = true}, member{.hasToppedUp = true, .isMember = true};
    const struct {
        int seconds;
        CreditTerms terms;
        CreditPrices::ShortTimes shortTimes;
        int credits;
    } cases[] = {
        {300, plain, Free, 0},     {301, plain, Free, 5},    {1800, plain, Free, 10},  {3600, plain, Free, 15},
        {7200, plain, Free, 25},   {28800, plain, Free, 105}, {86400, plain, Free, 310}, {480, toppedUp, Free, 0},
        {481, toppedUp, Free, 5},  {600, member, Free, 0},   {601, member, Free, 5},   {0, plain, Priced, 5},
        {-400, plain, Priced, 0},  {86400, {.isInTutorial = true}, Priced, 0},
    };
    for (const auto& [seconds, terms, shortTimes, credits] : cases)
        EXPECT_EQ(CreditPrices::ofTime(seconds, terms, shortTimes), credits) << seconds;
}

// An amount of zero or less still costs the minimum of 5. Resources and time are priced apart and
// then added: 10 for 1,000 pieces and 15 for an hour make 25.
TEST(CreditPrices, OfResources) {
    const std::pair<int, int> cases[] = {{-5, 5}, {0, 5}, {1'000, 10}, {10'000, 15}, {100'000, 30}, {1'000'000, 80}, {10'000'000, 225}};
    for (const auto& [amount, credits] : cases)
        EXPECT_EQ(CreditPrices::ofResources(amount), credits) << amount;
    EXPECT_EQ(CreditPrices::ofResourcesAndTime(1'000, 3'600, {}), 25);
}

TEST(OwnedGoods, WidenTheMapAndPackTheStores) {
    const auto effectsAt = [](int steps) { return effectsOf({{"ENL", {.q = steps}}, {"BIP", {.q = steps}}}, 0); };
    // The map does not grow evenly: the first three steps add 100 to the width each on average,
    // the next two 220 together. The factors are compared as exact doubles, so the rounding has to
    // hit the very value written here.
    const std::tuple<int, int, int, double> cases[] = {{0, 1100, 880, 1}, {1, 1200, 960, 1.1}, {3, 1400, 1120, 1.3}, {5, 1620, 1300, 1.5}};
    for (const auto& [steps, width, height, factor] : cases) {
        const StoreEffects effects = effectsAt(steps);
        EXPECT_THAT(std::tuple(effects.mapWidth, effects.mapHeight, effects.storageFactor), FieldsAre(width, height, factor));
    }
    // Adding 0.1 a step would give 2.3 here, so a simpler formula that still passes the cases
    // above fails at this one.
    EXPECT_EQ(effectsAt(13).storageFactor, 2.29);
    EXPECT_LE(effectsAt(2'000'000'000).mapWidth, 4000) << "no larger than can be drawn";
}

// The fields e are end times on the same clock as now. At 150 HOD3 wins with 10 and has 200 - 150
// = 50 seconds left; at 201 it is over and HOD takes its place with 4 and 500 - 201 = 299 seconds.
TEST(OwnedGoods, LetTheStrongestOverdriveCountUntilItRunsOut) {
    OwnedGoods owned{{"HOD", {.e = 500}}, {"HOD3", {.e = 200}}, {"POD", {.e = 200}}, {"BST", {.e = 200}}};
    const auto running = [&](int now) {
        const StoreEffects effects = effectsOf(owned, now);
        return std::tuple(effects.productionPower, effects.productionSecondsLeft, effects.harvestPower, effects.buildTimeFactor);
    };
    EXPECT_THAT(running(150), FieldsAre(10, 50, 2, 0.8));
    EXPECT_THAT(running(201), FieldsAre(4, 299, 0, 1));
    dropExpired(owned, 201);
    // POD ended at 200 like HOD3 and BST and has no effect any more, yet its entry must survive
    // the clearing.
    EXPECT_THAT(owned, ElementsAre(Pair("HOD", _), Pair("POD", _)));
}

// BR11 and BR22 must stay below the limit of 1,000: 899 + 100 is sold, 900 + 100 is not. BR13
// fills up what is missing, so it still gives 100 at 900. Stores that are overfull, as at 1,200,
// give 0 and not a negative amount.
TEST(StoreOffers, SellAPackOnlyWhereItFits) {
    const std::tuple<const char*, int, int> cases[] = {{"BR11", 899, 100}, {"BR11", 900, 0}, {"BR22", 499, 500}, {"BR22", 500, 0},
                                                       {"BR13", 900, 100}, {"BR13", 1000, 0}, {"BR23", 1200, 0}};
    for (const auto& [code, held, amount] : cases)
        EXPECT_EQ(packAmount(*packNamed(code), held, 1000), amount) << code << " at " << held;
}

// The second argument is the number of steps already bought and picks the next price, so 1 leads
// to 200. A price of 0 means not for sale, not free, and so does an empty list.
TEST(StoreOffers, RiseInPriceUntilTheyAreSoldOut) {
    const StoreGood good{.c = {100, 200, 300}};
    EXPECT_EQ(priceOf(good, 1), 200);
    EXPECT_EQ(priceOf(good, 3), std::nullopt);
    EXPECT_EQ(priceOf({.c = {0}}, 0), std::nullopt);
    EXPECT_EQ(priceOf({}, 0), std::nullopt);
}

// A maximum of -1 sets no limit, and 10,000 applies instead. At a price of 1,000,000 the total
// must still fit an int: 2,147,483,647 / 1,000,000 gives 2,147. A maximum of 0 sells nothing.
TEST(ShopGoods, StopTheCountWhereTheTotalStillFits) {
    EXPECT_EQ((ShopItemData{._priceValue = 10, ._buyNumMax = -1}.mostAtOnce()), 10'000);
    EXPECT_EQ((ShopItemData{._priceValue = 1'000'000, ._buyNumMax = -1}.mostAtOnce()), 2'147);
    EXPECT_EQ((ShopItemData{._priceValue = 10, ._buyNumMax = 0}.mostAtOnce()), 0);
}

// The length is judged before the characters: "a!" breaks both rules and is TooShort. Chinese
// characters weigh more than letters, since two of them are long enough and six too long. The
// caller says whether a banned word was found.
TEST(Names, AreRefusedByTheFirstRuleThatTheyBreak) {
    using enum NameRefusal;
    const std::pair<const char*, NameRefusal> cases[] = {
        {"", Empty},        {"a!", TooShort},  {"abc", None},         {"abcdefghijk", TooLong},  {"建造", None},
        {"建造兵营建造", TooLong}, {"a#b=c", None}, {"a.b", IllegalCharacter}, {"a b", IllegalCharacter}, {"a\nb", IllegalCharacter}};
    for (const auto& [name, refusal] : cases)
        EXPECT_EQ(whyNotName(name, false), refusal) << name;
    EXPECT_EQ(whyNotName("abc", true), BannedWord);
}

// The ids 30217 and 30221 need an airfield, their neighbours 30216 and 30222 do not. With both
// buildings and level 5 the same ids are allowed, so nothing else stood in the way.
TEST(Items, AskForWhatTheirIdTells) {
    using enum UseRefusal;
    const std::pair<int, UseRefusal> cases[] = {{30216, None},           {30217, NoAirfield},     {30221, NoAirfield}, {30222, None},
                                                {31005, NoWeaponCentre}, {51999, NoWeaponCentre}, {41001, LevelTooLow}};
    for (const auto& [id, refusal] : cases) {
        EXPECT_EQ(whyNotUse(id, {.level = 4}), refusal) << id;
        EXPECT_EQ(whyNotUse(id, {.hasWeaponCentre = true, .hasAirfield = true, .level = 5}), None) << id;
    }
}

// The columns are parted by tabs, so commas belong to the text. An icon that climbs out of its
// folder with ../ yields an empty picture path, while the rest of the row stays usable.
TEST(Items, KeepTheirCommasAndLoseAPathThatLeadsAway) {
    const Table<Item> items("\r\n(id)\t(name)\t(type)\t(desc)\t(icon)\t(showtype)\r\n"
                            "7\tNuts, bolts\t0\tGives 2,000\t../../secret.png\t2\r\n");
    const Item& item = *items.find(&Item::id, 7);
    EXPECT_THAT(std::tuple(item.name, item.desc, item.picture()), FieldsAre("Nuts, bolts", "Gives 2,000", ""));
}

TEST(StoreTables, GiveEachItemAPictureOfItsOwnAndNameNoOtherItems) {
    // The watcher is set before the tables are asked for, so that a warning raised while they load
    // counts as a failure.
    platform::watchWarnings([](const std::string& warning) { ADD_FAILURE() << warning; });
    const Table<Item>& items = server::table<Item>();
    std::set<std::string> pictures;
    for (const Item& item : items.rows()) {
        const auto picture = platform::Folders::readInstalled("assets/" + item.picture());
        // The set holds the contents of the pictures, not their paths, so two files with the same
        // bytes are found too.
        EXPECT_TRUE(picture && pictures.insert(*picture).second) << item.name;
        // The addresses are compared: a search by id that ends at another row than this one shows
        // that the id is used twice.
        EXPECT_EQ(items.find(&Item::id, item.id), &item) << "two items have the id " << item.id;
        EXPECT_NE(item.desc, "") << item.name;
    }

    const auto expectKnown = [&](const server::Goods& goods) {
        for (const server::Counted& named : goods.items)
            EXPECT_TRUE(items.find(&Item::id, named.id)) << named.id;
    };
    for (const server::VipOffer& offer : server::table<server::VipOffer>().rows()) {
        expectKnown(offer.weeklyGift);
        expectKnown(offer.good);
    }
    for (const server::TopUpReward& tier : server::table<server::TopUpReward>().rows())
        expectKnown(tier.reward);
}

} // namespace
