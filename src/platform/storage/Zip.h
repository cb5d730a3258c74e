#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

/// Zip archives in memory.
class Zip {
public:
    struct Entry {
        std::string name; ///< as the archive has it: not to be trusted as a path
        std::string content;

        bool operator==(const Entry&) const = default;
    };

    static constexpr std::size_t usualLimit = 32 << 20;

    /// The entries in their order. Nothing if the archive is damaged or holds more than `limit` bytes in all.
    static std::optional<std::vector<Entry>> unpack(std::string_view bytes, std::size_t limit = usualLimit);
    /// Throws `std::runtime_error` if there is no entry or two have the same name.
    static std::string pack(const std::vector<Entry>& entries);
};

} // namespace platform
