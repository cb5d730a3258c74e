#pragma once

#include "platform/display/MovieClip.h"

class ComponentShowControl {
public:
    /// Stops every clip inside the container, at any depth, but not the container itself.
    static void stopMovie(const platform::Sprite& container) {
        for (const platform::DisplayObjectPtr& child : container.children()) {
            if (auto* clip = dynamic_cast<platform::MovieClip*>(child.get()))
                clip->stop();
            if (const auto* sprite = dynamic_cast<const platform::Sprite*>(child.get()))
                stopMovie(*sprite);
        }
    }
};
