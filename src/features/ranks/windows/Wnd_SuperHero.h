#pragma once

#include "ui/Wnd_Base.h"
#include "ui/controls/SettlingList.h"

/// The eleven heroes, what each can do, and how many pieces of it the player has.
class Wnd_SuperHero : public Wnd_Base {
public:
    Wnd_SuperHero() : Wnd_Base({.windowClassName = "SuperHeroWindow"}) {}

    void updatePieceNum(int count);

private:
    void excuteBeforeOpen() override;
    void excuteBeforeClose() override;

    void setHeroTagItem();
    void updateInfoPanel(int hero);

    SettlingList& _tags = SettlingList::Init(part("heroes"));
    int _curHeroID = -1;
};

/// Asks whether to make a hero of its pieces. It is opened with the hero's unit type.
class Wnd_SuperHeroCompose : public Wnd_Base {
public:
    Wnd_SuperHeroCompose() : Wnd_Base({.windowClassName = "SuperHeroComposePanel"}) {}

private:
    void excuteBeforeOpen() override;
};
