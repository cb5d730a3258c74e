"""The buildings: their sprites for the unit atlas, the data that places them, and their pictures in windows."""

from . import buttons, descriptions, proofs
from .catalogue import BUILDINGS
from .sheets import sheet_of


def make():
    descriptions.write()
    buttons.write()
    proofs.write()


def unit_atlas_sprites():
    types = sorted({building.type for building in BUILDINGS})
    return [sprite for building_type in types for sprite in sheet_of(building_type).sprites()]
