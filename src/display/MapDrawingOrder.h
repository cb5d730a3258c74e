#pragma once

#include "platform/foundation/Geometry.h"

namespace platform {
class SceneNode;
} // namespace platform

/// What is drawn, and what stands before what.
namespace GMainDisplay {

/// Hides what lies off the screen and shows the rest, if the view has changed or `_spriteCullDirty` asks for it.
void SpriteCull();
/// For a child of `BUILDINGTOPS_` or `AIRUNITS_`: it is drawn over whatever stands further up the map than `foot`.
void setDepth(platform::SceneNode& node, platform::Point foot);
void SortDepth();

inline bool _spriteCullDirty = true;

} // namespace GMainDisplay
