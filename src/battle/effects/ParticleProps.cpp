/*
 * Builds the records that describe effects, one function for each sort of effect. Each fills in
 * the fields that its effect needs and leaves the others at their defaults; the random scatter for
 * debris and blood is drawn here, so a finished record is already one particular piece.
 */
#include "battle/effects/ParticleProps.h"

#include "platform/foundation/Random.h"

ParticleProps ParticleProps::CreateAnim(Point place, Skin skin, int theme, int frame) {
    return {.type = PARTICLE_ANIM, .start = place, .skin = skin, .theme = theme, .frame = frame};
}

ParticleProps ParticleProps::CreateShell(Point start, Point end, CaseSize size, CaseMotion motion) {
    const Kind kind = size == CaseSize::Small ? PARTICLE_SHELL_SMALL : PARTICLE_SHELL_LARGE;
    return {.type = kind, .start = start, .end = end, .motion = motion};
}

ParticleProps ParticleProps::CreateDebris(Point ground, double angle, double speed, double height, int unitType) {
    platform::Random& chance = platform::Random::shared();
    return {.type = PARTICLE_DEBRIS_1,
            .start = ground,
            .height = height,
            .angle = angle + chance.between(-5, 5),
            .speed = speed * chance.between(1, 1.5),
            .weight = chance.next(),
            .reference = unitType};
}

ParticleProps ParticleProps::CreateMuzzleFlash(Point muzzle, FlashDirection direction) {
    // The direction travels in the frame field, because its number is the frame that the flash
    // shows.
    return {.type = PARTICLE_MUZZLEFLASH, .start = muzzle, .frame = direction};
}

ParticleProps ParticleProps::CreateBlood(Point place, double radius, double height, double duration, int quantity) {
    return {.type = PARTICLE_BLOOD,
            .start = place,
            .quantity = quantity,
            .radius = radius,
            .height = height,
            .duration = duration,
            .theme = 1 + platform::Random::shared().below(2)};
}

ParticleProps ParticleProps::CreateSmoke(Point place, int skin, int theme, SmokeMotion motion, int quantity) {
    return {
        .type = PARTICLE_SMOKE, .start = place, .quantity = quantity, .skin = skin, .theme = theme, .motion = motion};
}
