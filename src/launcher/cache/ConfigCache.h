#pragma once

#include <functional>

/// Brings the edition's versioned data files up to date, and hands the bag its two tables.
class ConfigCache {
public:
    /// Called once, when all files are in.
    static void setLoadFunc(std::function<void()> onLoaded);
    /// Fetches the list and then its files, each until it has come. A second call leaves alone what is on its way.
    static void loadCacheConfig();
};
