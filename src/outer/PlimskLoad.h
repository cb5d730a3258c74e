#pragma once

#include "platform/network/BulkLoader.h"

#include <vector>

struct PlimskProgressEvent : platform::Event {
    using Type = platform::EventType<PlimskProgressEvent>;
    static constexpr Type PROGRESS{"plimskProgress"};
    static constexpr Type COMPLETE{"plimskComplete"};
    /// Nothing has come for a while. The download tries on by itself, up to its overall cap.
    static constexpr Type NETERROR{"plimskNeterror"};

    PlimskProgressEvent(std::int64_t loaded, std::int64_t total) : bytesLoaded(loaded), bytesTotal(total) {}

    /// As a fraction; 0 while the total is not known.
    double percentLoaded() const { return bytesTotal > 0 ? static_cast<double>(bytesLoaded) / bytesTotal : 0; }

    std::int64_t bytesLoaded;
    std::int64_t bytesTotal;
};

/// Gets one large file into the storage folder and into memory, part after part. Each part is stored as it arrives, so
/// that the next start goes on where this one was broken off.
class PlimskLoad : public platform::EventDispatcher {
public:
    struct Source {
        std::string path;                  ///< in the storage folder, and below the prefix
        std::string webPrefix;             ///< empty for a file of the application folder
        std::int64_t totalBytes = 0;       ///< only for telling the progress
        int parts = 0;                     ///< 0 for a file that comes whole
        std::size_t mostBytes = 256 << 20; ///< parts that add up to more are thrown away, and the download ends
    };

    PlimskLoad();

    void setInitdata(Source source) { _source = std::move(source); }
    void startLoad();

    bool complete() const { return _complete; }
    /// The whole file, once it is complete.
    const std::string& fileData() const { return _bytes; }

    /// Stops, and lets go of the bytes.
    void clear();
    /// The same for a file that has turned out bad: what was stored of it goes too.
    void discard();

private:
    void runStep();
    void onWebProgress(const platform::ValueEvent<platform::Http::Progress>& arrived);
    void onWebItem();
    void takePiece(const std::string& piece);
    void finish();

    void restartStallTimer();
    void onStall();
    void giveUp();
    void stop();
    void removeStoredParts() const;
    void report(PlimskProgressEvent::Type type, std::int64_t bytesUnderWay = 0);

    Source _source;
    std::vector<std::string> _plan; ///< the path of each step
    std::size_t _step = 0;
    std::string _bytes;
    bool _complete = false;

    platform::BulkLoader _loader;
    platform::Timer _nextStep, _stallTimer, _overallCap;
};
