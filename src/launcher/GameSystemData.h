#pragma once

#include <string>

/// What is compiled into this edition.
class GameSystemData {
public:
    /// Ends in "/". Without a scheme it counts from the application folder.
    static inline std::string assetURL = "assets/";
};
