#pragma once

#include "platform/display/DisplayObject.h"
#include "platform/time/Tween.h"

struct RippleOptions {
    platform::Tween::Seconds tweenDuration{2};
    platform::Ease ease = platform::Ease::in(platform::Ease::Cubic);
    double blurAmount = 3; ///< at its strongest, in pixels
    int blurQuality = 1;
    double wavesIntensity = 50; ///< the length of a wave
    double waveSize = 120;      ///< the ripples at their strongest
};

/// A picture appears or dissolves as if under water. The transition ends with this object, which its window keeps.
class WindyWaterEff : public platform::Tracked {
public:
    explicit WindyWaterEff(platform::DisplayObject& target, const RippleOptions& options = {});
    WindyWaterEff(const WindyWaterEff&) = delete;
    WindyWaterEff& operator=(const WindyWaterEff&) = delete;
    ~WindyWaterEff() { remove(); }

    void show() { run(1, 0); }
    /// Afterwards the target is whole again: whoever wants it gone hides it.
    void hide() { run(0, 1); }
    /// Stops at once, and leaves the target opaque and without filters.
    void remove();

private:
    void run(double from, double to);
    /// From 0, clear, to 1, gone.
    void dissolve(double share);

    platform::Weak<platform::DisplayObject> _target;
    RippleOptions _options;
    bool _isRunning = false;
};
