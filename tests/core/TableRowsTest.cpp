/*
 * Reads tab-separated text into typed rows and checks both the values and the complaints. The
 * sample row type lists its columns by name, and the table matches these with the bracketed names
 * in the header line, whatever their order. An empty or absent cell leaves the member's default
 * alone, and an unreadable one is reported on the error stream.
 */
#include "core/rules/Table.h"
#include "harness/Matchers.h"

namespace {

struct DishRow {
    enum class Course { Soup = 1, Roast };

    int id = 0;
    std::string name;
    // A default other than 0 makes an empty cell distinguishable from a zero.
    std::int64_t price = 7;
    Course course = Course::Soup;
    std::vector<int> portions;
    platform::Json extras;

    static constexpr std::string_view table = "Dishes";
    static Columns<DishRow> columns() {
        return {{"id", &DishRow::id},         {"name", &DishRow::name},         {"price", &DishRow::price},
                {"course", &DishRow::course}, {"portions", &DishRow::portions}, {"extras", &DishRow::extras}};
    }
};

const std::string dishesHead = "What the mess serves\r\nNo(id)\tPrice(price)\tName(name)\tCourse(course)\t"
                               "Portions(portions)\tExtras(extras)\r\n";

std::string complaintsAbout(const std::string& text) {
    // The complaints are written while the table is being built, so the capture must start before
    // that.
    testing::internal::CaptureStderr();
    const Table<DishRow> dishes(text);
    return testing::internal::GetCapturedStderr();
}

TEST(TableRows, AreFilledByTheNamesOfTheirColumns) {
    // The list loses its first element, and doubled quotes in a quoted cell become single ones. In
    // the second row the empty price stays 7 and the name keeps its leading zero.
    const std::string text = dishesHead + "4\t5000000000\t1,5 rations\t2\tx,2,3\t\"{\"\"salt\"\":1}\"\r\n9\t\t0815\r\n";
    const Table<DishRow> dishes(text);

    using enum DishRow::Course;
    EXPECT_THAT(dishes.rows(), ElementsAre(FieldsAre(4, "1,5 rations", 5'000'000'000, Roast, ElementsAre(2, 3),
                                                     Eq(platform::Json{{"salt", 1}})),
                                           FieldsAre(9, "0815", 7, Soup, IsEmpty(), Eq(platform::Json()))));
    EXPECT_EQ(dishes.find(&DishRow::id, 9), &dishes.rows()[1]);
    EXPECT_EQ(dishes.find(&DishRow::name, "caviar"), nullptr);
    EXPECT_EQ(complaintsAbout(text), "");
}

TEST(TableRows, TakeNumbersInEveryNotation) {
    // Fractions are cut off, so 1.9 becomes course 1. In the list x is dropped as the first
    // element and the unreadable word counts as 0.
    const Table<DishRow> dishes(dishesHead + "7.0\t0x10\t\t1.9\tx,1.9,many,3\r\n");
    using enum DishRow::Course;
    EXPECT_THAT(dishes.rows(), ElementsAre(FieldsAre(7, "", 16, Soup, ElementsAre(1, 0, 3), Eq(platform::Json()))));
}

TEST(TableRows, ReadAFlagAsANumberThatIsNotNought) {
    // The number is not cut to an integer first, or -0.5 would be false.
    for (const auto& [cell, expected] : {std::pair{"1.0", true}, {" 1", true}, {"0x0", false}, {"-0.5", true}}) {
        bool flag = !expected;
        EXPECT_TRUE(readCell(cell, flag)) << cell;
        EXPECT_EQ(flag, expected) << cell;
    }
    bool kept = true;
    // An unreadable cell returns false and leaves the old value.
    EXPECT_FALSE(readCell("no", kept));
    EXPECT_TRUE(kept);
}

TEST(TableRows, AFaultIsReportedWithTableRowAndColumn) {
    // Rows are counted from 1 after the header. The causes are a comma in a number, an id too
    // large for an int, a word in a list, broken JSON and a missing column.
    const std::pair<std::string, std::string> cases[] = {
        {dishesHead + "1\r\n2\t1,5\r\n", R"("Dishes", row 2, column "price")"},
        {dishesHead + "3000000000\r\n", R"("Dishes", row 1, column "id")"},
        {dishesHead + "1\t1\tStew\t1\tx,2,many\r\n", R"("Dishes", row 1, column "portions")"},
        {dishesHead + "1\t1\tStew\t1\t\t{salt\r\n", R"("Dishes", row 1, column "extras")"},
        {"Dishes\r\nNo(id)\r\n1\r\n", R"("Dishes" has no column "name")"},
    };
    for (const auto& [text, complaint] : cases)
        EXPECT_THAT(complaintsAbout(text), HasSubstr(complaint));
}

} // namespace
