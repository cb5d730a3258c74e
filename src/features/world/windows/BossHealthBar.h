#pragma once

#include "platform/display/Sprite.h"

#include <optional>

/// A boss's health in three layers, one over the other, and the figure that floats up when some of it is lost.
class BossHealthBar : public platform::Tracked {
public:
    explicit BossHealthBar(platform::Sprite& artwork);

    void setTotal(double totalHp) { _totalHp = totalHp; }
    double total() const { return _totalHp; }
    void setBossHp(double hp);

private:
    void setBossReduceHp(double hp);
    void showLayers(double share);

    platform::Sprite& _artwork;
    const double _restOfLoss; ///< the figure's y
    double _totalHp = 0;
    std::optional<double> _shown;
};
