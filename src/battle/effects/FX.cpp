/*
 * Owns the listed particles and the emitters, and moves both on by one step per Tick. Emitters
 * feed the particle list through CreateParticle.
 */
#include "battle/effects/FX.h"

#include "battle/effects/Emitter.h"
#include "battle/effects/Particles.h"
#include "battle/effects/TickAndSweep.h"
#include "core/global/Modes.h"

namespace {

std::vector<std::shared_ptr<ParticleBase>> particles;
std::vector<std::unique_ptr<Emitter>> emitters;

std::unique_ptr<ParticleBase> makeParticle(const ParticleProps& props) {
    switch (props.type) {
    case ParticleProps::PARTICLE_SHELL_SMALL:
    case ParticleProps::PARTICLE_SHELL_LARGE:
        return std::make_unique<Particle_shellcase>(props);
    case ParticleProps::PARTICLE_BLOOD:
        return std::make_unique<Particle_blood>(props);
    case ParticleProps::PARTICLE_SMOKE:
        return std::make_unique<Particle_smoke>(props);
    case ParticleProps::PARTICLE_ANIM:
        return std::make_unique<Particle_anim>(props);
    case ParticleProps::PARTICLE_DEBRIS_1:
        return std::make_unique<Particle_debris>(props);
    case ParticleProps::PARTICLE_MUZZLEFLASH:
        return std::make_unique<Particle_muzzle_flash>(props);
    }
    return nullptr;
}

} // namespace

void FX::Setup() {
    Clear();
}

std::shared_ptr<ParticleBase> FX::CreateParticle(const ParticleProps& props, List list) {
    std::shared_ptr<ParticleBase> last;
    // A quantity of 0 or less still makes one particle. A quantity of 5 makes five but returns the
    // last alone, and with List::No the four before it are gone at once.
    for (int made = 0; made < std::max(1, props.quantity); ++made) {
        last = makeParticle(props);
        if (last && list == List::Yes)
            particles.push_back(last);
    }
    return last;
}

Emitter& FX::CreateEmitter(const ParticleProps& props, int period) {
    // The vector holds pointers, so the returned reference survives its growth; it ends when the
    // emitter is swept.
    return *emitters.emplace_back(std::make_unique<Emitter>(props, period));
}

void FX::Tick() {
    if (GLOBAL::_catchup)
        return;
    // Particles go first, so one that an emitter makes in this step takes its own first step in
    // the next.
    tickAndSweep(particles);
    tickAndSweep(emitters);
}

void FX::Clear() {
    particles.clear();
}

int FX::particleCount() {
    return int(particles.size());
}

bool Emitter::Tick() {
    // With a period of 3, particles come at steps 1, 4 and 7. Death is reported only afterwards,
    // so a dying emitter can still make a last batch.
    if (_frame++ % _freq == 0)
        FX::CreateParticle(_props);
    return _isDead;
}
