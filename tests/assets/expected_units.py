"""What the game asks for to draw its units: frames, bodies, wrecks, rings, health bars, portraits and the hit mask."""

import struct

from PIL import Image

WALKING_HEROES = "Morvanth Cindrak Grennar Selvina Tempesca Crimhelm Shieldan Vardek1 Psiron".split()
ROLLING_HEROES = ["Strelbox", "Voltrack"]
HEROES = WALKING_HEROES + ROLLING_HEROES

# For each atlas, the width, height and number of the frames of each sheet.
SHEETS = {
    "unitAsset": {
        "Drone": (37, 30, 240),
        "Worker": (103, 78, 16),
        "Rifleman": (96, 66, 48),
        "Heavy Gunner": (74, 62, 40),
        "Rocket Launcher": (80, 75, 48),
        "Flamethrower": (74, 57, 40),
        "Sniper": (68, 65, 48),
        "Suicide Bomber": (64, 61, 40),
        "Tech.v2": (59, 57, 40),
        "Medic.v2": (50, 49, 40),
        "Jackrabbit": (90, 62, 16),
        "Rocket Buggy": (89, 74, 16),
        "Humvee": (84, 79, 16),
        "Razorback": (102, 88, 16),
        "Rhino": (144, 81, 16),
        "Paladin": (108, 75, 16),
        "Challenger": (134, 88, 16),
        "Mega Tank": (169, 98, 16),
        "Hercules": (115, 107, 40),
        "GoldMegaTank": (169, 98, 16),
        "Kessara": (80, 55, 48),
    },
    "planes": {
        "Wing Drones": (114, 61, 8),
        "Copter Drones": (89, 56, 32),
        "Cobra": (113, 69, 32),
        "Thunderbolt": (140, 94, 8),
        "Raptor": (153, 98, 16),
        "Airship": (120, 75, 32),
    },
    "superHero": {hero: (115, 107, 32 if hero in ROLLING_HEROES else 56) for hero in HEROES},
    "addedUnits": {"Mammoth": (169, 98, 16), "GoldenMammoth": (169, 98, 16), "jewelWatchman": (220, 190, 1)},
}
DEAD = {
    "unitAsset": [
        *("Rifleman", "Heavy Gunner", "Rocket Launcher", "Flamethrower", "Sniper", "Tech.v2", "Hercules"),
        *("Jackrabbit", "Rocket Buggy", "Humvee", "Razorback", "Rhino", "Paladin", "Challenger", "Mega Tank"),
        *("Laser Tank", "Jammer"),
    ],
    "superHero": HEROES,
}
PORTRAITS = [
    *("Rifleman", "Heavy Gunner", "Rocket Launcher", "Flamethrower", "Sniper", "Suicide Bomber", "Tech", "Medic"),
    *("Hercules", "Kessara", "Super_Hercules", "Jackrabbit", "Rocket Buggy", "Humvee", "Razorback", "Rhino", "Paladin"),
    *("Challenger", "Mega Tank", "GoldMegaTank", "super_Mega Tank", "super_GoldMegaTank", "Mammoth", "GoldenMammoth"),
    *("Laser Tank", "AA Gun", "Jammer", "Interceptor", "UH-60 Chopper"),
    *("Skull", *SHEETS["planes"], *HEROES),
]
MARKERS = [
    *("selected_1", "selected_2", "selected_3", "selected_4", "ok", "cancel", "okBtn_disabled", "lightTowerBullet"),
    *("full_icon", "icon_halt", "icon_powerlow_small"),
    *(f"movingArrow{colour}_{number}" for colour in ("Green", "Red") for number in (1, 2)),
]
SCRAP_HEAP = "Scrap Metal-donghua (1)"  # It has no top, so taps are tested against its first frame.
ATLAS_SIDE = 2048


def check(assets):
    for atlas, sheets in SHEETS.items():
        frames = {
            f"{stem} ({number})": (width, height)
            for stem, (width, height, count) in sheets.items()
            for number in range(1, count + 1)
        }
        assets.atlas(f"atlases/{atlas}", frames | {f"{stem}.dead": None for stem in DEAD.get(atlas, [])})
    regions = assets.atlas("atlases/unitAsset", dict.fromkeys(MARKERS))
    check_hit_mask(assets, regions)
    assets.atlas("atlases/stateAsset", {f"hpbar{number}": None for number in range(2, 13)})
    for name in PORTRAITS:
        assets.picture(f"units/portrait/960x640/{name}.jpg")
        assets.picture(f"units/portrait/960x640/{name}_locked.jpg")
        assets.picture(f"units/portrait_card/{name}_70.jpg")


def check_hit_mask(assets, regions):
    """Read as the game reads it, the mask covers what is opaque in a building's top and nothing that is clear."""
    if not (regions and assets.file("atlases/BuildingHit.bin")):
        return
    mask = (assets.root / "atlases/BuildingHit.bin").read_bytes()
    if not assets.expect(len(mask) * 8 == ATLAS_SIDE**2, "the hit mask has the wrong length"):
        return
    words = struct.unpack(f">{len(mask) // 4}I", mask)
    alpha = Image.open(assets.root / "atlases/unitAsset.png").getchannel("A").tobytes()
    tops = {name: region for name, region in regions.items() if "-top." in name or name == SCRAP_HEAP}
    assets.expect(tops, "the unit atlas has no building tops")
    for name, top in tops.items():
        starts = (y * ATLAS_SIDE + top["x"] for y in range(top["y"], top["y"] + top["height"]))
        pixels = (index for start in starts for index in range(start, start + top["width"]))
        found = {(alpha[index], words[index // 32] >> index % 32 & 1) for index in pixels}
        assets.expect(not found & {(255, 0), (0, 1)}, f"the hit mask does not match '{name}'")
