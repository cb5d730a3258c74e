#pragma once

#include "platform/time/Backoff.h"

#include <memory>
#include <string>

class ConfigDecoder;

/// Fetches a configuration XML past all caches, again and again with a growing pause, until one has come that names a
/// language pack. Both launchers begin with it.
class ConfigRequest : public platform::Tracked {
public:
    using Handler = std::function<void(std::shared_ptr<ConfigDecoder>)>;

    /// How long a launcher waits in silence, and what it says then: it has no texts but these yet.
    static constexpr platform::Duration patience = std::chrono::seconds(15);
    static constexpr const char* unreachableText = "We cannot reach headquarters. Check your connection and try again.";
    static constexpr const char* reconnectCaption = "Reconnect";

    /// `name` is a web address, or counts from the asset address. What an earlier start has under way still counts.
    void start(const std::string& name, Handler handler);

private:
    void fetch();

    std::string _url;
    Handler _handler;
    platform::Backoff _pauses;
};
