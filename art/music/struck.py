"""Instruments that are plucked or struck: overtones that each die away in their own time."""

from dataclasses import dataclass

import numpy as np

from sounds.foley import burst, thump
from workshop.audio import clock, mix
from workshop.fields import smoothstep

MIDDLE_C = 262
FAINTEST_OVERTONE = 0.002


@dataclass(frozen=True)
class String:
    decay: float  # Seconds in which middle C falls to a third; lower strings ring longer.
    softness: float  # Hertz above which a finger or a felt brings out little, and overtones die quickly.
    place: float  # Where it is set going, as a share of its length.
    slope: float  # Decibels by which the overtones fall in each octave above the note.
    damping: float  # Seconds in which it falls to a third once the note is over.
    stiffness: float = 0  # Stretches the overtones apart.
    twin: float = 0  # Cents by which a second, longer ringing string is out of tune with the first.
    knock: float = 0.04  # The wood's own sound.

    def __call__(self, tone, dice):
        seconds = tone.seconds + 6 * self.damping
        overtones = list(self._overtones(tone))
        if self.twin:
            overtones += [(hertz * 2 ** (self.twin / 1200), size / 3, 3 * decay) for hertz, size, decay in overtones]
        sound = _ringing(overtones, seconds, dice)
        time = clock(seconds)[: len(sound)]
        sound *= np.exp(-np.maximum(time - tone.seconds, 0) / self.damping)
        return tone.force * mix(sound, self.knock * burst(dice, 80, 700, 0.015, attack=0.002))

    def _overtones(self, tone):
        decay = self.decay * (MIDDLE_C / tone.hertz) ** 0.5
        for number in range(1, 41):
            hertz = tone.hertz * number * np.sqrt(1 + self.stiffness * (number**2 - 1))
            height = hertz / (self.softness * tone.force)
            size = abs(np.sin(np.pi * number * self.place)) * number ** (-self.slope / 6) / (1 + height**2)
            if size > FAINTEST_OVERTONE and hertz < 11000:
                yield hertz, size, decay / (1 + 0.12 * (number - 1) + height**2 / 2)


HARP = String(0.9, softness=2000, place=0.29, slope=6, damping=0.45, knock=0.02)
PIZZICATO = String(0.16, softness=1400, place=0.24, slope=6, damping=0.12)
PLUCKED_BASS = String(0.33, softness=550, place=0.2, slope=6, damping=0.09, knock=0.03)
PIANO = String(0.8, softness=1900, place=0.12, slope=8, damping=0.12, stiffness=0.0003, twin=1.3, knock=0.02)

# Each overtone's pitch as a multiple of the note's, its size, and the seconds in which it falls to a third.
KETTLE = [(0.62, 0.5, 0.07), (1, 1, 0.6), (1.5, 0.55, 0.45), (1.98, 0.35, 0.35), (2.44, 0.18, 0.2), (2.9, 0.1, 0.14)]
STEEL_BAR = [(1, 1, 0.55), (2.76, 0.14, 0.14), (5.4, 0.03, 0.05)]


def timpani(tone, dice):
    return tone.force * mix(_tuned(KETTLE, tone, dice), 0.22 * burst(dice, 60, 600, 0.035, attack=0.002))


def bells(tone, dice):
    return tone.force * _tuned(STEEL_BAR, tone, dice)


def snare(tone, dice):
    skin = _ringing([(190, 1, 0.035), (305, 0.6, 0.028), (440, 0.35, 0.02)], 0.3, dice)
    wires = burst(dice, 1300, 3500 + 3000 * tone.force, 0.055, attack=0.002)
    return tone.force**1.5 * mix(skin, 0.45 * wires, 0.3 * burst(dice, 350, 1800, 0.014))


def bass_drum(tone, dice):
    return tone.force * mix(thump(52, 0.09), 0.3 * burst(dice, 45, 190, 0.18, attack=0.004))


def cymbals(tone, dice):
    metal = _ringing([(hertz, 0.06, dice.uniform(0.3, 0.9)) for hertz in dice.uniform(400, 7000, 90)], 4, dice)
    wash = burst(dice, 2500, 8000, 0.55, attack=0.025)
    return tone.force * mix(metal, 0.7 * wash, 0.6 * burst(dice, 500, 5000, 0.09, attack=0.003))


def _tuned(overtones, tone, dice):
    return _ringing([(tone.hertz * ratio, size, decay) for ratio, size, decay in overtones], 3.6, dice)


def _ringing(overtones, seconds, dice):
    """Adds up rows of hertz, size and decay, for `seconds` at the most."""
    times = (clock(min(7 * decay, seconds)) for _, _, decay in overtones)
    waves = (
        size * np.sin(2 * np.pi * (hertz * time + dice.random())) * np.exp(-time / decay)
        for (hertz, size, decay), time in zip(overtones, times)
    )
    sound = mix(*waves)
    time = clock(seconds)[: len(sound)]
    return sound * smoothstep(0, 0.004, time) * smoothstep(0, 0.03, time[::-1])
