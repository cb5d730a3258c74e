/*
 * Checks what is left on the disk, or in memory, when storing goes wrong: names that lead outside,
 * crashes in mid-write, damaged files, folders that cannot be written, archives cut short and a
 * missing password service. Records are asked for by name and loaded from files under the storage
 * folder. Where a file cannot be written, the value must still be readable for the rest of the
 * run.
 */
#include "platform/storage/Credentials.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "platform/storage/StoredRecord.h"
#include "platform/storage/Zip.h"
#include "platform/time/Clock.h"

#include <csignal>
#include <gmock/gmock.h>
#include <sys/resource.h>

using namespace platform;
using testing::ElementsAre;

namespace {

TEST(Storage, RefusesNamesThatLeadElsewhere) {
    for (const char* name : {"", "/etc/passwd", "../x", "a/../../x", "a//b", "a/", ".", "c:x", "a\\b", "a\nb"})
        EXPECT_FALSE(Folders::writeStored(name, "x")) << name;
    // The length is given because a plain literal would end at the zero byte.
    EXPECT_FALSE(Files::isPlainName(std::string("a\0b", 3)));
    EXPECT_TRUE(std::filesystem::is_empty(Folders::storage()));

    // Dots inside a name are fine; it is a whole part of ".." that is refused.
    EXPECT_TRUE(Folders::writeStored("Gun Turret/top..1~=.png", "x"));
    EXPECT_EQ(Folders::readStored("Gun Turret/top..1~=.png"), "x");
    EXPECT_EQ(Folders::readStored("Gun Turret"), std::nullopt);
    EXPECT_EQ(Folders::readStored("Gun Turret/../Gun Turret/top..1~=.png"), std::nullopt);
}

TEST(Storage, ARecordSurvivesACrashInTheMiddleOfAWrite) {
    const auto earlierRun = [] {
        StoredRecord& record = StoredRecord::named("../login");
        record.setAll({{"id", "42"}, {"gone", 1}, {"seen", {1, 2}}});
        record.remove("gone");
        // The limit comes after two changes that fit in 4096 bytes. The next write of 10,000
        // characters crosses it, and the signal handler kills the process in the middle.
        const rlimit fourKilobytes{4096, 4096};
        setrlimit(RLIMIT_FSIZE, &fourKilobytes);
        std::signal(SIGXFSZ, [](int) { std::raise(SIGKILL); });
        record.set("id", std::string(10'000, 'x'));
        Files::finishWriting();
    };
    // The run happens in a child process, so the record below is read back from what the child
    // left on the disk.
    EXPECT_EXIT(earlierRun(), testing::KilledBySignal(SIGKILL), "");
    EXPECT_EQ(StoredRecord::named("../login").values(), Json({{"id", "42"}, {"seen", {1, 2}}}));
}

TEST(Storage, AFileThatOutgrowsTheUsersLimitFailsAndLeavesNothing) {
    const std::filesystem::path file = Folders::storage() / "records/large";
    EXPECT_TRUE(Files::write(file, "old"));
    rlimit limit{};
    getrlimit(RLIMIT_FSIZE, &limit);
    // Lowering the soft limit is enough. By default a write beyond it raises SIGXFSZ, which ends a
    // process, but here a plain false is expected.
    limit.rlim_cur = 4096;
    setrlimit(RLIMIT_FSIZE, &limit);
    EXPECT_FALSE(Files::write(file, std::string(10'000, 'x')));
    EXPECT_EQ(Files::read(file), "old");
    // One entry in the folder means that no draft of the failed write remains.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(file.parent_path()), {}), 1);
}

TEST(Storage, DraftsOfAnEarlierCrashGoAndThoseOfNowStay) {
    const std::filesystem::path folder = Folders::storage() / "records";
    for (const char* name : {".draft-abc123", ".draft-def456", "settings.json"})
        Files::write(folder / name, "x");
    // Two hours of age alone condemn nothing: the settings are as old as the first draft and stay,
    // as does the fresh draft.
    for (const char* name : {".draft-abc123", "settings.json"})
        last_write_time(folder / name, std::filesystem::file_time_type::clock::now() - 2h);
    Files::removeOldDrafts(Folders::storage());
    EXPECT_FALSE(exists(folder / ".draft-abc123"));
    EXPECT_TRUE(exists(folder / ".draft-def456") && exists(folder / "settings.json"));
}

TEST(Storage, ADamagedRecordIsNeverWrittenOverAndAnUnwritableOneLivesInMemory) {
    const std::string damaged = R"({"id": "4)";
    Folders::writeStored("records/torn.json", damaged);
    Folders::writeStored("records/torn.json.damaged", "an earlier one");
    StoredRecord& torn = StoredRecord::named("torn");
    // Loading leaves the damaged file where it is. The first change moves it aside, to the name
    // ending in 2 because the plain one is taken.
    EXPECT_TRUE(torn.isLost() && torn.values().empty());
    EXPECT_EQ(Folders::readStored("records/torn.json"), damaged);

    torn.set("id", "5");
    EXPECT_TRUE(torn.isKept());
    EXPECT_FALSE(torn.isLost());
    EXPECT_EQ(Folders::readStored("records/torn.json.damaged"), "an earlier one");
    EXPECT_EQ(Folders::readStored("records/torn.json.damaged2"), damaged);

    Folders::writeStored("records/gone.json", damaged);
    StoredRecord& gone = StoredRecord::named("gone");
    // The record was loaded while the damaged file was there, so the change below finds nothing to
    // move aside and must still be saved.
    remove(Folders::storage() / "records/gone.json");
    gone.set("id", "5");
    EXPECT_TRUE(gone.isKept()) << "somebody has taken the damaged one away";

    // /dev/null is no folder, so nothing can be created below it.
    Folders::setStorage("/dev/null/nowhere");
    StoredRecord::named("settings").set("volume", 7);
    EXPECT_FALSE(StoredRecord::named("settings").isKept());
    EXPECT_EQ(StoredRecord::named("settings").get("volume"), 7);
}

TEST(Storage, ARecordThatHasNoPlaceOnTheDiskLivesInMemory) {
    StoredRecord& record = StoredRecord::named(std::string(300, 'x')); // too long for any file
    record.set("volume", 7);
    EXPECT_FALSE(record.isKept());
    EXPECT_EQ(record.get("volume"), 7);
}

TEST(Zip, UnpacksUpToItsLimitAndNothingThatIsDamaged) {
    const std::vector<Zip::Entry> entries{{"z.dat", std::string(100'000, 'z')}, {"empty", ""}, {"a.dat", "坦克"}};
    const std::string archive = Zip::pack(entries);
    EXPECT_LT(archive.size(), 1000);
    // The limit counts unpacked bytes: 100,000 and 0 and 6, as each of the two characters takes
    // three bytes in UTF-8. One byte less is refused. The entries also keep their order, unsorted.
    EXPECT_TRUE(Zip::unpack(archive, 100'006) == entries);
    EXPECT_FALSE(Zip::unpack(archive, 100'005));

    std::string flipped = archive;
    // The short text lies uncompressed in the archive, so it can be found there and one bit of it
    // changed.
    flipped[archive.find("坦克")] ^= 1;
    for (const std::string& damaged : {flipped, archive.substr(0, archive.size() / 2), {"no archive"}, {}})
        EXPECT_FALSE(Zip::unpack(damaged));
}

TEST(Credentials, WithoutAServiceAPasswordLastsForTheRun) {
    // The address leads nowhere and must be set before the service is first used.
    setenv("DBUS_SESSION_BUS_ADDRESS", "unix:path=/dev/null/nowhere", 1);
    Credentials::useSecretService("test");
    Credentials::store("anna", "secret");
    Credentials::store("bert", "secret");
    Credentials::forget("bert");

    std::vector<std::optional<std::string>> answers;
    for (const char* account : {"anna", "bert", "stranger"})
        Credentials::lookUp(account, Owner::none(), [&](const auto& password) { answers.push_back(password); });
    // Answers come by the clock, even for passwords held in memory, so a caller never gets one
    // inside lookUp.
    EXPECT_TRUE(answers.empty());
    Clock::advance(1min);
    // A forgotten account and an unknown one give the same empty answer.
    EXPECT_THAT(answers, ElementsAre("secret", std::nullopt, std::nullopt));
}

} // namespace
