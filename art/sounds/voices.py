"""Spoken lines: the words of lines.tsv, said by espeak-ng and heard through a field radio."""

import csv
import io
import subprocess
import wave
from functools import partial
from pathlib import Path

import numpy as np
from scipy import signal
from workshop.audio import RATE, band, ended, mix

from .foley import burst, driven, hiss, swell

LEVEL = -19

# Voice, pitch from 0 to 99, words a minute, and how hard the radio is driven.
SPEAKERS = {
    "headquarters": ("en-gb-x-rp+f3", 48, 160, 1.2),
    "foreman": ("en-gb-x-gbclan+m3", 40, 170, 2),
    "private": ("en-us+m3", 48, 180, 2.2),
    "sergeant": ("en-us+m1", 30, 168, 2.8),
    "corporal": ("en-us-nyc+m2", 42, 178, 2.2),
    "marksman": ("en-gb-x-rp+m7", 28, 150, 1.5),
    "sapper": ("en-gb-scotland+m3", 46, 172, 2.4),
    "nurse": ("en-us+f2", 52, 172, 1.6),
    "driver": ("en-us+m7", 54, 188, 2.6),
    "tanker": ("en-us+m3", 30, 168, 3),
    "colonel": ("en-gb+m1", 14, 150, 3),
    "boffin": ("en-gb+m2", 55, 175, 1.8),
    "pilot": ("en-gb-x-rp+m3", 44, 178, 3.2),
}


def sounds():
    with open(Path(__file__).with_name("lines.tsv"), newline="") as table:
        lines = list(csv.DictReader(table, delimiter="\t"))
    return {line["name"]: (partial(radio_call, speaker=line["speaker"], words=line["words"]), LEVEL) for line in lines}


def radio_call(dice, speaker, words):
    voice, pitch, speed, drive = SPEAKERS[speaker]
    speech = band(driven(band(_spoken(words, voice, pitch, speed), 330, 3600), drive), 260, 3800, order=4)
    seconds = len(speech) / RATE
    carrier = 0.006 * swell(hiss(dice, seconds + 0.08, 500, 3500), 0.01, 0.01)
    key_down = 0.14 * burst(dice, 700, 3000, 0.005)
    squelch = 0.05 * swell(hiss(dice, 0.07, 900, 3800), 0.004, 0.04)
    return mix(key_down, carrier, (0.04, speech), (seconds + 0.05, squelch))


def _spoken(words, voice, pitch, speed):
    command = ["espeak-ng", "--stdout", "-z", "-v", voice, "-p", str(pitch), "-s", str(speed), words]
    with wave.open(io.BytesIO(subprocess.run(command, capture_output=True, check=True).stdout)) as recording:
        speech = np.frombuffer(recording.readframes(recording.getnframes()), "<i2") / 32768
        return ended(signal.resample_poly(speech, RATE, recording.getframerate()))
