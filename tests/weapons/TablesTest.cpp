// The rules of the weapon centre, and what its tables promise.

#include "server/Tables.h"
#include "core/text/Locales.h"
#include "features/weapons/WeaponTexts.h"
#include "harness/Matchers.h"
#include "platform/storage/Folders.h"
#include "server/weapons/Arsenal.h"

#include <set>

namespace {

// Pictures in the tables are named relative to the assets folder, so the prefix is added here; an
// empty optional means that no such file is installed.
bool isInstalled(const std::string& picture) {
    return platform::Folders::readInstalled("assets/" + picture).has_value();
}

// Gathers the finds in a set of addresses, from the rows of each kind and from the drops of each
// scene. A row reached both ways counts once, which the test for shared pictures depends on.
TEST(WeaponTables, GiveEveryFindAnIdANameAndAPictureOfItsOwn) {
    // The texts must be in place before the first name is looked up below.
    Locales::install(*platform::Folders::readInstalled("assets/lang/en.json"));
    const WeaponTables& tables = server::weaponTables();
    std::set<const WeaponFind*> finds;
    for (const WeaponKind kind : weaponKinds)
        finds.insert(tables.rowsOf(kind).begin(), tables.rowsOf(kind).end());
    for (const WeaponSearchSceneData& scene : tables.scenes()) {
        EXPECT_THAT(scene.dropConfig, SizeIs(18));
        EXPECT_EQ(scene.dropConfig.back().example->kind, WeaponKind::Signet) << "signets come last";
        for (const WeaponDropConfigData& drop : scene.dropConfig)
            finds.insert(drop.dropItem());
        // Each card pays an equal share, so the price must divide by the number of cards: 900
        // credits for 10 cards make 90 a card. An option with a count of 0 is divided by 1, since
        // a remainder by zero is undefined.
        for (const auto& option : scene.options)
            EXPECT_EQ(option.credit % std::max(option.count, 1), 0);
    }

    std::set<std::string> pictures;
    for (const WeaponFind* find : finds) {
        SCOPED_TRACE(find->id);
        // Compares addresses. If two finds had the same id, the lookup could return only one of
        // them and the other would fail here.
        EXPECT_EQ(tables.findDrop(find->id), find);
        EXPECT_NE(Locales::Get(find->name), "");
        // The insertion reports false if an earlier find already uses the picture. It is tried
        // only for a picture that is installed.
        EXPECT_TRUE(isInstalled(find->picture) && pictures.insert(find->picture).second);
    }
    for (const TechRow& tech : server::table<TechBattleData>().rows()) {
        EXPECT_TRUE(isInstalled(tech.imgurl)) << tech.ID;
        for (const std::string key : {"tech_name_", "tech_desc_"})
            EXPECT_NE(Locales::Get(key + std::to_string(tech.ID)), "");
    }
    // The lookup must lead to the very row of this table, so an id that leads to another row
    // fails.
    for (const TechRow& tech : server::table<TechProduceData>().rows())
        EXPECT_EQ(server::findTech(tech.ID), &tech);
    for (const WeaponKind kind : weaponKinds) {
        for (int code = 1; code <= 12; ++code)
            EXPECT_NE(Locales::Get(WeaponTexts::refusalKey(kind, code)), "");
    }
}

TEST(WeaponTables, TakeNoPathThatLeavesItsFolderAndNoDropThatIsNothing) {
    // The tables take their text from a function that gets the name of a table. In each text here
    // a first line comes before the captions, the captions stand in brackets, and tabs part the
    // cells. A table without a text of its own gets an empty one.
    const WeaponTables tables([](std::string_view table) -> std::string {
        if (table == "WeaponComponentData")
            return "-\r\n(id)\t(quality)\t(url)\r\n1\t1\t../../secret\r\n2\t2\tgood.jpg\r\n";
        if (table == "WeaponDropConfig")
            return "-\r\n(sceneId)\t(quality)\t(emblemlvl)\r\n7\t2\r\n7\t3\r\n7\t\t1\r\n7\t1\r\n";
        return table == "WeaponSearchSceneData" ? "-\r\n(id)\r\n7\r\n" : "";
    });
    std::vector<std::string> pictures;
    for (const WeaponDropConfigData& drop : tables.scenes().at(0).dropConfig)
        pictures.push_back(drop.dropItem()->picture);
    // Four rows leave two drops. Nothing has quality 3 and there is no emblem of level 1, so those
    // rows vanish. The component of quality 1 stays but loses its picture, because its path climbs
    // out of the folder. Its row is the last in the text and its drop the first in the scene.
    EXPECT_THAT(pictures, ElementsAre("", "weaponDropIcons/good.jpg"));
    // Without a table of experience or any options, the answers are zeros.
    EXPECT_EQ(tables.getExpByLevel(*tables.findWeapon(2), 1), 0);
    EXPECT_EQ(tables.scenes()[0].priceOf(0, 3).credits, 0);
}

TEST(WeaponTables, AreReadByTheColumnsThatTheyHave) {
    const std::map<std::string_view, std::string> texts{
        {"WeaponComponentData", "-\r\n(id)\t(quality)\t(maxLevel)\r\n1\t2\t3\r\n"},
        {"WeaponEXPData", "-\r\n(quality)\t(levelA)\t(levelB)\t(levelC)\r\n2\t50\r\n1\t\t100\t300\r\n"},
        {"EmblemData", "-\r\n(id)\t(group)\t(level)\t(quality)\r\n2\t6\t1\t1\r\n"},
        {"WeaponDropData", "-\r\n(id)\t(quality)\r\n3\t4\r\n"},
        {"WeaponDropConfig", "-\r\n(sceneId)\t(dropType)\t(quality)\t(dropId)\t(emblemlvl)\r\n"
                             "7\t2\t2\t3\r\n7\t1\t2\t3\r\n7\t2\t2\t3\t1\r\n"},
        {"WeaponSearchSceneData", "-\r\n(id)\r\n7\r\n"}};
    const WeaponTables tables([&](std::string_view table) { return texts.contains(table) ? texts.at(table) : ""; });

    const WeaponRow& component = *tables.findWeapon(1);
    // Level 2 begins at exactly 100, so 99 still belongs to level 1. However much experience there
    // is, the level stops at 3. The 100 and 300 stand only in the row of quality 1, though the
    // component itself has quality 2.
    for (const auto& [exp, level] : {std::pair(0, 1), {99, 1}, {100, 2}, {5'000, 3}})
        EXPECT_EQ(tables.getLevelByExp(component, exp), level);
    // A level past the last one is answered with the experience of the last.
    EXPECT_EQ(tables.getExpByLevel(component, 9), 300);

    EXPECT_THAT(std::pair(tables.findWeapon(2)->quality, tables.findWeapon(2)->shownQuality()), Pair(1, 5));
    std::vector<int> drops;
    for (const WeaponDropConfigData& drop : tables.scenes().at(0).dropConfig)
        drops.push_back(drop.dropItem()->id);
    // The first row names drop 3. The second has the same cells but drop type 1, so its quality
    // counts and gives component 1. The third also has an emblem level, which stands further right
    // and gives emblem 2.
    EXPECT_THAT(drops, ElementsAre(2, 1, 3)) << "the last column that names something counts";
}

TEST(WeaponTables, MeetTheirCellsInTheOrderOfTheHeader) {
    const std::map<std::string_view, std::string> texts{
        {"WeaponEXPData", "-\r\n(quality)\t(level)\t(level)\t(level)\r\n1\t20\t100\t300\r\n"},
        {"WeaponComponentData", "-\r\n(id)\t\t(group)\t(quality)\t(maxLevel)\r\n1\t9\t5\t1\t3\r\n"},
        {"EmblemData", "-\r\n(id)\t\t(group)\t(level)\r\n2\t6\t1\r\n"},
        {"WeaponBookData", "-\r\n(id)\t\t(group)\t(quality)\r\n3\t7\t4\r\n"}};
    const WeaponTables tables([&](std::string_view table) { return texts.contains(table) ? texts.at(table) : ""; });

    // Three columns share one caption, and their order alone tells the levels apart.
    for (const auto& [level, exp] : {std::pair(1, 20), {2, 100}, {3, 300}})
        EXPECT_EQ(tables.getExpByLevel(*tables.findWeapon(1), level), exp) << level;
    // The component's row has a cell, 9, under the empty caption, so its group is the 5 after it.
    // The rows of the emblem and the book have no such cell: if the empty caption took one, the
    // emblem's group would be 1 instead of 6.
    for (const auto& [id, group] : {std::pair(1, 5), {2, 6}, {3, 7}})
        EXPECT_EQ(tables.findWeapon(id)->group, group) << "only signets and books skip captions without a name";
    EXPECT_THAT(std::pair(tables.findWeapon(2)->level, tables.findWeapon(3)->quality), Pair(1, 4));
}

TEST(WeaponTables, AnswerByGroupAndByExperience) {
    const WeaponTables& tables = server::weaponTables();
    const int topExp = tables.getLevelDataByGroupAndLevel(1, 5)->exp;
    EXPECT_EQ(tables.getMaxExpByGroup(1), topExp);
    // Each step includes its lower bound: 149 still gives 2011 and 150 gives 2012. Below the first
    // step the id is 0, and it is 0 again once the top experience is reached.
    for (const auto& [exp, id] :
         {std::pair(49, 0), {50, 2011}, {149, 2011}, {150, 2012}, {topExp - 1, 2014}, {topExp, 0}})
        EXPECT_EQ(tables.getEmblemIdByExp(1, exp), id) << exp;
    EXPECT_THAT(std::pair(tables.getEmblemIdByExp(99, 50), tables.getMaxExpByGroup(99)), Pair(0, 0));

    EXPECT_EQ(tables.getBookMaxLvByGroup(1), 5);
    EXPECT_TRUE(tables.getBookDataByIdAndGroup(3012, 1) && !tables.getBookDataByIdAndGroup(3012, 2));
    // Indices count from zero, and a scene that is not in the table gives -1.
    EXPECT_THAT(std::pair(tables.getIndexBySceneId(10003), tables.getIndexBySceneId(5)), Pair(2, -1));
}

TEST(WeaponRules, FlatValuesAreCutOneByOneAndGoBeforePercentages) {
    ComponentRow flat, percent;
    flat.atk = {10.7};
    flat.atkPer = {50'000}; // a component that has both counts with the flat one
    flat.speed = {0.5};
    percent.atkPer = {5'000};
    const WeaponItemEntry lineUp[] = {{&flat, {.level = 1}}, {&flat, {.level = 1}}, {&percent, {.level = 1}}};
    // Each flat 10.7 is cut to 10 before it is added, so two make 120; cutting their sum would
    // make 121. The percentage then applies to the 120, with 5,000 standing for 5 %. The 50,000 of
    // the flat component is ignored.
    EXPECT_DOUBLE_EQ(withComponents(100, Ability::Damage, lineUp), 120 * 1.05);
    // Each 0.5 is cut to 0. Added first, the two would have made 1 and raised the speed to 4.
    EXPECT_EQ(withComponents(3, Ability::Speed, lineUp), 3);
}

TEST(WeaponRules, CardsPayWholeSharesOfThePrice) {
    // Price, cards held, credits still due and cards used. A share is the price divided by 10
    // cards and rounded down: 3 cards pay 270 of 900, and 10 cards pay 900 of 905 and leave 5. Of
    // 99 cards, no more than 10 are taken.
    const std::tuple<int, int, int, int> cases[] = {
        {900, 3, 630, 3}, {900, 0, 900, 0}, {905, 10, 5, 10}, {900, 99, 0, 10}};
    for (const auto& [price, held, credits, cards] : cases) {
        const WeaponSearchSceneData scene{.options = {{{.count = 10, .credit = price}}}};
        EXPECT_THAT(scene.priceOf(0, held), FieldsAre(10, credits, cards));
    }
}

} // namespace
