#pragma once

#include "base/defences/rules/Remake.h"
#include "ui/Wnd_Base.h"

class Building20;
class ScrollSet;

/// Chooses the level and the currency of an automatic remake. It is opened with a `Weak<Building20>`.
class Wnd_AigoChangeAutoUpgrade : public Wnd_Base {
public:
    Wnd_AigoChangeAutoUpgrade() : Wnd_Base({.windowClassName = "aigoChangeAutoWindow", .isNeedBlock = true}) {}

private:
    void excuteBeforeOpen() override;
    void offerCurrency(const std::string& choice, remake::Currency currency);
    void chooseCurrency(remake::Currency currency);
    void updateLevelItems();
    void setTargetLevel(int level);
    void start();

    platform::Weak<Building20> _building;
    remake::Currency _costType = remake::Currency::Exploit;
    int _targetLevel = 0;
    ScrollSet* _tiles = nullptr;
};
