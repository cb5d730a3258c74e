#pragma once

#include "battle/effects/ParticleProps.h"
#include "platform/foundation/Json.h"

#include <cstdint>
#include <deque>
#include <map>
#include <memory>
#include <variant>

class Emitter;
class ParticleBase;

/// A body or a wreck.
struct BodyRecord {
    int unitType = 0;
    int x = 0;
    int y = 0;
    int angle = 0;

    bool operator==(const BodyRecord&) const = default;
};

/// A particle that came to rest. It is noted, but nothing shows it.
struct ImprintRecord {
    int kind = 0;
    int skin = 0;
    int theme = 0;
    int frame = 0;
    int x = 0;
    int y = 0;

    bool operator==(const ImprintRecord&) const = default;
};

using GroundEffect = std::variant<BodyRecord, ImprintRecord>;

/// What a battle looks like besides its units and shots: the particles in the air, and the marks on the ground.
///
///     FX::CreateParticle(ParticleProps::CreateAnim(place, ParticleProps::SKIN_EXPLOSION3));
class FX {
public:
    // ---- Particles (FX.cpp) ----

    static void Setup();
    /// Null if the wish names no kind. One that is not listed takes no steps, and is gone with its last owner.
    enum class List { No, Yes };
    static std::shared_ptr<ParticleBase> CreateParticle(const ParticleProps& props, List list = List::Yes);
    /// Makes these particles every `period` steps, until it is told to `Die`.
    static Emitter& CreateEmitter(const ParticleProps& props, int period);
    /// One step. In a catch-up everything waits.
    static void Tick();
    /// Ends all particles; the emitters stay.
    static void Clear();
    static int particleCount();

    // ---- The marks that battles leave on the loaded base (FXGround.cpp) ----

    static constexpr int EFFECT_DURATION = 360; ///< a load keeps the hours that began less than so many seconds ago
    static constexpr int EFFECTS_LIMIT = 50;

    /// Takes the marks of a base's record: for each hour of the game clock a list of arrays.
    static void SetupEffects(const platform::Json& effects);
    /// Lays the loaded bodies on the map, once after each load.
    static void Process();
    static void ReprocessEffects();
    /// Beyond the limit the oldest leave.
    static void Push(GroundEffect effect);

    using ByHour = std::map<std::int64_t, std::deque<GroundEffect>>;
    static const ByHour& effects() { return _effects; }

private:
    static inline ByHour _effects;
    static inline bool _effectsProcessed = false;
};
