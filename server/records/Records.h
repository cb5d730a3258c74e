#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>

struct sqlite3;

namespace server {

/// What the server keeps of players, guilds and accounts: an SQLite database of named records.
///
///     records.write({{"players/10000000001", bytes}, {"guilds/14", more}}); // both or neither
class Records {
public:
    using Rows = std::map<std::string, std::string>;

    struct Error : std::runtime_error {
        enum class Kind { InUse, Damaged, Inaccessible };
        Error(Kind kind, const std::string& what) : runtime_error(what), kind(kind) {}
        Kind kind;
    };

    /// Nobody else can open the file as long as this object has it. Throws an `Error` if somebody else does, and if not
    /// all of it can be read. Makes the file if it is missing.
    explicit Records(const std::filesystem::path& file);

    /// Goes on with this object.
    void hold(std::shared_ptr<void> lock) { _lock = std::move(lock); }

    /// False until the first `write`, even if that brings nothing.
    bool hasBegun() const;
    /// Those whose names begin so.
    Rows all(const std::string& start) const;
    std::optional<std::string> find(const std::string& name) const;

    /// All of them are on the disk when this returns. With false, and a warning, none is.
    bool write(const Rows& rows);

    /// The bytes of a file that holds the same. Throws an `Error` if it has been damaged meanwhile.
    std::string copy() const;

    struct Salvage {
        Rows rows;
        bool isWhole = true; ///< no record is among the damage
    };
    /// What is sound in a file that cannot be opened any more.
    static Salvage salvage(const std::filesystem::path& file);
    /// The bytes of a file that holds these.
    static std::string fileOf(const Rows& rows);

private:
    struct Closer {
        void operator()(sqlite3* database) const;
    };

    Records() = default;
    void open(const std::string& file);
    void expectSound() const;
    std::string bytes() const;

    std::shared_ptr<void> _lock;
    std::unique_ptr<sqlite3, Closer> _database;
};

} // namespace server
