#pragma once

#include "ui/Wnd_Base.h"

/// The door of the defence event: when it starts, and how yesterday went.
class Wnd_DefenceMain : public Wnd_Base {
public:
    Wnd_DefenceMain();
    /// Null while it is closed.
    static Wnd_DefenceMain* opened();

    void StartCountDown();
    /// The pop-up that sells the rewards of a missed day.
    static void showFindGiftWindow();

private:
    void excuteBeforeOpen() override;
};
