#pragma once

#include "base/rules/Mission.h"
#include "platform/time/Clock.h"
#include "ui/Wnd_Base.h"

/// The next three missions that have not been collected. When one is, the next moves up from below.
class Wnd_Mission : public Wnd_Base {
public:
    Wnd_Mission() : Wnd_Base({.windowClassName = "missionWindow"}) {}

    void closeWindow() override;

private:
    void excuteBeforeOpen() override;
    void listMissions();
    /// Below the others; false if no mission is left.
    bool addNextRow();
    void fillRow(platform::MovieClip& row, const Mission& mission);
    double placeOfRow(int index) const;

    void collect(platform::MovieClip& row, const Mission& mission);
    void shrinkAway(platform::MovieClip& row);
    void closeGapOf(platform::MovieClip& row);

    platform::Sprite& _list = part<platform::Sprite>("list");
    int _lastListed = 0;              ///< the number of a mission
    platform::Tracked _rowsAsTheyAre; ///< owns their movements
    platform::Timer _tutorialGoesOn;
};
