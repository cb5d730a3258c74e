#include "server/records/OpenRecords.h"

#include "platform/foundation/Log.h"
#include "platform/storage/Files.h"
#include "server/accounts/Accounts.h"
#include "server/players/Players.h"
#include "server/records/OldRecords.h"

#include <cstring>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

using namespace platform;

namespace server {
namespace {

namespace fs = std::filesystem;
using Kind = Records::Error::Kind;

/// SQLite's own lock is on a file that may be damaged, and stays with that when a mended one takes its place.
std::shared_ptr<void> lockOn(const fs::path& file) {
    const int lock = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    std::shared_ptr<void> held(nullptr, [lock](void*) { close(lock); });
    if (lock < 0 || flock(lock, LOCK_EX | LOCK_NB) != 0)
        throw Records::Error(errno == EWOULDBLOCK ? Kind::InUse : Kind::Inaccessible, std::strerror(errno));
    return held;
}

fs::path copyIn(const fs::path& folder) {
    return folder / "records.copy.db";
}

auto asSystemTime(fs::file_time_type moment) {
    return std::chrono::floor<std::chrono::seconds>(fs::file_time_type::clock::to_sys(moment));
}

auto dayOf(fs::file_time_type moment) {
    return std::chrono::floor<std::chrono::days>(asSystemTime(moment));
}

bool holdPlayers(const Records::Rows& rows) {
    const auto first = rows.lower_bound("players/");
    return first != rows.end() && first->first.starts_with("players/");
}

/// By the machine's calendar.
std::string timeOfCopy(const fs::path& copy) {
    const std::time_t written = std::chrono::system_clock::to_time_t(asSystemTime(fs::last_write_time(copy)));
    std::tm calendar{};
    localtime_r(&written, &calendar);
    char text[32];
    return {text, std::strftime(text, sizeof text, "%Y-%m-%d, %H:%M", &calendar)};
}

/// Accounts and guilds still lead to whoever is lost.
void letBeginAnewWhoIsLost(Records::Rows& rows) {
    Records::Rows newcomers;
    for (const auto& [name, record] : rows) {
        const std::optional<Account> account = name.starts_with("accounts/") ? readAccount(record) : std::nullopt;
        for (const auto& [realm, id] : account.value_or(Account()).players) {
            if (!rows.contains(Players::recordName(id)))
                newcomers[Players::recordName(id)] = Players::newcomer(id).SerializePartialAsString();
        }
    }
    rows.merge(newcomers);
}

/// What SQLite keeps beside the file goes along: it would spoil the next one. The file itself stays until another
/// takes its place, so that nothing is lost if the program ends in between.
void keepAside(const fs::path& file) {
    fs::path aside;
    for (int number = 1; aside.empty() || fs::exists(aside); ++number)
        aside = file.string() + ".damaged" + std::to_string(number);
    fs::copy_file(file, aside);
    for (const char* part : {"-journal", "-wal"}) {
        if (fs::exists(file.string() + part))
            fs::rename(file.string() + part, aside.string() + part);
    }
}

/// Says of when the copy is that serves, for as long as the player has not heard of it.
fs::path noteIn(const fs::path& folder) {
    return folder / "records.note";
}

/// All sound records of a damaged database stay as they are. Only the others come from the copy, and a note says so.
Records mend(const fs::path& folder, const fs::path& file, const std::string& damage) {
    const fs::path copy = copyIn(folder);
    Records::Salvage salvage = Records::salvage(file);
    Records::Rows older = Records::salvage(copy).rows;
    const bool hasCopy = holdPlayers(older);
    const std::size_t soundRows = salvage.rows.size();
    salvage.rows.merge(older);
    letBeginAnewWhoIsLost(salvage.rows);
    // Damage to the table's own tree can hide rows without a sign.
    const bool isWhole = salvage.isWhole && salvage.rows.size() == soundRows;
    if (!isWhole && !hasCopy)
        throw RecordsUnavailable(file.string() + ": " + damage, "start_records_damaged", folder);

    keepAside(file);
    const bool isNoted = isWhole || Files::write(noteIn(folder), timeOfCopy(copy));
    if (!isNoted || !Files::write(file, Records::fileOf(salvage.rows)))
        throw RecordsUnavailable(file.string() + ": the mended records cannot be written", "start_no_storage", file);
    warn(file.string() + ": " + damage + (isWhole ? "; no record was lost" : "; the copy serves for what was lost"));
    return Records(file);
}

Records openSound(const fs::path& folder, const fs::path& file) {
    Records records(file);
    if (!records.hasBegun() && Files::hasContent(copyIn(folder)))
        throw Records::Error(Kind::Damaged, "it is empty");
    if (!records.hasBegun() && !records.write(readOldRecords(folder)))
        throw Records::Error(Kind::Inaccessible, "it cannot be written");
    copyDaily(records, folder);
    return records;
}

Records openOrMend(const fs::path& folder, const fs::path& file) {
    try {
        return openSound(folder, file);
    } catch (const Records::Error& error) {
        if (error.kind != Kind::Damaged)
            throw;
        return mend(folder, file, error.what());
    }
}

} // namespace

void copyDaily(const Records& records, const fs::path& folder) {
    const fs::path copy = copyIn(folder);
    std::error_code noCopyYet;
    const auto written = fs::last_write_time(copy, noCopyYet);
    const bool isOfToday = !noCopyYet && dayOf(written) == dayOf(fs::file_time_type::clock::now());
    // A copy from before the first player would serve nobody.
    if (isOfToday || !records.hasBegun() || !holdPlayers(records.all("players/")))
        return;
    try {
        Files::write(copy, records.copy());
    } catch (const Records::Error& error) {
        warn(std::string("server: the records are not copied: ") + error.what());
    }
}

Records openRecords(const fs::path& folder) {
    const fs::path file = folder / "records.db";
    const auto unavailable = [&](const std::string& why, const std::string& textKey) {
        return RecordsUnavailable(file.string() + ": " + why, textKey, file);
    };
    try {
        fs::create_directories(folder);
        auto lock = lockOn(folder / "records.lock");
        Records records = openOrMend(folder, file);
        if (const auto timeOfCopy = Files::read(noteIn(folder)))
            throw RecordsUnavailable(file.string() + ": the player has yet to hear that the copy of " + *timeOfCopy +
                                         " serves for what was lost",
                                     "start_copy_serves", *timeOfCopy, noteIn(folder));
        records.hold(std::move(lock));
        return records;
    } catch (const fs::filesystem_error& error) {
        throw unavailable(error.what(), "start_no_storage");
    } catch (const Records::Error& error) {
        if (error.kind == Kind::InUse)
            throw unavailable("the game is already running", "start_already_running");
        throw unavailable(error.what(), "start_no_storage");
    }
}

} // namespace server
