/*
 * Keeps the marks on the ground, grouped by the hour of the game clock in an ordered map, so the
 * oldest come first. SetupEffects replaces them from a record, Process then lays the bodies once,
 * and Push adds new marks and trims old ones.
 */
#include "battle/effects/FX.h"

#include "battle/units/UnitsRemains.h"
#include "core/global/GameClock.h"
#include "platform/foundation/Numbers.h"

#include <utility>

namespace {

constexpr int secondsPerHour = 3600;

/// `["b", type, x, y, angle]` or `[kind, skin, theme, frame, x, y]`. What is missing or no number counts as 0.
GroundEffect groundEffectOf(const platform::Json& row) {
    const auto number = [&](std::size_t index) {
        return index < row.size() && row[index].is_number() ? platform::wholePartInt(row[index].get<double>()) : 0;
    };
    // The row must not be empty; SetupEffects checks that before it calls.
    if (row[0] == "b")
        return BodyRecord{number(1), number(2), number(3), number(4)};
    return ImprintRecord{number(0), number(1), number(2), number(3), number(4), number(5)};
}

} // namespace

void FX::SetupEffects(const platform::Json& effects) {
    _effects.clear();
    _effectsProcessed = false;
    if (!effects.is_object())
        return;
    // The division keeps its fraction. At 7300 the bound is 6940 / 3600, about 1.93, so hour 2
    // stays; at 7560 it is exactly 2, and hour 2 goes.
    const double tooOld = double(GLOBAL::Timestamp() - EFFECT_DURATION) / secondsPerHour;
    for (const auto& [key, rows] : effects.items()) {
        const std::int64_t hour = platform::parseInteger(key).value_or(0);
        if (hour <= tooOld || !rows.is_array())
            continue;
        for (const platform::Json& row : rows)
            if (row.is_array() && !row.empty())
                _effects[hour].push_back(groundEffectOf(row));
    }
}

void FX::Process() {
    if (std::exchange(_effectsProcessed, true))
        return;
    // Nothing called from this loop may push a mark, since that would change the lists being
    // walked.
    for (const auto& [hour, marks] : _effects)
        for (const GroundEffect& mark : marks)
            if (const auto* body = std::get_if<BodyRecord>(&mark))
                Units::DeadBody(body->unitType, body->x, body->y, body->angle, Units::Keep::No);
}

void FX::ReprocessEffects() {
    _effectsProcessed = false;
    Process();
}

void FX::Push(GroundEffect effect) {
    _effects[GLOBAL::Timestamp() / secondsPerHour].push_back(effect);
    std::size_t count = 0;
    for (const auto& [hour, marks] : _effects)
        count += marks.size();
    // A load does not apply the limit, so one push may remove several: 60 loaded marks and a new
    // one lose 11. Emptied hours are erased, so the first hour always has a mark to give up.
    for (; count > EFFECTS_LIMIT; --count) {
        const auto oldest = _effects.begin();
        oldest->second.pop_front();
        if (oldest->second.empty())
            _effects.erase(oldest);
    }
}
