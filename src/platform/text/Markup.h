#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

/// What markup says about a stretch of text.
struct TextStyle {
    std::optional<std::uint32_t> color;
    std::optional<double> size;
    bool bold = false;
    bool italic = false;
    bool underline = false;
    std::string link;

    bool operator==(const TextStyle&) const = default;
};

/// Valid UTF-8 whose lines end in '\n', and the stretches of it that have a style.
struct StyledText {
    struct Span {
        std::size_t begin = 0; ///< in bytes
        std::size_t end = 0;
        TextStyle style;

        bool operator==(const Span&) const = default;
    };

    std::string text;
    std::vector<Span> spans; ///< in order, never overlapping

    /// Takes any bytes; those that are not UTF-8 become replacement characters.
    static StyledText plain(std::string_view text);

    /// Reads the language pack's HTML: <font color size>, <b>, <i>, <u>, <a href>, <br>, <p>, <li> and entities.
    /// It forgives everything: unknown tags are dropped, open ones last to the end, a lone '<' or '&' is text.
    static StyledText fromMarkup(std::string_view markup);

    const TextStyle& styleAt(std::size_t byte) const;

    bool operator==(const StyledText&) const = default;
};

/// Makes a text that somebody else chose safe to stand in markup, also as the value of an attribute.
std::string escapeMarkup(std::string_view text);

} // namespace platform
