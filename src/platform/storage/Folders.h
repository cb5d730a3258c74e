#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace platform {

/// The two places where the program has files. Names may come from outside: one that is not plain is refused.
class Folders {
public:
    /// Only read: the nearest folder above the executable that holds `assets/`, unless another was set.
    static const std::filesystem::path& application();
    static void setApplication(std::filesystem::path folder);
    /// `name` counts from the application folder: "assets/sounds/click.ogg".
    static std::optional<std::string> readInstalled(std::string_view name);

    /// Read and written: the executable's own folder in the user's data home, unless another was set.
    static const std::filesystem::path& storage();
    static void setStorage(std::filesystem::path folder);
    static std::optional<std::string> readStored(std::string_view name);
    static bool writeStored(std::string_view name, std::string_view bytes);
    /// For copies that can be fetched again: `Files::writeBeside`.
    static void writeBeside(std::string_view name, std::string bytes);
    static void removeStored(std::string_view name);
};

} // namespace platform
