"""Who sits where in the orchestra, and how loud they play."""

from .notation import Instrument

PICCOLO = Instrument(72, -6, pan=-0.2, hold=0.8)
FLUTE = Instrument(73, -2, pan=-0.15)
OBOE = Instrument(68, -3, pan=0.1)
CLARINET = Instrument(71, -1, pan=0.15)
BASSOON = Instrument(70, -1, pan=0.2, hold=0.8)

TRUMPET = Instrument(56, -1, pan=0.2, hold=0.85)
MUTED_TRUMPET = Instrument(59, -5, pan=0.25, hold=0.85)
HORN = Instrument(60, 0, pan=-0.25)
HORN_CHORDS = Instrument(60, -7, pan=-0.4, hold=0.9)
TROMBONE = Instrument(57, -2, pan=0.3, hold=0.88)
BRASS_CHORDS = Instrument(61, -8, pan=0.35, hold=0.7)
TUBA = Instrument(58, -4, pan=0.1, hold=0.6)

VIOLINS = Instrument(48, -1, pan=-0.3, hold=0.98)
STRING_CHORDS = Instrument(49, -9, pan=0.3, hold=0.99)
TREMOLO = Instrument(44, -11, pan=-0.35, hold=0.99)
DRIVING_STRINGS = Instrument(48, -5, pan=0.3, hold=0.7)
PIZZICATO = Instrument(45, -7, pan=0.35)
PLUCKED_BASS = Instrument(32, -6, pan=0.05)
BOWED_BASS = Instrument(43, -8, pan=0.1)
HARP = Instrument(46, -6, pan=-0.45, hold=1)
PIANO = Instrument(0, -2, pan=-0.1, hold=1)
LOW_PIANO = Instrument(0, -6, hold=0.6)

BELLS = Instrument(9, -15, pan=0.45)
TIMPANI = Instrument(47, -4, pan=-0.1)
ORCHESTRA_KIT = 48
SNARE = Instrument(ORCHESTRA_KIT, -10, pan=0.15, drum_key=38)
SOLO_SNARE = Instrument(ORCHESTRA_KIT, -2, drum_key=38)
FAR_SNARE = Instrument(ORCHESTRA_KIT, -19, pan=0.3, drum_key=38)
BASS_DRUM = Instrument(ORCHESTRA_KIT, -8, drum_key=36)
CYMBALS = Instrument(ORCHESTRA_KIT, -14, pan=-0.3, drum_key=57)
