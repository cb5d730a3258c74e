"""The pictures of the campaign's stages, of the PvE hub's cards and of the map room: one for each row of `scenes.tsv`.

A row names a land and a sky of landscape.py, and a motif. The rest is chance, seeded with the name of the file.
"""

import csv
import random
import zlib

from PIL import Image

from workshop import ART, contact_sheet, save_picture

from .cast import CAST, photographs
from .landscape import LANDS, SKIES, backdrop, lit, smoke, vignetted

USES = ["buildings", "units", "base_scene/base.inc", "ground/scenery.inc", "ground/rubble.inc"]
STAGE, HUB_CARD, MAP_ROOM = (480, 288), (480, 480), (348, 760)
GROUND = 176  # From the horizon to the lower edge of a stage's picture.
FARTHEST = 0.22  # The size of what stands on the horizon.

SOLDIERS = "runner runner walker shooter shooter shooter gunner flamer"
TANKS = "tank heavyTank"
# Who plays (one of several), how far to the right, and how near: 0 is the horizon, 1 the lower edge.
# What flies has its place in the sky instead, from -1 at the top.
MOTIFS = {
    "post": [("fieldPost", 0.68, 0.42), ("sandbags", 0.6, 0.62), (SOLDIERS, 0.36, 0.7),
             (SOLDIERS, 0.17, 0.93)],
    "infantry": [("bunker turret enemyTank", 0.84, 0.25), (SOLDIERS, 0.58, 0.5), (SOLDIERS, 0.12, 0.55), (SOLDIERS, 0.7, 0.8),
                 (SOLDIERS, 0.44, 0.86), (SOLDIERS, 0.2, 1.05)],
    "tanks": [("enemyTank", 0.84, 0.24), (TANKS, 0.14, 0.3), (TANKS, 0.4, 0.78), (SOLDIERS, 0.8, 0.88)],
    "guns": [("mortar turret", 0.5, 0.3), ("turret mortar", 0.74, 0.72), ("sandbags", 0.5, 0.92), (SOLDIERS, 0.26, 0.6),
             (SOLDIERS, 0.12, 0.9)],
    "fort": [("headquarters citadel", 0.6, 0.2), ("bunker turret mortar", 0.88, 0.5), (TANKS, 0.2, 0.62),
             (SOLDIERS, 0.5, 0.9)],
    "depot": [("factory", 0.48, 0.2), ("oilTanks", 0.84, 0.38), ("lorry", 0.46, 0.72), (SOLDIERS, 0.15, 0.92)],
    "airfield": [("hangars", 0.74, 0.26), ("lorry", 0.36, 0.26), ("parkedFighter", 0.62, 0.76),
                 (SOLDIERS, 0.16, 0.9), ("fighter", 0.22, -0.55)],
    "air": [("fighter", 0.14, -0.62), ("fighter", 0.72, -0.66), ("fighter", 0.42, -0.3), ("enemyTank bunker", 0.8, 0.4),
            (TANKS, 0.3, 0.72)],
    "duel": [("tank", 0.24, 0.75), ("enemyTank", 0.76, 0.5)],
    "citadel": [("citadel", 0.52, 0.5), ("turret", 0.14, 0.7), ("turret", 0.88, 0.75)],
    "warRoom": [("fighter", 0.3, -0.72), ("fighter", 0.66, -0.52), ("warRoom", 0.5, 0.42), ("lorry", 0.7, 0.66),
                ("walker", 0.3, 0.92)],
}


def make():
    with open(ART / "world/scenes.tsv", newline="") as file:
        rows = list(csv.DictReader(file, delimiter="\t"))
    actors = photographs(STAGE[1])
    pictures = {row["file"]: _scene(row, actors) for row in rows}
    for path, picture in pictures.items():
        save_picture(path, picture.convert("RGB"))
    contact_sheet("world", {path.split("/")[-1]: picture.reduce(2) for path, picture in pictures.items()})


def _size_of(path):
    return STAGE if path.startswith("zhanyi/") or "Wide" in path else MAP_ROOM if "mapRoom" in path else HUB_CARD


def _scene(row, actors):
    seed = zlib.crc32(row["file"].encode())
    dice = random.Random(seed)
    land, sky, size = LANDS[row["land"]], SKIES[row["sky"]], _size_of(row["file"])
    horizon = size[1] - GROUND * (size[1] / STAGE[1]) ** 0.7

    picture = backdrop(size, horizon, land, sky, seed)
    for fire in range(dice.randint(1, 3)):
        foot = (dice.uniform(0.3, 0.95) * size[0], horizon + dice.uniform(4, 20))
        picture.alpha_composite(smoke(size, foot, seed + 10 * fire))
    for name, across, depth in sorted(_scenery(land, dice) + _players(row["motif"], dice), key=lambda place: place[2]):
        _put(picture, actors[name], CAST[name], across, depth, horizon, sky)
    return vignetted(picture)


def _scenery(land, dice):
    nearest = 0.9 if land.sea else 0.16
    return [(dice.choice(land.scenery), dice.random(), dice.uniform(nearest / 3, nearest)) for _ in range(14)]


def _players(motif, dice):
    return [
        (dice.choice(names.split()), across + dice.uniform(-0.05, 0.05), depth + dice.uniform(-0.05, 0.05))
        for names, across, depth in MOTIFS[motif]
    ]


def _put(picture, photograph, actor, across, depth, horizon, sky):
    nearness = 1.2 + depth if actor.flies else depth
    side = round(photograph.width * (FARTHEST + (1 - FARTHEST) * nearness))
    figure = lit(photograph.resize((side, side), Image.Resampling.LANCZOS), sky, 0.3 * max(0, 1 - nearness) ** 4)
    y = horizon + depth * (horizon if actor.flies else picture.height - horizon)
    layer = Image.new("RGBA", picture.size)
    layer.paste(figure, (round(across * picture.width - actor.foot[0] * side), round(y - actor.foot[1] * side)))
    picture.alpha_composite(layer)
