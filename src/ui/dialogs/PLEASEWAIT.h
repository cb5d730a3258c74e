#pragma once

#include "core/DialogOptions.h"

struct WaitIndicator;

/// The two signs of waiting: a panel for loads, a spinner for the answer to a request. Each shows once or not at all,
/// however often it was asked for.
class PLEASEWAIT {
public:
    enum class Backdrop { No, Yes };

    /// For the record of a request, with which the wait then ends: `{.wait = &PLEASEWAIT::spinner}`.
    static const WaitIndicator spinner;
    static const WaitIndicator panel;

    /// The panel stops all input to the map and the HUD. One that shows already keeps its text.
    static void Show(WaitText text = WaitText::RandomTip, Dim dim = Dim::Normal);
    static void Show(const std::string& text, Dim dim = Dim::Normal);
    static void Hide();

    static void SmallWaitingShow(Backdrop backdrop = Backdrop::Yes);
    static void SmallWaitingHide();
};
