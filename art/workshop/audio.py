"""Sounds as arrays of samples: filters, mixing, loudness, Ogg files and spectrograms."""

import subprocess

import numpy as np
from scipy import ndimage, signal

from .fields import ramp, to_image
from .places import ASSETS, prepared

RATE = 44100
HIGHEST_PEAK = 0.8  # Leaves room for the encoder's overshoot.


def samples(seconds):
    return round(seconds * RATE)


def clock(seconds):
    return np.arange(samples(seconds)) / RATE


def band(sound, low, high, order=2):
    return signal.sosfilt(signal.butter(order, (low, high), "bandpass", fs=RATE, output="sos"), sound, axis=0)


def mix(*entries):
    """Adds sounds; an entry is a sound or a pair (start in seconds, sound)."""
    placed = [(samples(entry[0]), entry[1]) if isinstance(entry, tuple) else (0, entry) for entry in entries]
    total = np.zeros(max(start + len(sound) for start, sound in placed))
    for start, sound in placed:
        total[start : start + len(sound)] += sound
    return total


def looped(sound, seconds):
    """Folds what rings on past the end back onto the beginning, so that the sound repeats without a seam."""
    length = samples(seconds)
    padded = np.pad(sound, [(0, -len(sound) % length)] + [(0, 0)] * (sound.ndim - 1))
    return padded.reshape(-1, length, *sound.shape[1:]).sum(axis=0)


def ended(sound):
    """Cuts the silence off the end and closes both ends without a click."""
    loud = np.flatnonzero(_power(sound) > 1e-6 * _power(sound).max())
    sound = sound[: loud[-1] + 1]
    position = np.arange(len(sound))
    gain = np.clip(position / 8, 0, 1) * np.clip(position[::-1] / min(samples(0.05), len(sound) / 4), 0, 1)
    return (sound.T * gain).T


def at_level(sound, decibels, window=0.1):
    """Scales the sound until its loudest stretch of `window` seconds has this level, as far as its peaks allow."""
    loudest = np.sqrt(ndimage.uniform_filter1d(_power(sound), samples(window), mode="constant").max())
    return sound * min(10 ** (decibels / 20) / loudest, HIGHEST_PEAK / abs(sound).max())


def save_sound(name, sound, quality=3):
    """Writes assets/sounds/<name>.ogg. The fixed serial number makes the same sound the same bytes."""
    target = prepared(ASSETS / "sounds" / f"{name}.ogg")
    layout = ["--raw", f"--raw-chan={sound.ndim}", f"--raw-rate={RATE}"]
    command = ["oggenc", "--quiet", *layout, "--serial=1", f"--quality={quality}", f"--output={target}", "-"]
    subprocess.run(command, input=(sound * 32767).round().astype("<i2").tobytes(), check=True)


def spectrogram(sound, pixels_a_second=100, height=110):
    """From 40 Hz at the bottom to 16 kHz at the top, each octave equally high."""
    mono = np.pad(sound.reshape(len(sound), -1).mean(axis=1), 1024)
    step = RATE // pixels_a_second
    size = 1024 if step < 1024 else 8192
    frames = np.lib.stride_tricks.sliding_window_view(mono, size)[::step] * np.hanning(size)
    rows = np.round(np.geomspace(16000, 40, height) * size / RATE).astype(int)
    decibels = 20 * np.log10(abs(np.fft.rfft(frames))[:, rows].T * 4 / size + 1e-9)
    return to_image(ramp(decibels, {-85: "#000000", -65: "#40106c", -45: "#d8482c", -25: "#ffe060", -10: "#ffffff"}))


def _power(sound):
    return (sound.reshape(len(sound), -1) ** 2).mean(axis=1)
