"""The five music loops and three short signals."""

from workshop import contact_sheet
from workshop.audio import save_sound, spectrogram

from . import calm, martial
from .orchestra import perform

PIECES = {
    "music_base_1": calm.home_front,
    "music_base_2": calm.reconnaissance,
    "music_base_3": martial.assault,
    "music_base_4": calm.remembrance,
    "music_GOGO": martial.parade_ground,
    "music_yuanjun": martial.reinforcements,
    "music_fubing": martial.ambush,
    "ui_promotion_drumroll": martial.promotion,
}


def make():
    spectrograms = {}
    for name, compose in PIECES.items():
        sound = perform(compose())
        save_sound(name, sound, quality=2)
        spectrograms[name] = spectrogram(sound, pixels_a_second=9, height=220)
    contact_sheet("music", spectrograms)
