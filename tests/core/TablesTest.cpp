/*
 * Follows the game's tables from their source to decoded records. A text comes from a server
 * download, held in a single shared data manager, or else from the copy embedded in the program;
 * the asset manager chooses between them by name. The document reader then turns tab-separated
 * text into records and decodes each cell according to its column, using the number rules tested
 * first, while XML tables are parsed into documents. Downloads stay in the shared manager, so some
 * tests reset it before sending more.
 */
#include "core/rules/DocumentReader.h"
#include "core/rules/EmbeddedTables.h"
#include "core/rules/Values.h"
#include "core/tables/AssetManager.h"
#include "core/tables/DataManager.h"
#include "core/tables/XMLParser.h"
#include "platform/foundation/Log.h"
#include "platform/foundation/Strings.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "platform/storage/Zip.h"
#include "session.pb.h"

#include <gmock/gmock.h>

using namespace platform;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Optional;

namespace {

TEST(Values, TheNumberRule) {
    const std::pair<std::string_view, double> numbers[] = {{"", 0},   {" \t", 0},   {" 12 ", 12},     {"+.5", 0.5},
                                                           {"5.", 5}, {"0x10", 16}, {"-1.5E3", -1500}};
    for (const auto& [text, number] : numbers)
        EXPECT_EQ(toNumber(text), number) << text;
    // Unreadable text gives NaN, not 0, which is what empty or blank text gives. Several of these,
    // such as inf and 0x1p3, would be accepted by the standard strtod.
    for (const std::string_view text :
         {"1,2", "1 2", "inf", "nan", "--1", "+-1", "-", "0x", "0x-5", "0x 5", "0x1p3", "1e", "12a"})
        EXPECT_TRUE(std::isnan(toNumber(text))) << text;
}

TEST(Values, TheIntegerRule) {
    // The fraction is cut off and the rest wraps at 32 bits: 4294967301.5 becomes 4294967301, and
    // less 4294967296 that is 5. NaN gives 0.
    const std::pair<double, int> cases[] = {
        {-1.9, -1}, {2147483648.0, INT32_MIN}, {4294967301.5, 5}, {NAN, 0}, {1e300, 0}};
    for (const auto& [number, integer] : cases)
        EXPECT_EQ(toInt32(number), integer);
}

TEST(Values, WhatIsReceivedStaysWithinWhatCanBeReckonedWith) {
    // Amounts are held between plus and minus this bound, which leaves room to add hundreds of
    // them in 64 bits. Counts are held between 0 and ten million.
    constexpr std::int64_t most = 10'000'000'000'000'000;
    for (const auto& [received, sound] :
         {std::pair<std::int64_t, std::int64_t>{-7, -7}, {INT64_MAX, most}, {INT64_MIN, -most}})
        EXPECT_EQ(soundAmount(received), sound);
    for (const auto& [received, sound] : {std::pair<std::int64_t, int>{-7, 0}, {12, 12}, {INT64_MAX, 10'000'000}})
        EXPECT_EQ(soundCount(received), sound);
}

TEST(DocumentReader, KnowsOnlyCrLfAndDropsTheFirstLine) {
    using Row = DocumentReader::Row;
    // The title goes and the empty line is skipped, but a line with just a tab is a row of two
    // empty cells. A lone line feed stays inside its cell.
    EXPECT_THAT(DocumentReader::processData("title\r\n\r\na\tb\r\n\t\r\n1\n2\r\n"),
                ElementsAre(Row{"a", "b"}, Row{"", ""}, Row{"1\n2"}));
    for (const std::string_view text : {"", "title\nid\n1\n", "title\r\nid\r\n"}) {
        EXPECT_THAT(DocumentReader::getDataObject(text), IsEmpty());
        EXPECT_THAT(DocumentReader::getDataObjectNew(text), IsEmpty());
    }
}

TEST(DocumentReader, FindsTheFieldInAHeaderCell) {
    // Both kinds of bracket must occur, or the whole cell is the field. Otherwise it runs from the
    // first opening bracket to the next bracket of either kind or to the end.
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"Level(lv)", "lv"}, {"lv", "lv"}, {"a(b(c)d)", "b"}, {"a(b", "a(b"}, {"a)b(c", "c"}};
    for (const auto& [cell, field] : cases)
        EXPECT_EQ(DocumentReader::getElementSplit(cell), field);
}

TEST(DocumentReader, ReadsRecordsByKey) {
    // The later row with key 5 replaces the earlier one entirely, so its empty cell gives 0 and
    // not the old text. The cell beyond the header is dropped. Key 06 stays text while the id
    // becomes 6, and its absent last cell leaves no field.
    const auto records = DocumentReader::getDataObject("title\r\nId(id)\tA(a)\tB(b)\r\n"
                                                       "5\told\told\r\n"
                                                       "5\t\t0x10\tbeyond\r\n"
                                                       "06\t1,2\r\n");
    EXPECT_EQ(records.size(), 2);
    EXPECT_EQ(records.at("5").dump(), R"({"id":5,"a":0,"b":16})");
    EXPECT_EQ(records.at("06").dump(), R"({"id":6,"a":"1,2"})");
}

TEST(DocumentReader, DecodesCellsByTheirColumn) {
    // The column decides the form: name stays text, hp cuts list elements to integers, and produce
    // keeps fractions. These lists lose their first element, whereas quantity puts 0 in its place,
    // so 7 alone gives [0]. In stats, numbers are cut to integers and missing values filled with
    // 0.
    const struct {
        std::string field, cell, record;
    } cases[] = {
        {"name", "12", R"({"name":"12"})"},
        {"hp", "", "{}"},
        {"hp", "\"x,1.9,bad\"", R"({"hp":[1,0]})"},
        {"produce", "x,1.5,2", R"({"produce":[1.5,2]})"},
        {"quantity", "x,5,10", R"({"quantity":[0,5,10]})"},
        {"quantity", "7", R"({"quantity":[0]})"},
        {"costs", R"("[{""r1"":50,""re"":[[14,1,2]]}]")", R"({"costs":[{"r1":50,"re":[[14,1,2]]}]})"},
        {"costs", R"("{""r1"":0.5}")", R"({"costs":{"r1":0.5}})"},
        {"costs", "{broken", "{}"},
        {"stats", R"("[{""rate"":2.9,""range"":""30""}]")",
         R"({"stats":[{"rate":2,"range":30,"damage":0,"splash":0}]})"},
        {"stats", R"("{""a"":{}}")", R"({"stats":{"a":{"damage":0,"rate":0,"splash":0}}})"},
    };
    for (const auto& [field, cell, record] : cases) {
        // The closing tab keeps the line from being empty, which matters for the case with an
        // empty cell: an empty line would be skipped and there would be no record to look at.
        const auto records = DocumentReader::getDataObjectNew("title\r\n(" + field + ")\r\n" + cell + "\t");
        EXPECT_EQ(records.at(0).dump(), record);
    }
}

TEST(DocumentReader, ScalesListCells) {
    using enum DocumentReader::Elements;
    EXPECT_THAT(DocumentReader::getStrSplitToArr("0,250,500", Reals, 0.001), Optional(ElementsAre(0.25, 0.5)));
    // Each element is cut to an integer before scaling: 1.9 becomes 1 and then 2. Scaling first
    // would give 3.8 and so 3.
    EXPECT_THAT(DocumentReader::getStrSplitToArr("0,1.9,3", Integers, 2), Optional(ElementsAre(2, 6)));
    EXPECT_EQ(DocumentReader::getStrSplitToArr("", Reals), std::nullopt);
}

TEST(EmbeddedTables, HoldEveryFileOfTheFolderInItsForm) {
    using Table = EmbeddedTables::Table;
    using enum EmbeddedTables::Form;
    // This number must be changed along with the set of enciphered tables.
    EXPECT_EQ(std::ranges::count(EmbeddedTables::all(), Enciphered, &Table::form), 59);
    for (const auto& file : std::filesystem::directory_iterator(Folders::application() / "assets/tables")) {
        const std::string name = file.path().stem(), text = Files::read(file.path()).value();
        if (name == "README")
            continue;
        const auto table = std::ranges::find(EmbeddedTables::all(), name, &Table::name);
        ASSERT_NE(table, EmbeddedTables::all().end()) << name;
        // Reading must return exactly the text in the folder, except for tables that come only
        // from the server. The next check looks at the raw copy, which may end with that text only
        // in the plain form.
        EXPECT_EQ(EmbeddedTables::read(name) == text, table->form != OnlyFromServer) << name;
        EXPECT_EQ(table->copy.value_or("").ends_with(text), table->form == Plain) << name;
    }
}

TEST(EmbeddedTables, ADamagedCopyCountsAsMissing) {
    // Made with OpenSSL.
    std::string copy = "0046ff867ecac3cb83a8e2d77ec636e1"
                       "\xc5\xa5\x73\x98\xbe\x32";
    EXPECT_EQ(EmbeddedTables::decipher(copy), "Tavelk");
    // Cut here, the copy lacks the last of the 32 digits in front as well as the text behind them.
    EXPECT_EQ(EmbeddedTables::decipher(copy.substr(0, 31)), std::nullopt);
    // A single changed bit must yield nothing, not a word with a wrong letter.
    copy.back() ^= 1;
    EXPECT_EQ(EmbeddedTables::decipher(copy), std::nullopt);
}

// Hands over an answer as if the server had sent it. With flag 1 the contents are zip archives;
// with 0 and 2 the tests send them as they are.
void download(int flag, const std::vector<Zip::Entry>& files) {
    wire::RseDownLoadFileNew answer;
    answer.set_flag(flag);
    for (const auto& [name, content] : files) {
        wire::DownLoadFileStu& file = *answer.add_context();
        file.set_filename(name);
        file.set_filecontext(content);
    }
    DataManager::getInstance().setData(answer);
}

TEST(AssetManager, TheServersFileWins) {
    EXPECT_EQ(AssetManager::getDat("jewelBuff"), std::nullopt);
    EXPECT_EQ(AssetManager::getXml("freshtarget").value().select_nodes("/config/day_target/target").size(), 42);

    // Names are cut at the first dot and compared with regard to case. Two tables are sent under
    // another name than the one they are asked for: AdmiralData for AdmiralBaseData and
    // fresh_target for freshtarget.
    download(0, {{"jewelBuff.txt.bak", "gems"}, {"AdmiralData.txt", "generals"}, {"fresh_target.xml", "<sent/>"}});
    EXPECT_EQ(AssetManager::getDat("jewelBuff"), "gems");
    EXPECT_EQ(AssetManager::getDat("JewelBuff"), std::nullopt);
    EXPECT_EQ(AssetManager::getDat("AdmiralBaseData"), "generals");
    EXPECT_TRUE(AssetManager::getXml("freshtarget").value().child("sent"));
}

TEST(AssetManager, NoTableIsMissingInSilence) {
    std::vector<std::string> warnings;
    watchWarnings([&](const std::string& text) { warnings.push_back(text); });
    // A table must either be read without a warning or cause exactly one that names it. The list
    // is cleared on each call so that earlier warnings do not count.
    const auto isReadOrReported = [&](std::string_view name) {
        warnings.clear();
        const bool isRead = AssetManager::getDat(name).has_value();
        return isRead ? warnings.empty() : warnings.size() == 1 && contains(warnings[0], name);
    };
    for (const EmbeddedTables::Table& table : EmbeddedTables::all())
        EXPECT_PRED1(isReadOrReported, table.name);
    EXPECT_PRED1(isReadOrReported, "vipdata");

    download(0, {{"defenceArmy.xml", "<unclosed>"}});
    EXPECT_FALSE(AssetManager::getEncXml("defenceArmy"));
    EXPECT_THAT(warnings.back(), testing::HasSubstr("defenceArmy"));
}

TEST(AssetManager, EachDownloadKeepsItsOwnPacking) {
    download(2, {{"first", "plain"}});
    // The first content received under a name stays, so later is ignored. For second, the
    // archive's first entry is taken, not the first by alphabet.
    download(1, {{"first", Zip::pack({{"a", "later"}})}, {"second", Zip::pack({{"b", "one"}, {"a", "two"}})}});
    // An empty download with another flag must not change how the files already received are
    // unpacked.
    download(0, {});
    EXPECT_EQ(AssetManager::getDat("first"), "plain");
    EXPECT_EQ(AssetManager::getDat("second"), "one");
}

TEST(AssetManager, FallsBackFromWhatCannotBeUsed) {
    // Three downloads that cannot be used: no archive at all, an archive with an empty entry, and
    // one that unpacks to a byte more than the limit. In each case the embedded table must answer.
    for (const std::string& content : {std::string("no archive"), Zip::pack({{"a", ""}}),
                                       Zip::pack({{"bomb", std::string(Zip::usualLimit + 1, ' ')}})}) {
        // Without the reset the first content would stay and the other two would never be tried.
        DataManager::getInstance() = {};
        download(1, {{"DefenceConfig.xml", content}});
        EXPECT_EQ(AssetManager::getEncXml("DefenceConfig").value().select_nodes("/*/data/*[@name]").size(), 5);
    }
}

TEST(AssetManager, ADamagedArchiveNeverGivesAnotherText) {
    const std::string text = "id\tname\r\n1\tRifleman\r\n2\tRifleman, veteran\r\n";
    const std::string archive = Zip::pack({{"table.txt", text}});
    // Flips all the bits of one byte at a time and also cuts the archive off at the same place, so
    // that damage to the headers is covered as well as damage to the contents.
    for (std::size_t place = 0; place < archive.size(); ++place) {
        std::string damaged = archive;
        damaged[place] ^= 0xff;
        DataManager::getInstance() = {};
        download(1, {{"flipped", damaged}, {"cut", archive.substr(0, place)}});
        for (const char* name : {"flipped", "cut"})
            EXPECT_EQ(DataManager::getInstance().getData(name).value_or(text), text) << name << " at " << place;
    }
}

TEST(DocumentReader, LeavesOutACellThatIsNestedWithoutEnd) {
    // A parser that calls itself for each bracket could run out of stack at this depth. The cell
    // is left out and the rest of the row survives; this reader keeps the id as text.
    const std::string cell = std::string(200'000, '[') + std::string(200'000, ']');
    EXPECT_EQ(DocumentReader::getDataObjectNew("title\r\nid\tcosts\r\n7\t" + cell).at(0), Json({{"id", "7"}}));
}

TEST(AssetManager, GivesNoDocumentForBrokenXml) {
    // The search by id passes over the element called other and takes the first matching node, the
    // one with a key. The search by key does not look at ids, so 2 finds nothing.
    download(0, {{"broken", "<a><b></a>"}, {"waves", "<a><other id='2'/><node id='2' key='k'/><node id='2'/></a>"}});
    EXPECT_FALSE(AssetManager::getEncXml("broken"));
    const auto waves = AssetManager::getEncXml("waves").value();
    EXPECT_TRUE(XMLParser::getXMLById(waves.document_element(), "2").attribute("key"));
    EXPECT_FALSE(XMLParser::getXMLByKey(waves.document_element(), "2"));
}

} // namespace
