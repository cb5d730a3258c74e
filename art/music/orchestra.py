"""Plays a piece: each instrument is recorded alone, then they are balanced and put into one hall."""

from dataclasses import dataclass

import numpy as np
from scipy import signal

from workshop.audio import RATE, at_level, band, clock, ended, looped, samples

RING_OUT_SECONDS = 6
SECTION_WIDTH = 0.25  # How far to either side of its middle a section sits.
SECTION_CENTS = 7  # How far its players are out of tune: this is what makes many of one.
ECHO = 0.42


@dataclass(frozen=True)
class Tone:
    """What a voice is asked to play."""

    hertz: float
    seconds: float
    force: float


def perform(piece):
    seconds = piece.beats() * 60 / piece.tempo
    dice = np.random.default_rng(piece.tempo)
    stage = np.zeros((samples(seconds + RING_OUT_SECONDS), 2))
    for instrument, notes in piece.notes_by_instrument().items():
        take = np.zeros_like(stage)
        for seat in np.linspace(-1, 1, instrument.players) if instrument.players > 1 else [0]:
            _play_part(take, instrument, notes, 60 / piece.tempo, seat, dice)
        stage += take * 10 ** (instrument.level / 20) / _level_while_playing(take)
    sound = band(_in_hall(stage, dice), 35, 15000)
    return at_level(looped(sound, seconds) if piece.loops else ended(sound), piece.level, window=1)


def _play_part(take, instrument, notes, beat_seconds, seat, dice):
    """Adds one player, who is never exactly on time nor exactly as loud twice. `seat` runs from -1 to 1."""
    angle = (instrument.pan + SECTION_WIDTH * seat + 1) * np.pi / 4
    latest = 0.008 if instrument.players == 1 else 0.022
    for note in notes:
        hertz = 440 * 2 ** ((note.key - 69) / 12 + SECTION_CENTS * seat / 1200)
        tone = Tone(hertz, note.length * instrument.hold * beat_seconds, note.force * dice.uniform(0.92, 1))
        sound = instrument.voice(tone, dice)
        start = samples(note.beat * beat_seconds + dice.uniform(0, latest))
        take[start : start + len(sound)] += np.outer(sound, (np.cos(angle), np.sin(angle)))


def _level_while_playing(take):
    window = samples(0.25)
    levels = np.sqrt((take[: len(take) // window * window].reshape(-1, 2 * window) ** 2).mean(axis=1))
    return np.percentile(levels[levels > 0.1 * levels.max()], 75)


def _in_hall(stage, dice):
    """Each ear hears an echo of its own, whose highs die first. The bass stays dry, and so stays clear."""
    time = clock(2.4)[:, None]
    noise = dice.standard_normal((len(time), 2))
    echo = band(noise, 150, 2200) * np.exp(-time / 0.32) + 0.5 * band(noise, 2200, 7000) * np.exp(-time / 0.19)
    echo *= np.clip((time - 0.015) / 0.03, 0, 1)
    return stage + ECHO * signal.oaconvolve(stage, echo / _gain_in_the_middle(echo), axes=0)[: len(stage)]


def _gain_in_the_middle(echo):
    """By how much the echo strengthens the octaves in which the tunes lie."""
    _, response = zip(*(signal.freqz(ear, worN=np.geomspace(250, 1500, 400), fs=RATE) for ear in echo.T))
    return np.sqrt((np.abs(response) ** 2).mean(axis=1))
