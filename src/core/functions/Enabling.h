#pragma once

namespace platform {
class DisplayObject;
class Sprite;
} // namespace platform

/// What is disabled is grey and takes no input. Without an object, none of these does anything.
namespace GlobalFunction {

/// These two leave the filters of a button alone if it is in that state already.
void disableBtn(platform::DisplayObject* button);
void enableBtn(platform::DisplayObject* button);
void disableBtnForce(platform::DisplayObject* button);
void enableBtnForce(platform::DisplayObject* button);
/// With all its children.
void disableClip(platform::Sprite* clip);
void enableClip(platform::Sprite* clip);
/// For a state that follows a condition: `addGreyFilter(next, page < lastPage)`.
void addGreyFilter(platform::DisplayObject* object, bool isEnabled = false);

} // namespace GlobalFunction
