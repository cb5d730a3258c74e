"""How the scores are written down.

A line is a row of `what:beats` (one beat if none is given; `r` rests; `|` ends a bar of four beats).
In a tune `what` is a note such as `Bb4`. In a figure it is digits that count the bar's chord tones upward:
`0` is the lowest, `012` a whole chord. Drums are sixteenths: `X` hard, `x` soft, `o` a roll, `.` nothing.
"""

from collections.abc import Callable
from dataclasses import dataclass

BEATS_A_BAR = 4
UNPITCHED = 0
STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
STROKES = {"X": [(0, 1)], "x": [(0, 0.65)], "o": [(0, 0.5), (0.125, 0.45)], ".": []}


@dataclass(frozen=True)
class Instrument:
    voice: Callable  # Makes the samples of one tone.
    level: float  # Decibels while it plays; a tune's instrument stands at 0.
    pan: float = 0
    hold: float = 0.95  # The share of its written length for which a note sounds.
    players: int = 1


@dataclass
class Note:
    beat: float
    length: float
    key: int
    force: float = 0.9


@dataclass
class Piece:
    tempo: int
    sections: list  # Of (chords, one to a bar; the parts that play them).
    level: float
    loops: bool = True

    def beats(self):
        return BEATS_A_BAR * sum(len(chords.split()) for chords, _ in self.sections)

    def notes_by_instrument(self):
        played, start = {}, 0
        for chords, parts in self.sections:
            for instrument, part in parts:
                notes = [Note(start + note.beat, note.length, note.key, note.force) for note in part(chords.split())]
                played.setdefault(instrument, []).extend(notes)
            start += BEATS_A_BAR * len(chords.split())
        return played


def tune(instrument, line, octaves=0):
    def play(chords):
        bars = line.split("|")
        if len(bars) != len(chords):
            raise ValueError(f"{len(bars)} bars of tune over {len(chords)} chords: {line}")
        return [
            Note(BEATS_A_BAR * number + beat, length, _key(name) + 12 * octaves, _stress(beat))
            for number, bar in enumerate(bars)
            for beat, length, name in _events(bar)
        ]

    return instrument, play


def figure(instrument, lowest, bar, from_root=True):
    """Plays `bar` on every chord, at or above the note `lowest`. Unless `from_root`, the nearest inversion is taken."""

    def play(chords):
        return [
            Note(BEATS_A_BAR * number + beat, length, _tones(chord, _key(lowest), from_root)[int(digit)], _stress(beat))
            for number, chord in enumerate(chords)
            for beat, length, digits in _events(bar)
            for digit in digits
        ]

    return instrument, play


def drums(instrument, pattern):
    """Repeats the pattern, which may be several bars long, through the section."""
    steps = pattern.replace(" ", "")

    def play(chords):
        return [
            Note(step / 4 + delay, 0.12, UNPITCHED, force)
            for step in range(4 * BEATS_A_BAR * len(chords))
            for delay, force in STROKES[steps[step % len(steps)]]
        ]

    return instrument, play


def _events(bar):
    events, beat = [], 0
    for word in bar.split():
        what, _, beats = word.partition(":")
        length = float(beats or 1)
        if what != "r":
            events.append((beat, length, what))
        beat += length
    if beat != BEATS_A_BAR:
        raise ValueError(f"a bar of {beat} beats: {bar}")
    return events


def _stress(beat):
    return {0: 1, 2: 0.94}.get(beat, 0.86)


def _key(name):
    return _pitch_class(name[:-1]) + 12 * (int(name[-1]) + 1)


def _pitch_class(name):
    return STEPS[name[0]] + name[1:].count("#") - name[1:].count("b")


def _tones(chord, lowest, from_root):
    root = _pitch_class(chord.removesuffix("m"))
    third = 3 if chord.endswith("m") else 4
    if from_root:
        lowest += (root - lowest) % 12
    return [key for key in range(lowest, 128) if (key - root) % 12 in (0, third, 7)]
