"""Who sits where in the orchestra, how many they are and how loud they play."""

from . import struck, sustained
from .notation import Instrument

PICCOLO = Instrument(sustained.FLUTE, -8, pan=-0.2, hold=0.8)
FLUTE = Instrument(sustained.FLUTE, -2, pan=-0.15)
OBOE = Instrument(sustained.OBOE, -4, pan=0.1)
CLARINET = Instrument(sustained.CLARINET, -1, pan=0.15)
BASSOON = Instrument(sustained.BASSOON, -1, pan=0.2, hold=0.8)

TRUMPET = Instrument(sustained.TRUMPET, -2, pan=0.2, hold=0.85)
MUTED_TRUMPET = Instrument(sustained.MUTED_TRUMPET, -6, pan=0.25, hold=0.85)
HORN = Instrument(sustained.HORN, 0, pan=-0.25, hold=0.92)
HORN_CHORDS = Instrument(sustained.HORN, -7, pan=-0.4, hold=0.9)
TROMBONE = Instrument(sustained.TROMBONE, -2, pan=0.3, hold=0.88)
BRASS_CHORDS = Instrument(sustained.TROMBONE, -8, pan=0.35, hold=0.7, players=3)
TUBA = Instrument(sustained.TUBA, -4, pan=0.1, hold=0.6)

VIOLINS = Instrument(sustained.VIOLIN, -1, pan=-0.3, hold=0.98, players=8)
STRING_CHORDS = Instrument(sustained.SOFT_VIOLA, -9, pan=0.3, hold=0.99, players=5)
TREMOLO = Instrument(sustained.trembling(sustained.SOFT_VIOLA), -11, pan=-0.35, hold=0.99, players=4)
DRIVING_STRINGS = Instrument(sustained.BRISK_CELLO, -5, pan=0.3, hold=0.7, players=5)
PIZZICATO = Instrument(struck.PIZZICATO, -7, pan=0.35, players=3)
PLUCKED_BASS = Instrument(struck.PLUCKED_BASS, -6, pan=0.05)
BOWED_BASS = Instrument(sustained.DOUBLE_BASS, -8, pan=0.1)
HARP = Instrument(struck.HARP, -6, pan=-0.45, hold=1)
PIANO = Instrument(struck.PIANO, -2, pan=-0.1, hold=1)
LOW_PIANO = Instrument(struck.PIANO, -6, hold=0.6)

BELLS = Instrument(struck.bells, -16, pan=0.45)
TIMPANI = Instrument(struck.timpani, -4, pan=-0.1)
SNARE = Instrument(struck.snare, -11, pan=0.15)
SOLO_SNARE = Instrument(struck.snare, -2)
FAR_SNARE = Instrument(struck.snare, -20, pan=0.3)
BASS_DRUM = Instrument(struck.bass_drum, -8)
CYMBALS = Instrument(struck.cymbals, -15, pan=-0.3)
