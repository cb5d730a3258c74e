"""Buildings: put down, emptied, cracked and brought down; and the siren that calls the base to arms."""

from functools import partial

import numpy as np
from workshop.audio import band, mix

from .foley import burst, clank, driven, glide, outdoors, patter, ring, swell, thump


def sounds():
    return {
        "buildingplace": (setting_down, -22),
        "ui_bank": (crates, -25),
        **{f"damage{n}": (partial(cracking, size=n), -21) for n in (1, 2, 3)},
        **{f"destroy{n}": (partial(caving_in, size=n), -18) for n in (1, 2, 3, 4)},
        "destroytownhall": (partial(caving_in, size=5), -16),
        "warcry1": (siren, -20),
    }


def setting_down(dice):
    """Timber meets earth, and the earth gives a little."""
    return mix(thump(78, 0.07), 0.5 * burst(dice, 120, 900, 0.05), (0.05, 0.35 * patter(dice, 0.35, 18, 500, 2600)))


def crates(dice):
    """Three bars of metal slide onto a stack."""
    bars = [(0.09 * n, (1 - 0.2 * n) * mix(0.6 * ring(dice, 980 + 170 * n, 0.07), clank(dice, 760, 0.012))) for n in range(3)]
    return mix(*bars, (0.27, 0.7 * thump(140, 0.03)))


def cracking(dice, size):
    """The larger the building, the deeper the crack, and the more comes down after it."""
    crack = mix(burst(dice, 900 / size, 5000, 0.02 * size), 0.6 * thump(150 / size, 0.04 * size))
    return outdoors(dice, mix(driven(crack, 1.6), (0.06, 0.5 * patter(dice, 0.4 + 0.2 * size, int(14 * size), 500, 3000))), 0.1, 0.25)


def caving_in(dice, size):
    """Wall after wall goes, and the roof last."""
    walls = [(0.17 * n, dice.uniform(0.7, 1) * cracking(dice, 1 + size / 2)) for n in range(size)]
    roof = mix(thump(62 - 6 * size, 0.1 + 0.03 * size), 0.6 * burst(dice, 70, 800, 0.1 + 0.04 * size))
    return mix(*walls, (0.17 * size, driven(roof, 1.8)), (0.17 * size + 0.08, 0.5 * patter(dice, 0.8 + 0.25 * size, 30 * size, 400, 2800)))


def siren(dice):
    """Cranked by hand: it climbs, holds and falls."""
    seconds = 2.6
    phase = glide(seconds, 130, 420, 560, 590, 590, 540, 430)
    horn = np.tanh(2.2 * (np.sin(phase) + 0.5 * np.sin(2 * phase) + 0.25 * np.sin(3 * phase)))
    return outdoors(dice, swell(band(horn, 180, 3600), 0.25, 0.9), 0.3, 0.3)
