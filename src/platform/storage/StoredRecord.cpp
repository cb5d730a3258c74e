/*
 * Keeps a JSON object in memory and mirrors it to a file and a copy. Construction reads both and
 * prefers the file; a change goes through `write`, which skips equal text, moves damaged files
 * away and then queues both writes. `_damaged` links the two steps: `readSound` fills it and
 * `putDamagedAside` empties it.
 */
#include "platform/storage/StoredRecord.h"

#include "platform/foundation/Log.h"
#include "platform/network/Url.h"
#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"

#include <map>

namespace platform {
namespace {

namespace fs = std::filesystem;

/// Also if one may not even look.
bool isThere(const fs::path& file) {
    std::error_code error;
    return fs::exists(file, error) || error;
}

// Tries "a.json.damaged", then "a.json.damaged2", "a.json.damaged3" and so on, so that earlier
// damaged files stay.
fs::path freeNameBeside(const fs::path& file) {
    const std::string name = file.string() + ".damaged";
    fs::path free = name;
    std::error_code locked; // then no name will do
    for (int number = 2; fs::exists(free, locked); ++number)
        free = name + std::to_string(number);
    return free;
}

} // namespace

StoredRecord& StoredRecord::named(std::string_view name) {
    static std::map<fs::path, std::unique_ptr<StoredRecord>> records;
    // The whole path is the key, so after a change of storage folder the same name leads to
    // another record.
    const fs::path file = Folders::storage() / "records" / (Url::encode(name) + ".json");
    auto& record = records[file];
    if (!record)
        record.reset(new StoredRecord(file));
    return *record;
}

StoredRecord::StoredRecord(fs::path file) : _file(std::move(file)), _copy(fs::path(_file).replace_extension(".copy")) {
    // Both are read even if the first is sound, so that damage to either is noted.
    const auto text = readSound(_file), copy = readSound(_copy);
    _isLost = !text && !copy && !_damaged.empty();
    if (!text && !copy)
        return;
    _values = Json::parse(text ? *text : *copy);
    // If they differ or one is missing, a crash may have come between the two writes; writing
    // again makes them equal.
    if (text == copy)
        _written = *text;
    else
        write();
}

void StoredRecord::set(const std::string& key, Json value) {
    _values[key] = std::move(value);
    write();
}

void StoredRecord::setAll(const Json& values) {
    _values.update(values);
    write();
}

void StoredRecord::remove(const std::string& key) {
    _values.erase(key);
    write();
}

void StoredRecord::clear() {
    _values.clear();
    write();
}

bool StoredRecord::isKept() const {
    return _writing.valid() ? _writing.get() : !_written.empty();
}

std::optional<std::string> StoredRecord::readSound(const fs::path& file) {
    auto text = Files::read(file);
    // Cut-off text and JSON that is not an object both count as damaged.
    if (text && Json::parse(*text, nullptr, false).is_object())
        return text;
    if (isThere(file)) {
        warn("a stored record cannot be read: " + file.string());
        _damaged.push_back(file);
    }
    return std::nullopt;
}

void StoredRecord::write() {
    std::string text = _values.dump(2, ' ', false, Json::error_handler_t::replace);
    if (text == _written)
        return;
    // Cleared first: if the damaged files cannot be moved, `isKept` answers false and the next
    // change tries again.
    _written.clear();
    _writing = {};
    if (!putDamagedAside())
        return;
    _isLost = false;
    // The file goes before the copy, so that a crash between them leaves one of the two whole.
    _writing = Files::writeBeside(_file, text);
    Files::writeBeside(_copy, text);
    _written = std::move(text);
}

/// They may still be put right by hand, unless somebody has taken them away since.
bool StoredRecord::putDamagedAside() {
    for (; !_damaged.empty(); _damaged.pop_back()) {
        std::error_code error;
        fs::rename(_damaged.back(), freeNameBeside(_damaged.back()), error);
        if (error && isThere(_damaged.back()))
            return false;
    }
    return true;
}

} // namespace platform
