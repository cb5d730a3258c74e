"""Every sound effect and spoken line."""

from workshop import contact_sheet
from workshop.audio import at_level, ended, save_sound, spectrogram

from . import machines, switches, voices, weapons, works
from .foley import dice_for

LOOPS = {"attack_flame"}
QUALITIES = {weapons: 4, machines: 3, switches: 4, works: 3, voices: 0}


def make():
    for group, quality in QUALITIES.items():
        spectrograms = {}
        for name, (maker, level) in group.sounds().items():
            sound = maker(dice_for(name))
            sound = at_level(sound if name in LOOPS else ended(sound), level)
            save_sound(name, sound, quality)
            spectrograms[name] = spectrogram(sound)
        contact_sheet(group.__name__, spectrograms)
