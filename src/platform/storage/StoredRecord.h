#pragma once

#include "platform/foundation/Json.h"

#include <filesystem>
#include <future>
#include <string>
#include <vector>

namespace platform {

/// Keys and values that outlive the run, a crash at any moment, and the loss of their file, which has a copy beside it.
///
///     StoredRecord::named("settings").set("volume", 7);
///
/// Every change is written at once, but nobody waits for the disk. If it fails, the change holds for this run only.
class StoredRecord {
public:
    /// The one record of this name in the storage folder; empty if it was never written. Any text will do as a name.
    static StoredRecord& named(std::string_view name);

    StoredRecord(const StoredRecord&) = delete;
    StoredRecord& operator=(const StoredRecord&) = delete;

    /// Something is stored, but neither the file nor its copy can be read, so the record is empty. Both lie untouched
    /// until it is written again, and are put aside then.
    bool isLost() const { return _isLost; }
    const std::filesystem::path& file() const { return _file; }

    /// Null if the key is missing.
    Json get(const std::string& key) const { return _values.value(key, Json()); }
    const Json& values() const { return _values; }

    void set(const std::string& key, Json value);
    /// Sets several keys, so that a crash keeps all of them or none.
    void setAll(const Json& values);
    void remove(const std::string& key);
    void clear();
    /// Whether the last change has reached the disk. Waits until that is known.
    bool isKept() const;

private:
    explicit StoredRecord(std::filesystem::path file);
    std::optional<std::string> readSound(const std::filesystem::path& file);
    void write();
    bool putDamagedAside();

    std::filesystem::path _file, _copy;
    std::vector<std::filesystem::path> _damaged; ///< of these two, what is there and cannot be read
    bool _isLost = false;
    Json _values = Json::object();
    std::string _written; ///< what both hold, or soon will
    std::shared_future<bool> _writing;
};

} // namespace platform
