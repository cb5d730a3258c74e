#pragma once

#include "platform/layout/Element.h"
#include "platform/text/TextField.h"

namespace platform {

/// One line in the middle of its box, made smaller if it must be: how a layout's texts look unless they say otherwise.
constexpr TextFormat layoutText{.verticalAlign = VerticalAlign::Middle, .overflow = Overflow::Shrink};

/// A field with the text that the tag gives, in the format `usual` as far as the tag does not change it.
TextFieldPtr makeField(const Element& tag, Size size, const TextFormat& usual);

/// The same for the player to type into.
TextFieldPtr makeInputField(const Element& tag, Size size);

} // namespace platform
