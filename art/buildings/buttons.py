"""The pictures of buildings in windows."""

import numpy as np
from PIL import Image, ImageOps

from workshop import Shot, contact_sheet, render_all, save_picture

from . import photographs
from .catalogue import BUILDINGS, VARIANTS

FOLDER = "buildingbuttons/960x640"
BIG, SMALL = (300, 240), (150, 120)
SMALL_PICTURES = ("3_1", "4_1")  # The two storages, for the notice that one is too small.
FILL = 0.92  # The share of the picture's width or height that a building takes.
LARGEST_SCALE = 62
GLOW, RIM = (214, 200, 146), (104, 110, 70)


def write():
    forms = [(building.type, building) for building in BUILDINGS] + list(VARIANTS.items())
    shots = {
        f"{building.prefix}{number}_{level}": _fitted(building, model)
        for number, building in forms
        for level, model in enumerate(building.portraits(), 1)
    }
    backdrop = _backdrop()
    images = render_all(shots)
    pictures = {name: Image.alpha_composite(backdrop, photographs.crisp(image)) for name, image in images.items()}
    pictures |= {f"{number}_1_locked": _locked(pictures[f"{number}_1"]) for number, _ in forms}
    for name, picture in pictures.items():
        save_picture(f"{FOLDER}/big/{name}_s.jpg", picture)
    for name in SMALL_PICTURES:
        save_picture(f"{FOLDER}/small/{name}_s.jpg", pictures[name].resize(SMALL, Image.Resampling.LANCZOS))
    contact_sheet("building_buttons", pictures, zoom=0.5)


def _fitted(building, model):
    """The shot that shows the model as large as it fits, whatever becomes of its shadow."""
    solid = photographs.on_map(building, [model])[0].getchannel("A").point(lambda alpha: 255 * (alpha > 200))
    corners = np.reshape(solid.getbbox(), (2, 2))
    zoom = min(*(np.multiply(BIG, FILL) / (corners[1] - corners[0])), LARGEST_SCALE / photographs.MAP_SCALE)
    origin = np.divide(BIG, 2) + (photographs.origin(building) - corners.mean(axis=0)) * zoom
    scale = photographs.MAP_SCALE * zoom
    return Shot(model, BIG, scale, origin=tuple(origin), includes=building.includes, oversampling=2)


def _backdrop():
    return ImageOps.colorize(Image.radial_gradient("L").crop((24, 24, 232, 232)).resize(BIG), GLOW, RIM).convert("RGBA")


def _locked(picture):
    return ImageOps.colorize(picture.convert("L"), (12, 13, 12), (185, 187, 178))
