#include "battle/effects/FX.h"

#include "battle/effects/Particles.h"
#include "battle/effects/TickAndSweep.h"
#include "core/global/Modes.h"

namespace {

std::vector<std::unique_ptr<ParticleBase>> particles;

std::unique_ptr<ParticleBase> makeParticle(const ParticleProps& props) {
    switch (props.type) {
    case ParticleProps::PARTICLE_SHELL_SMALL:
    case ParticleProps::PARTICLE_SHELL_LARGE:
        return std::make_unique<Particle_shellcase>(props);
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

ParticleBase* FX::CreateParticle(const ParticleProps& props) {
    std::unique_ptr<ParticleBase> particle = makeParticle(props);
    return particle ? particles.emplace_back(std::move(particle)).get() : nullptr;
}

void FX::Tick() {
    if (GLOBAL::_catchup)
        return;
    tickAndSweep(particles);
}

void FX::Clear() {
    particles.clear();
}

int FX::particleCount() {
    return int(particles.size());
}
