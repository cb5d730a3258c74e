#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>

/// The copies of `assets/tables/` that the build put into the program. There is no state here: client and server
/// both read from it.
class EmbeddedTables {
public:
    enum class Form { Enciphered, Plain, OnlyFromServer };

    struct Table {
        std::string_view name;
        Form form;
        std::optional<std::string_view> copy; ///< the bytes as they are embedded
    };

    /// The table's plain text. Where there is none, a warning says why.
    static std::optional<std::string> read(std::string_view name);
    /// What the server calls the file that replaces the table, without its extension.
    static std::string_view serverNameOf(std::string_view name);

    /// The tables of `cmake/table-names.txt`, written or not. `cmake/embed_tables.py` writes this function.
    static std::span<const Table> all();
    /// A copy is the MD5 digest of the text in 32 hexadecimal digits, then the text in RC4 with those as its key.
    static std::optional<std::string> decipher(std::string_view copy);
};
