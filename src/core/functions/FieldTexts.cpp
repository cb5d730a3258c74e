/*
 * Puts texts into fields in the normal font, and looks texts up by key.
 */
#include "core/functions/FieldTexts.h"

#include "core/text/EmbedFontUtil.h"
#include "platform/text/TextField.h"

using namespace platform;

void GlobalFunction::setText(TextField* field, std::string_view text) {
    EmbedFontUtil::setText(field, text, {.font = FontNames::NORMAL});
}

void GlobalFunction::setHtmlText(TextField* field, std::string_view html) {
    EmbedFontUtil::setHtmlText(field, html, {.font = FontNames::NORMAL});
}

std::string GlobalFunction::textOrKey(std::string_view key, const TextValues& values) {
    if (key.empty())
        return {};
    const std::string text = values.empty() ? Locales::Get(key) : Locales::Get(key, values);
    // An empty result counts as a missing text, so the key itself becomes visible; only an empty
    // key yields nothing.
    return text.empty() ? std::string(key) : text;
}
