#pragma once

#include <string>

/// The diagnostic log for support, in the storage folder. It is never given a secret.
class FileLog {
public:
    static constexpr const char* fileName = "tavelkLog.txt";

    /// The line waits in memory; the file is added to every ten seconds.
    static void log(const std::string& tag, const std::string& text = {});

    static inline bool debug = true; ///< nothing is logged while it is off
};
