/*
 * Makes a uniquely named folder under the system's temporary folder and removes it with its
 * content on destruction.
 */
#include "platform/storage/TemporaryFolder.h"

#include <cstdlib>
#include <system_error>

namespace platform {

TemporaryFolder::TemporaryFolder() {
    std::string name = std::filesystem::temp_directory_path() / "tavelk-XXXXXX";
    // The X's are overwritten in place with the name that was found.
    if (!mkdtemp(name.data()))
        throw std::system_error(errno, std::generic_category(), "no temporary folder");
    _path = name;
}

TemporaryFolder::~TemporaryFolder() {
    std::error_code ignored;
    std::filesystem::remove_all(_path, ignored);
}

} // namespace platform
