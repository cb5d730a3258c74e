#pragma once

#include <functional>
#include <string>
#include <string_view>

/// Brings the edition's versioned data files up to date, and keeps their texts for the game.
class ConfigCache {
public:
    /// Called once, when all files are in.
    static void setLoadFunc(std::function<void()> onLoaded);
    /// Fetches the list and then its files, each until it has come.
    static void loadCacheConfig();
    /// Null if the list had no such file.
    static const std::string* textOf(std::string_view fileName);
};
