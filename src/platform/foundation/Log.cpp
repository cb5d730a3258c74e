#include "platform/foundation/Log.h"

#include <cstdio>
#include <exception>
#include <mutex>
#include <vector>

namespace platform {
namespace {

class Watchers {
public:
    void add(LogWatcher watcher) {
        const std::scoped_lock lock(_mutex);
        _watchers.push_back(std::move(watcher));
    }

    void tell(const std::string& text) {
        const std::scoped_lock lock(_mutex);
        if (_telling) // a watcher that fails must not be told of it for ever
            return;
        _telling = true;
        for (const LogWatcher& watcher : std::vector(_watchers))
            guarded([&] { watcher(text); });
        _telling = false;
    }

private:
    /// The thread that writes files warns, too. One lock serves both lists: if a watcher of one fails, those of the
    /// other hear of it, and with two locks, two threads could wait for each other.
    inline static std::recursive_mutex _mutex;
    std::vector<LogWatcher> _watchers;
    bool _telling = false;
};

Watchers warningWatchers;
Watchers errorWatchers;

} // namespace

void warn(std::string_view text) {
    std::fprintf(stderr, "tavelk: %.*s\n", static_cast<int>(text.size()), text.data());
    warningWatchers.tell(std::string(text));
}

void guarded(const std::function<void()>& code) {
    try {
        code();
    } catch (const std::exception& error) {
        warn(std::string("uncaught error: ") + error.what());
        errorWatchers.tell(error.what());
    }
}

void watchWarnings(LogWatcher watcher) {
    warningWatchers.add(std::move(watcher));
}

void watchUncaughtErrors(LogWatcher watcher) {
    errorWatchers.add(std::move(watcher));
}

} // namespace platform
