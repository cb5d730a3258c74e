#pragma once

#include "features/world/OpeningHours.h"
#include "features/world/rules/NpcGroups.h"
#include "ui/Wnd_Base.h"

/// The running army group: its ten stages with their rewards, and the way into the next of them.
class Wnd_NPCGroup : public Wnd_Base {
public:
    Wnd_NPCGroup();

    void closeByPlayer() override;

private:
    void excuteBeforeOpen() override;

    void showTimeLine();
    void showGroup();
    void showStages();
    void showMilestones();
    void select(int index);
    void attackNextStage() const;

    platform::MovieClip& slot(int index) const;

    /// As they were when the window opened.
    std::vector<NPCGroupCustomData> npcCustomArr;
    int _cleared = 0;
    OpeningHours _hours;
};
