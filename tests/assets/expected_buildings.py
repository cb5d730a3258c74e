"""Every texture and picture that the game names after a building, and the data that places them."""

import json

# Type: asset name, footprint in grid units, levels with a top, frames.
BUILDINGS = {
    1: ("Metal Factory", (100, 100), 1, 13),
    2: ("Oil Pump", (100, 100), 1, 12),
    3: ("Metal Storage", (90, 90), 1, 0),
    4: ("Oil Storage", (100, 100), 1, 0),
    5: ("Mine Factory", (130, 130), 1, 0),
    6: ("Power Plant", (130, 130), 1, 0),
    9: ("Junkyard", (160, 160), 1, 0),
    11: ("War Room", (130, 130), 1, 0),
    13: ("Airfield", (280, 160), 1, 0),
    14: ("Command Center", (160, 160), 5, 0),
    17: ("Wall", (20, 20), 3, 0),
    18: ("SPARE", (20, 20), 1, 0),
    19: ("Go-Go Bar", (100, 100), 1, 0),
    20: ("Mortar Tower", (70, 70), 1, 32),
    21: ("Gun Turret", (70, 70), 1, 32),
    22: ("Bunker", (100, 100), 1, 4),
    24: ("Light Mine", (20, 20), 5, 2),
    26: ("Academy", (140, 140), 1, 0),
    27: ("Outpost Command Center", (130, 130), 1, 0),
    29: ("Barracks", (160, 160), 1, 0),
    30: ("War Factory", (160, 160), 1, 0),
    31: ("Tech Center", (140, 140), 1, 0),
    40: ("Scrap Metal", (40, 40), 0, 9),
    41: ("Gun Turret", (70, 70), 1, 32),
    42: ("WeaponCenter", (140, 140), 1, 0),
    43: ("Mortar Tower", (70, 70), 1, 32),
    44: ("Gun Turret", (70, 70), 1, 32),
    45: ("Golden Gun", (70, 70), 1, 32),
    46: ("PrisimTower", (70, 70), 1, 32),
}
OTHER_TOPS = ("Mortar Tower-top.1.damaged", "Air_Mortar Tower-top.1.damaged", "Light Mine-top.destroyed")
BUTTONS = "buildingbuttons/960x640"


def check(assets):
    _check_pictures(assets)
    if not assets.file("atlases/buildingImageData.json"):
        return
    image_data = json.loads((assets.root / "atlases/buildingImageData.json").read_text())
    old_sizes = {name: _size(row) for name, row in assets.description("atlases/BuildingAssetsOldXML.xml").items()}
    tops, frames = list(OTHER_TOPS), {}
    for number, (asset, footprint, levels, count) in BUILDINGS.items():
        sets = image_data[str(number)]
        for name in (asset, f"Air_{asset}") if asset == "Mortar Tower" else (asset,):
            for level in range(1, levels + 1):
                tops.append(f"{name}-top.{level}")
                _check_top(assets, tops[-1], sets[str(level)], old_sizes.get(tops[-1], (0, 0)), footprint)
            if count:
                frames |= _frames(assets, number, name, sets["1"]["anim"], count)
    regions = assets.atlas("atlases/unitAsset", {name: old_sizes.get(name, (0, 0)) for name in tops} | frames)
    for name in tops:
        assets.expect("frameX" not in regions.get(name, {}), f"'{name}' is trimmed")
    rubble = "Airfield-top.1.destroyed"
    assets.atlas("atlases/bottomAsset", {rubble: old_sizes.get(rubble, (0, 0))})


def _check_pictures(assets):
    assets.picture("pictures/base_scene.jpg", (1920, 1280))
    names = ["Air_20_1"]
    for number, (_, _, levels, _) in BUILDINGS.items():
        names += [f"{number}_1_locked", *(f"{number}_{level}" for level in range(1, max(levels, 1) + 1))]
    for name in names:
        assets.picture(f"{BUTTONS}/big/{name}_s.jpg", (300, 240))
    for name in ("3_1", "4_1"):
        assets.picture(f"{BUTTONS}/small/{name}_s.jpg", (150, 120))


def _check_top(assets, name, records, size, footprint):
    assets.expect({"top", "topdamaged", "topdestroyed"} <= set(records), f"'{name}' lacks a state")
    left, top = records["top"][1]
    length, width = footprint
    middle, near_corner = (length + width) / 4, (length + width) / 2
    stands = -width - 5 <= left < 0 and middle < top + size[1] <= near_corner + 10
    assets.expect(stands, f"'{name}' does not stand on its footprint")


def _frames(assets, number, name, record, count):
    _, box, stated_count = record
    size = tuple(box[2:])
    assets.expect(stated_count == count, f"type {number} has {stated_count} frames, not {count}")
    described = [_size(row) for row in assets.description(f"atlases/Building{number}AnimXML.xml").values()]
    assets.expect(described[:1] == [size], f"type {number}: the animation description differs from the frame box")
    return {f"{name}-donghua ({frame})": size for frame in range(1, count + 1)}


def _size(record):
    return record["width"], record["height"]
