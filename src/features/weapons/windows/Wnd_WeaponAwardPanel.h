#pragma once

#include "ui/Wnd_Base.h"
#include "ui/controls/ScrollSet.h"

struct WeaponFind;

/// What an exploration has brought, in the alternative layout of the weapon centre. It is opened with the `Finds`.
class Wnd_WeaponAwardPanel : public Wnd_Base {
public:
    /// One for each piece.
    using Finds = std::vector<const WeaponFind*>;

    Wnd_WeaponAwardPanel();

    void setItems(const Finds& finds);

private:
    void excuteBeforeOpen() override;

    ScrollSet& _list = ScrollSet::Init(part("awardItemContent"));
};
