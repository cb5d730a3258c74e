"""The five music loops and three short signals."""

from concurrent.futures import ProcessPoolExecutor

from workshop import contact_sheet
from workshop.audio import save_sound, spectrogram

from . import calm, martial
from .orchestra import perform

USES = ["sounds/foley.py"]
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
    with ProcessPoolExecutor() as pool:
        contact_sheet("music", dict(zip(PIECES, pool.map(_record, PIECES))))


def _record(name):
    sound = perform(PIECES[name]())
    save_sound(name, sound, quality=2)
    return spectrogram(sound, pixels_a_second=9, height=220)
