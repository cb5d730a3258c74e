#pragma once

#include "base/defences/rules/Remake.h"
#include "platform/time/Clock.h"
#include "ui/Wnd_Base.h"

class Building20;

/// The remake of a mortar tower: its level, what the next brings, and the three ways to try for it.
/// It is opened with a `Weak<Building20>`.
class Wnd_AigoChange : public Wnd_Base {
public:
    Wnd_AigoChange() : Wnd_Base({.windowClassName = "aigoChangeWindow", .isNeedBlock = true}) {}

    /// A second after either, the automatic repeat takes its next step.
    void showSuccess();
    void showFail();
    void updateAutoChangeState();

private:
    void excuteBeforeOpen() override;
    void excuteBeforeClose() override;
    void putExploitFirst();

    void updateInfo();
    void showEffect(const std::string& row, int remakeLevel);
    void showOffers(const AigoChangeData* next);
    void showResult(const std::string& tip);
    /// What the tower deals to aircraft in the time by which towers are compared.
    int airFigureAt(int remakeLevel) const;
    /// In words; empty if an attempt may be made.
    std::string reasonAgainst() const;

    void attempt(remake::Currency currency);
    void toggleRepeat();

    platform::Weak<Building20> _building;
    std::string _imageURL;
    platform::Timer _nextStep;
};
