#pragma once

#include "platform/display/Sprite.h"

namespace platform {

/// A sprite that shows one of several frames, numbered from 1, beneath its ordinary children.
/// It stands on its first frame until it is told otherwise. Names are also looked up in the frame that shows.
class MovieClip : public Sprite {
public:
    /// Comes each time that playing reaches the last frame.
    static constexpr EventType<> lastFrameReached{"lastFrameReached"};

    /// Appends an empty frame, to be filled.
    Sprite& addFrame(std::string label = {});

    int totalFrames() const { return static_cast<int>(_frames.size()); }
    int currentFrame() const { return _current; }
    std::string currentLabel() const;
    bool isPlaying() const { return _playing; }

    /// A number beyond either end gives the frame at that end; an unknown label throws.
    void gotoAndStop(int frame);
    void gotoAndStop(std::string_view label) { gotoAndStop(frameLabelled(label)); }
    /// Goes on by one frame with every frame of the clock, round and round.
    void play();
    void stop();
    /// Holds each frame for this many frames of the clock.
    void setFrameHold(int clockFrames) { _hold = clockFrames; }

    DisplayObject* getChildByName(std::string_view name) const override;

protected:
    /// For clips that do more with their frame than show it.
    virtual void onFrameChanged() {}

private:
    struct Frame {
        std::string label;
        SpritePtr content;
    };

    int frameLabelled(std::string_view label) const;
    void show(int frame);
    void step();

    std::vector<Frame> _frames;
    int _current = 0;
    int _hold = 1;
    int _heldFor = 0;
    bool _playing = false;
};

} // namespace platform
