#pragma once

#include "features/social/rules/Membership.h"
#include "ui/Wnd_Base.h"

/// What the membership gives. A member takes the packs and the general here; anybody else is shown the way to join.
class Wnd_Velmar : public Wnd_Base {
public:
    Wnd_Velmar();

private:
    void excuteBeforeOpen() override;

    void updateVelmarInfo();
    void showGift(platform::Sprite& row, MemberGift gift);
    void take(std::size_t place);

    std::vector<MemberGift> _listed; ///< in the member's rows, from the top
};
