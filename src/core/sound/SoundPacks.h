#pragma once

#include "core/sound/SOUNDS.h"

#include <filesystem>
#include <vector>

/// Names of which one is picked by chance. The empty name stands for silence.
using SoundChoice = std::vector<std::string>;

/// Both are empty for a pack or a unit type that has nothing for the event.
const SoundChoice& weaponSounds(int packId, WeaponSound event);
SoundChoice unitSounds(int unitType, UnitSound event);

std::filesystem::path soundFile(std::string_view name);
