#pragma once

#include "platform/network/Http.h"

#include <map>

namespace platform {

/// Fetches a set of files side by side and keeps each under the name of its entry.
/// It has no time-out: who wants one watches `progress` and reloads.
class BulkLoader : public EventDispatcher {
public:
    /// The bytes of all entries together.
    static constexpr EventType<ValueEvent<Http::Progress>> progress{"progress"};
    /// These two carry the name of the entry.
    static constexpr EventType<ValueEvent<std::string>> entryLoaded{"entryLoaded"};
    static constexpr EventType<ValueEvent<std::string>> entryFailed{"entryFailed"};
    /// Every entry is there.
    static constexpr EventType<> complete{"complete"};

    /// Replaces an entry of the same name. Nothing is fetched before `start`.
    void add(const std::string& name, std::string url, Http::Caches caches = Http::Caches::Use);
    /// Fetches the entries that are neither there nor on their way: new ones, and those that failed.
    void start();
    /// Fetches one entry again from its beginning.
    void reload(const std::string& name);
    /// Calls off what is on its way and forgets all entries.
    void clear();

    /// Null unless the entry has arrived.
    const std::string* content(const std::string& name) const;
    bool isComplete() const;

private:
    enum class State { Missing, Loading, Loaded };

    struct Entry : Tracked {
        std::string url;
        Http::Caches caches = Http::Caches::Use;
        State state = State::Missing;
        Http::Progress progress;
        std::string content;
    };

    void fetch(const std::string& name, Entry& entry);
    void onProgress(Entry& entry, Http::Progress bytes);
    void onResult(const std::string& name, const Http::Result& result);

    std::map<std::string, Entry> _entries;
};

} // namespace platform
