#pragma once

#include <string>

/// The texts of the launcher's configuration.
struct ConfigXmlLanguage {
    /// The key itself if there is no such text, or no configuration yet.
    static std::string getLanguage(const std::string& key);
};
