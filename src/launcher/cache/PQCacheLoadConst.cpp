/*
 * Keeps the wanted version of each address, the list of running loaders, and the stored copies.
 * Two records go with the copies: the version stored last and the digest of its bytes, both by
 * address. A copy is used only if its digest matches, so the file and both records have to be
 * updated together.
 */
#include "launcher/cache/PQCacheLoadConst.h"

#include "launcher/cache/PQLoader.h"
#include "platform/foundation/Crypto.h"
#include "platform/foundation/Strings.h"
#include "platform/storage/Folders.h"
#include "platform/storage/StoredRecord.h"

using namespace platform;

namespace {

/// The system allows 255 bytes, and a file is first written under a name that is a little longer.
constexpr std::size_t longestName = 240;

PQCacheLoadConst::VersionIndex wantedVersions;
std::vector<Weak<PQLoader>> loaders;

StoredRecord& storedVersions() {
    return StoredRecord::named("birvane.cacheload");
}

/// A disk may spoil a copy. Without its digest, one of an earlier client is fetched anew.
StoredRecord& storedDigests() {
    return StoredRecord::named("birvane.cacheload.digests");
}

} // namespace

void PQCacheLoadConst::setHashDic(VersionIndex index) {
    // Replaced before the loaders are stopped, so that one restarted by its listener looks up the
    // new version.
    wantedVersions = std::move(index);
    // The list is taken out first because a listener may start a loader again, which adds to
    // `loaders` during the loop. A loader may also be gone by its turn, hence the check.
    for (const Weak<PQLoader>& loader : std::exchange(loaders, {})) {
        if (loader)
            loader->forceStop();
    }
}

std::optional<std::string> PQCacheLoadConst::getHashCode(const std::string& address) {
    const auto found = wantedVersions.find(address);
    return found == wantedVersions.end() ? std::nullopt : std::optional(found->second);
}

std::string PQCacheLoadConst::createLocalFilePath(const std::string& address, const std::string& version) {
    // Base64 can contain a slash, which would make the name a path. An address and version of 174
    // bytes together with the 6 of "@code:" give 240 characters and stay readable; one byte more,
    // and the digest of the name is used.
    const std::string name = replaceAll(toBase64(address + "@code:" + version), "/", "~");
    return name.size() <= longestName ? name : sha256(name);
}

bool PQCacheLoadConst::hasCacheFile(const std::string& address) {
    const auto version = getHashCode(address);
    return version && readFileFromCache(address, *version);
}

std::optional<std::string> PQCacheLoadConst::readFileFromCache(const std::string& address, const std::string& version) {
    auto bytes = Folders::readStored(createLocalFilePath(address, version));
    // The digest belongs to the address, not to the version, so after a new version is saved an
    // older copy no longer matches.
    const bool isSound = bytes && !bytes->empty() && storedDigests().get(address) == sha256(*bytes);
    return isSound ? bytes : std::nullopt;
}

void PQCacheLoadConst::deleteOldFile(const std::string& address) {
    if (const Json version = storedVersions().get(address); version.is_string())
        Folders::removeStored(createLocalFilePath(address, version));
}

void PQCacheLoadConst::saveFileToLocal(const std::string& address, const std::string& version, std::string_view bytes) {
    if (readFileFromCache(address, version))
        return;
    // The digest is written last. If the run ends in between, the new bytes do not match the old
    // digest, and the file is fetched again.
    Folders::writeBeside(createLocalFilePath(address, version), std::string(bytes));
    storedVersions().set(address, version);
    storedDigests().set(address, sha256(bytes));
}

void PQCacheLoadConst::addLoader(PQLoader& loader) {
    // Keeps one entry for a loader that is started twice, and clears out those that are gone.
    removeLoader(loader);
    loaders.emplace_back(&loader);
}

void PQCacheLoadConst::removeLoader(const PQLoader& loader) {
    std::erase_if(loaders, [&](const Weak<PQLoader>& listed) { return !listed || listed == &loader; });
}
