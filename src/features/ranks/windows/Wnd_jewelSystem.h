/*
 * Ties two page objects to a row of tabs, whose callback switches between them.
 */
#pragma once

#include "features/ranks/windows/GemComposeTab.h"
#include "features/ranks/windows/GemInlayTab.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/Tabs.h"

/// The player's gems: one page composes them, the other mounts them.
class Wnd_jewelSystem : public Wnd_Base {
public:
    Wnd_jewelSystem() : Wnd_Base({.windowClassName = "jewelComposeWindow"}) {}

    GemComposeTab& composeTab() { return _compose; }
    GemInlayTab& inlayTab() { return _inlay; }

private:
    void excuteBeforeOpen() override;

    void showTab(int tab);

    GemComposeTab _compose{part<platform::Sprite>("composePage")};
    GemInlayTab _inlay{part<platform::Sprite>("inlayPage")};
    // Declared after the pages because members are built in this order: the callback reaches both,
    // so they must exist before the tabs do.
    Tabs _tabs{material(), {"composeTab", "inlayTab"}, [this](int tab) { showTab(tab); }};
};
