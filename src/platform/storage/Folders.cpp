/*
 * Finds the application and storage folders on first use, keeps them in statics that the setters
 * can replace, and reads, writes or removes files in them by name. The private helpers hand the
 * statics out by reference, so a getter sees what its setter stored. A name must pass
 * `Files::isPlainName` before it is joined to a folder; `Files` then does the reading and writing.
 */
#include "platform/storage/Folders.h"

#include "platform/storage/Files.h"

#include <glib.h>

namespace platform {
namespace {

namespace fs = std::filesystem;

fs::path executable() {
    return fs::read_symlink("/proc/self/exe");
}

fs::path findApplication() {
    const fs::path start = executable().parent_path();
    std::error_code unreadable;
    // For /opt/game/bin/run this tries /opt/game/bin, /opt/game and /opt, and ends before the
    // root, which has no relative part.
    for (fs::path folder = start; folder.has_relative_path(); folder = folder.parent_path())
        if (fs::is_directory(folder / "assets", unreadable))
            return folder;
    return start;
}

fs::path& applicationFolder() {
    static fs::path folder = findApplication();
    return folder;
}

fs::path& storageFolder() {
    static fs::path folder = g_get_user_data_dir() / executable().filename();
    return folder;
}

// A refused name gives the same answer as a missing file.
std::optional<std::string> readInside(const fs::path& folder, std::string_view name) {
    return Files::isPlainName(name) ? Files::read(folder / name) : std::nullopt;
}

} // namespace

const fs::path& Folders::application() {
    return applicationFolder();
}

void Folders::setApplication(fs::path folder) {
    applicationFolder() = std::move(folder);
}

std::optional<std::string> Folders::readInstalled(std::string_view name) {
    return readInside(application(), name);
}

const fs::path& Folders::storage() {
    return storageFolder();
}

void Folders::setStorage(fs::path folder) {
    storageFolder() = std::move(folder);
}

std::optional<std::string> Folders::readStored(std::string_view name) {
    return readInside(storage(), name);
}

bool Folders::writeStored(std::string_view name, std::string_view bytes) {
    return Files::isPlainName(name) && Files::write(storage() / name, bytes);
}

void Folders::writeBeside(std::string_view name, std::string bytes) {
    if (Files::isPlainName(name))
        Files::writeBeside(storage() / name, std::move(bytes));
}

void Folders::removeStored(std::string_view name) {
    // Taking the error code keeps a failed removal from throwing.
    std::error_code absent;
    if (Files::isPlainName(name))
        fs::remove(storage() / name, absent);
}

} // namespace platform
