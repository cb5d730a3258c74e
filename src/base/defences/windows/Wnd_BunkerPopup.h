#pragma once

#include "ui/Wnd_Base.h"

class Building22;

/// The garrison of a bunker, from which single soldiers can be sent out. It is opened with a `Weak<Building22>`.
class Wnd_BunkerPopup : public Wnd_Base {
public:
    Wnd_BunkerPopup() : Wnd_Base({.windowClassName = "BUNKERWINDOW"}) {}

private:
    void excuteBeforeOpen() override;
    void showSlot(int slot);
    void dismiss(int slot);

    platform::Weak<Building22> _bunker;
};
