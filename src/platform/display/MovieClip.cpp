/*
 * Holds frames as sprites and keeps just the current one in the display list, put in at index 0.
 * Jumps and playing both end in `show`, which swaps the frames, restarts the hold count and calls
 * `onFrameChanged`; while the clip plays, `step` runs on `enterFrame` to move it on.
 */
#include "platform/display/MovieClip.h"

#include <algorithm>
#include <stdexcept>

namespace platform {
namespace {

/// What is painted on a frame belongs to the clip: the pointer never names the frame itself.
class FrameContent : public Sprite {
    bool isInteractive() const override { return false; }
};

} // namespace

Sprite& MovieClip::addFrame(std::string label) {
    _frames.push_back({std::move(label), std::make_shared<FrameContent>()});
    // For the first frame `onFrameChanged` runs here while the frame is still empty, as the caller
    // fills it afterwards.
    if (_current == 0)
        show(1);
    return *_frames.back().content;
}

std::string MovieClip::currentLabel() const {
    return _current > 0 ? _frames[_current - 1].label : "";
}

void MovieClip::gotoAndStop(int frame) {
    stop();
    show(frame);
}

void MovieClip::play() {
    _playing = true;
    addEventListener(enterFrame, this, &MovieClip::step);
}

void MovieClip::stop() {
    _playing = false;
    removeEventListener(enterFrame, this, &MovieClip::step);
}

DisplayObject* MovieClip::getChildByName(std::string_view name) const {
    DisplayObject* own = Sprite::getChildByName(name);
    return own || _current == 0 ? own : _frames[_current - 1].content->getChildByName(name);
}

// Looked up before `gotoAndStop` stops anything, so an unknown label leaves a playing clip
// playing. The first of equal labels wins.
int MovieClip::frameLabelled(std::string_view label) const {
    const auto found = std::ranges::find(_frames, label, &Frame::label);
    if (found == _frames.end())
        throw std::out_of_range("\"" + name() + "\" has no frame \"" + std::string(label) + "\"");
    return static_cast<int>(found - _frames.begin()) + 1;
}

void MovieClip::show(int frame) {
    _heldFor = 0;
    if (_frames.empty())
        return;
    const DisplayObjectPtr self = weak_from_this().lock(); // the frames' listeners may remove the clip
    const int before = std::exchange(_current, std::clamp(frame, 1, totalFrames()));
    if (before > 0 && before != _current)
        removeChild(*_frames[before - 1].content);
    addChildAt(_frames[_current - 1].content, 0);
    onFrameChanged();
}

void MovieClip::step() {
    if (_frames.empty() || ++_heldFor < _hold)
        return;
    // With a hold of 3, two calls only count and the third gets here. Of 4 frames, 3 % 4 + 1 gives
    // 4, and 4 % 4 + 1 goes back to 1.
    show(_current % totalFrames() + 1);
    if (_current == totalFrames())
        dispatchEvent(lastFrameReached);
}

} // namespace platform
