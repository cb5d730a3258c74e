#pragma once

#include <string>

/// The addresses and settings of this edition.
class EnvironmentParameter {
public:
    static int getPlatVerision() { return 20151230; }

    static inline std::string gamePreUrl;
    static inline std::string headPicPreUrl;
    /// The page that opens when the limit on play time is reached.
    static inline std::string playTimeLimitUrl;
    /// The platform code whose hosting page takes "sendStory" in place of "sendShare".
    static inline std::string storyPlatform = "page";
};
