#pragma once

#include "platform/foundation/Geometry.h"
#include "platform/foundation/Lifetime.h"

#include <string>

namespace platform {
class Stage;
} // namespace platform

/// The sizes of the screen, and of the space in which the game is designed.
namespace GLOBAL {

int stageWidth();
int stageHeight();
/// The folder of pictures for this game size: "960x640/".
std::string getScreenString();

inline platform::Weak<platform::Stage> _stage;

inline platform::Rect _gameSize{0, 0, 960, 640};       ///< the design space, in which dialogs are centred
inline platform::Rect _gameTargetSize{0, 0, 960, 640}; ///< the screen, long side first
inline platform::Size _useMaterialSize{960, 640};      ///< the size that the art was made for

} // namespace GLOBAL
