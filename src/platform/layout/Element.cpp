/*
 * Reads one tag of a layout: its attributes as text, numbers, colours and places, its children as
 * further elements. Text first has its variables filled in; a symbol declares them as attributes,
 * a use may replace their values and children inherit them. Reading an attribute notes it, and the
 * later check for unread ones rejects the rest, so it must come after the tag has been used.
 * Problems are thrown with the location, tag and symbol. An element points to its file without
 * owning it, so the file has to outlive it.
 */
#include "platform/layout/Element.h"

#include "platform/foundation/Numbers.h"
#include "platform/foundation/Strings.h"
#include "platform/layout/Layouts.h"
#include "platform/layout/Painters.h"

#include <algorithm>

namespace platform {

std::string LayoutFile::locate(std::ptrdiff_t offset) const {
    const std::string_view before = std::string_view(xml).substr(0, std::size_t(offset));
    return name + ":" + std::to_string(1 + std::ranges::count(before, '\n'));
}

Element::Element(const LayoutFile& file, pugi::xml_node node) : _file(&file), _node(node) {
    if (kind() != "symbol")
        return;
    // On a symbol, the remaining attributes declare its variables and their usual values.
    for (const pugi::xml_attribute attribute : node.attributes())
        if (const std::string name = attribute.name(); name != "name" && name != "size")
            _variables[name] = attribute.value();
}

std::string Element::text(const char* attribute, std::string_view usual) const {
    const pugi::xml_attribute found = _node.attribute(attribute);
    if (found)
        _read.push_back(found);
    const std::string value = filledIn(found.value());
    // An attribute that is empty, or becomes so once filled in, counts as missing.
    return value.empty() ? std::string(usual) : value;
}

std::vector<std::string> Element::words(const char* attribute) const {
    std::vector<std::string> words = split(text(attribute), " ");
    std::erase(words, "");
    return words;
}

double Element::number(const char* attribute, double usual) const {
    return has(attribute) ? toNumber(text(attribute)) : usual;
}

Point Element::pair(const char* attribute, Point usual) const {
    const std::vector<std::string> both = words(attribute);
    // A single word serves for both: "8" is (8, 8).
    return both.empty() ? usual : Point{toNumber(both.front()), toNumber(both.back())};
}

bool Element::flag(const char* attribute, bool usual) const {
    return choice(attribute, {"no", "yes"}, usual);
}

Color Element::color(const char* attribute, Color usual) const {
    const std::vector<Color> all = colors(attribute);
    return all.empty() ? usual : all.front();
}

std::vector<Color> Element::colors(const char* attribute) const {
    std::vector<Color> colors;
    for (const std::string& word : words(attribute)) {
        const std::optional<Color> color = colorNamed(word);
        if (!color)
            fail("\"" + word + "\" is no colour");
        colors.push_back(*color);
    }
    return colors;
}

Rect Element::place(const Rect& room, Size usual) const {
    std::vector<std::string> at = words("at");
    if (at.size() > 4)
        fail("\"at\" takes x, y, width and height, no more");
    at.resize(4);
    // Missing words are empty here and mean no offset and the usual size. The shift added below is
    // that of a repeated copy.
    const auto [x, width] = span(at[0], at[2], room.width, usual.width);
    const auto [y, height] = span(at[1], at[3], room.height, usual.height);
    return {room.x + x + _shift.x, room.y + y + _shift.y, width, height};
}

std::vector<Element> Element::children() const {
    std::vector<Element> children;
    for (const pugi::xml_node node : _node.children()) {
        Element child(*_file, node);
        child._variables = _variables;
        // The variables must be there first, since "each" and "repeat" may refer to them.
        child.appendCopies(children);
    }
    return children;
}

Element Element::calledBy(const Element& use) const {
    Element called = *this;
    // Takes over variables that the symbol declares and no others. Their text is filled in on the
    // use, so a use can pass on variables from its own surroundings.
    for (auto& [name, value] : called._variables)
        if (use._node.attribute(name.c_str()))
            value = use.text(name.c_str());
    return called;
}

void Element::refuseUnreadAttributes() const {
    for (const pugi::xml_attribute attribute : _node.attributes())
        if (std::ranges::find(_read, attribute) == _read.end())
            fail(std::string("\"") + attribute.name() + "\" means nothing here");
}

void Element::fail(std::string_view problem) const {
    pugi::xml_node symbol = _node;
    while (symbol.parent() && symbol.parent() != _file->document.document_element())
        symbol = symbol.parent();
    throw LayoutError(location() + ": <" + _node.name() + "> in " + symbol.attribute("name").value() + ": " +
                      std::string(problem));
}

std::string Element::filledIn(std::string value) const {
    for (std::size_t open = value.find('{'); open != value.npos; open = value.find('{', open)) {
        const std::size_t close = value.find('}', open);
        const auto variable = _variables.find(value.substr(open + 1, close - open - 1));
        if (close == value.npos || variable == _variables.end())
            fail("unknown variable in \"" + value + '"');
        value.replace(open, close - open + 1, variable->second);
        // Goes on behind the inserted value, so braces in it are not filled in again and the loop
        // ends. With i as 3, "star{i}" becomes "star3".
        open += variable->second.size();
    }
    return value;
}

double Element::toNumber(std::string_view word) const {
    const std::optional<double> number = parseNumber(word);
    if (!number)
        fail('"' + std::string(word) + "\" is no number");
    return *number;
}

int Element::indexAmong(const char* attribute, std::initializer_list<std::string_view> names) const {
    const auto found = std::ranges::find(names, text(attribute));
    if (found == names.end())
        fail(std::string(attribute) + " is one of: " + join({names.begin(), names.end()}, ", "));
    return int(found - names.begin());
}

void Element::appendCopies(std::vector<Element>& copies) const {
    const std::vector<std::string> each = words("each");
    if (each.empty() && !has("repeat"))
        return copies.push_back(*this);

    // These are read before the copies are made, so the copies have them marked as read. If
    // "repeat" asks for more copies than "each" has words, the later ones keep the surrounding
    // value of "each", if there is one.
    const int count = wholePartInt(number("repeat", double(each.size())));
    const int first = wholePartInt(number("from", 1));
    const int columns = wholePartInt(number("columns", 0));
    const Point step = pair("step", {});
    for (int index = 0; index < count; ++index) {
        Element& copy = copies.emplace_back(*this);
        copy._variables["i"] = std::to_string(first + index);
        if (index < std::ssize(each))
            copy._variables["each"] = each[std::size_t(index)];
        // With 3 columns and a step of (40, 30), index 4 is in column 1 of row 1 and moves by (40,
        // 30). Without columns it moves along a line, by (160, 120).
        copy._shift = columns > 0 ? Point{step.x * (index % columns), step.y * (index / columns)} : step * index;
    }
}

/// Start and length along one axis. See assets/layouts/README.md for the words.
std::pair<double, double> Element::span(std::string_view start, std::string_view length, double room,
                                        double usual) const {
    // In a room of 200, "r10" with length 50 starts at 140, and "c5" with length 100 starts at 55.
    const bool isCentred = start.starts_with('c');
    const bool isFromFarEdge = start.starts_with('r') || start.starts_with('b');
    start.remove_prefix(isCentred || isFromFarEdge ? 1 : 0);
    const double offset = start.empty() ? 0 : toNumber(start.substr(start.starts_with('+') ? 1 : 0));

    double size = length.empty() ? usual : length == "*" ? 0 : toNumber(length);
    // Zero or less is measured from the room that is left: in a room of 200, start 20 with length
    // "*" gives 180, and with -10 gives 170. When centred, the margin counts on both sides: -10
    // gives 180, starting at 10.
    if (size <= 0)
        size += isCentred ? room + size : room - offset;
    if (isCentred)
        return {std::floor((room - size) / 2) + offset, size};
    return {isFromFarEdge ? room - offset - size : offset, size};
}

} // namespace platform
