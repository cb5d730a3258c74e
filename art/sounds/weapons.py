"""Guns, rockets and flames, and what they hit."""

from functools import partial

import numpy as np
from workshop.audio import band, looped, mix

from .foley import burst, clank, driven, glide, hiss, outdoors, patter, ring, swell, thump, wavering

FLAME_LOOP_SECONDS = 2


def sounds():
    """Each name's maker and level in decibels. Dozens may sound at once, so all are well below full scale."""
    return {
        "attack_bullet_single": (partial(gunshot, weight=0.8), -23),
        "attack_rifle": (partial(gunshot, weight=1), -22),
        "attack_rifle2": (partial(gunshot, weight=1.15), -22),
        "attack_rifle3": (partial(gunshot, weight=0.9), -22),
        "attack_sniper": (partial(sniper_shot, weight=1.35), -19),
        "attack_sniper2": (partial(sniper_shot, weight=1.6), -19),
        "attack_bullet_spray": (machine_gun, -23),
        "attack_tankshell1": (cannon, -16),
        "attack_mortar": (mortar, -19),
        "attack_missile": (rocket, -22),
        "attack_flame": (flame, -24),
        "attack_flameend": (flame_dying, -25),
        "attack_laser_charge": (laser_charging, -26),
        "attack_laser_fire": (laser_firing, -22),
        **{f"attack_hit{n}": (hit_on_earth, -30) for n in (1, 2, 3)},
        **{f"attack_hit{n}": (hit_on_steel, -30) for n in (7, 8, 9)},
        **{f"attack_hit{n}": (hit_on_stone, -30) for n in (10, 11, 12)},
        **{f"attack_missilehit_{n}": (partial(explosion, size=0.8 + n / 10), -18) for n in (1, 2, 3)},
        **{f"attack_missilehit_{n}": (partial(explosion_in_masonry, size=0.6 + n / 10), -17) for n in (4, 5, 6)},
        **{f"attack_shell_{n}": (partial(falling_case, pitch=2500 + 330 * n), -20) for n in range(1, 6)},
        "ui_bd_destroyed2": (collapse, -14),
    }


def gunshot(dice, weight):
    return outdoors(dice, _report(dice, weight), 0.13 * weight, 0.4)


def sniper_shot(dice, weight):
    bolt = [(start, 0.07 * clank(dice, pitch, 0.012)) for start, pitch in ((0.5, 1500), (0.59, 1150), (0.74, 1800))]
    return mix(outdoors(dice, _report(dice, weight), 0.28, 0.5), *bolt)


def machine_gun(dice):
    rounds = [(0.078 * n, _report(dice, dice.uniform(0.7, 0.85)) * dice.uniform(0.8, 1)) for n in range(4)]
    return outdoors(dice, mix(*rounds), 0.12, 0.35)


def cannon(dice):
    blast = driven(mix(_report(dice, 2.6), 0.5 * thump(52, 0.11), 0.3 * burst(dice, 60, 500, 0.12)), 2)
    return mix(outdoors(dice, blast, 0.3, 0.5), (0.42, 0.06 * clank(dice, 420, 0.05)))


def mortar(dice):
    tube = ring(dice, 185, 0.055, overtones=(1, 3, 5, 7))
    return outdoors(dice, driven(mix(tube, thump(85, 0.04), 0.6 * burst(dice, 250, 2800, 0.03)), 2), 0.16, 0.35)


def rocket(dice):
    roar = mix(0.5 * burst(dice, 2000, 7500, 0.11, 0.03), 0.8 * burst(dice, 500, 2200, 0.2, 0.08))
    ignition = mix(0.9 * thump(110, 0.025), burst(dice, 300, 4000, 0.012))
    return outdoors(dice, mix(ignition, wavering(dice, roar, 70, 0.4)), 0.15, 0.3)


def flame(dice):
    """The two fades overlap in the loop and add up to an even roar."""
    overlap = 0.3
    roar = _roar(dice, FLAME_LOOP_SECONDS + overlap)
    return looped(roar * np.sqrt(swell(np.ones(len(roar)), overlap, overlap)), FLAME_LOOP_SECONDS)


def flame_dying(dice):
    return mix(swell(_roar(dice, 0.5), 0.01, 0.48), (0.1, 0.4 * patter(dice, 0.6, 14, 900, 3500)))


def laser_charging(dice):
    phase = glide(1.1, 110, 190, 420, 980)
    return swell(np.sin(phase + 1.5 * np.sin(phase / 2)) + 0.1 * hiss(dice, 1.1, 2500, 7000), 0.9, 0.06)


def laser_firing(dice):
    phase = glide(0.55, 1500, 480, 260, 170, 120)
    arc = wavering(dice, hiss(dice, 0.55, 1500, 8000), 120, 1)
    return outdoors(dice, swell(np.sin(phase + 2 * np.sin(1.41 * phase)) + 0.3 * arc, 0.003, 0.53), 0.12, 0.3)


def hit_on_earth(dice):
    thud = thump(dice.uniform(95, 140), 0.016)
    return mix(thud, 0.6 * burst(dice, 250, 2000, 0.018), (0.03, 0.2 * patter(dice, 0.2, 14, 1200, 4000)))


def hit_on_steel(dice):
    pitch = dice.uniform(2400, 3600)
    whine = wavering(dice, np.sin(glide(0.3, pitch, 0.62 * pitch, 0.48 * pitch)), 160, 0.7)
    return mix(clank(dice, dice.uniform(750, 1300), 0.035), (0.015, 0.1 * swell(whine, 0.02, 0.27)))


def hit_on_stone(dice):
    chip = mix(burst(dice, dice.uniform(900, 1500), 7000, 0.008), 0.6 * burst(dice, 200, 900, 0.016))
    return mix(chip, (0.03, 0.3 * patter(dice, 0.28, 18, 1500, 5000)))


def falling_case(dice, pitch):
    bounces = ((0, 1), (dice.uniform(0.08, 0.11), 0.5), (dice.uniform(0.15, 0.18), 0.3), (0.22, 0.12))
    return mix(*((start, gain * clank(dice, pitch, 0.03)) for start, gain in bounces))


def explosion(dice, size):
    rumble = wavering(dice, burst(dice, 40, 380, 0.24 * size, 0.008), 25, 0.6)
    blast = mix(0.6 * burst(dice, 700, 7000, 0.025), 0.8 * burst(dice, 180, 1600, 0.1 * size), rumble)
    blast = driven(mix(blast, 1.6 * thump(50 / size**0.5, 0.11 * size)), 2.5)
    return mix(outdoors(dice, blast, 0.22 * size, 0.4), (0.2, 0.06 * patter(dice, 0.9 * size, 50, 700, 3500)))


def explosion_in_masonry(dice, size):
    return mix(explosion(dice, size), (0.1, 0.22 * patter(dice, size, 70, 300, 2400)))


def collapse(dice):
    girders = [(dice.uniform(0.4, 1.6), 0.1 * clank(dice, dice.uniform(170, 520), 0.12)) for _ in range(5)]
    walls = (0.4, 0.3 * patter(dice, 2.3, 260, 140, 1700))
    return mix(explosion(dice, 1.7), (0.33, 0.55 * explosion(dice, 1.1)), walls, *girders)


def _report(dice, weight):
    """The crack of the bullet, the bark of the muzzle and the push of the gas."""
    crack = burst(dice, 1800, 12000, 0.004)
    bark = burst(dice, 380 / weight, 3200 / weight, 0.02 * weight)
    return band(driven(mix(crack, bark, 1.3 * thump(125 / weight, 0.018 * weight)), 3), 35, 13000)


def _roar(dice, seconds):
    fire = wavering(dice, hiss(dice, seconds, 70, 600), 22, 0.5)
    return fire + 0.28 * wavering(dice, hiss(dice, seconds, 900, 5000), 90, 0.7)
