/*
 * Turns the attributes of a layout tag into the format, text and input settings of a text field.
 * `dressField` sets the format before the text, and `dressInputField` builds on it with its own
 * defaults and the editing options. The wording depends on the shared Library, its captions and
 * its sample switch, at the moment of the call.
 */
#include "platform/layout/TextTags.h"

#include "platform/foundation/Numbers.h"
#include "platform/layout/Library.h"

namespace platform {
namespace {

TextFormat readFormat(const Element& tag, TextFormat format) {
    format.font = tag.choice("font", {"game", "device"}, format.font);
    format.size = tag.number("size", format.size);
    format.color = tag.color("color", format.color);
    format.wordWrap = tag.flag("wrap");
    // This looks at the alignment inherited from the usual format, since the tag's own "align" is
    // read afterwards. "valign" comes later still and so overrides the choice made here.
    if (format.wordWrap && format.align == Align::Left)
        format.verticalAlign = VerticalAlign::Top;
    format.align = tag.choice("align", {"left", "center", "right"}, format.align);
    format.verticalAlign = tag.choice("valign", {"top", "middle", "bottom"}, format.verticalAlign);
    format.overflow = tag.choice("overflow", {"clip", "shrink"}, format.overflow);
    format.letterSpacing = tag.number("spacing", format.letterSpacing);
    format.leading = tag.number("leading", format.wordWrap ? 2 : 0);
    format.capitals = tag.flag("capitals", format.capitals);
    format.underline = tag.flag("underline");
    if (tag.flag("outline"))
        format.outline = {0x12150f, 0.9};
    // "ink", 0x2a1c08, has red 0.16 and green 0.11 and gets the shadow; a bright red stays without
    // it.
    if (format.color.green() < 0.2 && format.color.red() < 0.5) // dark letters are engraved: they catch light below
        format.shadow = {0xffffff, 0.35};
    return format;
}

std::string readText(const Element& tag) {
    const Library& library = Library::shared();
    const std::string key = tag.text("key");
    const std::string own = tag.text("text", key);
    // Each source falls back on the one before: sample, then own text, then key. A translation
    // beats them all, even when samples are shown.
    const std::string sample = tag.text("sample", own);
    const std::string translated = !key.empty() && library.captions ? library.captions(key) : "";
    if (!translated.empty())
        return translated;
    return library.showsSamples ? sample : own;
}

} // namespace

void dressField(TextField& field, const Element& tag, const TextFormat& usual) {
    field.setFormat(readFormat(tag, usual));
    field.setHtmlText(readText(tag));
}

void dressInputField(TextField& field, const Element& tag) {
    TextFormat usual = layoutText;
    usual.size = 16;
    usual.color = 0xffffff;
    dressField(field, tag, usual);
    field.setEditing(Editing::Type);
    field.setDisplayAsPassword(tag.flag("password"));
    field.setMultiline(tag.flag("multiline"));
    field.setMaxChars(wholePartInt(tag.number("max", 0)));
    field.setRestrict(tag.text("allow"));
}

} // namespace platform
