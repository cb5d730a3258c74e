#include "platform/storage/StoredRecord.h"

#include "platform/foundation/Log.h"
#include "platform/network/Url.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"

#include <map>

namespace platform {

namespace fs = std::filesystem;

StoredRecord& StoredRecord::named(std::string_view name) {
    static std::map<fs::path, std::unique_ptr<StoredRecord>> records;
    const fs::path file = Folders::storage() / "records" / (Url::encode(name) + ".json");
    auto& record = records[file];
    if (!record)
        record.reset(new StoredRecord(file));
    return *record;
}

StoredRecord::StoredRecord(fs::path file) : _file(std::move(file)) {
    const auto text = Files::read(_file);
    if (!text)
        return;
    if (Json stored = Json::parse(*text, nullptr, false); stored.is_object()) {
        _values = std::move(stored);
        _written = *text;
        return;
    }
    const fs::path aside = fs::path(_file).replace_extension(".damaged");
    warn("a stored record is damaged and was put aside as " + aside.string());
    std::error_code ignored;
    fs::rename(_file, aside, ignored);
}

bool StoredRecord::set(const std::string& key, Json value) {
    _values[key] = std::move(value);
    return write();
}

bool StoredRecord::setAll(const Json& values) {
    _values.update(values);
    return write();
}

bool StoredRecord::remove(const std::string& key) {
    _values.erase(key);
    return write();
}

bool StoredRecord::clear() {
    _values.clear();
    return write();
}

/// Waiting for the disk can take half a frame, so it is not done for nothing.
bool StoredRecord::write() {
    std::string text = _values.dump(2, ' ', false, Json::error_handler_t::replace);
    if (text != _written && !Files::write(_file, text))
        return false;
    _written = std::move(text);
    return true;
}

} // namespace platform
