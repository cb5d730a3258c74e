#pragma once

#include <functional>

namespace platform {
class TextField;
}

/// Keeps a field up to date for as long as the field exists, so that no window needs a tick of its own for that.
class LiveField {
public:
    /// Calls `update` now and on every frame, instead of what kept the field until now.
    static void keep(platform::TextField& field, std::function<void()> update);
    /// The field keeps what it shows.
    static void release(platform::TextField& field);
};
