/*
 * Downloads named entries in parallel and reports progress, arrivals, failures and completion as
 * events. `start` and `reload` both go through `fetch`, whose callbacks lead to `onProgress` and
 * `onResult`. Each entry is the owner of its own request, which ties the callbacks to the entry's
 * lifetime.
 */
#include "platform/network/BulkLoader.h"

#include <algorithm>

namespace platform {

void BulkLoader::add(const std::string& name, std::string url, Http::Caches caches) {
    // `emplace` would leave an existing entry untouched, so the old one has to go first.
    _entries.erase(name);
    _entries.emplace(name, Entry{.url = std::move(url), .caches = caches});
}

void BulkLoader::start() {
    for (auto& [name, entry] : _entries)
        if (entry.state == State::Missing)
            fetch(name, entry);
}

void BulkLoader::reload(const std::string& name) {
    if (const auto found = _entries.find(name); found != _entries.end())
        fetch(name, found->second);
}

void BulkLoader::clear() {
    _entries.clear();
}

const std::string* BulkLoader::content(const std::string& name) const {
    const auto found = _entries.find(name);
    // A reload hides the old content until the new has arrived, and a failed one leaves it hidden.
    return found != _entries.end() && found->second.state == State::Loaded ? &found->second.content : nullptr;
}

bool BulkLoader::isComplete() const {
    const auto isLoaded = [](const auto& each) { return each.second.state == State::Loaded; };
    // `all_of` is true for an empty range, hence the separate check.
    return !_entries.empty() && std::ranges::all_of(_entries, isLoaded);
}

void BulkLoader::fetch(const std::string& name, Entry& entry) {
    entry.endLifetime(); // calls off an earlier fetch
    entry.state = State::Loading;
    entry.progress = {};
    Http::send({.url = entry.url,
                .caches = entry.caches,
                .timeout = Duration::zero(),
                .onProgress = [this, &entry](Http::Progress bytes) { onProgress(entry, bytes); }},
               &entry, [this, name](const Http::Result& result) { onResult(name, result); });
}

void BulkLoader::onProgress(Entry& entry, Http::Progress bytes) {
    entry.progress = bytes;
    Http::Progress sum;
    // Entries without progress yet add 0, so the total can grow while loading.
    for (const auto& [name, each] : _entries) {
        sum.loaded += each.progress.loaded;
        sum.total += each.progress.total;
    }
    dispatchEvent(progress, ValueEvent(sum));
}

void BulkLoader::onResult(const std::string& name, const Http::Result& result) {
    Entry& entry = _entries.at(name);
    if (!result.isOk()) {
        entry.state = State::Missing;
        entry.progress = {};
        dispatchEvent(entryFailed, ValueEvent(name));
        return;
    }
    entry.state = State::Loaded;
    entry.content = result.body;

    // A listener may destroy the loader or clear its entries, so `entry` is not touched after this
    // event and the loader is checked before use.
    const Weak<BulkLoader> loader = this;
    dispatchEvent(entryLoaded, ValueEvent(name));
    if (loader && isComplete())
        dispatchEvent(complete);
}

} // namespace platform
