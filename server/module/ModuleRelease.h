#pragma once

#include <filesystem>
#include <map>
#include <string>

namespace server {

/// One version of the game module, signed and cut into parts for the outer launcher.
class ModuleRelease {
public:
    static constexpr int usualParts = 6;

    /// The private key is made at the first release and kept in `keyFolder`, readable only by its user.
    /// Throws `std::runtime_error` if it cannot be kept, or is damaged. With 0 parts the module is offered whole.
    ModuleRelease(const std::filesystem::path& keyFolder, const std::string& module, int parts = usualParts);

    /// In Base64, as a launcher's settings have it.
    const std::string& publicKey() const { return _publicKey; }
    /// It follows from the content: another build is another version.
    const std::string& version() const { return _version; }
    /// The parts and the signature, by their paths below the asset address.
    const std::map<std::string, std::string>& files() const { return _files; }
    /// The game's configuration XML, made into the outer launcher's: it names this version, its size and its parts.
    std::string announceIn(const std::string& configuration) const;

private:
    std::string _publicKey;
    std::string _version;
    std::size_t _size;
    int _parts;
    std::map<std::string, std::string> _files;
};

} // namespace server
