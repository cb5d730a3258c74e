/*
 * Gives the controls of a layout their behaviour, mostly by turning a change of state into a
 * change of look. Buttons, tabs and bars override the hooks for a new look or frame and pass it on
 * to surfaces that they also hold as children. Captions, riders and the shown picture are held
 * weakly, so they may go before their control does.
 */
#include "platform/layout/Controls.h"

#include <algorithm>
#include <utility>

namespace platform {

PaintedButton::PaintedButton(const std::shared_ptr<Surface>& face) : _face(face) {
    setLook(Look::Up, face);
}

void PaintedButton::onLookChanged() {
    // Listed in the order of Look, whose value is the index.
    constexpr Mood moods[] = {Mood::Resting, Mood::Hovered, Mood::Active, Mood::Disabled};
    constexpr double faded = 0.5;
    const Look before = std::exchange(_shown, look());
    _face->setMood(moods[int(_shown)]);
    for (const Weak<DisplayObject>& rider : _riders) {
        if (!rider)
            continue;
        // Moves by the difference, 1 down on a press and 1 up after it, so a position that code
        // has given the rider is kept.
        rider->setY(rider->y() + (_shown == Look::Down) - (before == Look::Down));
        rider->setAlpha(_shown == Look::Disabled ? faded : 1);
    }
}

Tab::Tab(const std::shared_ptr<Surface>& face, int frames, int chosenFrame) : _face(face), _chosenFrame(chosenFrame) {
    addChild(face);
    setMouseChildren(false);
    // At least two frames, so that there is one on which the tab is not chosen.
    while (totalFrames() < std::max({2, frames, chosenFrame}))
        addFrame();
    setChosen(false);
}

void Tab::setChosen(bool chosen) {
    gotoAndStop(chosen ? _chosenFrame : _chosenFrame == 1 ? 2 : 1);
}

void Tab::setCaption(TextField& caption) {
    _caption = &caption;
    onFrameChanged();
}

void Tab::onFrameChanged() {
    _face->setMood(isChosen() ? Mood::Active : Mood::Resting);
    if (_caption)
        _caption->setTextColor(*colorNamed(isChosen() ? "gold" : "dim"));
}

void GroundedField::paint(cairo_t* cr) const {
    Brush brush(cr);
    _painter.paint(brush, ground(), *Tone::named(_painter.usualTone), Mood::Resting);
    brush.box(TextField::paintedBounds());
    cairo_clip(cr);
    TextField::paint(cr);
}

Rect GroundedField::ground() const {
    return {-_padding.x, -_padding.y, bounds().width + 2 * _padding.x, bounds().height + 2 * _padding.y};
}

Bar::Bar(const std::shared_ptr<Surface>& groove, const std::shared_ptr<Surface>& fill) : _fill(fill) {
    addChild(groove);
    addChild(fill);
}

void Bar::setValue(double share) {
    _fill->setScaleX(share > 0 ? std::min(share, 1.0) : 0);
}

void Bar::onFrameChanged() {
    // With 5 frames, frame 3 gives 0.5; a lone frame gives 0 instead of dividing by zero.
    setValue((currentFrame() - 1.0) / std::max(1, totalFrames() - 1));
}

Stars::Stars(int count, Size size) {
    for (int index = 0; index < count; ++index)
        add<Icon>("starEmpty", Size{size.width / count, size.height}).setX(index * size.width / count);
}

void Stars::setValue(int earned) {
    int place = 0;
    for (const DisplayObjectPtr& child : children())
        if (auto* star = dynamic_cast<Icon*>(child.get()))
            star->setGlyph(place++ < earned ? "star" : "starEmpty");
}

void Holder::show(ImagePtr image) {
    if (_picture)
        _picture->removeFromParent();
    if (!image)
        return;
    const auto picture = std::make_shared<Picture>(std::move(image), _size, _fit);
    // Goes to the bottom, beneath children that the layout has put into the holder.
    addChildAt(picture, 0);
    _picture = picture;
}

Undistorted::Undistorted(Fit fit) : _fit(fit) {
    addEventListener(addedToStage, this, &Undistorted::evenOut);
    addEventListener(enterFrame, this, &Undistorted::evenOut);
}

void Undistorted::evenOut() {
    if (!stage())
        return;
    // Measured on the parent, as its own scale would feed back into the next round. A parent
    // scaled 2 by 1 gives Contain an even 1, hence scales of 0.5 and 1.
    const Size stretch = parent()->worldMatrix().apply(Rect{0, 0, 1, 1}).size();
    const auto [least, most] = std::minmax(stretch.width, stretch.height);
    if (least <= 0)
        return;
    const double even = _fit == Fit::Cover ? most : least;
    setScaleX(even / stretch.width);
    setScaleY(even / stretch.height);
}

} // namespace platform
