#pragma once

#include <cstdint>
#include <string>

namespace platform {
struct GlowFilter;
} // namespace platform

/// The colours of the five qualities, from white to orange.
namespace GLOBAL {

/// Qualities run from 1 (white) to 5 (orange); any other has the colour 0 and no glow (null).
std::uint32_t getColorByQuality(int quality);
const platform::GlowFilter* getColorGFByQuality(int quality);

/// The word that stands before a name, such as "Rare ".
std::string getColorNameByQuality(int quality);

} // namespace GLOBAL
