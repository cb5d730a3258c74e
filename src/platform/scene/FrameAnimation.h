#pragma once

#include "platform/scene/SceneSprite.h"

namespace platform {

/// A sprite that shows regions of an atlas in turn. Frames count from 0. It plays and repeats unless told otherwise.
class FrameAnimation : public SceneSprite {
public:
    using SceneSprite::SceneSprite;

    /// Another atlas keeps the frame.
    void setAtlas(AtlasPtr atlas);
    /// The names of the regions; goes back to the first. A name that the atlas lacks shows nothing.
    void setFrames(std::vector<std::string> names);

    int frameCount() const { return int(_frames.size()); }
    int currentFrame() const { return _currentFrame; }
    /// A frame that does not exist is ignored.
    void gotoFrame(int frame);

    void setFrameRate(double framesPerSecond) { _frameRate = framesPerSecond; }
    /// One that does not repeat stops on its last frame.
    void setRepeating(bool repeating) { _repeating = repeating; }

    bool isPlaying() const { return _playing; }
    void play() { _playing = true; }
    void stop() { _playing = false; }

    void update(Duration elapsed) override;

private:
    void showCurrentFrame();

    AtlasPtr _atlas;
    std::vector<std::string> _frames;
    int _currentFrame = 0;
    double _shareShown = 0; ///< how much of the current frame's time has passed, from 0 to 1
    double _frameRate = 30;
    bool _repeating = true;
    bool _playing = true;
};

} // namespace platform
