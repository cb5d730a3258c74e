"""Music for battles and drills, and the short signals that are played once."""

from . import instruments as the
from .notation import Piece, drums, figure, tune

CRASH = drums(the.CYMBALS, "X" + "." * 127)


def assault():
    advancing = "Cm Cm Ab Bb Cm Fm G G"
    advance = """C4:1.5 C4:.5 G4:2 | G4:.75 F4:.25 Eb4:.5 F4:.5 G4:2 | Ab4:1.5 G4:.5 Eb4 C4 | D4:1.5 Eb4:.5 F4:2 |
                 Eb4:1.5 G4:.5 C5:2 | C5:.75 Bb4:.25 Ab4:.5 G4:.5 F4 Ab4 | G4:2 D4 B3 | G4:3 r"""
    soaring = "Ab Eb Fm Cm Ab Eb Fm G"
    hope = """C5:2 Eb5:1.5 C5:.5 | Bb4:3 G4 | Ab4:2 C5:1.5 Ab4:.5 | G4:3 r |
              C5:2 Eb5:1.5 F5:.5 | G5:2 Eb5 Bb4 | C5 F5 Ab5 F5 | D5:2 B4 r"""
    lurking = "Cm Db Cm Db Fm Ab G G"
    threat = "C3:3 G3 | Ab3:2 F3:2 | G3:3 Eb3 | F3:2 Db3:2 | C3 F3 Ab3:2 | C4:2 Eb4:2 | D4:2 B3:2 | G3:3 r"

    gallop = figure(the.DRIVING_STRINGS, "F2", "03:.5 0:.5 0:.5 03:.5 0:.5 0:.5 25:.5 2:.5")
    hammer = figure(the.LOW_PIANO, "F1", "03:1.5 03:1.5 03")
    timpani = figure(the.TIMPANI, "F2", "0:1.5 0:1.5 r")
    stabs = figure(the.BRASS_CHORDS, "G3", "012:.5 r 012:.5 r 012", from_root=False)
    horns = figure(the.HORN_CHORDS, "G3", "012:4", from_root=False)
    shiver = figure(the.TREMOLO, "G4", "012:4", from_root=False)
    snare = drums(the.SNARE, "X.xxx.X.x.xxX.x. X.xxx.X.x.ooooX.")
    bass_drum = drums(the.BASS_DRUM, "X.....x.....x...")
    sections = [
        ("Cm Cm Ab G", [gallop, hammer, timpani, snare]),
        (advancing, [tune(the.HORN, advance), gallop, hammer, snare, bass_drum]),
        (advancing, [tune(the.TRUMPET, advance), tune(the.TROMBONE, advance, -1), gallop, hammer, stabs, snare, CRASH]),
        (soaring, [tune(the.VIOLINS, hope), horns, gallop, hammer, bass_drum]),
        (lurking, [tune(the.TROMBONE, threat), shiver, hammer, timpani]),
        ("Cm Ab Fm G", [gallop, stabs, timpani, snare]),
        (advancing, [tune(the.HORN, advance), tune(the.VIOLINS, advance, 1), gallop, hammer, timpani, snare, CRASH]),
        (soaring, [tune(the.TRUMPET, hope), tune(the.HORN, hope, -1), shiver, gallop, hammer, snare, bass_drum, CRASH]),
    ]
    return Piece(132, sections, level=-21)


def parade_ground():
    stepping = "Bb Bb Eb Bb F Bb C F"
    left = """F4:.75 F4:.25 Bb4 D5 Bb4 | F5:1.5 D5:.5 Bb4 r | G4:.75 G4:.25 Bb4 Eb5 G4 | F4:3 r |
              A4:.75 Bb4:.25 C5 F5 C5 | D5:.75 C5:.25 Bb4 F4 D5 | C5 G4 E5 G4 | F4:.5 A4:.5 C5 F5 r"""
    halting = "Bb Bb Eb Cm Bb F Bb Bb"
    right = """F4:.75 F4:.25 Bb4 D5 Bb4 | F5:1.5 D5:.5 Bb4 D5 | Eb5:.75 F5:.25 G5 Eb5 Bb4 | C5:3 Eb5 |
               D5:.75 Eb5:.25 F5 D5 Bb4 | C5:.75 Bb4:.25 A4 F4 A4 | Bb4 F4:.5 F4:.5 Bb4 r | r:4"""
    singing = "Eb Eb Ab Eb Cm Gm F F"
    trio = """G4:2 Bb4:1.5 G4:.5 | Eb4:3 G4 | Ab4:2 C5:1.5 Ab4:.5 | Bb4:3 r |
              C5:2 G4 C5 | Bb4:2 D4 G4 | A4 F4 A4 C5 | F4:3 r"""

    oom = figure(the.TUBA, "F1", "0 r 2 r")
    pah = figure(the.BRASS_CHORDS, "F3", "r 012:.5 r:1.5 012:.5 r:.5", from_root=False)
    snare = drums(the.SNARE, "X..xX...X..xX... X..xX.x.ooooX...")
    bass_drum = drums(the.BASS_DRUM, "X.......x.......")
    band = [oom, pah, snare, bass_drum]
    sections = [
        ("Bb F", [oom, snare, bass_drum]),
        (stepping, [tune(the.TRUMPET, left), *band, CRASH]),
        (halting, [tune(the.TRUMPET, right), tune(the.TROMBONE, right, -1), *band]),
        (singing, [tune(the.CLARINET, trio), tune(the.BELLS, trio, 2), oom, pah]),
        (singing, [tune(the.HORN, trio), figure(the.PICCOLO, "F5", "r 1:.5 2:.5 1:.5 0:.5 1", from_root=False), *band]),
        (stepping, [tune(the.PICCOLO, left, 1), tune(the.CLARINET, left), oom, snare]),
        (halting, [tune(the.TRUMPET, right), tune(the.PICCOLO, right, 1), tune(the.TROMBONE, right, -1), *band, CRASH]),
    ]
    return Piece(120, sections, level=-22)


def reinforcements():
    bugle = "G4:.5 G4:.25 G4:.25 C5:.5 G4:.5 E5:.5 C5:.5 E5:.75 E5:.25 | G5:3 r"
    parts = [
        tune(the.TRUMPET, bugle),
        tune(the.HORN, bugle, -1),
        tune(the.TIMPANI, "C3 r G2 G2 | C3:4"),
        drums(the.SNARE, "X.xxX.x.oooooooo X..............."),
        drums(the.CYMBALS, "................ X..............."),
    ]
    return Piece(138, [("C C", parts)], level=-18, loops=False)


def ambush():
    alarm = "C3:.5 C3:.5 r:.5 Eb3:.5 r:.5 C3:.5 G3 | F#3:3 r"
    parts = [
        tune(the.TROMBONE, alarm),
        tune(the.HORN, alarm, 1),
        tune(the.TREMOLO, "C5:4 | C5:3 r"),
        tune(the.TIMPANI, "C3:.5 C3:1 C3:1 C3:.5 G2 | F#2:4"),
        drums(the.CYMBALS, "................ X..............."),
    ]
    return Piece(144, [("Cm Cm", parts)], level=-18, loops=False)


def promotion():
    parts = [
        drums(the.SOLO_SNARE, "Xooooooooooooooo X..............."),
        drums(the.CYMBALS, "................ X..............."),
        tune(the.TIMPANI, "r:4 | Bb2:4"),
        tune(the.TRUMPET, "r:3 F4:.5 F4:.5 | Bb4:2 r:2"),
        tune(the.HORN, "r:4 | D4:2 r:2"),
    ]
    return Piece(150, [("Bb Bb", parts)], level=-19, loops=False)
