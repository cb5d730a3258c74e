#pragma once

#include "platform/foundation/Lifetime.h"

#include <chrono>
#include <string>

namespace platform {
class Sprite;
}

struct CaptionOptions {
    double unitWidth = 50; ///< the size of the letters, and the least room for a word
    std::string picture;   ///< its name below "assets/fight/"; it slides in under the words
    std::chrono::duration<double> fadeTime{0.2};
};

/// Large captions over a battle, whose words pop in one after the other.
class FightSayManager {
public:
    static FightSayManager& getInstance();

    /// Dropped while another is running.
    void addTip(const std::string& text, const CaptionOptions& options = {});

private:
    platform::Weak<platform::Sprite> _caption;
};
