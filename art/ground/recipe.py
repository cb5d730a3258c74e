"""The ground in three climates with what lies on it: scenery, footprint markers and rubble."""

import math

from workshop import Shot, Sprite, render_all, write_atlas

from . import footprints, proofs, tiles

DESERT_SCENERY = [
    "Stones(1, 6, 0.3, Sandstone)",
    "Stones(2, 5, 0.6, Sandstone)",
    "Tufts(3, 3, DryGrass)",
    "Tufts(4, 6, DryGrass)",
    "ThornBush(5, 0.3, DeadWood)",
    "ThornBush(6, 0.4, Paint(<0.2, 0.22, 0.08>))",
    "Agave() Stones(7, 4, 0.25, Sandstone)",
    "Stones(8, 9, 0.4, Sandstone) Tufts(8, 4, DryGrass)",
    "Stones(9, 7, 0.2, Sandstone)",
]
# The first five are small: only they may lie in the middle of the map, among the buildings.
SNOW_SCENERY = [
    "Stones(11, 4, 0.25, SnowyRock)",
    "Stones(12, 6, 0.35, SnowyRock)",
    "Tufts(13, 2, DryGrass)",
    "Tufts(14, 5, DryGrass)",
    "ThornBush(15, 0.25, DeadWood)",
    "Fir(16, 2.4)",
    "Fir(17, 3.6)",
    "Fir(18, 3.2) object { Fir(19, 2) translate <0.3, 0, -1.3> } object { Fir(20, 1.5) translate -1.3*x }",
    "BareTree(21, 1.3, SnowyWood)",
    "Stones(22, 6, 0.9, SnowyRock)",
    "Log()",
    "TankTrap(Snowed(<0.16, 0.08, 0.05>, 0.86))",
    "Drum(Snowed(<0.12, 0.15, 0.06>, 0.9)) object { FallenDrum(Snowed(<0.3, 0.1, 0.04>, 0.92)) translate -0.7*z }",
]
DRIFT_TURNS = {"snow2": 0, "snow5": 1, "snow4": 2, "snow3": 3}
RUBBLE_SCALE = 20 * math.sqrt(2)  # Makes one unit of the model 20 grid units.


def make():
    write_atlas("atlases/bottomAsset", _bottom_sprites(), limit=(1024, 1024), palette=False)
    write_atlas("atlases/mapAsset", _desert_sprites(), limit=(512, 512), palette=False)
    write_atlas("atlases/snowAsset", _snow_sprites(), limit=(1024, 2048), palette=False)
    proofs.write()


def _bottom_sprites():
    stage = dict(scale=RUBBLE_SCALE, includes=("ground/rubble.inc",), oversampling=2)
    rubble = {
        "building-top.destroyed": Shot("Ruin(3)", (340, 220), **stage),
        "Airfield-top.1.destroyed": Shot("RuinedAirfield()", (460, 260), **stage),
    }
    pictures = footprints.pictures() | render_all(rubble)
    whole = [Sprite(name, image, trim=False) for name, image in pictures.items()]
    return [Sprite("mapTile", tiles.grass(), tile=True), *whole]


def _desert_sprites():
    return [Sprite("sand", tiles.sand(), tile=True), *_scenery("sand", DESERT_SCENERY)]


def _snow_sprites():
    return [
        Sprite("snowLand", tiles.thin_snow(), tile=True),
        Sprite("snow1", tiles.deep_snow(), tile=True),
        *(Sprite(name, tiles.drift(turns), trim=False) for name, turns in DRIFT_TURNS.items()),
        *_scenery("snowDebris", SNOW_SCENERY),
    ]


def _scenery(prefix, models):
    stage = dict(size=(190, 150), scale=26, origin=(70, 105), includes=("ground/scenery.inc",), shadow=0.4)
    images = render_all([Shot(model, **stage) for model in models])
    return [Sprite(f"{prefix}{n}", image.crop(image.getbbox()), trim=False) for n, image in enumerate(images, 1)]
