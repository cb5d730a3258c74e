/*
 * Keeps named byte strings in one SQLite table, each beside a digest of its name and bytes.
 * Opening a file takes SQLite's lock, then checks the pages, then the digests; a copy goes through
 * the same checks. Writing is one transaction, and its failure comes back as false instead of as a
 * thrown `Records::Error`. For a file that fails the checks, salvage reads an image of it in
 * memory and gathers the rows whose digests still fit.
 */
#include "server/records/Records.h"

#include "platform/foundation/Crypto.h"
#include "platform/foundation/Log.h"
#include "platform/storage/Files.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <unistd.h>

namespace server {
namespace {

using Kind = Records::Error::Kind;

// The kind decides what the caller does: `openOrMend` mends only on `Damaged`. `SQLITE_ERROR`
// counts as that, as when the table lacks a column. This must come right after the failing call,
// since the next one on the connection may replace the code.
[[noreturn]] void throwError(sqlite3* database) {
    const int code = sqlite3_errcode(database);
    const bool isDamaged = code == SQLITE_CORRUPT || code == SQLITE_NOTADB || code == SQLITE_ERROR;
    throw Records::Error(code == SQLITE_BUSY ? Kind::InUse
                         : isDamaged         ? Kind::Damaged
                                             : Kind::Inaccessible,
                         sqlite3_errmsg(database));
}

void run(sqlite3* database, const char* sql) {
    if (sqlite3_exec(database, sql, nullptr, nullptr, nullptr) != SQLITE_OK)
        throwError(database);
}

class Statement {
public:
    Statement(sqlite3* database, const char* sql) : _database(database) {
        if (sqlite3_prepare_v2(database, sql, -1, &_statement, nullptr) != SQLITE_OK)
            throwError(database);
    }
    Statement(const Statement&) = delete;
    ~Statement() { sqlite3_finalize(_statement); }

    // These fill the question marks in their order. The values must outlive the statement.

    Statement& number(std::int64_t value) {
        sqlite3_bind_int64(_statement, ++_filled, value);
        return *this;
    }
    Statement& text(const std::string& value) {
        sqlite3_bind_text64(_statement, ++_filled, value.data(), value.size(), SQLITE_STATIC, SQLITE_UTF8);
        return *this;
    }
    Statement& bytes(const std::string& value) {
        sqlite3_bind_blob64(_statement, ++_filled, value.data(), value.size(), SQLITE_STATIC);
        return *this;
    }

    /// False after the last row.
    bool next() {
        const int result = sqlite3_step(_statement);
        if (result != SQLITE_ROW && result != SQLITE_DONE)
            throwError(_database);
        return result == SQLITE_ROW;
    }

    std::int64_t numberIn(int column) const { return sqlite3_column_int64(_statement, column); }
    std::string column(int number) const {
        // Null for an empty value, with a length of 0: the result is then an empty string.
        const auto* bytes = static_cast<const char*>(sqlite3_column_blob(_statement, number));
        return {bytes, bytes + sqlite3_column_bytes(_statement, number)};
    }

private:
    sqlite3* _database;
    sqlite3_stmt* _statement = nullptr;
    int _filled = 0;
};

/// SQLite sees whether its pages fit together, but not whether a record still has the bytes that were written.
std::string digestOf(const std::string& name, const std::string& bytes) {
    // The line break keeps name and bytes apart: without it "a" with "bc" and "ab" with "c" would
    // have the same digest.
    return platform::sha256(name + '\n' + bytes);
}

void expectSoundPages(sqlite3* database) {
    Statement check(database, "PRAGMA integrity_check(1)");
    if (check.next(); check.column(0) != "ok")
        throw Records::Error(Kind::Damaged, check.column(0));
}

bool isSound(const Statement& row) {
    return digestOf(row.column(0), row.column(1)) == row.column(2);
}

void expectSoundRecords(sqlite3* database) {
    Statement rows(database, "SELECT name, bytes, digest FROM records");
    while (rows.next()) {
        if (!isSound(rows))
            throw Records::Error(Kind::Damaged, "the record " + rows.column(0) + " is damaged");
    }
}

/// Begins behind the given row. False if it meets a page that cannot be read; `row` is then the last before that.
bool addSoundRows(sqlite3* database, std::int64_t& row, Records::Salvage& found) {
    try {
        Statement rows(database, "SELECT name, bytes, digest, rowid FROM records WHERE rowid > ?");
        rows.number(row);
        while (rows.next()) {
            row = std::max(row, rows.numberIn(3));
            if (isSound(rows))
                found.rows[rows.column(0)] = rows.column(1);
            else
                found.isWhole = false;
        }
        return true;
    } catch (const Records::Error&) {
        return false;
    }
}

/// A file's first page has only the outline of the database, which is the same in all: that of an empty one will do.
std::string withFreshOutline(std::string file) {
    constexpr std::size_t page = 4096, pageCount = 28;
    file.replace(0, page, Records::fileOf({}), 0, page);
    // The page count taken over from the empty database would make SQLite regard the later pages
    // as missing.
    return file.replace(pageCount, 4, 4, '\0'); // SQLite counts them itself then
}

void store(sqlite3* database, const std::string& name, const std::string& bytes) {
    const std::string digest = digestOf(name, bytes);
    // A record that has not changed is left alone. One that has changed keeps its rowid, on which
    // the bound in `salvage` relies.
    Statement(database, "INSERT INTO records VALUES (?, ?, ?) ON CONFLICT (name) DO UPDATE "
                        "SET bytes = excluded.bytes, digest = excluded.digest WHERE digest != excluded.digest")
        .text(name)
        .bytes(bytes)
        .text(digest)
        .next();
}

} // namespace

void Records::Closer::operator()(sqlite3* database) const {
    sqlite3_close(database);
}

/// SQLite's journal is needed only while a transaction is written. A write-ahead log would be quicker, but after a
/// crash it alone may hold what was confirmed, and a damaged one is ignored without a word.
Records::Records(const std::filesystem::path& file) {
    // If this fails, `open` reports it, because it does not create a missing file.
    close(::open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600)); // SQLite would let others read it
    open(file);
    // In exclusive locking mode the commit does not give the lock back, so the file is held from
    // here on. If another process has it, this fails with `InUse`.
    run(_database.get(), "BEGIN EXCLUSIVE; COMMIT");
    expectSound();
    run(_database.get(), "PRAGMA journal_mode = PERSIST; PRAGMA synchronous = FULL");
}

void Records::open(const std::string& file) {
    sqlite3* opened = nullptr;
    const int result = sqlite3_open_v2(file.c_str(), &opened, SQLITE_OPEN_READWRITE, nullptr);
    // SQLite usually hands out a connection even when opening fails. Taken over before the check,
    // it is closed in that case too, but only after its error has been read.
    _database.reset(opened);
    if (result != SQLITE_OK)
        throwError(opened);
    run(opened, "PRAGMA locking_mode = EXCLUSIVE");
}

void Records::expectSound() const {
    expectSoundPages(_database.get());
    // In a new file the table is missing, and asking for its rows would pass for damage.
    if (hasBegun())
        expectSoundRecords(_database.get());
}

bool Records::hasBegun() const {
    return Statement(_database.get(), "SELECT 1 FROM sqlite_master WHERE name = 'records'").next();
}

// One value fills both places of `?1`. The comparison is exact: `%` and `_` have no special
// meaning, as they would with LIKE.
Records::Rows Records::all(const std::string& start) const {
    Statement found(_database.get(), "SELECT name, bytes FROM records WHERE substr(name, 1, length(?1)) = ?1");
    found.text(start);
    Rows rows;
    while (found.next())
        rows[found.column(0)] = found.column(1);
    return rows;
}

std::optional<std::string> Records::find(const std::string& name) const {
    Statement found(_database.get(), "SELECT bytes FROM records WHERE name = ?");
    return found.text(name).next() ? std::optional(found.column(0)) : std::nullopt;
}

bool Records::write(const Rows& rows) {
    try {
        // The table is made within the transaction, so a first write that fails leaves `hasBegun`
        // false.
        run(_database.get(), "BEGIN IMMEDIATE;"
                             "CREATE TABLE IF NOT EXISTS records (name TEXT PRIMARY KEY, bytes BLOB, digest TEXT)");
        for (const auto& [name, bytes] : rows)
            store(_database.get(), name, bytes);
        run(_database.get(), "COMMIT");
        return true;
    } catch (const Error& error) {
        platform::warn(std::string("server: cannot write the records: ") + error.what());
        // Not through `run`: SQLite may have rolled back already, and the error from that would
        // escape from this handler.
        sqlite3_exec(_database.get(), "ROLLBACK", nullptr, nullptr, nullptr);
        return false;
    }
}

std::string Records::copy() const {
    // Throws before there are any bytes, so `copyDaily` leaves the older copy in place.
    expectSound();
    return bytes();
}

Records::Salvage Records::salvage(const std::filesystem::path& file) {
    constexpr std::int64_t leastOfARow = 64; ///< its digest
    std::string bytes = withFreshOutline(platform::Files::read(file).value_or(""));
    Records damaged;
    damaged.open(":memory:");
    // SQLite works on `bytes` itself and does not free it. So `bytes` is declared before `damaged`
    // and destroyed after it.
    sqlite3_deserialize(damaged._database.get(), "main", reinterpret_cast<unsigned char*>(bytes.data()),
                        std::ssize(bytes), std::ssize(bytes), SQLITE_DESERIALIZE_READONLY);
    Salvage found;
    // Rows are never deleted here, so rowids run from 1 without gaps and cannot exceed the number
    // of rows that fit: 640 for 40960 bytes.
    const std::int64_t mostRows = std::ssize(bytes) / leastOfARow;
    // After a page that cannot be read, the search starts again one rowid further on. If 5 was the
    // last row read, 6 is passed over and the rows above 6 are tried, until a pass reaches the
    // end.
    for (std::int64_t row = 0; row <= mostRows && !addSoundRows(damaged._database.get(), row, found); ++row)
        found.isWhole = false;
    return found;
}

std::string Records::fileOf(const Rows& rows) {
    Records fresh;
    fresh.open(":memory:");
    fresh.write(rows);
    return fresh.bytes();
}

std::string Records::bytes() const {
    sqlite3_int64 size = 0;
    // SQLite allocates this copy itself, so `sqlite3_free` must release it.
    const std::unique_ptr<unsigned char, decltype(&sqlite3_free)> bytes(
        sqlite3_serialize(_database.get(), "main", &size, 0), sqlite3_free);
    if (!bytes)
        throwError(_database.get());
    return {reinterpret_cast<const char*>(bytes.get()), static_cast<std::size_t>(size)};
}

} // namespace server
