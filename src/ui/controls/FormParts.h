#pragma once

// What forms have in common.

#include "core/Action.h"
#include "platform/display/Sprite.h"
#include "platform/text/TextField.h"

inline std::string typedIn(const platform::Sprite& form, std::string_view field) {
    return form.get<platform::TextField>(field).text();
}

/// By its button, or by the Enter key in any of its fields.
void onSubmit(platform::Sprite& form, std::string_view button, const Action& submit);
