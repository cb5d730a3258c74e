#pragma once

#include "battle/rules/Training.h"
#include "ui/WindowNames.h"
#include "ui/Wnd_Base.h"

struct Obj_unitData;

/// One unit type before its research: its stats now and at the next level, and the two ways to pay for that level.
///
/// It is opened with the unit type, an `int`, and closes as soon as a request is on its way.
class Wnd_AcademySelected : public Wnd_Base {
public:
    Wnd_AcademySelected()
        : Wnd_Base({.windowClassName = "academySelectedWindow", .silences = WindowNames::AcademyPopupWindow}) {}

private:
    enum class Payment { Resources, Credits };

    void excuteBeforeOpen() override;

    void showStats();
    void showStat(const std::string& row, UnitStat stat, const std::string& name);
    void showFightPoints();
    void showOffer();

    void StartUnlockB(Payment payment);
    /// In words; empty if the research may begin.
    std::string whyNotStart(Payment payment) const;

    int level() const;
    bool hasPreview() const;
    double statAt(UnitStat stat, int level) const;
    training::Cost nextCost() const;

    const Obj_unitData* _unit = nullptr;
};
