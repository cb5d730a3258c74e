#pragma once

#include "buildings/rules/BuildingType.h"
#include "display/BuildingDisplay.h"

#include <map>

/// The art that a type of building has at one level, and where it lies from the building's position.
struct BuildingImageData {
    struct Top {
        std::string name;
        platform::Point offset; ///< of its upper left corner
    };
    struct Animation {
        std::string name; ///< of its frames, without their numbers
        platform::Rect area;
        int frameCount = 0;
    };
    std::map<BuildingState, Top> tops;
    std::map<BuildingState, Animation> animations;

    /// Of that level or else the nearest below it; a building site has the art of level 1. Null if there is none.
    static const BuildingImageData* of(BuildingType type, int level);
    /// The size that the offsets reckon with: of a top by its name, and of a frame of the type's animation.
    static platform::Size untrimmedSize(const std::string& top);
    static platform::Size untrimmedFrameSize(BuildingType type);
};
