"""Plays a piece: FluidSynth records each instrument alone, then they are balanced and put into one hall."""

import struct
import subprocess
import tempfile
from pathlib import Path

import numpy as np
from scipy import signal
from workshop.audio import RATE, at_level, band, clock, ended, looped, samples

SOUND_FONT = "/usr/share/sounds/sf2/FluidR3_GM.sf2"
TICKS_A_BEAT = 480
RING_OUT_SECONDS = 4
DRUM_CHANNEL = 9


def perform(piece):
    seconds = piece.beats() * 60 / piece.tempo
    dice = np.random.default_rng(piece.tempo)
    stage = np.zeros((samples(seconds + RING_OUT_SECONDS), 2))
    for instrument, notes in piece.notes_by_instrument().items():
        take = _record(_midi_file(instrument, notes, piece, dice))[: len(stage)]
        angle = (instrument.pan + 1) * np.pi / 4
        gain = 10 ** (instrument.level / 20) / _level_while_playing(take)
        stage[: len(take)] += np.outer(take * gain, (np.cos(angle), np.sin(angle)))
    sound = band(_in_hall(stage, dice), 35, 15000)
    return at_level(looped(sound, seconds) if piece.loops else ended(sound), piece.level, window=1)


def _midi_file(instrument, notes, piece, dice):
    channel = DRUM_CHANNEL if instrument.drum_key else 0
    events = [(0, b"\xff\x51\x03" + round(60e6 / piece.tempo).to_bytes(3, "big"))]
    events.append((0, bytes([0xC0 | channel, instrument.program])))
    for note in notes:
        # No player is exactly on time, or exactly as loud twice.
        start = round((note.beat + dice.uniform(0, 0.015)) * TICKS_A_BEAT)
        end = round((note.beat + note.length * instrument.hold) * TICKS_A_BEAT)
        events.append((start, bytes([0x90 | channel, note.key, round(92 * note.force + dice.uniform(-4, 4))])))
        events.append((end, bytes([0x80 | channel, note.key, 0])))
    events.append((round((piece.beats() + RING_OUT_SECONDS * piece.tempo / 60) * TICKS_A_BEAT), b"\xff\x2f\x00"))
    track, now = b"", 0
    for tick, message in sorted(events, key=lambda event: event[0]):
        track += _variable_length(tick - now) + message
        now = tick
    return b"MThd" + struct.pack(">IHHH", 6, 0, 1, TICKS_A_BEAT) + b"MTrk" + struct.pack(">I", len(track)) + track


def _variable_length(number):
    groups = [number & 0x7F]
    while number := number >> 7:
        groups.insert(0, 0x80 | number & 0x7F)
    return bytes(groups)


def _record(midi):
    with tempfile.TemporaryDirectory() as folder:
        score, take = Path(folder, "score.mid"), Path(folder, "take.raw")
        score.write_bytes(midi)
        dry = ["--reverb=0", "--chorus=0", "-o", "synth.dynamic-sample-loading=1"]
        output = [f"--sample-rate={RATE}", "--audio-file-type=raw", "--audio-file-format=float"]
        command = ["fluidsynth", "-niq", *dry, *output, f"--fast-render={take}", SOUND_FONT, score]
        subprocess.run(command, check=True, capture_output=True)
        return np.fromfile(take, np.float32).reshape(-1, 2).mean(axis=1)


def _level_while_playing(take):
    window = samples(0.25)
    levels = np.sqrt((take[: len(take) // window * window].reshape(-1, window) ** 2).mean(axis=1))
    return np.percentile(levels[levels > 0.1 * levels.max()], 75)


def _in_hall(stage, dice):
    time = clock(2.4)[:, None]
    noise = dice.standard_normal((len(time), 2))
    echo = band(noise, 150, 2200) * np.exp(-time / 0.32) + 0.4 * band(noise, 2200, 7000) * np.exp(-time / 0.17)
    echo *= np.clip((time - 0.015) / 0.03, 0, 1)
    return stage + 0.2 * signal.oaconvolve(stage, echo / np.linalg.norm(echo, axis=0), axes=0)[: len(stage)]
