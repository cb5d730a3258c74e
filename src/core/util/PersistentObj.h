#pragma once

#include "platform/storage/StoredRecord.h"

#include <string>
#include <vector>

/// A named store of values that outlive the run. Every change is written at once.
/// A value that counts as false (0, false, the empty text) is not read back in a later run.
class PersistentObj {
public:
    explicit PersistentObj(const std::string& name);

    void setVaule(const std::string& key, platform::Json value);
    /// Several at once, which are written once.
    void setAll(const platform::Json& values);
    void deleteKey(const std::string& key);
    void clear();

    /// Null if there is none.
    platform::Json getValueByKey(const std::string& key) const { return _values.value(key, platform::Json()); }
    /// Oldest first.
    std::vector<std::string> getKeyArray() const;

private:
    platform::StoredRecord& _entry; ///< holds each value as its JSON text
    platform::Json _values = platform::Json::object();
};
