/*
 * Turns HTML into the small markup of a text field in one pass. Text between tags goes to a writer
 * that collapses white space, known tags are looked up in a table of markup and line breaks, and
 * links are tracked apart. Unknown tags vanish while their text stays. Names and marks are
 * searched in a lower-case copy, text and addresses are cut from the original, so the offsets of
 * both have to agree. The pass stops once the writer is full.
 */
#include "ui/dialogs/PageText.h"

#include "platform/foundation/Strings.h"
#include "platform/network/Url.h"
#include "platform/text/Markup.h"

#include <algorithm>
#include <cctype>

using namespace platform;

namespace {

/// What a tag becomes: its markup, and how many line breaks part it from its neighbours.
struct Translation {
    std::string_view tag;
    std::string_view open;
    std::string_view close;
    int breaksBefore = 0;
    int breaksAfter = 0;
};

constexpr Translation translations[] = {
    {"h1", "<font size='24' color='#f6cf6a'>", "</font>", 2, 1},
    {"h2", "<font size='20' color='#f6cf6a'>", "</font>", 2, 1},
    {"h3", "<font color='#f6cf6a'>", "</font>", 2, 1},
    {"p", "", "", 1, 2},
    {"ul", "", "", 1, 2},
    {"ol", "", "", 1, 2},
    {"li", "•  ", "", 1, 1},
    {"div", "", "", 1, 1},
    {"tr", "", "", 1, 1},
    {"td", "", "  "},
    {"br", "", "", 1, 1},
    {"b", "<font color='#ffffff'>", "</font>"},
    {"strong", "<font color='#ffffff'>", "</font>"},
    {"i", "<i>", "</i>"},
    {"em", "<i>", "</i>"},
};
constexpr std::string_view unspoken[] = {"title", "script", "style"};
/// Setting a text of any length would hold the game up. The rest is for the browser.
constexpr std::size_t longestMarkup = 20'000;
constexpr std::string_view blanks = " \t\r\n";

/// Collects markup, and holds white space back until something follows it.
class Writer {
public:
    // Breaks asked for by neighbouring tags are not added up; the largest counts. The end of one
    // paragraph asks for 2 and the start of the next for 1, which gives 2 breaks, or one empty
    // line.
    void breakLines(int count) { _breaks = std::max(_breaks, count); }
    // Goes in ahead of any breaks or blank still held back, so that these fall outside the closed
    // element.
    void close(std::string_view markup) { _markup += markup; }

    void write(std::string_view markup) {
        if (markup.empty())
            return;
        // At the very start nothing is put in front, which drops leading breaks and blanks.
        // Elsewhere breaks win over a blank, and the flag serves as a count of 0 or 1 spaces.
        if (!_markup.empty())
            _markup += _breaks > 0 ? std::string(_breaks, '\n') : std::string(_hasBlank, ' ');
        _markup += markup;
        _breaks = 0;
        _hasBlank = false;
    }

    void writeText(std::string_view text) {
        for (const char& letter : text) {
            // In UTF-8 a byte of the form 10xxxxxx continues a letter. Past the limit the text
            // ends only where a new letter begins, so that none is cut in half.
            const bool beginsLetter = (letter & 0xc0) != 0x80;
            if (isFull() && beginsLetter)
                return;
            if (blanks.find(letter) != blanks.npos)
                _hasBlank = true;
            else
                write({&letter, 1});
        }
    }

    bool isFull() const { return _markup.size() >= longestMarkup; }
    std::string markup() const { return isFull() ? _markup + "…" : _markup; }

private:
    std::string _markup;
    int _breaks = 0;
    bool _hasBlank = false;
};

/// A browser takes the "<" of "level < 5" for what it is.
bool opensTag(std::string_view rest) {
    return rest.empty() || std::isalpha(static_cast<unsigned char>(rest[0])) || contains("/!?", rest.substr(0, 1));
}

void translate(std::string_view name, bool isEnd, Writer& writer) {
    const Translation* row = std::ranges::find(translations, name, &Translation::tag);
    if (row == std::end(translations))
        return;
    writer.breakLines(isEnd ? row->breaksAfter : row->breaksBefore);
    if (isEnd)
        writer.close(row->close);
    else
        writer.write(row->open);
}

/// Only web pages are opened from here. Empty for any other link.
std::string webAddressIn(std::string_view tag) {
    const std::size_t name = toLower(tag).find("href=");
    if (name == std::string::npos || name + 6 >= tag.size())
        return {};
    // If the attribute is found at 3, its five characters fill 3 to 7, the quote is at 8 and the
    // address begins at 9. It runs to the next character equal to that quote, or to the end of the
    // tag if there is none.
    const std::string_view value = tag.substr(name + 6);
    const std::string address(value.substr(0, value.find(tag[name + 5])));
    return Url::isWeb(address) ? address : "";
}

/// A link ends with the next tag of its kind, be that an end or another beginning.
class Links {
public:
    void meet(std::string_view tag, bool isEnd, Writer& writer) {
        // Clearing the flag while reading it means that a link without a web address leaves
        // nothing open, and its end tag then writes nothing.
        if (std::exchange(_isOpen, false))
            writer.close("</a></font>");
        const std::string address = isEnd ? "" : webAddressIn(tag);
        _isOpen = !address.empty();
        if (_isOpen)
            writer.write("<font color='#8fc7ff'><a href='" + escapeMarkup(address) + "'>");
    }

private:
    bool _isOpen = false;
};

} // namespace

std::string pageToMarkup(std::string_view html) {
    const std::string lower = toLower(html);
    // A mark that is not found gives the end of the page, so an unclosed comment or script
    // swallows the rest and the loop ends.
    const auto after = [&](std::string_view mark, std::size_t from) {
        const std::size_t place = lower.find(mark, from);
        return place == lower.npos ? lower.size() : place + mark.size();
    };

    Writer writer;
    Links links;
    for (std::size_t place = 0; place < html.size() && !writer.isFull();) {
        const std::size_t tag = std::min(html.find('<', place), html.size());
        writer.writeText(html.substr(place, tag - place));
        if (tag == html.size())
            break;
        if (!opensTag(html.substr(tag + 1))) {
            writer.write("&lt;");
            place = tag + 1;
            continue;
        }
        const bool isEnd = html.substr(tag).starts_with("</");
        // The flag counts as 1 for an end tag, which steps over its slash to the name.
        const std::size_t begin = tag + 1 + isEnd;
        const std::string name = lower.substr(begin, lower.find_first_of(" \t\r\n/>", begin) - begin);
        if (name.starts_with("!--"))
            place = after("-->", tag);
        else if (!isEnd && std::ranges::count(unspoken, name))
            place = after(">", after("</" + name, tag));
        else
            place = after(">", tag);
        if (name == "a")
            links.meet(html.substr(tag, place - tag), isEnd, writer);
        translate(name, isEnd, writer);
    }
    return writer.markup();
}
