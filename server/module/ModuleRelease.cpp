/*
 * Signs one build of the game module and holds in memory what a launcher downloads: the signature,
 * and the module either whole or in parts. The constructor does all of this at once, and nothing
 * changes afterwards. announceIn then writes the same version, size and number of parts into a
 * configuration, so that the announcement fits the files. Only the private key lives on the disk,
 * in the key folder.
 */
#include "server/module/ModuleRelease.h"

#include "launcher/rules/ModuleFiles.h"
#include "platform/foundation/Crypto.h"
#include "platform/foundation/Numbers.h"
#include "platform/foundation/Signature.h"
#include "platform/storage/Files.h"

#include <cmath>
#include <pugixml.hpp>
#include <sstream>

using namespace platform;

namespace server {
namespace {

/// A record of its own: the ordinary start writes another version into the game's.
constexpr const char* versionRecord = "tavelk_module";

/// A key is never replaced silently: every launcher that knows the old one would refuse all modules.
std::string privateKeyIn(const std::filesystem::path& folder) {
    const std::filesystem::path file = folder / "module.key";
    // Only a missing file leads to a new key. One of the wrong size is left as it is and ends in
    // the exception below.
    if (!std::filesystem::exists(file))
        Files::write(file, Signature::newPrivateKey());
    // Even a new key is read back, so that nothing is signed with a key that did not reach the
    // disk.
    const auto key = Files::read(file);
    if (!key || key->size() != Signature::keySize)
        throw std::runtime_error("there is no usable key for signing in " + file.string());
    return *key;
}

/// "12.4 MB"
std::string inMegabytes(std::size_t bytes) {
    // Rounds up to a tenth: 12,950,000 bytes are 123.5 tenths, so 124, which gives 12.4. A single
    // byte already counts as 0.1.
    return toText(std::ceil(static_cast<double>(bytes) * 10 / (1024 * 1024)) / 10) + " MB";
}

/// Of two rows with the same name the later one counts.
void appendRow(pugi::xml_node block, const char* tag, const char* name, const std::string& value) {
    pugi::xml_node row = block.append_child(tag);
    row.append_attribute("name") = name;
    row.append_attribute("value") = value.c_str();
}

} // namespace

ModuleRelease::ModuleRelease(const std::filesystem::path& keyFolder, const std::string& module, int parts)
    : _version("build-" + sha256(module).substr(0, 12)), _size(module.size()), _parts(parts) {
    const std::string privateKey = privateKeyIn(keyFolder);
    _publicKey = toBase64(Signature::publicKeyOf(privateKey));
    // The signature covers the whole module, also when it is offered in parts, so it can be
    // checked only once they are joined.
    _files[ModuleFiles::signature(_version)] = Signature::sign(module, privateKey);

    const std::string path = ModuleFiles::module(_version);
    if (parts == 0)
        _files[path] = module;
    for (int number = 0; number < parts; ++number) {
        // Each part ends where the next begins, so no byte is lost or doubled and the sizes differ
        // by one at most. Ten bytes in four parts are cut at 2, 5 and 7.
        const std::size_t begin = _size * number / parts;
        const std::size_t end = _size * (number + 1) / parts;
        _files[ModuleFiles::part(path, number)] = module.substr(begin, end - begin);
    }
}

std::string ModuleRelease::announceIn(const std::string& configuration) const {
    pugi::xml_document document;
    if (!document.load_string(configuration.c_str()))
        throw std::runtime_error("the configuration is not well-formed XML");
    pugi::xml_node root = document.document_element();

    // A new block at the end, even if there are others, puts this row behind any of the same name.
    const pugi::xml_node rows = root.append_child("assets");
    appendRow(rows, "row", "name", versionRecord);
    appendRow(rows, "row", "version", _version);

    // An existing block is used again. The rows go to its end and so count before its own.
    const pugi::xml_node texts = root.child("language") ? root.child("language") : root.append_child("language");
    appendRow(texts, "ln", "size", inMegabytes(_size));
    appendRow(texts, "ln", "totalSize", std::to_string(_size));
    appendRow(texts, "ln", "partNum", std::to_string(_parts));

    std::ostringstream text;
    document.save(text, "  ");
    return text.str();
}

} // namespace server
