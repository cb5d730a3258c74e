"""A stretch of each climate, laid as the game lays it, to show seams and repetition."""

import random

from PIL import Image
from workshop import contact_sheet, read_atlas

from .tiles import OVERLAP, SIDE

# 1 is deep snow, L thin snow, and the digits after it are its drifts.
SNOW_CELLS = ["1 L34 L4 L L5 1", "L24 L2 L L L L4", "1 1 L3 L L L"]


def write():
    bottom, desert, snow = (read_atlas(f"atlases/{name}Asset") for name in ("bottom", "map", "snow"))
    contact_sheet("grass", {"grass": _strewn(_overlapped(bottom["mapTile"]), bottom, ("building", "Airfield"), 1)})
    contact_sheet("desert", {"desert": _strewn(_overlapped(desert["sand"]), desert, tuple(desert)[1:], 3)})
    contact_sheet("snow", {"snow": _strewn(_snow_field(snow), snow, "snowDebris", 2)})


def _cells():
    return [(x, y, cell) for y, row in enumerate(SNOW_CELLS) for x, cell in enumerate(row.split())]


def _overlapped(tile):
    field = Image.new("RGBA", (6 * SIDE, 3 * SIDE))
    for x, y, _ in _cells():
        _lay(field, tile.resize((round(SIDE * OVERLAP),) * 2, Image.Resampling.BILINEAR), x, y)
    return field


def _snow_field(snow):
    field = Image.new("RGBA", (6 * SIDE, 3 * SIDE))
    for x, y, cell in _cells():
        _lay(field, snow["snow1" if cell == "1" else "snowLand"], x, y)
    for x, y, cell in _cells():
        for drift in cell[1:]:
            _lay(field, snow[f"snow{drift}"], x, y)
    return field


def _strewn(field, atlas, prefixes, copies):
    dice = random.Random(4)
    for name in [name for name in atlas if name.startswith(prefixes)] * copies:
        _lay(field, atlas[name], dice.uniform(0, 5), dice.uniform(0, 2))
    return field


def _lay(field, image, column, row):
    corner = (round((column + 0.5) * SIDE - image.width / 2), round((row + 0.5) * SIDE - image.height / 2))
    field.alpha_composite(image, corner)
