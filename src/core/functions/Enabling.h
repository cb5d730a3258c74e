#pragma once

namespace platform {
class DisplayObject;
class Sprite;
} // namespace platform

/// What is disabled is grey and takes no input.
namespace GlobalFunction {

/// With all its children.
void disableClip(platform::Sprite& clip);
/// For a state that follows a condition: `addGreyFilter(next, page < lastPage)`.
void addGreyFilter(platform::DisplayObject& object, bool isEnabled = false);

} // namespace GlobalFunction
