#pragma once

namespace platform {

/// The pace of a tween: a curve, and at which end of the way it is gentle. `Ease::out(Ease::Back)` overshoots at the
/// end.
class Ease {
public:
    enum Curve { Linear, Quadratic, Cubic, Strong, Exponential, Back, Elastic, Bounce };

    static constexpr Ease linear() { return in(Linear); }
    static constexpr Ease in(Curve curve) { return {curve, Side::In}; }
    static constexpr Ease out(Curve curve) { return {curve, Side::Out}; }
    static constexpr Ease inOut(Curve curve) { return {curve, Side::Both}; }

    /// The share of the way that is done after this share of the time: exactly 0 at 0 and 1 at 1.
    double operator()(double time) const;

private:
    enum class Side { In, Out, Both };

    constexpr Ease(Curve curve, Side side) : _curve(curve), _side(side) {}

    Curve _curve;
    Side _side;
};

} // namespace platform
