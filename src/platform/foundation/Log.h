#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace platform {

/// Tells developers, on standard error, of something that should not happen. Never give it a secret.
void warn(std::string_view text);

/// Runs game code on behalf of the platform: what it throws is reported as an uncaught error and the program goes on.
void guarded(const std::function<void()>& code);

using LogWatcher = std::function<void(const std::string& text)>;

/// Adds a watcher for the rest of the run.
void watchWarnings(LogWatcher watcher);
void watchUncaughtErrors(LogWatcher watcher);

} // namespace platform
