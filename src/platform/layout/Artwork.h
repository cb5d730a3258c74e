#pragma once

// The three things in a layout that put colour on the screen, text aside.

#include "platform/display/Drawing.h"
#include "platform/display/InputEvents.h"
#include "platform/layout/Painters.h"

namespace platform {

/// A plate, an inset, a bar's fill: a rectangle that one of the painters paints.
/// Scaling it, or setting its width or height, paints it anew at that size: corners and edges keep their shape.
class Surface : public Drawing {
public:
    Surface(const Painter& painter, const Tone& tone, Size size) : _painter(painter), _tone(&tone), _size(size) {}

    /// Throws for a name that is no tone.
    void setTone(std::string_view name);
    void setMood(Mood mood);

    Rect bounds() const override { return {0, 0, _size.width, _size.height}; }

protected:
    void paint(cairo_t* cr) const override;
    Rect paintedBounds() const override;
    std::string sharingKey() const override;
    RasterCache::Savings savings() const override;
    /// A surface without children takes taps like one with children, if somebody listens for them.
    bool isInteractive() const override { return hasEventListener(MouseEvent::click); }

private:
    Point stretch() const;

    const Painter& _painter;
    const Tone* _tone;
    Size _size;
    Mood _mood = Mood::Resting;
};

/// One of the <glyph>s of the layout files.
class Icon : public Drawing {
public:
    /// Throws a `LayoutError` if there is no such glyph.
    Icon(std::string_view glyph, Size size);

    void setGlyph(std::string_view glyph);
    Rect bounds() const override { return {0, 0, _size.width, _size.height}; }

protected:
    void paint(cairo_t* cr) const override;
    std::string sharingKey() const override;

private:
    std::string _glyph;
    Size _size;
};

/// How a picture meets a frame of another shape.
enum class Fit { Contain, Cover, Stretch };

/// An image fitted into a frame. Unlike a bitmap it is resampled, so it stays smooth however much it is reduced.
class Picture : public Drawing {
public:
    Picture(ImagePtr image, Size frame, Fit fit = Fit::Contain) : _image(std::move(image)), _frame(frame), _fit(fit) {}

    const ImagePtr& image() const { return _image; }
    Rect bounds() const override { return {0, 0, _frame.width, _frame.height}; }

protected:
    void paint(cairo_t* cr) const override;

private:
    ImagePtr _image;
    Size _frame;
    Fit _fit;
};

} // namespace platform
