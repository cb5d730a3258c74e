/*
 * Opens on the compose page; showTab shows one page, hides the other and then lets the visible
 * one's tab object enter.
 */
#include "features/ranks/windows/Wnd_jewelSystem.h"

#include "features/ranks/windows/RankParts.h"

void Wnd_jewelSystem::excuteBeforeOpen() {
    offerHelp(material(), "jewelSystemTitle", "jewelSystemWenHao");
    _tabs.choose(1);
}

void Wnd_jewelSystem::showTab(int tab) {
    const bool isComposing = tab == 1;
    part("composePage").setVisible(isComposing);
    part("inlayPage").setVisible(!isComposing);
    if (isComposing)
        _compose.enter();
    else
        _inlay.enter();
}
