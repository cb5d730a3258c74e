#pragma once

#include <string>
#include <vector>

namespace wire {
class BagItemLog;
class RseLogGet;
} // namespace wire

/// What has happened to the player's items, in words.
class BagLogData {
public:
    /// An answer without records changes nothing.
    static void processData(const wire::RseLogGet& answer);

    /// One line of markup, with its line feed. Empty for an item or an event that is not known.
    static std::string GetLogContent(const wire::BagItemLog& record);
    /// The same in short: without the time, hero pieces and gems.
    static std::string GetUseItemTip(const wire::BagItemLog& record);

    static inline std::vector<std::string> logList; ///< newest first
};
