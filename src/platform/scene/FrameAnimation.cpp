/*
 * Turns elapsed time into steps through a list of region names and sets the matching texture. Each
 * change of atlas, list or frame ends in `showCurrentFrame`, which relies on the current frame
 * lying within the list.
 */
#include "platform/scene/FrameAnimation.h"

#include "platform/foundation/Numbers.h"

namespace platform {

void FrameAnimation::setAtlas(AtlasPtr atlas) {
    _atlas = std::move(atlas);
    showCurrentFrame();
}

void FrameAnimation::setFrames(std::vector<std::string> names) {
    _frames = std::move(names);
    _currentFrame = 0;
    _shareShown = 0;
    showCurrentFrame();
}

void FrameAnimation::gotoFrame(int frame) {
    if (frame < 0 || frame >= frameCount())
        return;
    _currentFrame = frame;
    _shareShown = 0;
    showCurrentFrame();
}

void FrameAnimation::update(Duration elapsed) {
    // Written so that a rate that is not a number also stands still.
    if (!_playing || _frames.empty() || !(_frameRate > 0))
        return;
    _shareShown += toSeconds(elapsed) * _frameRate;
    if (_shareShown < 1)
        return;

    // At 20 frames a second, 0.125 s make 2.5: two steps now, and 0.5 is kept. From frame 8 of 10
    // this reaches 10, which is frame 0 when repeating, else the end at frame 9.
    const std::int64_t steps = wholePartInt(_shareShown);
    const std::int64_t reached = _currentFrame + steps;
    _shareShown -= steps;
    _playing = _repeating || reached < frameCount();
    _currentFrame = _playing ? int(reached % frameCount()) : frameCount() - 1;
    showCurrentFrame();
}

void FrameAnimation::showCurrentFrame() {
    setTexture(_atlas && !_frames.empty() ? _atlas->texture(_frames[_currentFrame]) : nullptr);
}

} // namespace platform
