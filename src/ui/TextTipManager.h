#pragma once

#include "platform/display/Sprite.h"
#include "platform/time/Clock.h"

/// Floating tips: short results and refusals that rise and fade by themselves, and take no input.
class TextTipManager : public platform::EventDispatcher {
public:
    static constexpr platform::EventType<> KILLTEXTTIP{"killTexttip"};

    static TextTipManager& getInstance();

    void setLayer(platform::SpritePtr layer);
    /// Its origin lies in the middle of the screen, a little below the top.
    platform::Sprite& tipLayer() const { return *_layer; }

    /// The text is markup. Tips keep their distance in time, and one that repeats the last at once is dropped.
    void addTip(const std::string& text);
    /// Ends all tips, also those that wait.
    void kill();

private:
    platform::SpritePtr _layer = std::make_shared<platform::Sprite>();
    platform::Duration _nextStart{}; ///< the earliest moment for another tip
    std::string _lastText;
};
