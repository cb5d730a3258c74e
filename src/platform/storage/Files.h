#pragma once

#include <filesystem>
#include <future>
#include <optional>
#include <string>
#include <string_view>

namespace platform {

/// Whole files, as strings of bytes.
class Files {
public:
    /// Whether a name stays inside the folder that it counts from: "icons/tank.png", but not "/etc" or "../x".
    static bool isPlainName(std::string_view name);

    /// Whether the file is there and holds at least one byte.
    static bool hasContent(const std::filesystem::path& file);
    /// Nothing if there is no such file or it cannot be read.
    static std::optional<std::string> read(const std::filesystem::path& file);

    /// Writes a draft beside the old file and renames it, so that a crash leaves the old content or the new, never a
    /// mixture. The new one is on the disk when this returns. Makes the folders that are missing. A failure is also
    /// warned of.
    static bool write(const std::filesystem::path& file, std::string_view bytes);
    /// The same beside the game, since a disk can hold up its caller for several frames. One file follows the other. The
    /// answer is there once the file is on the disk.
    static std::shared_future<bool> writeBeside(std::filesystem::path file, std::string bytes);
    /// Waits for the last of them. A hand-turned clock does so before each turn, and the program at its end.
    static void finishWriting();
    /// Of writes that a crash cut short, in and below the folder.
    static void removeOldDrafts(const std::filesystem::path& folder);

    /// Adds to the end, as logs want it. Makes the file and the folders that are missing, and warns of nothing.
    static bool append(const std::filesystem::path& file, std::string_view bytes);

    /// Writes all the bytes to a file that is open. After a failure `errno` says why.
    static bool writeAll(int descriptor, std::string_view bytes);
};

} // namespace platform
