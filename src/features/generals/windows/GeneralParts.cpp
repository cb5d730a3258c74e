/*
 * Holds the helpers that the windows of the generals share: opening windows, sending tips and
 * messages, and filling a general's face, name and experience into whatever artwork contains the
 * parts with those names. The methods of Window bind its help and return buttons; the way back
 * closes the window through giveWayTo, which then opens the hub.
 */
#include "features/generals/windows/GeneralParts.h"

#include "core/global/Formats.h"
#include "features/generals/AdmiralResLogic.h"
#include "platform/layout/Controls.h"
#include "ui/AssistantPopup.h"
#include "ui/Notices.h"
#include "ui/PopupQueue.h"
#include "ui/TextTipManager.h"
#include "ui/controls/PagedStrip.h"

using namespace platform;

namespace generals {

void open(WindowManager::Name name, std::any data) {
    WindowManager::getInstance().openWindow(name, std::move(data));
}

void tip(std::string_view key, const TextValues& values) {
    TextTipManager::getInstance().addTip(Locales::Get(key, values));
}

void tell(std::string_view key) {
    POPUPS::DisplayZerlbot(Locales::Get("general_title"), Locales::Get(key),
                           {.button = Locales::Get("btn_ok"), .action = POPUPS::Next});
}

std::string levelLabel(const AdmiralOptData& general) {
    return "Lv " + std::to_string(general.level());
}

void showHead(Sprite& artwork, const AdmiralOptData& general) {
    AdmiralResLogic::showPortrait(artwork.get<Holder>("imgContainer"), &general);
    artwork.get<TextField>("name_txt").setHtmlText(AdmiralResLogic::getNameDesc(general));
}

void showExperience(Sprite& artwork, const AdmiralOptData& general) {
    // The bar and the text both come from this one progress value, so they cannot disagree.
    const LevelProgress progress = admiralTables().progressOf(general.level(), general.exp());
    artwork.get<TextField>("level_txt").setText(levelLabel(general));
    artwork.get<Bar>("expBar").setValue(progress.share());
    artwork.get<TextField>("exp_txt").setText(GLOBAL::FormatShare(double(progress.current), double(progress.needed)));
}

// The strip comes back with its page number and its two buttons connected but without cards; the
// caller adds those with setCards.
PagedStrip& makePages(Sprite& artwork) {
    PagedStrip& pages = PagedStrip::Init(artwork.get("itemContainer"));
    pages.showPageIn(artwork.get<TextField>("pageNum_txt"));
    pages.turnWith(artwork.get<Button>("prevBtn"), artwork.get<Button>("nextBtn"));
    return pages;
}

void Window::offerHelp(const char* titleKey, const char* textKey) {
    // The lambda copies the two pointers, not the texts, so the keys must outlive the window, as
    // string literals do. The texts are looked up at the click.
    onClick("bangzhu_bt",
            [=] { GlobalFunction::openLongTextInfoWindow(Locales::Get(titleKey), Locales::Get(textKey)); });
}

void Window::offerWayBackToHub() {
    onClick("returnBtn", [this] { giveWayTo(WindowManager::GENERAL_MAIN_WINDW); });
}

// `next` is a copy, so nothing of this window is read once it has been closed.
void Window::giveWayTo(WindowManager::Name next) {
    closeWindow();
    open(next);
}

} // namespace generals
