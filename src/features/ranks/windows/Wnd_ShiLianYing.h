#pragma once

#include "ui/Wnd_Base.h"

namespace wire {
class GemOp_OpenTrialFieldMainUI;
}

/// The gem trial: three bases of rising strength, each of which costs stamina to attack.
class Wnd_ShiLianYing : public Wnd_Base {
public:
    Wnd_ShiLianYing() : Wnd_Base({.windowClassName = "ShiLianYingWindow"}) {}

    void setData(const wire::GemOp_OpenTrialFieldMainUI& view);
    /// Only a stamina above 0 is believed.
    void updatePower(int stamina);

private:
    struct Difficulty {
        int costPhysical = 0;
        std::string rewards;
    };

    void excuteBeforeOpen() override;

    platform::Sprite& cardOf(int difficulty) const;
    void choose(int difficulty);
    void showStamina(int stamina);
    void challenge();

    std::vector<Difficulty> _difficulties; ///< empty until the server has told them
    int _chosen = 0;
    int _stamina = 0;
};

/// Sells stamina for credits.
class Wnd_ShiLianYingBuyTili : public Wnd_Base {
public:
    Wnd_ShiLianYingBuyTili() : Wnd_Base({.windowClassName = "ShiLianYingBuyTili"}) {}

private:
    void excuteBeforeOpen() override;
};
