// The ways in which a base could be lost.

#include "core/text/Locales.h"
#include "harness/Matchers.h"
#include "launcher/rules/LocalToken.h"
#include "net/Verdict.h"
#include "platform/foundation/Strings.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "platform/storage/TemporaryFolder.h"
#include "server/records/OpenRecords.h"
#include "session.pb.h"
#include "support/WithAnswers.h"
#include "support/WithGame.h"

#include <sys/resource.h>

using namespace platform;
using server::Records;

namespace {

/// A server that was started twice, so that its records have a copy, and its one guest.
class Keeping : public testing::Test {
protected:
    // A start copies the records if there are any and the copy is not recent. So what is kept
    // before a second restart is in the copy too, and what is kept after it is in the database
    // alone.
    void restart() {
        server.reset();
        server.emplace(server::Server::Options{.folder = folder});
    }
    // Logs in and reads the player's id from the fourth field of the answer. The same device leads
    // to the same guest, and a new one creates a guest. The server must be running.
    server::Player& guest(const std::string& device = "device") {
        const Json fields{{"source", "local"}, {"openid", device}, {"token", localToken(device)}, {"serverid", "0"}};
        const auto answer = server->endpoints().answer(*server, {.path = "/login_server.php", .fields = fields});
        return server->change(std::stoll(split(answer.body, ",").at(3)));
    }
    // The second login finds the same player again, and keep() then writes the new name to the
    // database.
    void renameGuest(const std::string& name, const std::string& device = "device") {
        guest(device).set_name(name);
        EXPECT_TRUE(server->keep({&guest(device)}));
    }
    // 25 hours put the copy just past the day after which it is renewed.
    void makeCopyOlder() const { last_write_time(copy, std::filesystem::file_time_type::clock::now() - 25h); }
    /// The text with which a start ends, and which the player reads; empty if nothing is wrong.
    std::string complaint() const {
        try {
            // The records are dropped at once, which leaves the folder free for the restart that
            // follows in many tests.
            server::openRecords(folder);
            return "";
        } catch (const server::RecordsUnavailable& reason) {
            // While the note lies in the folder, later starts go on complaining. Removing it lets
            // the next one go through.
            std::filesystem::remove(reason.note);
            return reason.textKey;
        }
    }

    /// Every page can be read, but the leaves of the table claim to hold no row.
    static std::string withHiddenRows(std::string database) {
        constexpr std::size_t pageSize = 4096;
        constexpr char leafOfATable = 0x0d;
        // Begins with the second page, because the first one opens with the header of the file and
        // has its type byte further in.
        for (std::size_t page = pageSize; page < database.size(); page += pageSize) {
            // In SQLite's format the two bytes at offset 3 of such a page hold its number of
            // cells. With both at zero the rows are still in the file, but no reader gets to them.
            if (database[page] == leafOfATable)
                database[page + 3] = database[page + 4] = 0;
        }
        return database;
    }

    const std::filesystem::path folder = Folders::storage() / "server";
    const std::filesystem::path file = folder / "records.db", copy = folder / "records.copy.db";
    // Optional, so that a test can stop the server, change the files and start it again.
    std::optional<server::Server> server;
};

} // namespace

TEST_F(Keeping, ADamagedDatabaseIsPutAsideAndTheCopyServes) {
    restart();
    renameGuest("Monty of yesterday");
    // This start makes the copy. "Monty of yesterday" is in it, while the name that follows is
    // only in the database.
    restart();
    renameGuest("Monty of today");
    const std::int64_t id = guest().id();
    server.reset();
    const std::string good = Files::read(file).value();
    const std::size_t name = good.find("Monty of today");
    ASSERT_NE(name, good.npos);

    // From crude to subtle: cut off, overwritten as a whole or in the middle third, one letter of
    // a name changed, and rows hidden. SQLite itself has no reason to object to the changed
    // letter, so opening the file without an error does not prove that it is sound.
    const std::string damages[] = {
        good.substr(0, 10),
        good.substr(0, good.size() / 2),
        std::string(good.size(), 'x'),
        std::string(good).replace(good.size() / 3, good.size() / 3, good.size() / 3, 'x'),
        std::string(good).replace(name, 1, "m"),
        withHiddenRows(good),
    };
    for (int number = 1; const std::string& damaged : damages) {
        SCOPED_TRACE(number);
        Files::write(file, damaged);
        EXPECT_EQ(complaint(), "start_copy_serves");
        // The damaged file is kept byte for byte under the next number, so a later one does not
        // replace an earlier one.
        EXPECT_TRUE(Files::read(file.string() + ".damaged" + std::to_string(number++)) == damaged);
        restart();
        // The login must find the same player, with the name that the copy has, and not create a
        // new one.
        EXPECT_THAT(std::pair(guest().id(), guest().name()), Pair(id, "Monty of yesterday"));
        server.reset();
    }
    // SQLite takes an empty file for a new database and creates one that is missing. Either would
    // start the game with no players, although a copy exists.
    Files::write(file, "");
    EXPECT_EQ(complaint(), "start_copy_serves");
    std::filesystem::remove(file);
    EXPECT_EQ(complaint(), "start_copy_serves");

    // With the sound file back the newer name returns, so the copy does not go before a database
    // that is in order.
    Files::write(file, good);
    restart();
    EXPECT_EQ(guest().name(), "Monty of today");
}

TEST_F(Keeping, ADamagedByteCostsTheRecordThatItHits) {
    restart();
    for (const char* device : {"one", "two"})
        renameGuest("yesterday", device);
    // The copy made here knows the first two guests as "yesterday". The third joins later and is
    // not in it.
    restart();
    renameGuest("Monty of today", "one");
    renameGuest("Rommy of today", "two");
    renameGuest("Newcomer of today", "three");
    const std::int64_t newcomer = guest("three").id();
    server.reset();
    const std::string good = Files::read(file).value();
    // Flips the lowest bit of the first letter, so "Rommy" becomes "Sommy". It starts from the
    // good bytes each time, so damages do not add up. A text that is not found makes at() throw.
    const auto damage = [&](std::string_view text) {
        std::string bytes = good;
        bytes.at(good.find(text)) ^= 1;
        Files::write(file, bytes);
    };

    damage("Rommy of today");
    // The note is not removed here, so the second start has to report the same, even though the
    // first may have mended the records.
    for (int start = 0; start < 2; ++start) {
        try {
            server::openRecords(folder);
            FAIL() << "the player has to hear of it";
        } catch (const server::RecordsUnavailable& reason) {
            EXPECT_EQ(reason.textKey, "start_copy_serves");
            EXPECT_THAT(reason.detail, testing::MatchesRegex("20..-..-.., ..:..")) << "the time of the copy";
        }
    }
    EXPECT_EQ(complaint(), "start_copy_serves");
    restart();
    // Only the damaged record comes from the copy. The other two keep today's state, including the
    // guest whom the copy does not know.
    EXPECT_EQ(guest("one").name(), "Monty of today");
    EXPECT_EQ(guest("two").name(), "yesterday");
    EXPECT_EQ(guest("three").name(), "Newcomer of today");
    server.reset();

    damage("Newcomer of today"); // who is in no copy
    EXPECT_EQ(complaint(), "start_copy_serves");
    restart();
    // Without a copy of the record the guest gets a default name again, but the device still leads
    // to the old id. Rommy is whole, since this file was damaged in one place only.
    EXPECT_THAT(std::pair(guest("three").id(), guest("three").name()), Pair(newcomer, "Commander 3"));
    EXPECT_EQ(guest("two").name(), "Rommy of today");
}

TEST_F(Keeping, WithoutASoundCopyADamagedDatabaseIsLeftAlone) {
    restart();
    renameGuest("Monty");
    server.reset();
    const std::string good = Files::read(file).value();
    // An empty copy counts as no copy, just as one that is no database does.
    for (const char* damagedCopy : {"", "no database"}) {
        Files::write(copy, damagedCopy);
        Files::write(file, good.substr(0, good.size() / 2));
        EXPECT_EQ(complaint(), "start_records_damaged");
        // With nothing to take its place, the damaged file stays under its own name and at its
        // length, so it can still be rescued by hand.
        EXPECT_EQ(Files::read(file)->size(), good.size() / 2);
    }
    Files::write(file, good);
    restart();
    EXPECT_EQ(guest().name(), "Monty");
}

/// SQLite passes over what it keeps beside its file without a word, if that is damaged.
TEST_F(Keeping, WhatWasConfirmedIsInTheDatabaseItself) {
    restart();
    renameGuest("Monty");
    // Stands for what a process leaves behind that ends without closing its database: the server
    // is still running while the files are read.
    const TemporaryFolder killed;
    for (const auto& part : std::filesystem::directory_iterator(folder)) {
        // Everything beside the database is filled with rubbish, so a record that was only in a
        // journal would be missing below.
        const std::string bytes = part == file ? Files::read(file).value() : std::string(10'000, 'x');
        Files::write(killed.path() / part.path().filename(), bytes);
    }
    EXPECT_THAT(server::openRecords(killed.path()).find("players/10000000001"), Optional(HasSubstr("Monty")));
}

TEST_F(Keeping, ASoundDatabaseIsCopiedOnceADay) {
    restart();
    renameGuest("Monty");
    EXPECT_FALSE(exists(copy)) << "there was nothing to copy yet";
    restart();
    const std::string first = Files::read(copy).value();
    renameGuest("Erwin");
    restart();
    // The copy is younger than a day and stays as it is, without Erwin.
    EXPECT_TRUE(Files::read(copy) == first);
    makeCopyOlder();
    restart();
    EXPECT_THAT(Files::read(copy).value(), HasSubstr("Erwin"));

    renameGuest("Ike");
    // By its age alone a copy from the future would not be renewed for more than a year.
    last_write_time(copy, std::filesystem::file_time_type::clock::now() + std::chrono::years(1));
    restart();
    EXPECT_THAT(Files::read(copy).value(), HasSubstr("Ike")) << "the clock was wrong once";
    renameGuest("Omar");
    makeCopyOlder();
    // No restart this time: the running server has to notice within the hour that its copy is too
    // old.
    Clock::advance(1h);
    EXPECT_THAT(Files::read(copy).value(), HasSubstr("Omar")) << "the server runs on";
}

TEST_F(Keeping, ANewcomerWhomTheDiskRefusedIsKeptWithTheNextChange) {
    restart();
    // The guest is created while nothing can be stored, and so exists only in memory.
    server->mischief.cannotKeep = true;
    const std::int64_t id = guest().id();
    server->mischief.cannotKeep = false;
    // Names no player, yet it must also write the newcomer whose first attempt failed.
    EXPECT_TRUE(server->keep({}));
    restart();
    EXPECT_EQ(guest().id(), id);
}

TEST_F(Keeping, TheRecordsOfAnEarlierServerAreTakenOverWholeOrNotAtAll) {
    const std::filesystem::path player = folder / "players/10000000007.player", guild = folder / "guilds/14.guild",
                                account = folder / "accounts/a1.account";
    // The three belong together: the account leads from the digest of the device to the player,
    // who is also a member of the guild.
    const std::map<std::filesystem::path, std::string> files{
        {player, "# The record of a player\nid: 10000000007\nname: \"Monty\"\nmedals_of_tomorrow { count: 3 }\n"
                 "metal: 777\n# End of the record\n"},
        {guild, "# The record of a guild\nid: 14\nname: \"Foxes\"\nmembers {\n  id: 10000000007\n}\n"
                "# End of the record\n"},
        {account, R"({"id": "a1", "deviceDigest": ")" + sha256("device") + R"(", "players": [[0, 10000000007]]})"},
    };
    // Makes all three whole again, so that each case has a single fault.
    const auto putAllBack = [&] {
        for (const auto& [file, text] : files)
            Files::write(file, text);
    };
    for (const auto& [file, text] : files) {
        // Nothing, a few bytes, half, and all but the last two characters. The last cut leaves the
        // closing line of a record or the brackets of the account incomplete, which must be enough
        // to refuse it.
        for (const std::size_t length : {std::size_t{0}, std::size_t{10}, text.size() / 2, text.size() - 2}) {
            putAllBack();
            Files::write(file, text.substr(0, length));
            EXPECT_EQ(complaint(), "start_old_record") << file << " " << length;
            // Refusing must not touch the old texts, or a second attempt would find less than the
            // first.
            EXPECT_EQ(Files::read(file), text.substr(0, length));
        }
    }
    putAllBack();
    std::filesystem::remove(player);
    EXPECT_EQ(complaint(), "start_old_record") << "the account leads to it";

    putAllBack();
    restart();
    EXPECT_THAT(std::tuple(guest().id(), guest().name(), guest().metal()), FieldsAre(10000000007, "Monty", 777));
    EXPECT_EQ(server->guilds().guildOf(guest().id())->name(), "Foxes");
    // New ids continue after the highest one that was taken over, so no old player is overwritten.
    EXPECT_EQ(server->players().create("Erwin").id(), 10000000008);
    for (const auto& [file, text] : files) {
        EXPECT_EQ(Files::read(file), text);
    }
    // 778 goes to the database only. The copy dates from the takeover and still has 777, which is
    // what returns once the database is emptied.
    guest().set_metal(778);
    EXPECT_TRUE(server->keep({&guest()}));
    server.reset();
    Files::write(this->file, "");
    EXPECT_EQ(complaint(), "start_copy_serves") << "there is a copy at once, and no way back to the texts";
    restart();
    EXPECT_EQ(guest().metal(), 777);
}

TEST_F(Keeping, WhoeverCannotHaveTheRecordsAloneDoesNotStart) {
    // A file lies where the folder should be, and further down a folder where the database should
    // be. Neither can be opened, and neither counts as damage.
    Files::write(folder, "in the way");
    EXPECT_EQ(complaint(), "start_no_storage");
    std::filesystem::remove(folder);
    std::filesystem::create_directories(file);
    EXPECT_EQ(complaint(), "start_no_storage");
    std::filesystem::remove(file);

    restart();
    EXPECT_EQ(complaint(), "start_already_running");
    const std::string good = Files::read(file).value();
    // The running server still holds this file. Were it put aside and replaced, the server would
    // go on writing to the old one.
    Files::write(file, "damaged");
    EXPECT_EQ(complaint(), "start_already_running") << "mending it would part the two";
    Files::write(file, good);
    server.reset();
    EXPECT_EQ(complaint(), "");
}

TEST_F(Keeping, WhatTheDiskHasNoRoomForChangesNothing) {
    Records records = server::openRecords(folder);
    EXPECT_TRUE(records.write({{"players/1", "old"}, {"players/2", "old"}}));
    // Limits how large a file this process may write, so that a write fails as it would on a full
    // disk.
    rlimit limit{};
    getrlimit(RLIMIT_FSIZE, &limit);
    limit.rlim_cur = 100'000;
    setrlimit(RLIMIT_FSIZE, &limit);
    // The second value exceeds the limit of 100,000 bytes. The first and third would fit, but a
    // batch is kept whole or not at all.
    EXPECT_FALSE(records.write({{"players/1", "new"}, {"players/2", std::string(200'000, 'x')}, {"players/3", "new"}}));
    EXPECT_THAT(records.all("players/"), ElementsAre(Pair("players/1", "old"), Pair("players/2", "old")));
    // The failed batch must not leave the records locked or in the middle of a transaction.
    EXPECT_TRUE(records.write({{"players/1", "new"}}));
    EXPECT_EQ(records.find("players/1"), "new");
}

TEST_F(WithGame, ThePlayerIsToldAtOnceIfTheAccountCannotBeKept) {
    // Set before the first login, so that it is the new account itself that cannot be stored.
    server.mischief.cannotKeep = true;
    launch();
    enterAsGuest();
    enterServer();
    player.waitFor("alertWindow.info");
    EXPECT_EQ(player.textOf("alertWindow.info"), Locales::Get("rceAuthor_record_not_kept"));
}

TEST_F(WithAnswers, WhatCannotBeKeptIsNeitherDoneNorConfirmed) {
    const auto answers = listenFor<wire::RseBuildingModify>();
    const auto verdicts = listenFor<wire::RseAuthState>();
    server.mischief.cannotKeep = true;
    Transport::Send(make<wire::RceBuildingModify>("type: 5 id: 1"));
    wait();
    EXPECT_THAT(*answers, IsEmpty());
    ASSERT_THAT(*verdicts, SizeIs(1));
    EXPECT_EQ(Verdict{verdicts->front().type()}, Verdict::RecordNotKept);
    // The upgrade has to be undone in memory as well. Otherwise the player would have paid for
    // something that is gone after the next start.
    EXPECT_EQ(player.oil(), 2000);
    EXPECT_EQ(building(1).work_left(), 0);
}
