#pragma once

#include "ui/BasePanel.h"
#include "ui/Wnd_Base.h"
#include "ui/controls/ScrollSet.h"

namespace wire {
class DefenseActiveBoxInfo;
}

/// Today's run between two waves: how far it has come, its boxes, and the one choice that is due next.
class Wnd_DefenceProgress : public Wnd_Base {
public:
    enum class Panel { StartingBonus, Difficulty, Checkpoint };

    Wnd_DefenceProgress();
    /// Null while it is closed.
    static Wnd_DefenceProgress* opened();

    void SwitchPanel(Panel panel);
    void UpdateProgresDes(int starsToSpend);
    void EndCountDown();
    /// The boxes, or today's ranking in an edition without them.
    void showLeftMc();

private:
    void excuteBeforeOpen() override;
    void updateDiscountShow();
    void connectBox(platform::MovieClip& row, const wire::DefenseActiveBoxInfo& box);

    std::unique_ptr<BasePanel> _panel;
    /// One of the two shows: the second reaches into the room of a discount that is closed.
    ScrollSet& _boxesBelowDiscount = ScrollSet::Init(part("baoxiangMc.discount.boxes"));
    ScrollSet& _boxesAlone = ScrollSet::Init(part("baoxiangMc.alone.boxes"));
    ScrollSet& _ranking = ScrollSet::Init(part("rankMc.ranking"));
};
