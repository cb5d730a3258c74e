/*
 * Shows the shared message artwork as a window with an adviser, an optional title and one button,
 * the share button, all filled from the window's arguments. A click on it closes the window and
 * runs the callback if there is one.
 */
#include "ui/dialogs/Wnd_Alert.h"

#include "ui/dialogs/MessageArtwork.h"

using namespace platform;

Wnd_Alert::Wnd_Alert() : Wnd_Base({.windowClassName = MessageArtwork::symbol, .isNeedBlock = true, .isLogin = true}) {}

void Wnd_Alert::excuteBeforeOpen() {
    const auto alert = arguments<AlertArguments>();
    MessageArtwork artwork(material());
    artwork.showTitle(alert.title);
    artwork.showAdviser().setHtmlText(alert.info);
    artwork.showShareButton(alert.btnDesc);
    onClick("sharebtn", &Wnd_Alert::onButton);
}

/// The window closes first, since the callback may have another alert to show.
void Wnd_Alert::onButton() {
    closeWindow();
    if (const Action callback = arguments<AlertArguments>().clickFunc)
        callback();
}
