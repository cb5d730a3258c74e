/*
 * Fills frame animations from a table of movies by name, and stops them at a given frame.
 */
#include "display/MovieGetter.h"

#include "platform/scene/SceneNode.h"

using namespace platform;

void MovieGetter::stopAtFrame(FrameAnimation& animation, int frame) {
    if (frame > animation.frameCount())
        return;
    animation.stop();
    // The animation itself counts from 0, so frame 1 becomes 0.
    animation.gotoFrame(frame - 1);
}

FrameAnimation* MovieGetter::getMC(const std::string& name, SceneNode* node) {
    if (!node)
        return nullptr;
    auto& animation = node->addComponent<FrameAnimation>();
    // An unknown name still yields a component, but one without atlas or frames.
    if (const auto movie = _movies.find(name); movie != _movies.end()) {
        animation.setAtlas(movie->second.atlas);
        animation.setFrames(movie->second.frames);
    }
    return &animation;
}
