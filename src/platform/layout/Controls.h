#pragma once

// What some tags of a layout become, for code that wants more of them than a sprite, a clip or a button offers.

#include "platform/display/Button.h"
#include "platform/display/MovieClip.h"
#include "platform/layout/Artwork.h"
#include "platform/text/TextField.h"

namespace platform {

/// <button>
class PaintedButton : public Button {
public:
    explicit PaintedButton(const std::shared_ptr<Surface>& face);

    void setTone(std::string_view name) { _face->setTone(name); }
    /// Makes a caption or an icon sink with the button and fade when it is disabled, be it a child or a neighbour.
    void carry(DisplayObject& rider) { _riders.emplace_back(&rider); }

protected:
    void onLookChanged() override;

private:
    std::shared_ptr<Surface> _face;
    std::vector<Weak<DisplayObject>> _riders;
    Look _shown = Look::Up;
};

/// <tab>: looks chosen on one of its frames. It does not choose itself.
class Tab : public MovieClip {
public:
    Tab(const std::shared_ptr<Surface>& face, int frames, int chosenFrame);

    bool isChosen() const { return currentFrame() == _chosenFrame; }
    void setChosen(bool chosen);
    /// The caption turns gold while the tab is chosen.
    void setCaption(TextField& caption);

protected:
    void onFrameChanged() override;

private:
    std::shared_ptr<Surface> _face;
    Weak<TextField> _caption;
    int _chosenFrame;
};

/// <title>, <input>: a field that paints its own ground, so that the two are hidden, moved and resized as one.
class GroundedField : public TextField {
public:
    /// The ground reaches beyond the field's box by `padding`.
    GroundedField(Size size, const Painter& painter, Point padding)
        : TextField(size), _painter(painter), _padding(padding) {}

protected:
    void paint(cairo_t* cr) const override;
    Rect paintedBounds() const override { return ground().grown(_painter.margin); }
    bool covers(Point local) const override { return ground().contains(local); }

private:
    Rect ground() const;

    const Painter& _painter;
    Point _padding;
};

/// <bar>: a groove and its fill. If it has frames, the first is empty and the last is full.
class Bar : public MovieClip {
public:
    Bar(const std::shared_ptr<Surface>& groove, const std::shared_ptr<Surface>& fill);

    /// From 0 to 1.
    double value() const { return _fill->scaleX(); }
    void setValue(double share);

protected:
    void onFrameChanged() override;

private:
    std::shared_ptr<Surface> _fill;
};

/// <stars>: a row, of which the first few are earned.
class Stars : public Sprite {
public:
    Stars(int count, Size size);

    void setValue(int earned);
};

/// <holder>, <picture>, <slot>: a place of a known size that code fills.
class Holder : public Sprite {
public:
    Holder(Size size, Fit fit) : _size(size), _fit(fit) {}

    Size size() const { return _size; }
    /// Fits the image into the place, instead of the one shown before. Null leaves the place empty.
    void show(ImagePtr image);

    Rect bounds() const override { return Sprite::bounds().united({0, 0, _size.width, _size.height}); }

private:
    Size _size;
    Fit _fit;
    Weak<Picture> _picture;
};

/// <undistorted>: keeps its proportions when what lies around it is scaled unevenly. It shrinks about its origin to
/// stay within its place, or grows to cover it.
class Undistorted : public Sprite {
public:
    explicit Undistorted(Fit fit);

protected:
    bool lendsNames() const override { return name().empty(); }

private:
    void evenOut();

    Fit _fit;
};

} // namespace platform
