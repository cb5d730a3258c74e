/*
 * Turns forgiving HTML-like markup into plain text with styled byte ranges, and escapes text for
 * use in such markup. `fromMarkup` first makes the input valid UTF-8 with '\n' line ends, then
 * `MarkupReader` alternates between tags and the text between them. The small take functions share
 * one habit: they shorten the view they are given by what they consume. Open tags form a stack
 * whose top holds the complete style for the next text, so closing a tag brings back the style
 * around it.
 */
#include "platform/text/Markup.h"

#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"

#include <glib.h>

#include <algorithm>
#include <map>
#include <utility>

namespace platform {
namespace {

constexpr std::string_view blanks = " \t\n";
constexpr double defaultSize = 14;
constexpr double largestSize = 127;

// Read in both directions: `takeEntity` goes from name to character, `escapeMarkup` from character
// to name.
constexpr std::pair<std::string_view, std::string_view> entities[] = {
    {"&amp;", "&"}, {"&lt;", "<"}, {"&gt;", ">"}, {"&quot;", "\""}, {"&apos;", "'"}, {"&nbsp;", "\u00a0"}};

struct Tag {
    std::string name;
    bool closes = false;
    std::map<std::string, std::string> attributes;
};

/// Takes from the front of `rest` all that comes before the first of `stops`.
std::string_view takeUntil(std::string_view& rest, std::string_view stops) {
    const std::string_view taken = rest.substr(0, rest.find_first_of(stops));
    rest.remove_prefix(taken.size());
    return taken;
}

void skip(std::string_view& rest, std::string_view characters) {
    // If nothing but these characters is left, the search gives `npos`, and the minimum turns that
    // into the whole length.
    rest.remove_prefix(std::min(rest.find_first_not_of(characters), rest.size()));
}

bool take(std::string_view& rest, std::string_view prefix) {
    if (!rest.starts_with(prefix))
        return false;
    rest.remove_prefix(prefix.size());
    return true;
}

/// What the entity at the front of `rest` stands for.
std::string takeEntity(std::string_view& rest) {
    for (const auto& [entity, meaning] : entities)
        if (take(rest, entity))
            return std::string(meaning);

    // A short window keeps a lone '&' from being paired with a semicolon far behind it. The
    // largest code, "&#x10ffff;", takes 10 bytes and fits.
    std::string_view number = rest.substr(0, 12);
    const int base = take(number, "&#x") ? 16 : 10;
    const bool isNumbered = base == 16 || take(number, "&#");
    const std::int64_t code = parseInteger(takeUntil(number, ";"), base).value_or(0);
    // An empty `number` means that no semicolon was found. Surrogates and other invalid codes are
    // turned away too, so that the result stays valid UTF-8. Then only the '&' is taken, and what
    // follows it is read as ordinary text.
    if (!isNumbered || number.empty() || code <= 0 || code > 0x10ffff || !g_unichar_validate(gunichar(code))) {
        rest.remove_prefix(1);
        return "&";
    }
    // "&#x41;" gives 65, so "A", and the semicolon goes with it.
    rest.remove_prefix(rest.find(';') + 1);
    return toUtf8(std::u32string(1, char32_t(code)));
}

std::string unescaped(std::string_view rest) {
    std::string text;
    while (!rest.empty())
        text += rest.front() == '&' ? takeEntity(rest) : std::string(takeUntil(rest, "&"));
    return text;
}

// A value without quotes ends at a blank; one whose closing quote is missing runs to the end of
// the tag.
std::string_view takeValue(std::string_view& rest) {
    for (const std::string_view quote : {"'", "\""}) {
        if (!take(rest, quote))
            continue;
        const std::string_view value = takeUntil(rest, quote);
        take(rest, quote);
        return value;
    }
    return takeUntil(rest, blanks);
}

/// Takes the tag at the front of `rest`, if one stands there.
std::optional<Tag> takeTag(std::string_view& rest) {
    // Works on a second view, so that `rest` is unchanged when no tag stands here and the caller
    // can take the '<' as text.
    std::string_view after = rest;
    if (!take(after, "<"))
        return {};
    // Stopping at '<' as well keeps the first '<' in "a < b <i>" from swallowing the real tag. A
    // '>' inside a quoted value also ends the tag, so it has to be written as an entity there.
    std::string_view inside = takeUntil(after, "<>");
    Tag tag;
    tag.closes = take(inside, "/");
    if (!take(after, ">") || inside.empty() || !g_ascii_isalpha(inside.front()))
        return {};
    rest = after;

    tag.name = toLower(takeUntil(inside, " \t\n/"));
    // Each round takes at least one character, even from a stray '=', so the loop comes to an end.
    // When an attribute is repeated, the last one wins.
    for (skip(inside, blanks); !inside.empty(); skip(inside, blanks)) {
        const std::string name = toLower(takeUntil(inside, " \t\n="));
        skip(inside, " \t\n=");
        tag.attributes[name] = unescaped(takeValue(inside));
    }
    return tag;
}

std::optional<std::uint32_t> parseColor(std::string_view text) {
    skip(text, " #");
    take(text, "0x");
    const auto number = parseInteger(text, 16);
    // Only the lowest 24 bits are kept: "0x80ff0000" and "#ff0000" give the same colour.
    return number ? std::optional(std::uint32_t(*number & 0xffffff)) : std::nullopt;
}

void applyFont(TextStyle& style, Tag& tag) {
    if (const auto color = parseColor(tag.attributes["color"]))
        style.color = color;

    std::string_view size = tag.attributes["size"];
    const bool isRelative = take(size, "+") || size.starts_with('-');
    // A sign makes the size relative to the surrounding one, or to 14 if there is none: "+2" gives
    // 16, while "200" is cut to 127. For '-' the sign stays in the text and makes the number
    // itself negative.
    if (const auto number = parseNumber(size))
        style.size = std::clamp(*number + (isRelative ? style.size.value_or(defaultSize) : 0), 1.0, largestSize);
}

class MarkupReader {
public:
    StyledText read(std::string_view rest) {
        while (!rest.empty()) {
            if (auto tag = takeTag(rest))
                tag->closes ? close(tag->name) : open(*tag);
            else if (take(rest, "<"))
                append("<");
            else
                append(unescaped(takeUntil(rest, "<")));
        }
        // Moves the result out, so a reader serves for one text.
        return std::move(_result);
    }

private:
    struct OpenTag {
        std::string name;
        TextStyle style;
    };

    static bool isBlock(const std::string& name) { return name == "p" || name == "li"; }
    TextStyle style() const { return _open.empty() ? TextStyle{} : _open.back().style; }

    void open(Tag& tag) {
        // Never goes on the stack, since it encloses nothing.
        if (tag.name == "br")
            return append("\n");
        if (isBlock(tag.name))
            endLine();
        // Written before the tag is pushed, so the bullet has the style around the item.
        if (tag.name == "li")
            append("• ");

        // Starts from the surrounding style, so nested tags add up. An unknown tag is pushed with
        // that style unchanged, so that its closing tag finds it.
        TextStyle inner = style();
        inner.bold |= tag.name == "b";
        inner.italic |= tag.name == "i";
        inner.underline |= tag.name == "u";
        if (tag.name == "a")
            inner.link = tag.attributes["href"];
        if (tag.name == "font")
            applyFont(inner, tag);
        _open.push_back({tag.name, inner});
    }

    /// Also closes what was left open inside it.
    void close(const std::string& name) {
        if (name == "br")
            append("\n");
        if (isBlock(name))
            endLine();
        const auto match = std::ranges::find(_open.rbegin(), _open.rend(), name, &OpenTag::name);
        // The base of a reverse iterator lies one past its element, hence the step back to include
        // the matching tag. A closing tag without a partner changes nothing.
        if (match != _open.rend())
            _open.erase(std::prev(match.base()), _open.end());
    }

    /// The break is written only when more text follows, so that a last paragraph leaves no empty line.
    void endLine() { _owesLineBreak = !_result.text.empty() && !_result.text.ends_with('\n'); }

    void append(std::string_view text) {
        // Paid before `begin` is taken, so the break lies outside the new span.
        if (std::exchange(_owesLineBreak, false))
            _result.text += '\n';
        const std::size_t begin = _result.text.size();
        _result.text += text;
        if (style() != TextStyle{})
            _result.spans.push_back({begin, _result.text.size(), style()});
    }

    StyledText _result;
    std::vector<OpenTag> _open;
    bool _owesLineBreak = false;
};

} // namespace

StyledText StyledText::plain(std::string_view text) {
    // An empty view may hold a null pointer, which GLib does not accept.
    if (text.empty())
        return {};
    g_autofree char* valid = g_utf8_make_valid(text.data(), gssize(text.size()));
    StyledText result;
    for (std::string_view rest = valid; !rest.empty();) {
        result.text += takeUntil(rest, "\r");
        // The pair is tried first; otherwise "\r\n" would become two line ends.
        if (take(rest, "\r\n") || take(rest, "\r"))
            result.text += '\n';
    }
    return result;
}

StyledText StyledText::fromMarkup(std::string_view markup) {
    return MarkupReader().read(plain(markup).text);
}

const TextStyle& StyledText::styleAt(std::size_t byte) const {
    static const TextStyle none;
    // Finds the first span that ends after the byte, which relies on their order. With spans 0 to
    // 3 and 5 to 8, byte 3 leads to the second, which begins too late, so there is no style. The
    // reference may point into `spans` and holds only while they are unchanged.
    const auto span = std::ranges::upper_bound(spans, byte, {}, &Span::end);
    return span != spans.end() && span->begin <= byte ? span->style : none;
}

std::string escapeMarkup(std::string_view text) {
    std::string escaped;
    // Goes byte by byte and never over its own output, so an '&' is escaped once. The two bytes of
    // a non-breaking space match no single byte and pass through as they are.
    for (const char& character : text) {
        const std::string_view itself(&character, 1);
        const auto entity = std::ranges::find(entities, itself, [](const auto& row) { return row.second; });
        escaped += entity == std::end(entities) ? itself : entity->first;
    }
    return escaped;
}

} // namespace platform
