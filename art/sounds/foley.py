"""The few physical events that all effects are put together from."""

import zlib

import numpy as np
from scipy import signal
from workshop.audio import RATE, band, clock, mix, samples

METAL = (1, 1.59, 2.14, 2.76, 3.6, 4.53)  # The overtones of a struck plate.


def dice_for(name):
    """Each sound has its own chance, so that changing one leaves the others as they are."""
    return np.random.default_rng(zlib.crc32(name.encode()))


def hiss(dice, seconds, low, high):
    sound = band(dice.standard_normal(samples(seconds)), low, high)
    return sound / sound.std()


def burst(dice, low, high, decay, attack=0.0003):
    time = clock(7 * decay + attack)
    return hiss(dice, 7 * decay + attack, low, high) * np.minimum(time / attack, 1) * np.exp(-time / decay)


def swell(sound, rise, fall):
    time = np.arange(len(sound)) / RATE
    return sound * np.sin(np.pi / 2 * np.minimum(time / rise, 1) * np.minimum(time[::-1] / fall, 1)) ** 2


def glide(seconds, *pitches):
    """The phase of a tone that passes evenly through these pitches."""
    time = clock(seconds)
    return 2 * np.pi * np.cumsum(np.interp(time, np.linspace(0, seconds, len(pitches)), pitches)) / RATE


def thump(pitch, decay):
    """A push of air: a low tone that drops as it dies."""
    time = clock(7 * decay)
    return np.sin(2 * np.pi * np.cumsum(pitch * (1 + 1.6 * np.exp(-2.5 * time / decay))) / RATE) * np.exp(-time / decay)


def ring(dice, pitch, decay, overtones=METAL):
    time = clock(7 * decay)
    pitches = [pitch * ratio * dice.uniform(0.99, 1.01) for ratio in overtones if pitch * ratio < 16000]
    return sum(
        np.sin(2 * np.pi * hertz * time) * np.exp(-time * (1 + 0.4 * n) / decay) / (1 + 0.6 * n)
        for n, hertz in enumerate(pitches)
    )


def clank(dice, pitch, decay):
    return mix(0.6 * ring(dice, pitch, decay), 0.7 * burst(dice, pitch, min(8 * pitch, 14000), 0.004))


def patter(dice, seconds, count, low, high):
    """Grit and splinters that come down, fewer and fainter with time."""
    falls = []
    for share in dice.random(count) ** 1.6:
        pitch = dice.uniform(low, high)
        grain = burst(dice, pitch, 1.8 * pitch, dice.uniform(0.002, 0.009))
        falls.append((share * seconds, grain * dice.uniform(0.2, 1) * (1 - share) ** 1.5))
    return mix(*falls)


def wavering(dice, sound, speed, depth):
    knots = dice.uniform(1 - depth, 1 + depth, int(len(sound) / RATE * speed) + 2)
    return sound * np.interp(np.linspace(0, len(knots) - 1, len(sound)), np.arange(len(knots)), knots)


def driven(sound, drive):
    """Overloads the sound, as anything very loud overloads the ear."""
    return np.tanh(drive * sound / abs(sound).max())


def outdoors(dice, sound, decay, wet):
    """Adds what comes back from the landscape: a roll that gets duller as it dies."""
    echo = mix(0.5 * burst(dice, 900, 4500, decay / 2.5, 0.01), burst(dice, 90, 1100, decay, 0.03))
    echo = wavering(dice, echo, 18, 0.7)
    return mix(sound, (0.025, wet * signal.fftconvolve(sound, echo / np.linalg.norm(echo))))
