"""The one atlas that buildings, units and markers share, and the mask that says where a tap hits a building."""

import numpy as np

from buildings import recipe as buildings
from markers import recipe as markers
from units import recipe as units
from workshop import ASSETS, write_atlas

USES = ["buildings", "units", "markers"]
SOLID_ALPHA = 160  # Darker than any shadow: a tap on a shadow misses.


def make():
    tappable = buildings.unit_atlas_sprites()
    sprites = tappable + units.unit_atlas_sprites() + markers.unit_atlas_sprites()
    sheet, regions = write_atlas("atlases/unitAsset", sprites, palette=False, full_size=True)
    mask = hit_mask(sheet, [regions[sprite.name] for sprite in tappable])
    (ASSETS / "atlases/BuildingHit.bin").write_bytes(mask)


def hit_mask(sheet, regions):
    """One bit for each pixel, row after row, from the lowest bit up in big-endian words of 32 bits."""
    inside = np.zeros((sheet.height, sheet.width), bool)
    for x, y, width, height in regions:
        inside[y : y + height, x : x + width] = True
    hits = inside & (np.asarray(sheet.getchannel("A")) >= SOLID_ALPHA)
    return np.packbits(hits, bitorder="little").view("<u4").astype(">u4").tobytes()
