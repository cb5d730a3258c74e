#pragma once

#include "ui/WindowArguments.h"
#include "ui/Wnd_Base.h"

/// A question of the login screens and the settings. It is opened with `ConfirmArguments`.
class Wnd_Confirm : public Wnd_Base {
public:
    Wnd_Confirm();

private:
    void excuteBeforeOpen() override;
    void answer(const Action& callback);
};
