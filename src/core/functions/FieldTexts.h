#pragma once

#include "core/text/Locales.h"

#include <string>
#include <string_view>

namespace platform {
class TextField;
} // namespace platform

/// Texts in the game's font. Whatever takes a pointer does nothing without one.
namespace GlobalFunction {

/// A plain text would show the entities of an escaped name.
inline const std::string& asTyped(const PlayerName& player) {
    return player.name;
}
const auto& asTyped(const auto& value) {
    return value;
}
std::string textOrKey(std::string_view key, const TextValues& values);

void setText(platform::TextField* field, std::string_view text);
void setHtmlText(platform::TextField* field, std::string_view html);
/// The values fill "#v1#", "#v2#" and so on. A key that has no text is shown itself.
void setTextByKey(platform::TextField* field, std::string_view key, const auto&... values) {
    setText(field, textOrKey(key, positional(asTyped(values)...)));
}
void setHtmlTextByKey(platform::TextField* field, std::string_view key, const auto&... values) {
    setHtmlText(field, textOrKey(key, positional(values...)));
}

} // namespace GlobalFunction
