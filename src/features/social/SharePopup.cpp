/*
 * Builds the good-news window from the shared message symbol and pushes it at once; whether the
 * edition can share decides which button it gets.
 */
#include "features/social/SharePopup.h"

#include "core/text/Locales.h"
#include "launcher/Trading.h"
#include "platform/layout/Layouts.h"
#include "ui/Layers.h"
#include "ui/PopupQueue.h"
#include "ui/dialogs/MessageArtwork.h"

using namespace platform;

void POPUPS::DisplayShareWindow(const std::string& title, const std::string& text, const ShareOptions& options) {
    const SpritePtr box = Layouts::make(MessageArtwork::symbol);
    MessageArtwork artwork(*box);
    artwork.showTitle(title);
    box->get<TextField>("title").setHtmlText(title);
    artwork.showAdviser().setText(text);
    artwork.showCloseButton();
    if (PlatformManager::suportShare())
        artwork.showShareButton(Locales::Get("btn_share"));
    else
        artwork.showButtons({}, options.button.empty() ? Locales::Get("btn_close") : options.button);

    box->get("close_btn").addEventListener(MouseEvent::click, Next);
    // An action without a label is not used: the button then reads "Close" and gets `Next`, so it
    // does what it says.
    box->get("rightBtn")
        .addEventListener(MouseEvent::click, options.action && !options.button.empty() ? options.action : Next);
    if (options.shareAction)
        box->get("sharebtn").addEventListener(MouseEvent::click, options.shareAction);
    // A null layer leaves the choice to `Push`; only `onTop` names one.
    Push(box, {.layer = options.onTop ? GLOBAL::_layerTop.get() : nullptr});
}
