#pragma once

#include <optional>
#include <string>
#include <string_view>

/// The copies of `assets/tables/` that the build put into the program. There is no state here: client and server
/// both read from it.
class EmbeddedTables {
public:
    /// The table's plain text. Nothing if there is no such table or its copy is damaged.
    static std::optional<std::string> read(std::string_view name);

    /// The bytes as they are embedded. `cmake/embed_tables.py` writes this function.
    static std::optional<std::string_view> copyOf(std::string_view name);
    /// A copy is the MD5 digest of the text in 32 hexadecimal digits, then the text in RC4 with those as its key.
    static std::optional<std::string> decipher(std::string_view copy);
};
