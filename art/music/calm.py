"""Music for building and for looking around. It is heard for hours, so the tune rests often and changes hands."""

from . import instruments as the
from .notation import Piece, drums, figure, tune


def home_front():
    asking = "F Am Bb F Gm Dm Bb C"
    question = """A4:1.5 G4:.5 F4 A4 | C5:3 A4 | Bb4:1.5 C5:.5 D5 Bb4 | A4:3 r |
                  G4:1.5 A4:.5 Bb4 D5 | A4:2 F4 D4 | F4 G4 Bb4:1.5 A4:.5 | G4:3 r"""
    answering = "F Am Bb F Gm C F F"
    answer = """A4:1.5 G4:.5 F4 A4 | C5:2 E5:2 | F5:1.5 E5:.5 D5 Bb4 | C5:3 A4 |
                Bb4:1.5 A4:.5 G4 D5 | C5:2 E4 G4 | F4:4 | r:4"""
    longing = "Dm Bb F C Dm Gm Bb C"
    letter = """D5:2 A4 D5 | F5:2 D5:2 | C5:1.5 D5:.5 C5 A4 | G4:3 r |
                D5:2 E5 F5 | G5:1.5 F5:.5 D5:2 | F5 D5 Bb4 D5 | C5:3 r"""
    calling = "Bb F Gm Dm Bb F Gm C"
    call = """F4:.75 F4:.25 Bb4:3 | A4 F4 C4:2 | D4:.75 D4:.25 G4:2 Bb4 | A4:3 r |
              F4:.75 F4:.25 Bb4:2 D5 | C5:2 A4 F4 | G4:1.5 A4:.5 Bb4 G4 | E4:2 G4 r"""
    musing = "Dm Am Bb F Gm Dm Bb C"
    thought = "r A4 D5 F5 | E5:4 | r F4 Bb4 D5 | C5:4 | r G4 Bb4 D5 | F5:2 A4:2 | Bb4:2 D5:2 | E5:3 r"

    ripple = figure(the.HARP, "C3", "0:.5 2:.5 3:.5 4:.5 5 4")
    strings = figure(the.STRING_CHORDS, "F3", "012:4", from_root=False)
    bass = figure(the.PLUCKED_BASS, "E1", "0:2 2:2")
    stroll = figure(the.PIZZICATO, "G3", "r 012 r 012", from_root=False)
    parade = drums(the.FAR_SNARE, "X...x.xx X...x... X...x.xx x.ooX...")
    sections = [
        ("F Bb F C", [ripple, strings]),
        (asking, [tune(the.CLARINET, question), ripple, bass]),
        (answering, [tune(the.CLARINET, answer), ripple, strings, bass]),
        (longing, [tune(the.FLUTE, letter), stroll, strings, bass]),
        (musing, [tune(the.PIANO, thought), strings]),
        (calling, [tune(the.HORN, call), stroll, bass, parade]),
        (asking, [tune(the.OBOE, question), stroll, strings, bass, parade]),
        (answering, [tune(the.VIOLINS, answer), tune(the.HORN, answer, -1), ripple, strings, bass]),
        ("Dm Bb Gm C", [ripple, bass]),
    ]
    return Piece(84, sections, level=-21)


def reconnaissance():
    creeping = "Dm Dm Bb A Dm Gm A A"
    steps = """D3:.5 r:.5 F3:.5 r:.5 A3:1.5 G3:.5 | F3:.5 E3:.5 D3 r:2 |
               D3:.5 r:.5 F3:.5 r:.5 Bb3:1.5 A3:.5 | A3:2 E3 r |
               F3:.5 r:.5 A3:.5 r:.5 D4:1.5 C4:.5 | Bb3:.5 A3:.5 G3 r Bb3 | A3 E3 C#3 E3 | A2:2 r:2"""
    watching = "Gm Dm Gm Dm Bb Gm A A"
    signal = """r:2 D5:.75 D5:.25 Bb4 | A4:3 r | r:2 G4:.75 A4:.25 Bb4 | F4:3 r |
                F4 Bb4 D5:2 | D5:1.5 C5:.5 Bb4 G4 | A4:4 | r:4"""

    tiptoe = figure(the.PIZZICATO, "G2", "0:.5 r:.5 2:.5 3:.5 r:.5 2:.5 4:.5 2:.5")
    bass = figure(the.PLUCKED_BASS, "E1", "0:3 0")
    mist = figure(the.TREMOLO, "A3", "012:4", from_root=False)
    patrol = drums(the.FAR_SNARE, "X.....xx x....... X.....xx x...oooo")
    sections = [
        ("Dm Dm Bb A", [tiptoe, bass, mist]),
        (creeping, [tune(the.BASSOON, steps), tiptoe, bass, patrol]),
        (watching, [tune(the.MUTED_TRUMPET, signal), tiptoe, bass, mist]),
        ("Dm Bb Gm A", [figure(the.HARP, "G3", "0 2 4 3"), bass, mist]),
        (creeping, [tune(the.CLARINET, steps, 1), tiptoe, bass, mist, patrol]),
        (watching, [tune(the.FLUTE, signal), tiptoe, bass, patrol]),
    ]
    return Piece(96, sections, level=-23)


def remembrance():
    rising = "Eb Ab Eb Bb Cm Ab Fm Bb"
    verse = """Bb3:1.5 Bb3:.5 Eb4:2 | C4 Eb4 Ab4:2 | G4:1.5 F4:.5 Eb4 G4 | F4:3 r |
               G4:1.5 G4:.5 C5:2 | C5 Bb4 Ab4 Eb4 | F4:1.5 G4:.5 Ab4 F4 | Bb4:3 r"""
    settling = "Ab Eb Fm Cm Ab Bb Eb Eb"
    refrain = """C5:2 Eb5 C5 | Bb4:3 G4 | Ab4:1.5 G4:.5 F4 Ab4 | G4:3 r |
                 Eb4 Ab4 C5:2 | Bb4:1.5 Ab4:.5 F4 D4 | Eb4:4 | r:4"""

    strings = figure(the.STRING_CHORDS, "Eb3", "012:4", from_root=False)
    bass = figure(the.BOWED_BASS, "F1", "0:4")
    harp = figure(the.HARP, "C3", "0 2 3 4")
    procession = drums(the.FAR_SNARE, "X.......x...oooo")
    sections = [
        (rising, [tune(the.HORN, verse), strings, bass]),
        (settling, [tune(the.VIOLINS, refrain), strings, bass, harp]),
        (rising, [tune(the.TRUMPET, verse), strings, bass, procession]),
        (settling, [tune(the.FLUTE, refrain), tune(the.HORN, refrain, -1), strings, bass, harp]),
    ]
    return Piece(76, sections, level=-23)
