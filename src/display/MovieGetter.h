#pragma once

#include "platform/scene/FrameAnimation.h"

#include <map>

/// Hands out frame animations by name.
class IMovieGetter {
public:
    virtual ~IMovieGetter() = default;
    /// Gives the node the animation; null without a node.
    virtual platform::FrameAnimation* getMC(const std::string& name, platform::SceneNode* node) = 0;
};

/// A provider that knows an atlas and a list of frames for each name. A subclass enters them in its constructor.
class MovieGetter : public IMovieGetter {
public:
    /// Here frames count from 1. One beyond the last changes nothing.
    static void stopAtFrame(platform::FrameAnimation& animation, int frame);

    /// Asks the one provider of this class, which is made on first use.
    template <class Provider>
    static platform::FrameAnimation* getMCByName(const std::string& name, platform::SceneNode* node) {
        static Provider provider;
        return provider.getMC(name, node);
    }

    platform::FrameAnimation* getMC(const std::string& name, platform::SceneNode* node) override;

protected:
    struct Movie {
        platform::AtlasPtr atlas;
        std::vector<std::string> frames;
    };
    std::map<std::string, Movie> _movies;
};
