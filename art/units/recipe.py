"""The units: their frames, bodies and wrecks, their portraits, the selection rings and the health bars."""

import os
from concurrent.futures import ThreadPoolExecutor

from workshop import Sprite, contact_sheet, film_strips, save_picture, write_atlas

from . import marks, portraits
from .remains import remains_of
from .roster import NONE, UNITS
from .sheets import frames_of

OWN_ATLASES = ("planes", "superHero", "addedUnits")


def make():
    for atlas in OWN_ATLASES:
        write_atlas(f"atlases/{atlas}", _sprites_for(atlas), palette=False)
    write_atlas("atlases/stateAsset", _whole(marks.health_bars()), palette=False)
    _make_portraits()
    contact_sheet("units-marks", marks.selection_rings() | marks.health_bars(), zoom=3)


def unit_atlas_sprites():
    return _sprites_for("unitAsset") + _whole(marks.selection_rings())


def _sprites_for(atlas):
    units = {unit.stem: unit for unit in UNITS if unit.atlas == atlas}
    films = _on_all_cores(frames_of, {stem: unit for stem, unit in units.items() if unit.rows})
    dead = _on_all_cores(remains_of, {f"{stem}.dead": unit for stem, unit in units.items() if unit.remains is not NONE})
    film_strips(f"units-{atlas}", films | {name: [image] for name, image in dead.items()})
    frames = {f"{stem} ({number})": frame for stem, film in films.items() for number, frame in enumerate(film, 1)}
    return [Sprite(name, image) for name, image in (frames | dead).items()]


def _make_portraits():
    pictures = _on_all_cores(lambda sitter: portraits.portrait(*sitter), portraits.sitters())
    for name, picture in pictures.items():
        save_picture(f"units/portrait/960x640/{name}.jpg", picture)
        save_picture(f"units/portrait/960x640/{name}_locked.jpg", portraits.locked(picture))
        save_picture(f"units/portrait_card/{name}_70.jpg", portraits.card(picture))
    contact_sheet("units-portraits", pictures)


def _whole(images):
    return [Sprite(name, image, trim=False) for name, image in images.items()]


def _on_all_cores(work, subjects):
    with ThreadPoolExecutor(os.cpu_count()) as pool:
        return dict(zip(subjects, pool.map(work, subjects.values())))
