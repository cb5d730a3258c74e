/*
 * Keeps values in memory as JSON and mirrors each change to a stored record, where every value is
 * a JSON text of its own. The constructor fills the memory from the record, reads are served from
 * memory alone, and `setVaule` goes through `setAll`, so both write the same way.
 */
#include "core/util/PersistentObj.h"

#include "core/rules/Values.h"

using namespace platform;

PersistentObj::PersistentObj(const std::string& name) : _entry(StoredRecord::named("PersistentObj." + name)) {
    for (const auto& [key, text] : _entry.values().items()) {
        if (!text.is_string())
            continue;
        // A text that does not parse yields a discarded value instead of an exception, so one
        // damaged entry is skipped and the others still load.
        Json value = Json::parse(text.get<std::string>(), nullptr, /*allow_exceptions=*/false);
        if (!value.is_discarded() && countsAsTrue(value))
            _values[key] = std::move(value);
    }
}

void PersistentObj::setVaule(const std::string& key, Json value) {
    setAll({{key, std::move(value)}});
}

void PersistentObj::setAll(const Json& values) {
    Json texts = Json::object();
    // Bytes that are not valid UTF-8 are replaced in the stored text, where `dump` would otherwise
    // throw. A text is stored with its quotes, which lets the constructor tell "5" from 5.
    for (const auto& [key, value] : values.items())
        texts[key] = value.dump(-1, ' ', false, Json::error_handler_t::replace);
    _entry.setAll(texts);
    _values.update(values);
}

void PersistentObj::deleteKey(const std::string& key) {
    if (_values.erase(key))
        _entry.remove(key);
}

void PersistentObj::clear() {
    _values.clear();
    _entry.clear();
}

std::vector<std::string> PersistentObj::getKeyArray() const {
    std::vector<std::string> keys;
    for (const auto& entry : _values.items())
        keys.push_back(entry.key());
    return keys;
}
