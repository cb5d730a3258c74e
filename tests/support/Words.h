#pragma once

#include "platform/display/Sprite.h"
#include "platform/text/TextField.h"

#include <algorithm>

/// Whether a field that shows, at any depth, has these words in its text.
inline bool showsWords(const platform::DisplayObject& object, std::string_view words) {
    if (!object.visible())
        return false;
    if (const auto* field = dynamic_cast<const platform::TextField*>(&object))
        return field->text().find(words) != std::string::npos;
    const auto* sprite = dynamic_cast<const platform::Sprite*>(&object);
    return sprite &&
           std::ranges::any_of(sprite->children(), [&](const auto& child) { return showsWords(*child, words); });
}
