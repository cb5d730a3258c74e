"""Instruments that are blown or bowed: one wave, repeated at a pitch that is never quite still."""

from dataclasses import dataclass
from functools import cache

import numpy as np

from sounds.foley import hiss, wavering
from workshop.audio import RATE, clock
from workshop.fields import smoothstep

WAVE_LENGTH = 4096
HIGHEST_OVERTONE = 11000


@dataclass(frozen=True, eq=False)
class Sustained:
    body: dict  # Decibels by hertz: what the instrument's shape does to any note. It makes a horn a horn.
    slope: float  # Decibels by which the overtones fall in each octave above the note.
    attack: float
    release: float
    hollow: float = 0  # Decibels missing from the second overtone; higher even ones lack less and less.
    bloom: float = 4  # Decibels an octave by which a note is duller while it is soft.
    scoop: float = 0  # Cents below the pitch at which a note begins.
    vibrato: float = 0  # Cents.
    breath: float = 0.006  # The noise of air or bow.

    def __call__(self, tone, dice):
        time = clock(tone.seconds + 5 * self.release)
        loudness = tone.force * self._envelope(time, tone.seconds) * wavering(dice, np.ones(len(time)), 5, 0.05)
        hertz = tone.hertz * 2 ** (self._cents(time, dice) / 1200)
        place = ((np.cumsum(hertz) / RATE + dice.random()) % 1 * WAVE_LENGTH).astype(int)
        dull, bright = self._waves(round(tone.hertz))
        wave = dull[place] + (bright - dull)[place] * loudness**2
        return loudness * (wave + self._air(time, tone.hertz, dice))

    def _envelope(self, time, seconds):
        """A long note swells a little and eases off before the next, as a player would phrase it."""
        attack = min(self.attack, seconds / 2.5)
        arch = np.interp(time / seconds, (0, 0.4, 1), (0.9, 1, 0.78) if seconds > 0.6 else (1, 0.95, 0.85))
        dying = np.exp(-np.maximum(time - seconds, 0) / self.release) * smoothstep(0, self.release, time[::-1])
        return smoothstep(0, attack, time) * arch * dying

    def _cents(self, time, dice):
        """The vibrato sets in only once the note stands."""
        speed = wavering(dice, np.full(len(time), dice.uniform(4.8, 5.8)), 2, 0.07)
        shake = np.sin(2 * np.pi * (np.cumsum(speed) / RATE + dice.random())) * smoothstep(0.1, 0.55, time)
        drift = wavering(dice, np.ones(len(time)), 7, 1) - 1
        return self.vibrato * shake + 2.5 * drift - self.scoop * np.exp(-time / 0.025)

    def _air(self, time, hertz, dice):
        noise = hiss(dice, len(time) / RATE, max(hertz, 300), min(5 * hertz + 1000, 7000))
        return self.breath * noise * (1 + 3 * np.exp(-time / 0.05))

    @cache
    def _waves(self, hertz):
        """One period played softly and one played strongly."""
        numbers = np.arange(1, HIGHEST_OVERTONE // hertz + 1)
        octaves = np.log2(numbers)
        decibels = np.interp(np.log(numbers * hertz), np.log(list(self.body)), list(self.body.values()))
        decibels -= self.slope * octaves + self.hollow * (numbers % 2 == 0) * 2 / numbers
        bright = 10 ** (decibels / 20)
        dull = bright * 10 ** (-self.bloom * octaves / 20)
        # Overtones that all begin together would make a row of spikes, which buzzes.
        phases = np.exp(2j * np.pi * np.random.default_rng(0).random(len(numbers)))
        return [
            np.fft.irfft([0, *(strengths * phases / np.linalg.norm(strengths))], WAVE_LENGTH) * WAVE_LENGTH / 2
            for strengths in (dull, bright)
        ]


def trembling(voice):
    """The bow is drawn to and fro as fast as the wrist goes."""

    def play(tone, dice):
        sound = voice(tone, dice)
        strokes = np.cumsum(wavering(dice, np.full(len(sound), dice.uniform(10, 13)), 3, 0.1)) / RATE
        return sound * (0.3 + abs(np.sin(np.pi * strokes)))

    return play


FLUTE = Sustained({250: 0, 1000: 0, 2500: -5, 6000: -18, 11000: -35}, 7, 0.07, 0.05, vibrato=11, breath=0.022)
OBOE = Sustained(
    {250: -8, 600: -4, 1150: 4, 2000: -9, 3000: -6, 5000: -26, 11000: -55}, 2, 0.04, 0.04, scoop=10, vibrato=9
)
CLARINET = Sustained({150: 0, 1400: 0, 3000: -9, 5000: -25, 11000: -55}, 5, 0.05, 0.045, hollow=24, vibrato=3)
BASSOON = Sustained(
    {60: -14, 250: -5, 480: 4, 800: -9, 1150: -7, 2200: -22, 5000: -50, 11000: -80}, 1, 0.04, 0.04, scoop=12, vibrato=5
)

TRUMPET = Sustained(
    {200: -6, 600: -1, 1150: 2, 2000: -1, 3500: -11, 6000: -30, 11000: -60}, 1, 0.04, 0.05, bloom=9, scoop=35, vibrato=6
)
MUTED_TRUMPET = Sustained(
    {200: -14, 800: 0, 1200: -6, 1900: 0, 3200: -13, 6000: -32, 11000: -60}, 1, 0.04, 0.04, bloom=7, scoop=30, vibrato=9
)
HORN = Sustained(
    {80: -6, 380: 2, 750: -1, 1400: -10, 3000: -30, 11000: -85}, 1, 0.07, 0.07, bloom=7, scoop=22, breath=0.003
)
TROMBONE = Sustained(
    {80: -8, 550: 2, 1000: -2, 1800: -10, 3500: -27, 11000: -70}, 1, 0.05, 0.05, bloom=9, scoop=35, breath=0.004
)
TUBA = Sustained({40: -6, 220: 2, 450: -5, 900: -20, 2000: -45, 11000: -100}, 1, 0.04, 0.05, scoop=30, breath=0.002)

VIOLIN_BODY = {90: -2, 280: 2, 350: -1, 480: 3, 700: -2, 1000: 0, 1500: -6, 2500: -3, 4000: -12, 7000: -28, 11000: -45}
VIOLIN = Sustained(VIOLIN_BODY, 4, 0.13, 0.11, bloom=3, scoop=8, vibrato=15, breath=0.012)
SOFT_VIOLA = Sustained(VIOLIN_BODY, 5.5, 0.45, 0.2, bloom=3, vibrato=10, breath=0.008)
BRISK_CELLO = Sustained(VIOLIN_BODY, 5, 0.025, 0.05, bloom=3, scoop=10, breath=0.015)
DOUBLE_BASS = Sustained({40: -5, 100: 2, 400: -2, 1000: -10, 3000: -30, 11000: -70}, 6, 0.18, 0.14, vibrato=7)
