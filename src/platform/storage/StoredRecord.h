#pragma once

#include "platform/foundation/Json.h"

#include <filesystem>
#include <string>

namespace platform {

/// Keys and values that outlive the run, and a crash at any moment.
///
///     StoredRecord::named("settings").set("volume", 7);
///
/// Every change is written at once. If that fails, the answer is false and the change holds for this run only.
class StoredRecord {
public:
    /// The one record of this name in the storage folder; empty if it was never written. Any text will do as a name.
    static StoredRecord& named(std::string_view name);

    StoredRecord(const StoredRecord&) = delete;
    StoredRecord& operator=(const StoredRecord&) = delete;

    /// Null if the key is missing.
    Json get(const std::string& key) const { return _values.value(key, Json()); }
    const Json& values() const { return _values; }

    bool set(const std::string& key, Json value);
    /// Sets several keys, so that a crash keeps all of them or none.
    bool setAll(const Json& values);
    bool remove(const std::string& key);
    bool clear();

private:
    explicit StoredRecord(std::filesystem::path file);
    bool write();

    std::filesystem::path _file;
    Json _values = Json::object();
    std::string _written; ///< what the file is known to hold
};

} // namespace platform
