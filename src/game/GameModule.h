#pragma once

namespace platform {
class Sprite;
}

/// The game's one way in, for the program, the outer launcher and the tests alike. It puts the launcher at the bottom
/// of `parent`, which is the stage or lies on it, and returns it; from there the game runs by the clock.
///
/// `configuration` is the text of a configuration XML that the caller has fetched already, or null.
extern "C" platform::Sprite* startTavelk(platform::Sprite* parent, const char* configuration);

/// What a program that loads the module by itself looks up.
inline constexpr const char* gameEntryName = "startTavelk";
using GameEntry = decltype(&startTavelk);
