/*
 * Loads `cacheConfig.xml`, gives the versions it names to `PQCacheLoadConst`, then runs one
 * `PQLoader` for each listed file. Each text goes into `texts`, and the last one to arrive
 * triggers the continuation. A failed list or file is tried again after a pause, so the
 * continuation waits until everything is in.
 */
#include "launcher/cache/ConfigCache.h"

#include "core/tables/XMLParser.h"
#include "launcher/EnvironmentParameter.h"
#include "launcher/cache/PQCacheLoadConst.h"
#include "launcher/cache/PQLoader.h"
#include "launcher/operator/PlayerGuideLog.h"
#include "platform/foundation/Strings.h"
#include "platform/time/Backoff.h"

#include <list>
#include <utility>

using namespace platform;

namespace {

// Outlives a single load: a later one overwrites the addresses it lists and leaves the others.
std::map<std::string, std::string> texts; ///< by address
// Emptied when it is called, so it must be set again before another load that should report.
std::function<void()> continuation;

/// One load of the list and of all that it names.
class ListLoad : public Tracked {
public:
    void fetchList();

private:
    struct File {
        PQLoader loader;
        Backoff pauses;
    };

    void fetchFiles(pugi::xml_node list);
    void fetchFile(const std::string& address);
    void onFile(const std::string& address, const std::string& text);
    static void finish();

    Backoff _pauses;
    // A list, because the listeners hold references to its elements, which must not move when more
    // are added.
    std::list<File> _files;
    std::size_t _missing = 0;
};

void ListLoad::fetchList() {
    const std::string address = EnvironmentParameter::cdnCaheConfig_PreUrl() + "cacheConfig.xml";
    Http::get(address, this, [this](const Http::Result& result) {
        // An answer that cannot be parsed is retried like a failed request. The nodes are only
        // views into `list`, which lives until `fetchFiles` returns.
        if (const auto list = result.isOk() ? XMLParser::parse(result.body) : std::nullopt)
            fetchFiles(list->document_element());
        else
            _pauses.retry([this] { fetchList(); });
    });
}

void ListLoad::fetchFiles(pugi::xml_node list) {
    std::vector<std::string> addresses;
    PQCacheLoadConst::VersionIndex versions;
    for (const pugi::xml_node asset : list.children("asset")) {
        addresses.push_back(EnvironmentParameter::cdnCaheConfig_PreUrl() + asset.attribute("value").value());
        versions[addresses.back()] = asset.attribute("version").value();
    }
    // Must come before the first `fetchFile`: a loader looks up its version on starting, and
    // without one it neither reads nor stores a copy.
    PQCacheLoadConst::setHashDic(std::move(versions));

    // Set in full before any loader starts, since a stored copy reports during `startLoad`. With
    // three stored files the count goes 3, 2, 1, 0 inside the loop below; counting up file by file
    // would finish after the first.
    _missing = addresses.size();
    // Without files `onFile` would never run, and nobody would call the continuation.
    if (addresses.empty())
        return finish();
    for (const std::string& address : addresses)
        fetchFile(address);
}

void ListLoad::fetchFile(const std::string& address) {
    File& file = _files.emplace_back();
    const auto start = [&file, address] { file.loader.startLoad(address); };
    // Each file has its own pauses, so one that keeps failing does not delay the others.
    const auto startLater = [&file, start] { file.pauses.retry(start); };
    file.loader.addEventListener(PQCacheLaoderEvent::NETERROR, this, startLater);
    file.loader.addEventListener(PQCacheLaoderEvent::FORCESTOP, this, startLater);
    file.loader.addEventListener(PQCacheLaoderEvent::COMPLETE, this,
                                 [this, address](ValueEvent<std::string>& data) { onFile(address, data.value); });
    start();
}

void ListLoad::onFile(const std::string& address, const std::string& text) {
    texts[address] = text;
    if (--_missing == 0)
        finish();
}

void ListLoad::finish() {
    PlayerGuideLog::getInstance().log("loadResource", "finish");
    // Taken out before the call, so that the callback can set a new continuation without losing
    // it.
    if (const auto onLoaded = std::exchange(continuation, {}))
        onLoaded();
}

} // namespace

void ConfigCache::setLoadFunc(std::function<void()> onLoaded) {
    continuation = std::move(onLoaded);
}

const std::string* ConfigCache::textOf(std::string_view fileName) {
    // Matches any part of the address, and the first in address order wins: "map.xml" would also
    // find "bigmap.xml". Callers need a name that is distinct within the list.
    const auto found = std::ranges::find_if(texts, [&](const auto& file) { return contains(file.first, fileName); });
    return found == texts.end() ? nullptr : &found->second;
}

void ConfigCache::loadCacheConfig() {
    static std::optional<ListLoad> current;
    PlayerGuideLog::getInstance().log("loadResource", "start");
    // Replacing the object ends an earlier load first, together with its loaders.
    current.emplace().fetchList();
}
