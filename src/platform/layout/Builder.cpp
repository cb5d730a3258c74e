/*
 * Walks the tags of a symbol and makes display objects of them, parents before children. A table
 * matches a tag's kind to the function that builds it; a kind missing there may still name a
 * painter or be a use of another symbol. The function gets a Site, puts its object into the parent
 * and, where it takes nested tags, hands them back to the same walk with the room they may fill.
 * Reading an attribute is what permits it: once a tag is built, whatever was not asked for is
 * refused.
 */
#include "platform/layout/Builder.h"

#include "platform/display/Shape.h"
#include "platform/foundation/Numbers.h"
#include "platform/layout/Controls.h"
#include "platform/layout/Layouts.h"
#include "platform/layout/Library.h"
#include "platform/layout/TextTags.h"

#include <algorithm>

namespace platform {
namespace {

// A symbol that uses itself, directly or through another, would nest without end; this depth stops
// it.
constexpr int deepestNesting = 32;
constexpr Size screen = Layouts::designSize;

/// A tag that is being built, with the place that it has been given in its parent.
struct Site {
    // Both references are borrowed from the walk in buildChildren, so a Site must not outlive the
    // building of its tag.
    const Element& tag;
    Sprite& parent;
    Rect area;
    int depth = 0;

    Rect inside() const { return {0, 0, area.width, area.height}; }
    int count(const char* attribute, int usual) const { return wholePartInt(tag.number(attribute, usual)); }

    /// Adds what the tag has become, with all that any tag can say about it.
    template <class T>
    T& put(const std::shared_ptr<T>& object) const {
        object->setName(tag.name());
        object->setPosition(area.topLeft());
        object->setAlpha(tag.number("alpha", 1));
        object->setVisible(!tag.flag("hidden"));
        // What the object already has is the default, so a builder that wants another default sets
        // it before put, and one that leaves the tag no say sets it afterwards.
        object->setMouseEnabled(tag.flag("mouse", object->mouseEnabled()));
        // Switching the mouse off silences the children as well, but switching it on does not wake
        // children that the class itself has silenced, as Tab does.
        if (auto* sprite = dynamic_cast<Sprite*>(static_cast<DisplayObject*>(object.get())))
            sprite->setMouseChildren(sprite->mouseChildren() && object->mouseEnabled());
        return parent.addChild(object);
    }
};

void buildChildren(const Element& tag, Sprite& parent, const Rect& room, int depth);

// Parts that several tags have

std::shared_ptr<Surface> makeSurface(std::string_view painterName, Size size, const Element* toneFrom = nullptr) {
    // The painter must exist: callers pass fixed names or a kind that buildChildren has already
    // looked up.
    const Painter& painter = *Painter::named(painterName);
    const std::string toneName = toneFrom ? toneFrom->text("tone", painter.usualTone) : std::string(painter.usualTone);
    const Tone* tone = Tone::named(toneName);
    if (!tone)
        toneFrom->fail("there is no tone \"" + toneName + '"');
    return std::make_shared<Surface>(painter, *tone, size);
}

std::shared_ptr<Icon> makeIcon(const Element& tag, const std::string& glyph, const Rect& area) {
    if (!Library::shared().glyphs.contains(glyph))
        tag.fail("there is no glyph \"" + glyph + '"');
    auto icon = std::make_shared<Icon>(glyph, area.size());
    icon->setPosition(area.topLeft());
    return icon;
}

bool hasCaption(const Element& tag) {
    return tag.has("label") || tag.has("caption") || tag.has("key") || tag.has("text") || tag.has("sample");
}

/// The text on a button, a tab or a bar. Named by "label" it is their child, named by "caption" their neighbour.
TextField& addCaption(const Site& site, Sprite& owner, const Rect& area, double size) {
    TextFormat usual = layoutText;
    usual.size = size;
    usual.color = 0xffffff;
    usual.align = Align::Center;
    usual.outline = {0x12150f, 0.35};
    const bool isBeside = site.tag.has("caption");
    TextField& field = (isBeside ? site.parent : owner).add<TextField>(area.size());
    dressField(field, site.tag, usual);
    field.setName(site.tag.text(isBeside ? "caption" : "label"));
    // The area is in the owner's coordinates, so a neighbour needs the owner's corner added: for a
    // button at (100, 50), an area at (6, 0) becomes (106, 50). A neighbour does not inherit the
    // owner's visibility either, so the next line copies it.
    field.setPosition(area.topLeft() + (isBeside ? site.area.topLeft() : Point{}));
    field.setVisible(!isBeside || owner.visible());
    field.setMouseEnabled(false);
    return field;
}

Rect narrowed(const Rect& area, double left, double right) {
    return {area.x + left, area.y, area.width - left - right, area.height};
}

/// Where a container's children go: below and right of its origin, or all around it.
Rect roomIn(const Element& tag, Size size) {
    // The index 0 or 1 halves to 0 or 0.5, so a centred room of 200 by 100 starts at (-100, -50).
    const double shift = tag.choice("origin", {"corner", "center"}, 0) / 2.0;
    return {-size.width * shift, -size.height * shift, size.width, size.height};
}

// Must run after the children are built, since frame tags among them add the frames it goes to.
// With both attributes, playing starts from the chosen frame.
void startClip(const Element& tag, MovieClip& clip) {
    if (tag.has("frame"))
        clip.gotoAndStop(wholePartInt(tag.number("frame", 1)));
    if (tag.has("play")) {
        clip.setFrameHold(wholePartInt(tag.number("play", 1)));
        clip.play();
    }
}

Size sizeOf(const Element& symbol, Size usual) {
    const Point size = symbol.pair("size", {usual.width, usual.height});
    return {size.x, size.y};
}

// One function for each kind of tag. Containers without a name hand their children to their parent.

void buildGroup(const Site& site) {
    // A nameless group leaves no object behind: its children land in the parent, in the parent's
    // coordinates. As nothing then reads alpha or rotation, such attributes are refused on it.
    if (site.tag.name().empty() && site.tag.kind() == "group")
        return buildChildren(site.tag, site.parent, site.area, site.depth);
    MovieClip& clip = site.put(std::make_shared<MovieClip>());
    const Rect room = roomIn(site.tag, site.area.size());
    // Makes up for the room's shift, so the content stays where the tag was placed. With a centred
    // origin, an area at (10, 20) of 200 by 100 gives the position (110, 70), and the clip turns
    // about its middle.
    clip.setPosition(site.area.topLeft() - room.topLeft());
    clip.setRotation(site.tag.number("rotation", 0));
    buildChildren(site.tag, clip, room, site.depth);
    startClip(site.tag, clip);
}

void buildFrame(const Site& site) {
    // Nameless groups and uses pass their parent on, so a frame inside one still reaches the clip
    // around it.
    auto* clip = dynamic_cast<MovieClip*>(&site.parent);
    if (!clip)
        site.tag.fail("a frame belongs in a clip or a symbol");
    buildChildren(site.tag, clip->addFrame(site.tag.text("label")), site.area, site.depth);
}

void buildUse(const Site& site) {
    const Library::Definitions& symbols = Library::shared().symbols;
    const auto found = symbols.find(site.tag.text("symbol"));
    if (found == symbols.end())
        site.tag.fail("there is no symbol \"" + site.tag.text("symbol") + '"');
    // Attributes of the use that match the symbol's variables replace their values, and count as
    // read by that.
    const Element symbol = found->second.calledBy(site.tag);
    // The site is all the room there is: only the symbol knows its usual size.
    const Site placed{site.tag, site.parent, site.tag.place(site.area, sizeOf(symbol, {})), site.depth};

    if (site.tag.name().empty()) {
        buildChildren(symbol, site.parent, placed.area, site.depth);
        return buildChildren(site.tag, site.parent, placed.area, site.depth);
    }
    MovieClip& clip = placed.put(std::make_shared<MovieClip>());
    const Rect room = roomIn(symbol, placed.area.size());
    clip.setPosition(placed.area.topLeft() - room.topLeft());
    // The use goes last, so its frame or play overrules the symbol's, and its own children lie
    // above those of the symbol.
    for (const Element* tag : {&symbol, &site.tag}) {
        buildChildren(*tag, clip, room, site.depth);
        startClip(*tag, clip);
    }
}

void buildSurface(const Site& site) {
    const auto surface = makeSurface(site.tag.kind(), site.area.size(), &site.tag);
    // Without a name the children become neighbours above the surface, so its alpha does not reach
    // them. With a name and children, a clip holds the whole, for code to find and move as one.
    if (site.tag.name().empty() || !site.tag.hasChildren()) {
        site.put(surface);
        return buildChildren(site.tag, site.parent, site.area, site.depth);
    }
    MovieClip& clip = site.put(std::make_shared<MovieClip>());
    clip.addChild(surface);
    buildChildren(site.tag, clip, site.inside(), site.depth);
}

void buildText(const Site& site) {
    const auto field = std::make_shared<TextField>(site.area.size());
    dressField(*field, site.tag, layoutText);
    // Set before put, which takes it as the default: a text without a name ignores the mouse
    // unless the tag says otherwise.
    field->setMouseEnabled(!site.tag.name().empty());
    site.put(field).setAutoSize(site.tag.choice("autosize", {"no", "left", "center", "right"}, AutoSize::None));
}

TextField& putGroundedField(const Site& site, std::string_view painter, Point padding) {
    // An input of 200 by 36 with padding (9, 2) gets a field of 182 by 32, moved in by the
    // padding; its ground then fills the 200 by 36 again.
    const Size size{site.area.width - 2 * padding.x, site.area.height - 2 * padding.y};
    TextField& field = site.put(std::make_shared<GroundedField>(size, *Painter::named(painter), padding));
    field.setPosition(site.area.topLeft() + padding);
    return field;
}

void buildTitle(const Site& site) {
    TextFormat usual = layoutText;
    usual.size = std::round(site.area.height * 0.58);
    usual.color = *colorNamed("ink");
    usual.align = Align::Center;
    usual.letterSpacing = 1.2;
    usual.capitals = true;
    TextField& title = putGroundedField(site, "ribbon", {std::round(site.area.height / 2), 0});
    dressField(title, site.tag, usual);
    title.setMouseEnabled(false);
}

void buildInput(const Site& site) {
    if (site.tag.flag("box", true))
        dressInputField(putGroundedField(site, "well", {9, site.tag.flag("wrap") ? 7.0 : 2.0}), site.tag);
    else
        dressInputField(site.put(std::make_shared<TextField>(site.area.size())), site.tag);
}

void buildButton(const Site& site) {
    const auto face = makeSurface(site.tag.flag("round") ? "pill" : "button", site.area.size(), &site.tag);
    PaintedButton& button = site.put(std::make_shared<PaintedButton>(face));
    Rect captionArea = narrowed(site.inside(), 6, 6);
    if (site.tag.has("icon")) {
        // Doubling a rounded number keeps the side even, so it centres on whole pixels in an even
        // height. The usual 120 by 36 gives an icon of 22, 7 from the top; next to a caption it
        // spans 8 to 30, and the caption starts at 32.
        const double side = 2 * std::round(std::min(site.area.width, site.area.height) * 0.3);
        const double left = hasCaption(site.tag) ? 8 : (site.area.width - side) / 2;
        button.addChild(makeIcon(site.tag, site.tag.text("icon"), {left, (site.area.height - side) / 2, side, side}));
        captionArea = narrowed(captionArea, side + 4, 0);
    }
    buildChildren(site.tag, button, site.inside(), site.depth);
    // Everything but the face rides along, as the face changes its mood instead. The caption is
    // carried after this loop: it may be a neighbour, and a child carried twice would sink twice
    // as far.
    for (const DisplayObjectPtr& child : button.children())
        if (child != face)
            button.carry(*child);
    if (hasCaption(site.tag))
        button.carry(
            addCaption(site, button, captionArea, std::clamp(std::round(site.area.height * 0.45), 13.0, 20.0)));
    // Comes after the riders are known, because they fade on a change of look, not when they are
    // carried.
    button.setEnabled(site.tag.flag("enabled", true));
    button.setCloses(site.tag.flag("closes"));
}

void buildTab(const Site& site) {
    const auto face = makeSurface("tab", site.area.size(), &site.tag);
    Tab& tab = site.put(std::make_shared<Tab>(face, site.count("frames", 2), site.count("chosen", 1)));
    if (hasCaption(site.tag))
        tab.setCaption(addCaption(site, tab, {6, 3, site.area.width - 12, site.area.height - 3}, 15));
    buildChildren(site.tag, tab, site.inside(), site.depth);
    startClip(site.tag, tab);
}

void buildCheck(const Site& site) {
    MovieClip& box = site.put(std::make_shared<MovieClip>());
    box.setMouseChildren(false);
    for (int frame = 1; frame <= 2; ++frame) {
        Sprite& content = box.addFrame();
        content.addChild(makeSurface("well", site.area.size()));
        // The tick goes on the frame that "checked" names, usually 2; the other frame is the empty
        // box.
        if (frame == site.count("checked", 2))
            content.addChild(makeIcon(site.tag, "check", site.inside().grown(-2)));
    }
    startClip(site.tag, box);
}

void buildBar(const Site& site) {
    const auto fill = makeSurface("fill", site.inside().grown(-2).size(), &site.tag);
    fill->setName(site.tag.text("fill"));
    fill->setPosition({2, 2});
    Bar& bar = site.put(std::make_shared<Bar>(makeSurface("inset", site.area.size()), fill));
    for (int frames = site.count("frames", 0); frames > 0; --frames)
        bar.addFrame();
    // Follows the adding of frames, so that a given value has the last word over one derived from
    // a frame.
    bar.setValue(site.tag.number("value", bar.value()));
    if (hasCaption(site.tag))
        addCaption(site, bar, narrowed(site.inside(), 4, 4), site.area.height < 20 ? 12 : 14);
    buildChildren(site.tag, bar, site.inside(), site.depth);
}

void buildStars(const Site& site) {
    site.put(std::make_shared<Stars>(site.count("count", 5), site.area.size())).setValue(site.count("value", 0));
}

void buildIcon(const Site& site) {
    const std::vector<std::string> glyphs = site.tag.words("is");
    if (glyphs.size() < 2) {
        site.put(makeIcon(site.tag, site.tag.text("is"), site.area));
        return;
    }
    MovieClip& clip = site.put(std::make_shared<MovieClip>());
    // The glyph's name becomes the label of its frame, so code can switch the icon by name.
    for (const std::string& glyph : glyphs)
        clip.addFrame(glyph).addChild(makeIcon(site.tag, glyph, site.inside()));
    startClip(site.tag, clip);
}

ImagePtr loadPicture(const Element& tag, const std::string& file) {
    // Weak references share a picture among those that show it, yet let it go with the last of
    // them; it is then loaded again when next asked for.
    static std::map<std::string, std::weak_ptr<Image>> inUse;
    ImagePtr image = inUse[file].lock();
    if (!image)
        inUse[file] = image = Image::installed("assets/" + file);
    if (!image)
        tag.fail("there is no picture assets/" + file);
    return image;
}

void buildHolder(const Site& site) {
    const Fit fit = site.tag.choice("fit", {"contain", "cover", "stretch"}, Fit::Contain);
    Holder& holder = site.put(std::make_shared<Holder>(site.area.size(), fit));
    const std::string own = site.tag.text("src");
    // Both attributes are read even though one of them is used, or the unread one would be
    // refused.
    const std::string sample = site.tag.text("sample", own);
    if (const std::string& file = Library::shared().showsSamples ? sample : own; !file.empty())
        holder.show(loadPicture(site.tag, file));
    if (site.tag.kind() == "slot")
        holder.setClip(site.inside());
    buildChildren(site.tag, holder, site.inside(), site.depth);
}

void buildUndistorted(const Site& site) {
    Sprite& group = site.put(std::make_shared<Undistorted>(site.tag.choice("fit", {"contain", "cover"}, Fit::Contain)));
    const Size size = site.area.size();
    // The origin lies in the middle, because the group scales about it; its children get a room
    // centred on it.
    group.setPosition(site.area.center());
    buildChildren(site.tag, group, {-size.width / 2, -size.height / 2, size.width, size.height}, site.depth);
}

/// A rectangle that is not seen but can be touched, measured and used as a mask.
void buildArea(const Site& site) {
    const auto rectangle = std::make_shared<Shape>();
    rectangle->drawRect(site.inside(), {.fill = Color(0, 0)});
    site.put(std::make_shared<Sprite>()).addChild(rectangle);
}

void buildMask(const Site& site) {
    site.put(std::make_shared<Shape>()).drawRect(site.inside(), {.fill = Color(0, 0)});
}

struct Kind {
    std::string_view name;
    void (*build)(const Site&);
    Size usualSize; ///< 0 for the rest of the room
};

// A name in this table wins over a painter of the same name.
constexpr Kind kinds[] = {
    {"group", buildGroup},
    {"clip", buildGroup},
    {"frame", buildFrame},
    {"text", buildText, {0, 20}},
    {"title", buildTitle, {280, 38}},
    {"input", buildInput, {0, 36}},
    {"button", buildButton, {120, 36}},
    {"tab", buildTab, {110, 32}},
    {"check", buildCheck, {26, 26}},
    {"bar", buildBar, {0, 16}},
    {"stars", buildStars, {90, 18}},
    {"icon", buildIcon, {20, 20}},
    {"picture", buildHolder},
    {"holder", buildHolder},
    {"slot", buildHolder},
    {"undistorted", buildUndistorted},
    {"area", buildArea},
    {"mask", buildMask},
};

void buildChildren(const Element& tag, Sprite& parent, const Rect& room, int depth) {
    if (depth > deepestNesting)
        tag.fail("it is nested without end");
    for (const Element& child : tag.children()) {
        const Kind* kind = std::ranges::find(kinds, child.kind(), &Kind::name);
        if (kind != std::end(kinds))
            kind->build({child, parent, child.place(room, kind->usualSize), depth + 1});
        else if (Painter::named(child.kind()))
            buildSurface({child, parent, child.place(room, {}), depth + 1});
        else if (child.kind() == "use")
            buildUse({child, parent, room, depth + 1});
        else
            child.fail("there is no such tag");
        // Has to follow the building, which is what records the attributes read, on this same
        // element.
        child.refuseUnreadAttributes();
    }
}

} // namespace

// A size from the caller wins over the symbol's own, and that over the whole screen.
void buildSymbol(const Element& symbol, MovieClip& clip, std::optional<Size> size) {
    buildChildren(symbol, clip, roomIn(symbol, size.value_or(sizeOf(symbol, screen))), 0);
    startClip(symbol, clip);
}

} // namespace platform
