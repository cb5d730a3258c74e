#pragma once

#include <cstdint>
#include <random>

namespace platform {

/// Chance for the game, not for secrets. The same seed gives the same sequence on every machine.
class Random {
public:
    explicit Random(std::uint64_t seed) : _engine(seed) {}

    /// The generator that the whole program draws from. Tests and pictures give it a fixed seed.
    static Random& shared() {
        static Random random(std::random_device{}());
        return random;
    }

    /// From 0 up to, but not including, 1.
    double next() { return static_cast<double>(_engine() >> 11) * 0x1p-53; }
    double between(double low, double high) { return low + next() * (high - low); }
    /// One of 0 to count - 1.
    int below(int count) { return static_cast<int>(next() * count); }

private:
    std::mt19937_64 _engine;
};

} // namespace platform
