/*
 * Draws the surfaces that layouts are made of, and looks up tones, painters and text colours by
 * name. `Painter::named` yields a table row whose function pointer paints an area in a given tone
 * and mood. The painters share a few helpers: `castShadow` for depth, `raise` for faces that stand
 * out and `paintKnob` for buttons and pills. Each layers its strokes and fills from the back
 * forward, so the order of the calls is part of the picture. Nothing is kept between calls except
 * what the brush holds.
 */
#include "platform/layout/Painters.h"

#include "platform/foundation/Numbers.h"

#include <algorithm>

namespace platform {
namespace {

// Each row runs from light to dark, the order in which `gradient` hands the colours to a face.
// Painters refer to these rows by name, so renaming one also means changing `usualTone` in the
// painter table and the uses of "dark" below.
constexpr Tone tones[] = {
    {"olive", 0x4f5843, 0x3a4133, 0x2b3127},  {"steel", 0x7b8568, 0x59624a, 0x3f4735},
    {"sand", 0x6f6c53, 0x595740, 0x45442f},   {"dark", 0x1a1e18, 0x20241d, 0x262b23},
    {"green", 0x9cc257, 0x6b9733, 0x476a20},  {"red", 0xd9694f, 0xb44934, 0x8c2a1c},
    {"gold", 0xf6cf6a, 0xd99a2b, 0xa96d17},   {"blue", 0x7fb0d0, 0x4a80a6, 0x2f5876},
    {"silver", 0xa9b3b9, 0x7b868d, 0x565f66}, {"orange", 0xe09a4a, 0xb86d22, 0x854a14},
    {"purple", 0xb48ad0, 0x8156a3, 0x573673}, {"paper", 0xe9dfbd, 0xdccfa4, 0xc7b784},
    {"black", 0x000000, 0x000000, 0x000000},  {"white", 0xffffff, 0xffffff, 0xffffff},
};
// The face of a knob that can't be pressed. It has no name and stands outside the table, so a
// layout can't pick it as a tone.
constexpr Tone refused{"", 0x4a4e45, 0x383c34, 0x2c302a};

// Some names also exist as tones but mean another colour here: "red" is 0xff5040 for text, while
// the lightest red of the tone is 0xd9694f.
constexpr std::pair<std::string_view, Color> textColors[] = {
    {"value", 0xf1f4fc}, {"white", 0xffffff}, {"label", 0xd9d8c2}, {"dim", 0xaab094},    {"gold", 0xf6cf6a},
    {"red", 0xff5040},   {"green", 0xa8dc5c}, {"blue", 0x8fc4e8},  {"orange", 0xf0a04a}, {"ink", 0x2a1c08},
};

constexpr Color edge = 0x12150f;
constexpr Color light(double alpha) {
    return {0xfffbe0, alpha};
}
constexpr Color shade(double alpha) {
    return {0x000000, alpha};
}

Rect lowered(const Rect& area, double by) {
    return {area.x, area.y + by, area.width, area.height};
}
double shortSide(const Rect& area) {
    return std::min(area.width, area.height);
}

/// Rings of thin shade make a soft shadow at a fraction of the cost of a blur.
void castShadow(Brush& brush, const Rect& area, double radius, int reach) {
    // Each ring is lowered by half its number, so the shadow falls mostly downwards, and the
    // overlap of the wide strokes darkens it towards the area. With a reach of 8 the rings are 8,
    // 6, 4 and 2. The outermost lies 1 outside the area and 4 lower, and half its stroke adds 4:
    // it ends 5 beyond the sides and 9 below the foot, within the panel's margin of 10.
    for (int ring = reach; ring > 0; ring -= 2)
        brush.box(lowered(area, ring / 2.0).grown(ring / 2.0 - 3), radius + ring / 2.0 - 3).stroke({shade(0.13)}, 8);
}

/// A face that stands out: a dark edge, and inside it a bevel that the light catches from above.
void raise(Brush& brush, const Rect& area, double radius, const Gradient& face, double edgeWidth, double shine) {
    // A stroke lies half on either side of its path, so the box shrinks by half the edge width to
    // keep the edge inside the area. With an edge of 2 the path runs 1 inside, and the bevel
    // follows at 2.5, just clear of the edge.
    brush.box(area.grown(-edgeWidth / 2), radius).fill(face).stroke({edge}, edgeWidth);
    brush.box(area.grown(-edgeWidth - 0.5), radius - edgeWidth / 2).stroke({light(shine), light(shine / 3)});
}

void rivet(Brush& brush, Point center) {
    brush.circle(center + Point{0, 0.8}, 3.4).fill({light(0.14)});
    brush.circle(center, 2.8).fill({0xb4b8a2, 0x62665a}).stroke({0x1b1e17});
    brush.circle(center - Point{0.7, 0.9}, 0.8).fill({0xeef0e0});
}

void paintPanel(Brush& brush, const Rect& area, const Tone& tone, Mood) {
    // A short side of exactly 120 still counts as small. `paintPlate` uses the same limit to place
    // its rivets, so the two should change together.
    const bool isLarge = shortSide(area) > 120;
    const double radius = isLarge ? 10 : 6;
    castShadow(brush, area, radius, isLarge ? 8 : 3);
    raise(brush, area, radius, tone.gradient(), 2, 0.3);
}

void paintPlate(Brush& brush, const Rect& area, const Tone& tone, Mood mood) {
    paintPanel(brush, area, tone, mood);
    const Rect corners = area.grown(shortSide(area) > 120 ? -10 : -8);
    for (const double x : {corners.x, corners.right()})
        for (const double y : {corners.y, corners.bottom()})
            rivet(brush, {x, y});
}

void paintInset(Brush& brush, const Rect& area, const Tone& tone, Mood) {
    const double radius = shortSide(area) > 120 ? 6 : 4;
    // This light line sits 1 lower than the inset and is painted first, so that only its lower rim
    // stays visible under the face.
    brush.box(lowered(area, 1).grown(-0.5), radius).stroke({light(0.2)});
    brush.box(area.grown(-0.5), radius).fill(tone.gradient()).stroke({0x0d0f0b});
    // The shade under the upper rim is a third of the height but at most 7: an inset 12 high gets
    // 4, one 60 high gets 7.
    const Rect underTheRim{area.x + 1, area.y + 1, area.width - 2, std::min(7.0, area.height / 3)};
    brush.box(underTheRim, radius - 1).fill({shade(0.4), shade(0)});
}

/// An inset that asks to be filled in: its rim shows even on a dark ground.
void paintWell(Brush& brush, const Rect& area, const Tone& tone, Mood mood) {
    paintInset(brush, area.grown(-1), tone, mood);
    brush.box(area.grown(-0.5), 5).stroke({0x69725a, 0x8a9272});
}

void paintCard(Brush& brush, const Rect& area, const Tone& tone, Mood) {
    brush.box(lowered(area, 1).grown(-1), 7).stroke({shade(0.25)}, 4);
    raise(brush, area, 7, tone.gradient(), 1, 0.32);
}

void paintRibbon(Brush& brush, const Rect& area, const Tone& tone, Mood) {
    const auto trapezium = [&](const Rect& around) -> Brush& {
        // The foot is drawn in by 0.42 of the height on each side, so a ribbon 40 high loses 16.8
        // at either end. The slant is worked out anew for each rectangle passed in.
        const double slant = around.height * 0.42;
        return brush.polygon({around.topLeft(),
                              {around.right(), around.y},
                              {around.right() - slant, around.bottom()},
                              {around.x + slant, around.bottom()}});
    };
    trapezium(lowered(area, 2)).fill({shade(0.3)});
    trapezium(area.grown(-0.5)).fill(tone.gradient()).stroke({edge});
    trapezium({area.x + 2.5, area.y + 1.5, area.width - 5, area.height - 3}).stroke({light(0.7), light(0.15)});
}

/// Its foot is cut off by the edge of the drawing, so that it seems to rise from the inset below it.
void paintTab(Brush& brush, const Rect& area, const Tone& tone, Mood mood) {
    const bool isChosen = mood == Mood::Active;
    const Rect body{area.x, area.y + (isChosen ? 0 : 2), area.width, area.height + 8};
    // The lookup is dereferenced unchecked, so the tone table must keep its "dark" row.
    raise(brush, body, 7, (isChosen ? tone : *Tone::named("dark")).gradient(), 1, isChosen ? 0.35 : 0.1);
    if (isChosen)
        brush.line({area.x + 8, area.y + 2}, {area.right() - 8, area.y + 2}).stroke({0xf6cf6a}, 2);
}

void paintKnob(Brush& brush, const Rect& area, double radius, const Tone& tone, Mood mood) {
    // Active is handled before the refused look, so a pressed knob is sunk even in the "dark"
    // tone. The face runs from dark to middle, the reverse of a raised one, and moves down by 1.
    if (mood == Mood::Active) {
        const Rect sunk = lowered(area, 1).grown(-0.5);
        brush.box(sunk, radius).fill({tone.dark, tone.middle, tone.middle}).stroke({edge});
        brush.box(sunk, radius).fill({shade(0.25), shade(0.08), shade(0.08)});
        return;
    }
    // A knob in the "dark" tone looks disabled whatever its mood, short of Active.
    const bool isRefused = mood == Mood::Disabled || tone.name == "dark";
    brush.box(lowered(area, 2), radius).fill({shade(0.3)});
    raise(brush, area, radius, (isRefused ? refused : tone).gradient(), 1, isRefused ? 0.12 : 0.45);
    if (isRefused)
        return;
    // No new shape is given here, so the fill covers the last one that `raise` drew, the box
    // inside the edge.
    if (mood == Mood::Hovered)
        brush.fill({light(0.12)});
    // Gloss needs straight sides, so a pill that is wider than high gets none: its radius is half
    // its height. On a button 30 high the gloss takes 13.2; from about 45 upwards it stays at 20.
    if (radius * 2 < area.height)
        brush.box({area.x + 2, area.y + 2, area.width - 4, std::min(area.height * 0.44, 20.0)}, radius - 2)
            .fill({light(0.2), light(0.08)});
}

void paintButton(Brush& brush, const Rect& area, const Tone& tone, Mood mood) {
    paintKnob(brush, area, 5, tone, mood);
}

void paintPill(Brush& brush, const Rect& area, const Tone& tone, Mood mood) {
    paintKnob(brush, area, shortSide(area) / 2, tone, mood);
}

void paintFill(Brush& brush, const Rect& area, const Tone& tone, Mood) {
    brush.box(area, 3).fill(tone.gradient());
    brush.box({area.x + 1, area.y + 1, area.width - 2, area.height * 0.35}, 2).fill({light(0.2)});
}

void paintStripe(Brush& brush, const Rect& area, const Tone& tone, Mood) {
    brush.box(area.grown(-0.5), 4).fill({{tone.middle.rgb, 0.55}, {tone.dark.rgb, 0.55}}).stroke({light(0.08)});
}

void paintHighlight(Brush& brush, const Rect& area, const Tone& tone, Mood) {
    // Three strokes of falling width on one path add up to a glow. The widest reaches 4.5 from a
    // path 1 inside the area, so 3.5 beyond it, within the margin of 4.
    brush.box(area.grown(-1), 7).stroke({{tone.light.rgb, 0.14}}, 9).stroke({{tone.light.rgb, 0.22}}, 5);
    brush.stroke({tone.light, tone.middle}, 2);
}

void paintBubble(Brush& brush, const Rect& area, const Tone& tone, Mood) {
    castShadow(brush, area, 6, 3);
    brush.box(area.grown(-0.5), 6).fill(tone.gradient()).stroke({edge});
    brush.box(area.grown(-1.5), 5).stroke({{0xf6cf6a, 0.7}, {0xa96d17, 0.7}});
}

/// An engraved line along the longer side.
void paintRule(Brush& brush, const Rect& area, const Tone&, Mood) {
    const bool isLevel = area.width >= area.height;
    const Rect groove{area.x, area.y, isLevel ? area.width : 1, isLevel ? 1 : area.height};
    brush.box(groove).fill({shade(0.5)});
    brush.box({groove.x + !isLevel, groove.y + isLevel, groove.width, groove.height}).fill({light(0.14)});
}

void paintFlat(Brush& brush, const Rect& area, const Tone& tone, Mood) {
    brush.box(area).fill({tone.middle});
}

// Margin and corner must follow what the painter draws. The rivets of a large plate sit 10 in and
// reach 3.4 further, so 13.4, inside its corner of 16. Values left out are 0.
constexpr Painter painters[] = {
    {"plate", paintPlate, "olive", 10, 16},
    {"panel", paintPanel, "olive", 10, 16},
    {"inset", paintInset, "dark", 1, 12},
    {"well", paintWell, "dark", 1, 12},
    {"card", paintCard, "sand", 2, 12},
    {"stripe", paintStripe, "steel", 0, 12},
    {"bubble", paintBubble, "dark", 5, 12},
    {"highlight", paintHighlight, "gold", 4, 12},
    {"ribbon", paintRibbon, "gold", 2},
    {"tab", paintTab, "sand"},
    {"button", paintButton, "green", 2},
    {"pill", paintPill, "red", 2},
    {"fill", paintFill, "gold"},
    {"rule", paintRule, "dark"},
    {"flat", paintFlat, "black", 0, 2},
};

// Takes the table by reference so that its length is deduced. An unknown name gives null, which
// callers have to check.
template <class Row, std::size_t count>
const Row* rowNamed(const Row (&rows)[count], std::string_view name) {
    const Row* row = std::ranges::find(rows, name, &Row::name);
    return row == std::end(rows) ? nullptr : row;
}

} // namespace

const Tone* Tone::named(std::string_view name) {
    return rowNamed(tones, name);
}

const Painter* Painter::named(std::string_view name) {
    return rowNamed(painters, name);
}

// Purposes are tried first, then the hex form with its "#": 7 characters without alpha, 9 with it.
// Any other length, or digits that don't parse, gives nothing. "#ff504080" has alpha 0x80, so 128
// / 255 or about 0.5.
std::optional<Color> colorNamed(std::string_view name) {
    for (const auto& [purpose, color] : textColors)
        if (purpose == name)
            return color;
    if (!name.starts_with('#') || (name.size() != 7 && name.size() != 9))
        return {};
    const auto rgb = parseInteger(name.substr(1, 6), 16);
    const auto alpha = name.size() == 9 ? parseInteger(name.substr(7), 16) : 255;
    if (!rgb || !alpha)
        return {};
    return Color(std::uint32_t(*rgb), double(*alpha) / 255);
}

} // namespace platform
