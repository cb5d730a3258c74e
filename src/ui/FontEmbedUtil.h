#pragma once

#include "platform/text/TextField.h"

/// Sets a field's text together with its font. The game has one embedded font, so any name means that one.
class FontEmbedUtil {
public:
    /// Without a name, in the device font.
    static void embedText(platform::TextField& field, std::string_view text, std::string_view fontName = {}) {
        field.setFont(fontNamed(fontName));
        field.setText(text);
    }

    /// Without a name, in the font that the field has; with an empty one, in the device font.
    static void embedHtmlText(platform::TextField& field, std::string_view markup,
                              std::optional<std::string_view> fontName = std::nullopt) {
        field.setHtmlText(markup);
        if (fontName)
            field.setFont(fontNamed(*fontName));
    }

private:
    static platform::Font fontNamed(std::string_view name) {
        return name.empty() ? platform::Font::Device : platform::Font::Game;
    }
};
