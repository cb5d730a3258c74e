#pragma once

#include "platform/network/Http.h"

#include <optional>

enum class PQLoadStats { Stats_UnStart = 0, Stats_Loading = 10, Stats_LoadComplete = 100, Stats_LoadFail = -111 };

struct PQCacheLaoderEvent {
    /// Carries the file's bytes.
    static constexpr platform::EventType<platform::ValueEvent<std::string>> COMPLETE{"pqCacheComplete"};
    /// Three tries in a row have failed.
    static constexpr platform::EventType<> NETERROR{"pqCacheNeterror"};
    static constexpr platform::EventType<> FORCESTOP{"pqCacheForcestop"};
};

/// Gets one file: its stored copy if that has the wanted version, and else from the web.
class PQLoader : public platform::EventDispatcher {
public:
    /// May be called again at any time. A stored copy is reported before the call returns.
    void startLoad(std::string address);
    void clear();
    /// Does nothing unless it is loading.
    void forceStop();

    const std::string& fileUrl() const { return _fileUrl; }

private:
    void fetch();
    void onResult(const platform::Http::Result& result);
    void end(PQLoadStats state);

    std::string _fileUrl;
    std::optional<std::string> _version;
    PQLoadStats _state = PQLoadStats::Stats_UnStart;
    int _failures = 0;
    platform::Tracked _request;
};
