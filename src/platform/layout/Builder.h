#pragma once

#include "platform/display/MovieClip.h"
#include "platform/layout/Element.h"

namespace platform {

/// Turns the tags of a symbol into children of the clip.
void buildSymbol(const Element& symbol, MovieClip& clip, std::optional<Size> size);

} // namespace platform
