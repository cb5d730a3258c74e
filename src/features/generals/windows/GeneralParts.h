#pragma once

// What the windows of the generals, and their manager, all need.

#include "core/text/Locales.h"
#include "features/generals/AdmiralOptData.h"
#include "ui/WindowManager.h"

class PagedStrip;

namespace generals {

void open(WindowManager::Name name, std::any data = {});

/// A floating tip.
void tip(std::string_view key, const TextValues& values);
void tip(std::string_view key, const auto&... values) {
    tip(key, positional(values...));
}
/// A message of the assistant.
void tell(std::string_view key);

/// The name of a repeated part: "lite_" and 2 give "lite_2".
inline std::string numbered(std::string_view name, int number) {
    return std::string(name) + std::to_string(number);
}

/// "Lv 12"
std::string levelLabel(const AdmiralOptData& general);
/// Fills the parts `imgContainer` and `name_txt`.
void showHead(platform::Sprite& artwork, const AdmiralOptData& general);
/// Fills the parts `level_txt`, `expBar` and `exp_txt`.
void showExperience(platform::Sprite& artwork, const AdmiralOptData& general);
/// Turns the part `itemContainer` into a strip, which the pager beside it follows and moves.
PagedStrip& makePages(platform::Sprite& artwork);

/// A window of the generals. All are modal.
class Window : public Wnd_Base {
protected:
    explicit Window(std::string_view symbol) : Wnd_Base({.windowClassName = symbol, .isNeedBlock = true}) {}

    /// What the window was opened with; it cannot be opened without.
    template <class Arguments>
    const Arguments& given() const {
        return std::any_cast<const Arguments&>(m_arg1);
    }

    void offerHelp(const char* titleKey, const char* textKey);
    void offerWayBackToHub();
    void giveWayTo(WindowManager::Name next);
};

} // namespace generals
