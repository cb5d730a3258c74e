#include "server/records/OpenRecords.h"

#include "platform/storage/Files.h"
#include "server/records/OldRecords.h"

using namespace platform;

namespace server {
namespace {

namespace fs = std::filesystem;
using Kind = Records::Error::Kind;

/// A copy from before the first player would serve nobody.
bool holdsPlayers(const Records& records) {
    return records.hasBegun() && !records.all("players/").empty();
}

bool canServe(const fs::path& copy) {
    try {
        return Files::hasContent(copy) && holdsPlayers(Records(copy));
    } catch (const Records::Error&) {
        return false;
    }
}

void copyDaily(const Records& records, const fs::path& copy) {
    if (!holdsPlayers(records))
        return;
    std::error_code noCopyYet;
    const auto written = fs::last_write_time(copy, noCopyYet);
    if (noCopyYet || fs::file_time_type::clock::now() - written > std::chrono::hours(24))
        Files::write(copy, records.copy());
}

/// What SQLite keeps beside the file goes along: it would spoil the next one.
void putAside(const fs::path& file) {
    fs::path aside;
    for (int number = 1; aside.empty() || fs::exists(aside); ++number)
        aside = file.string() + ".damaged" + std::to_string(number);
    for (const char* part : {"-journal", "-wal", ""}) {
        if (fs::exists(file.string() + part))
            fs::rename(file.string() + part, aside.string() + part);
    }
}

} // namespace

Records openRecords(const fs::path& folder) {
    const fs::path file = folder / "records.db", copy = folder / "records.copy.db";
    const auto unavailable = [&](const std::string& why, const std::string& textKey) {
        return RecordsUnavailable(file.string() + ": " + why, textKey, file);
    };
    try {
        fs::create_directories(folder);
        if (!Files::hasContent(file) && Files::hasContent(copy))
            throw Records::Error(Kind::Damaged, "it is gone");
        Records records(file);
        if (records.hasBegun())
            copyDaily(records, copy);
        else if (!records.write(readOldRecords(folder)))
            throw Records::Error(Kind::Inaccessible, "it cannot be written");
        return records;
    } catch (const fs::filesystem_error& error) {
        throw unavailable(error.what(), "start_no_storage");
    } catch (const Records::Error& error) {
        if (error.kind == Kind::InUse)
            throw unavailable("the game is already running", "start_already_running");
        if (error.kind == Kind::Inaccessible)
            throw unavailable(error.what(), "start_no_storage");
        if (!canServe(copy))
            throw RecordsUnavailable(file.string() + ": " + error.what(), "start_records_damaged", folder);
        putAside(file);
        if (!Files::write(file, Files::read(copy).value()))
            throw unavailable("the copy cannot take its place", "start_no_storage");
        throw unavailable(std::string(error.what()) + "; at the next start the copy serves", "start_copy_serves");
    }
}

} // namespace server
