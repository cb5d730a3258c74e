#pragma once

#include "platform/foundation/Color.h"
#include "platform/foundation/Geometry.h"

#include <pugixml.hpp>

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace platform {

struct LayoutFile {
    std::string name;
    std::string xml;
    pugi::xml_document document;

    /// "store.xml:31"
    std::string locate(std::ptrdiff_t offset) const;
};

/// One tag of a layout, with its {variables} filled in. Whatever is wrong with it is thrown as a `LayoutError` that
/// names the file, the line and the symbol. An attribute whose value is empty counts as absent.
class Element {
public:
    Element(const LayoutFile& file, pugi::xml_node node);

    std::string_view kind() const { return _node.name(); }
    std::string name() const { return text("name"); }

    bool has(const char* attribute) const { return !text(attribute).empty(); }
    std::string text(const char* attribute, std::string_view usual = {}) const;
    std::vector<std::string> words(const char* attribute) const;
    double number(const char* attribute, double usual) const;
    /// Two numbers; one stands for both.
    Point pair(const char* attribute, Point usual) const;
    bool flag(const char* attribute, bool usual = false) const;
    Color color(const char* attribute, Color usual) const;
    std::vector<Color> colors(const char* attribute) const;

    /// The value of `Enum` whose name stands there; `names` are in the order of the values.
    template <class Enum>
    Enum choice(const char* attribute, std::initializer_list<std::string_view> names, Enum usual) const {
        return has(attribute) ? static_cast<Enum>(indexAmong(attribute, names)) : usual;
    }

    /// Where its "at" puts it inside `room`. A side that neither it nor `usual` gives takes the rest of the room.
    Rect place(const Rect& room, Size usual) const;

    /// The tags inside it, a repeated one as often as it says.
    std::vector<Element> children() const;
    bool hasChildren() const { return !_node.first_child().empty(); }

    /// For a symbol: the same, with the attributes of a <use> in place of its own variables of those names.
    Element calledBy(const Element& use) const;

    /// An attribute that nobody has asked for is a slip of the pen.
    void refuseUnreadAttributes() const;
    std::string location() const { return _file->locate(_node.offset_debug()); }
    [[noreturn]] void fail(std::string_view problem) const;

private:
    std::string filledIn(std::string value) const;
    double toNumber(std::string_view word) const;
    int indexAmong(const char* attribute, std::initializer_list<std::string_view> names) const;
    void appendCopies(std::vector<Element>& copies) const;
    std::pair<double, double> span(std::string_view start, std::string_view length, double room, double usual) const;

    const LayoutFile* _file;
    pugi::xml_node _node;
    std::map<std::string, std::string> _variables;
    Point _shift; ///< of a repeated copy from the first
    mutable std::vector<pugi::xml_attribute> _read;
};

} // namespace platform
