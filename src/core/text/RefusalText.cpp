/*
 * Joins family and code into a key, so "err_" and 7 ask for "err_7", and falls back to one general
 * key when both lookups come back empty.
 */
#include "core/text/RefusalText.h"

#include "core/text/Locales.h"

std::string refusalText(const std::string& family, int code) {
    return Locales::Get(refusalKey(family, code));
}

std::string refusalKey(const std::string& family, int code) {
    const std::string key = family + std::to_string(code);
    const bool isKnown = !Locales::getStringC(key).empty() || !Locales::getStringB(key).empty();
    return isKnown ? key : "qv_error_20";
}
