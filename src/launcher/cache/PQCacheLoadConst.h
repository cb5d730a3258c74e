#pragma once

#include <map>
#include <optional>
#include <string>

class PQLoader;

/// What the loaders of the file cache share: which version of each address is wanted, and the stored copies.
class PQCacheLoadConst {
public:
    using VersionIndex = std::map<std::string, std::string>;

    /// Stops the loaders that still work for an earlier index.
    static void setHashDic(VersionIndex index);
    /// Nothing for an address that is not to be cached.
    static std::optional<std::string> getHashCode(const std::string& address);

    /// The copy's name in the storage folder.
    static std::string createLocalFilePath(const std::string& address, const std::string& version);
    /// Whether the wanted version is stored. An empty or damaged file counts as none, here and below.
    static bool hasCacheFile(const std::string& address);
    static std::optional<std::string> readFileFromCache(const std::string& address, const std::string& version);
    /// Of the version that was stored last.
    static void deleteOldFile(const std::string& address);
    static void saveFileToLocal(const std::string& address, const std::string& version, std::string_view bytes);

    static void addLoader(PQLoader& loader);
    static void removeLoader(const PQLoader& loader);
};
