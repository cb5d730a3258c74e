#pragma once

/// From which level the defence event is open.
namespace GlobalReference {

inline int defenceNeedMinLv = 2;

} // namespace GlobalReference
