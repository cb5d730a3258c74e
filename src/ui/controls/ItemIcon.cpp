/*
 * Writes an item into its icon, setting each part anew and hiding or emptying what the item lacks,
 * so an icon can be filled again.
 */
#include "ui/controls/ItemIcon.h"

#include "core/global/Formats.h"
#include "platform/layout/Controls.h"
#include "ui/controls/RemotePicture.h"

using namespace platform;

namespace {

constexpr std::string_view rimTones[] = {"silver", "green", "blue", "purple", "orange"};
/// From here on a count is written in thousands, to fit under its icon.
constexpr std::int64_t manyItems = 10'000;

} // namespace

void ItemIcon::showIn(Sprite& icon) const {
    RemotePicture::show(icon.get<Holder>("picture"), picture);

    Icon& drawn = icon.get<Icon>("glyph");
    // A picture takes precedence over a glyph.
    drawn.setVisible(picture.empty() && !glyph.empty());
    if (drawn.visible())
        drawn.setGlyph(glyph);

    Surface& rim = icon.get<Surface>("rim");
    // Quality counts from 1: 3 takes the tone at index 2, "blue", while 0 and 6 hide the rim.
    rim.setVisible(quality >= 1 && quality <= std::ssize(rimTones));
    if (rim.visible())
        rim.setTone(rimTones[quality - 1]);

    const auto kilo = count >= manyItems ? GLOBAL::Kilo::Yes : GLOBAL::Kilo::No;
    icon.get<TextField>("count").setText(count > 0 ? "x" + GLOBAL::FormatNumber(static_cast<double>(count), kilo) : "");
}
