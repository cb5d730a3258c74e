/*
 * Checks the arithmetic of the generals' rules on small tables written out in the tests, so that
 * each expected number can be worked out from the rows beside it. Most tests build their tables
 * through one helper and call the lookups or the free functions on them. The last test turns to
 * the server's real tables instead and follows their ids to items, skills and installed pictures.
 */
#include "features/generals/rules/AdmiralRules.h"
#include "features/store/rules/Items.h"
#include "generals.pb.h"
#include "harness/Matchers.h"
#include "platform/foundation/Log.h"
#include "server/Tables.h"
#include "server/generals/Staff.h"
#include "support/Messages.h"

namespace {

AdmiralTables tablesOf(const std::map<std::string_view, std::string>& bodies) {
    // A table that is not in the map reads as empty text, as if its file were missing. The lambda
    // holds the map by reference and callers pass a temporary, so it may be called only while the
    // tables are being constructed.
    return AdmiralTables(
        [&](std::string_view name) { return bodies.contains(name) ? "about\r\n" + bodies.at(name) : ""; });
}

TEST(GeneralRules, TablesSumTheirLevelsAndHoldAtTheirEnds) {
    const AdmiralTables tables = tablesOf({{"AdmiralUpgradeData", "level\ttotalExp\r\n1\t100\r\n2\t200\r\n3\t300\r\n"},
                                           {"AdmiralCountData", "level\tcount\r\n5\t1\r\n10\t2\r\n20\t3\r\n"},
                                           {"AdmiralSoulCost", "cost\r\n10\r\n20\r\n30\r\n40\r\n"},
                                           {"AdmiralTrainUpgradeData", "maxCount\tadd\r\n5\t1\r\n10\t2\r\n20\t3\r\n"}});
    // Results are stored as int, which lets one helper serve lookups of different return types; a
    // bool comes out as 0 or 1.
    const auto each = [&](auto lookUp, std::vector<int> values) {
        for (int& value : values)
            value = (tables.*lookUp)(value);
        return values;
    };
    EXPECT_THAT(each(&AdmiralTables::getTotalExpByLv, {2, 9}), ElementsAre(300, 1));
    // Levels 1 and 2 take 100 + 200 = 300, so 299 is still level 2. At 600 all three rows are used
    // up: here the answer is 0, while levelReachedWith stays at 3.
    EXPECT_THAT(each(&AdmiralTables::getLvByExp, {0, 299, 300, 600}), ElementsAre(1, 2, 3, 0));
    EXPECT_THAT(each(&AdmiralTables::levelReachedWith, {299, 600, 9'000}), ElementsAre(2, 3, 3));
    EXPECT_THAT(each(&AdmiralTables::getCountByUserLv, {0, 4, 5, 9, 10, 25}), ElementsAre(0, 0, 1, 1, 2, 3));
    EXPECT_THAT(each(&AdmiralTables::getLvByCount, {0, 2, 4}), ElementsAre(5, 10, 20));
    // The counts add up along rows numbered from 0, so 1 gives 5 + 10 = 15. Below the first row
    // the answer is 5, past the last one the full 35.
    EXPECT_THAT(each(&AdmiralTables::getMaxCountByNextLevel, {-1, 1, 7}), ElementsAre(5, 15, 35));
    EXPECT_THAT(each(&AdmiralTables::checkIsMaxLv, {1, 2}), ElementsAre(0, 1));
    EXPECT_EQ(tables.getAddByLevel(2), 6);

    // The first argument is the points already bought, the second those wanted: after two, the
    // next two cost 30 + 40.
    EXPECT_EQ(tables.getSoulCostByAdd(2, 2), 70);
    EXPECT_EQ(tables.getSoulCostByAdd(4, 0), 0);
    EXPECT_EQ(tables.getSoulCostByAdd(3, 2), std::nullopt) << "the fifth point has no price";

    // Level 3 begins at 300, so 450 is 150 into the 300 it needs. The share is capped at 1 when
    // the experience exceeds the level.
    EXPECT_THAT(tables.progressOf(3, 450), FieldsAre(150, 300));
    EXPECT_EQ(tables.progressOf(2, 900).share(), 1);
    EXPECT_EQ(tables.progressOf(9, 900).share(), 0) << "a level without a row needs nothing";

    // The other tables are missing.
    EXPECT_EQ(tables.general(1), nullptr);
    EXPECT_EQ(tables.getVisitDataByIndex(0), nullptr);
    EXPECT_EQ(tables.getGeneralLevelNeed(3), 1);
    EXPECT_EQ(tables.getSkillNumByQuality(3), 1);
}

TEST(GeneralRules, FileNamesThatLeaveTheirFolderAreRefused) {
    const AdmiralTables tables = tablesOf({{"AdmiralBaseData", "id\turl\r\n1\t../../config.xml\r\n2\tface.jpg\r\n"},
                                           {"SkillInfoData", "id\tskillIcon\r\n1\t/etc/passwd\r\n"}});
    EXPECT_EQ(tables.general(1)->portrait(), "");
    EXPECT_EQ(tables.general(2)->portrait(), "general/generalHeadIcons/face.jpg");
    EXPECT_EQ(tables.getSkillDataById(1)->skillIcon, "");
}

TEST(GeneralRules, ScoreSoulAndTransfer) {
    const AdmiralTables tables = tablesOf({{"SkillInfoData", "id\tscore\r\n7\tx,25,60\r\n"}});
    const AdmiralRow row{.atk = 50,
                         .crt = 10,
                         .res = 40,
                         .hp = 60,
                         .toArmy = 100,
                         .toTank = 100,
                         .toAir = 80,
                         .toBuild = 120,
                         .skillId = 7,
                         .soul = 100,
                         .transPer = 15};
    auto record = make<wire::AdmiralData>("finalAtk: 100 finalHP: 1 skill { skillID: 7 level: 2 } skill { skillID: 8 } "
                                          "trainSkill { count: 2 } useSoulCnt: 50");
    const ByAbility books{1, 2, 3, 4};
    // The abilities sum to 160, and the four percentages to 400, hence the factor 4. A general
    // without a record scores his skill at level 1, which is 25. With a record the final values
    // count, and the books' 10 points are added once he is posted, making 111 of 101.
    EXPECT_EQ(scoreOf(tables, row, nullptr, books), 160 * 4 + 25);
    EXPECT_EQ(scoreOf(tables, row, &record, books), 101 * 4 + 60);
    record.set_usetype(1);
    EXPECT_EQ(scoreOf(tables, row, &record, books), 111 * 4 + 60);

    // Two trainings count as two more generals, and the soul spent on him comes back: 100 * 3 +
    // 50.
    EXPECT_EQ(soulOfBanishing(row, &record), 350);
    EXPECT_EQ(soulOfBanishing(row, nullptr), 100);
    // 15 percent of 999 is 149.85, and the fraction is dropped.
    EXPECT_EQ(experiencePassedOn(row, 999), 149);
}

TEST(GeneralRules, ChanceOfABook) {
    const struct {
        double rate, price;
        int worth, group;
        double chance;
    } cases[] = {{5000, 200, 100, 2, 2500}, {5000, 200, 400, 2, 5500}, {8000, 200, 400, 1, 9900},
                 {0, 200, 400, 2, 1},       {5000, 0, 100, 2, 5500},   {5000, 0, 0, 2, 1}};
    // The book's worth against the price scales the rate: 100 of 200 halves 5000, while a surplus
    // counts for 1.1 at most and gives 5500. A book of the skill's own group, as in the third
    // case, gets the extra percentage. The result stays between 1 and 9900, and a price of 0 must
    // not upset the division.
    for (const auto& each : cases) {
        SkillInfoData skill{.group = 1, .soulCost = {each.price}, .successRate = {each.rate}};
        EXPECT_DOUBLE_EQ(chanceWithBook({.soulCount = each.worth, .group = each.group, .extraPercent = 5000}, skill, 1),
                         each.chance);
    }
}

TEST(GeneralRules, FactorsWeighBothSides) {
    const auto factorsOf = [](const GeneralsBalance& balance, Side side, double total) {
        std::vector<long> points;
        for (const BattleAbility ability : AdmiralTypes::abilities)
            points.push_back(std::lround(balance.factor(ability, side) * total));
        return points;
    };
    GeneralsBalance balance;
    EXPECT_THAT(factorsOf(balance, Side::Defender, 1), ElementsAre(0, 0, 0, 0));
    // At 50 percent the attackers bring 250 points, the defenders 260. Their sum, 510, is what
    // turns the factors back into whole points below; the entry at 0 percent adds nothing to it.
    balance.add(Side::Attacker, {200, 40, 100, 160}, 50);
    balance.add(Side::Defender, {60, 10, 90, 100}, 100);
    balance.add(Side::Defender, {999, 999, 999, 999}, 0);
    EXPECT_THAT(factorsOf(balance, Side::Attacker, 510), ElementsAre(40, 10, 0, 20));
    EXPECT_THAT(factorsOf(balance, Side::Defender, 510), ElementsAre(50, 0, 58, 40));
}

TEST(GeneralRules, AllThatTheTablesNameExists) {
    platform::watchWarnings([](const std::string& warning) { ADD_FAILURE() << warning; });
    const AdmiralTables& tables = server::admiralTables();
    const auto expectPicture = [](const std::string& path) {
        EXPECT_TRUE(platform::Folders::readInstalled("assets/" + path)) << path;
    };
    const auto expectItem = [&](int id) {
        // A failed ASSERT leaves just this lambda, so the missing item's picture is not looked up
        // but the remaining rows are still checked.
        const Item* item = server::table<Item>().find(&Item::id, id);
        ASSERT_TRUE(item) << id;
        expectPicture(item->picture());
    };
    for (const AdmiralRow& general : tables.generals()) {
        expectPicture(general.portrait());
        expectItem(41'000 + general.id);
        EXPECT_EQ(tables.getSkillBookDataById(general.item)->skillID, general.skillId);
    }
    for (const SkillBookInfoData& book : tables.books()) {
        const SkillInfoData& skill = *tables.getSkillDataById(book.skillID);
        expectItem(book.id);
        expectPicture("bagimg/" + std::to_string(skill.id) + ".png");
        expectPicture("general/skillIcons/" + skill.skillIcon);
        expectPicture("general/skillUnitIcons/" + std::to_string(skill.effId) +
                      (skill.effType == 2 ? "d.png" : ".png"));
        // Asking at the highest level also catches a list of amounts that ends too early.
        EXPECT_GT(skill.amountAt(skill.maxLevel), 0);
    }
    for (int scene = 0; scene < AdmiralTypes::sceneCount; ++scene)
        expectItem(tables.getVisitDataByIndex(scene)->item);
    for (const ExperienceItem& item : experienceItems)
        expectItem(item.id);
}

} // namespace
