/*
 * Gathers time-stamped lines in one string, which a repeating timer appends to the file in
 * batches. The first line that is logged starts that timer, so a run that logs nothing never
 * touches the file.
 */
#include "launcher/operator/FileLog.h"

#include "platform/storage/Files.h"
#include "platform/storage/Folders.h"
#include "platform/time/Clock.h"

#include <cstdio>
#include <ctime>

using namespace platform;

namespace {

std::string unwrittenLines;

/// "2015-3-7 9:5:0"
std::string localStamp() {
    const std::time_t now = std::chrono::system_clock::to_time_t(Clock::date());
    std::tm time{};
    localtime_r(&now, &time);
    char stamp[80];
    std::snprintf(stamp, sizeof stamp, "%d-%d-%d %d:%d:%d", time.tm_year + 1900, time.tm_mon + 1, time.tm_mday,
                  time.tm_hour, time.tm_min, time.tm_sec);
    return stamp;
}

void flushLines() {
    // The text is cleared only once the append reports success, so lines that could not be written
    // stay and go out with newer ones at the next tick.
    if (!unwrittenLines.empty() && Files::append(Folders::storage() / FileLog::fileName, unwrittenLines))
        unwrittenLines.clear();
}

} // namespace

void FileLog::log(const std::string& tag, const std::string& text) {
    if (!debug)
        return;
    static Timer flushing;
    if (!flushing.isRunning())
        flushing.every(10s, flushLines);
    unwrittenLines += localStamp() + " [" + tag + "] " + text + " \r\n";
}
