#pragma once

#include "platform/layout/Element.h"
#include "platform/text/TextField.h"

namespace platform {

/// One line in the middle of its box, made smaller if it must be: how a layout's texts look unless they say otherwise.
constexpr TextFormat layoutText{.verticalAlign = VerticalAlign::Middle, .overflow = Overflow::Shrink};

/// Gives the field the tag's text, in the format `usual` as far as the tag does not change it.
void dressField(TextField& field, const Element& tag, const TextFormat& usual);

/// The same for a field that the player types into.
void dressInputField(TextField& field, const Element& tag);

} // namespace platform
