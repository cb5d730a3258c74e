"""Engines that pull away from idling, and the steel of bunkers and workshops."""

from functools import partial

import numpy as np
from scipy import signal
from workshop.audio import band, mix

from .foley import burst, clank, driven, glide, hiss, patter, swell, thump, wavering

DRIVE_SECONDS = 2.2


def sounds():
    return {
        "units_move_buggy": (partial(engine, idle=46, full=125, exhaust=210), -26),
        "units_move_humvee": (partial(engine, idle=34, full=84, exhaust=140), -24),
        "units_move_tank1": (partial(tank, idle=28, full=66, exhaust=120), -23),
        "units_move_tank2": (partial(tank, idle=23, full=54, exhaust=95), -22),
        "units_move_tank3": (partial(tank, idle=18, full=42, exhaust=72), -21),
        "units_move_chopper1": (partial(helicopter, blades=17), -25),
        "units_move_chopper2": (partial(helicopter, blades=12), -24),
        "units_move_jet": (jet, -25),
        "bunkerdoor_open": (door_opening, -23),
        "bunkerdoor_close": (door_closing, -21),
        "bunker_enter": (partial(footsteps, gains=(1, 0.85, 0.6, 0.4, 0.25)), -25),
        "bunker_exit": (partial(footsteps, gains=(0.25, 0.4, 0.6, 0.85, 1)), -25),
        "scrap_unit": (scrapping, -21),
    }


def engine(dice, idle, full, exhaust):
    """`idle` and `full` are firings a second; `exhaust` is the pitch of the pipe."""
    phase = glide(DRIVE_SECONDS, idle, idle, 0.8 * full, full, 0.78 * full, 0.86 * full, 0.9 * full)
    firings = _beats(dice, phase, cylinders=(1, 0.7, 0.9, 0.6))
    pipe = _each_sounding(firings, mix(thump(exhaust, 0.011), 0.4 * burst(dice, exhaust, 9 * exhaust, 0.007)))
    clatter = hiss(dice, DRIVE_SECONDS, 700, 3200) * (0.5 + 0.5 * np.cos(phase)) ** 3
    return swell(band(driven(pipe / pipe.std() + 0.3 * clatter, 2), 35, 6000), 0.12, 0.9)


def tank(dice, idle, full, exhaust):
    links = _beats(dice, glide(DRIVE_SECONDS, 0, 5, 11, 14, 15), cylinders=(1, 0.6))
    tracks = _each_sounding(links, clank(dice, 6 * exhaust, 0.016))
    squeal = wavering(dice, np.sin(glide(DRIVE_SECONDS, *dice.uniform(1700, 2200, 12))), 9, 1)
    return engine(dice, idle, full, exhaust) + swell(0.22 * tracks + 0.008 * squeal, 0.6, 0.9)


def helicopter(dice, blades):
    phase = glide(DRIVE_SECONDS, 0.85 * blades, blades, 1.05 * blades)
    chop = hiss(dice, DRIVE_SECONDS, 90, 1400) * (0.2 + (0.5 + 0.5 * np.cos(phase)) ** 6)
    slap = _each_sounding(_beats(dice, phase, cylinders=(1, 0.85)), thump(70, 0.014))
    return swell(chop + 2 * slap + 0.03 * np.sin(110 * phase), 0.3, 1)


def jet(dice):
    nearing = swell(hiss(dice, DRIVE_SECONDS, 1200, 6500), 0.6, 1.6)
    leaving = swell(wavering(dice, hiss(dice, DRIVE_SECONDS, 80, 900), 30, 0.3), 1, 1.2)
    turbine = swell(np.sin(glide(DRIVE_SECONDS, 3300, 3200, 2300, 1900, 1800)), 0.5, 1.6)
    return 0.5 * nearing + leaving + 0.1 * turbine


def door_opening(dice):
    return mix(clank(dice, 620, 0.03), (0.1, _rolling(dice, 0.55)), (0.62, 0.5 * clank(dice, 240, 0.06)))


def door_closing(dice):
    slam = mix(clank(dice, 150, 0.11), thump(65, 0.06))
    return mix(_rolling(dice, 0.45), (0.42, slam), (0.62, 0.4 * clank(dice, 700, 0.025)))


def footsteps(dice, gains):
    def step():
        heel = mix(thump(dice.uniform(100, 130), 0.014), 0.4 * burst(dice, 400, 2500, 0.01))
        return mix(heel, (0.03, 0.15 * patter(dice, 0.06, 6, 1500, 4500)))

    return mix(*((0.15 * n, gain * step()) for n, gain in enumerate(gains)))


def scrapping(dice):
    ratchet = [(0.045 * n, 0.35 * clank(dice, 1500, 0.006)) for n in range(7)]
    parts = [(0.4 + 0.6 * dice.random() ** 2, 0.5 * clank(dice, dice.uniform(240, 1100), 0.06)) for _ in range(9)]
    return mix(*ratchet, (0.4, thump(80, 0.05)), *parts)


def _rolling(dice, seconds):
    return 0.2 * swell(wavering(dice, hiss(dice, seconds, 110, 900), 60, 0.8), 0.1, 0.1)


def _beats(dice, phase, cylinders):
    """One impulse for each turn of the phase, as uneven as the cylinders are."""
    starts = np.flatnonzero(np.diff(phase // (2 * np.pi)))
    impulses = np.zeros(len(phase))
    impulses[starts] = np.resize(cylinders, len(starts)) * dice.uniform(0.8, 1.2, len(starts))
    return impulses


def _each_sounding(impulses, sound):
    return signal.fftconvolve(impulses, sound)[: len(impulses)]
