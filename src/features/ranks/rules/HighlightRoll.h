#pragma once

#include <chrono>

/// The light that runs round the places of a pool, slows down and comes to rest on the skill that was rolled.
class HighlightRoll {
public:
    using Time = std::chrono::milliseconds;

    static constexpr Time MIN_ROLL_TIME{2000};
    static constexpr Time rollSpeed{50};
    /// A program that has stalled for so long skips the rest of the way.
    static constexpr Time longestRoll{10'000};

    /// `target` is one of the places, which count from 0.
    HighlightRoll(int places, int target) : _places(places), _target(target) {}

    /// Moves the light by one place, if that is due so long after the start.
    void advance(Time elapsed) {
        constexpr int slowsWithin = 8;
        if (_hasLanded || elapsed < _nextStep)
            return;
        _place = elapsed > longestRoll ? _target : (_place + 1) % _places;
        _hasLanded = _place == _target && elapsed > MIN_ROLL_TIME;
        const int toGo = (_target + _places - _place) % _places;
        const bool isLastLap = toGo <= slowsWithin && elapsed + toGo * rollSpeed > MIN_ROLL_TIME;
        _nextStep = elapsed + (isLastLap ? (slowsWithin - toGo) * 2 * rollSpeed : rollSpeed);
    }

    int place() const { return _place; }
    bool hasLanded() const { return _hasLanded; }

private:
    int _places;
    int _target;
    int _place = 0;
    Time _nextStep{0};
    bool _hasLanded = false;
};
