"""Which units there are, and how the sheet of each is laid out. Frames and centres are those the game expects."""

from dataclasses import dataclass
from enum import Enum

STANDING, FIRING, RECOILING, DEAD = 0, 5, 6, 7  # The poses of parts.inc.
WALK = (1, 2, 3, 4)

# The pose of each animation row.
STILL = (STANDING,)
HOVERS = (0, 1)
WALKS = (STANDING, *WALK)
AIMS = (*WALKS, FIRING)
HERO_WALKS = (*WALKS, FIRING, RECOILING)
HERO_ROLLS = (STANDING, 1, FIRING, RECOILING)
CART_ROLLS = (0, 1, 2, 3, 4) * 3


class Remains(Enum):
    NONE = 0
    BODY = 1
    WRECK = 2


NONE, BODY, WRECK = Remains


@dataclass(frozen=True)
class Unit:
    stem: str  # Of the names of its frames.
    model: str  # The macro.
    source: str  # The file that has the macro, without ".inc".
    atlas: str
    frame: tuple
    centre: tuple  # The pixel of the frame that stands on the unit's position.
    directions: int
    rows: tuple
    scale: float  # Pixels to one unit of the model.
    remains: Remains

    @property
    def includes(self):
        return (f"units/{self.source}.inc",)

    @property
    def flies(self):
        return self.source == "aircraft"


def _units(source, atlas, rows):
    return [Unit(stem, model, source, atlas, *rest) for stem, model, *rest in rows]


def _heroes(source, rows):
    layout = ((115, 107), (61, 82), 8)
    return [Unit(stem, model, source, "superHero", *layout, *rest) for stem, model, *rest in rows]


UNITS = [
    *_units("infantry", "unitAsset", [
        ("Rifleman", "Rifleman", (96, 66), (43, 44), 8, AIMS, 23.5, BODY),
        ("Heavy Gunner", "HeavyGunner", (74, 62), (37, 43), 8, WALKS, 25, BODY),
        ("Rocket Launcher", "RocketLauncher", (80, 75), (37, 51), 8, AIMS, 24, BODY),
        ("Flamethrower", "Flamethrower", (74, 57), (34, 41), 8, WALKS, 24, BODY),
        ("Sniper", "Sniper", (68, 65), (29, 45), 8, AIMS, 23, BODY),
        ("Suicide Bomber", "SuicideBomber", (64, 61), (33, 44), 8, WALKS, 24, NONE),
        ("Tech.v2", "Tech", (59, 57), (29, 45), 8, WALKS, 24, BODY),
        ("Medic.v2", "Medic", (50, 49), (23, 38), 8, WALKS, 24, NONE),
        ("Kessara", "Kessara", (80, 55), (41, 40), 8, AIMS, 24, NONE),
    ]),
    *_units("vehicles", "unitAsset", [
        ("Drone", "Drone", (37, 30), (18, 18), 16, CART_ROLLS, 11.8, NONE),
        ("Worker", "Worker", (103, 78), (39, 47), 16, STILL, 14, NONE),
        ("Jackrabbit", "Jackrabbit", (90, 62), (41, 36), 16, STILL, 15, WRECK),
        ("Rocket Buggy", "RocketBuggy", (89, 74), (45, 49), 16, STILL, 15, WRECK),
        ("Humvee", "Humvee", (84, 79), (40, 53), 16, STILL, 15, WRECK),
        ("Razorback", "Razorback", (102, 88), (53, 59), 16, STILL, 15.5, WRECK),
        ("Rhino", "Rhino", (144, 81), (70, 51), 16, STILL, 15, WRECK),
        ("Paladin", "Paladin", (108, 75), (52, 47), 16, STILL, 15.5, WRECK),
        ("Challenger", "Challenger", (134, 88), (65, 55), 16, STILL, 15.8, WRECK),
        ("Mega Tank", "MegaTank", (169, 98), (78, 63), 16, STILL, 16.5, WRECK),
        ("GoldMegaTank", "GoldMegaTank", (169, 98), (78, 63), 16, STILL, 16.5, NONE),
    ]),
    *_units("walkers", "unitAsset", [
        ("Hercules", "Hercules", (115, 107), (50, 73), 8, WALKS, 25, WRECK),
    ]),
    *_units("vehicles", "addedUnits", [
        ("Mammoth", "Mammoth", (169, 98), (92, 55), 16, STILL, 15.6, NONE),
        ("GoldenMammoth", "GoldenMammoth", (169, 98), (92, 55), 16, STILL, 15.6, NONE),
        ("jewelWatchman", "Skull", (220, 190), (110, 95), 1, STILL, 26, NONE),
    ]),
    *_units("aircraft", "planes", [
        ("Wing Drones", "WingDrones", (114, 61), (58, 27), 8, STILL, 15, NONE),
        ("Copter Drones", "CopterDrones", (89, 56), (48, 37), 16, HOVERS, 14.5, NONE),
        ("Cobra", "Cobra", (113, 69), (63, 40), 16, HOVERS, 13.7, NONE),
        ("Thunderbolt", "Thunderbolt", (140, 94), (70, 50), 8, STILL, 19, NONE),
        ("Raptor", "Raptor", (153, 98), (72, 46), 16, STILL, 18, NONE),
        ("Airship", "Airship", (120, 75), (63, 45), 16, HOVERS, 12, NONE),
    ]),
    *_heroes("walkers", [
        ("Strelbox", "Strelbox", HERO_ROLLS, 32, WRECK),
        ("Cindrak", "Cindrak", HERO_WALKS, 33, WRECK),
        ("Grennar", "Grennar", HERO_WALKS, 33, WRECK),
        ("Voltrack", "Voltrack", HERO_ROLLS, 32, WRECK),
        ("Vardek1", "Vardek", HERO_WALKS, 33, WRECK),
    ]),
    *_heroes("heroes", [
        ("Morvanth", "Morvanth", HERO_WALKS, 38, BODY),
        ("Selvina", "Selvina", HERO_WALKS, 38, BODY),
        ("Tempesca", "Tempesca", HERO_WALKS, 38, BODY),
        ("Crimhelm", "Crimhelm", HERO_WALKS, 38, BODY),
        ("Shieldan", "Shieldan", HERO_WALKS, 38, BODY),
        ("Psiron", "Psiron", HERO_WALKS, 38, BODY),
    ]),
    # Blocked types have no sheet. A reward or a troop list from the server may still name them, so they have portraits.
    *_units("vehicles", "unitAsset", [
        ("Laser Tank", "LaserTank", None, None, 0, (), 16, WRECK),
        ("Jammer", "Jammer", None, None, 0, (), 16, WRECK),
        ("AA Gun", "AntiAirGun", None, None, 0, (), 16, NONE),
        ("Interceptor", "Interceptor", None, None, 0, (), 16, NONE),
    ]),
    *_units("aircraft", "planes", [
        ("UH-60 Chopper", "TransportHelicopter", None, None, 0, (), 14, NONE),
    ]),
]  # fmt: skip
