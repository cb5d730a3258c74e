#pragma once

#include "features/defence/DefenceDrawingInfoManager.h"
#include "ui/Wnd_Base.h"

/// The three slots of a tower, and what their drawings make of it. It is opened with a `Weak<BuildingBase>`.
class Wnd_MainDefenceDrawing : public Wnd_Base {
public:
    Wnd_MainDefenceDrawing();

    void updateWindow();

private:
    static constexpr int MaxItemNum = 3;

    void excuteBeforeOpen() override;
    void connectSlot(int position);
    void showSlot(int position);
    void showStats();
    void showStrengths();
    platform::MovieClip& slotAt(int position) const;
    /// Null if the slot is empty, or the tower is gone.
    const FittedDrawing* drawingAt(int position) const;

    platform::Weak<BuildingBase> _building;
};
