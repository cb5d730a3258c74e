"""Writes what the game must know about the art: offsets, sizes and frame counts."""

import json

from workshop import ASSETS, write_description
from workshop.places import prepared

from .catalogue import AIRFIELD, TYPES
from .sheets import sheet_of

AIRFIELD_RUBBLE = "Airfield-top.1.destroyed"  # In the bottom atlas, centred on the footprint.
AIRFIELD_RUBBLE_SIZE = (460, 260)
FOLDERS = {40: "doo", 42: "Airfield"}  # All other types have the folder of their asset name.


def write():
    _write_image_data()
    sizes = {AIRFIELD_RUBBLE: AIRFIELD_RUBBLE_SIZE}
    for number, building in TYPES.items():
        sheet = sheet_of(building.type)
        sizes |= {name: part.size for part in sheet.still_parts() for name in part.images}
        if sheet.animation:
            first_frame = {next(iter(sheet.animation.images)): sheet.animation.size}
            _write_sizes(f"Building{number}AnimXML", first_frame)
    _write_sizes("BuildingAssetsOldXML", sizes)


def _write_sizes(name, sizes):
    records = [dict(name=name, x=0, y=0, width=width, height=height) for name, (width, height) in sizes.items()]
    write_description(f"atlases/{name}.xml", records)


def _write_image_data():
    rows = [f'  "{number}": {json.dumps(_image_sets(building))}' for number, building in TYPES.items()]
    prepared(ASSETS / "atlases/buildingImageData.json").write_text("{\n" + ",\n".join(rows) + "\n}\n")


def _image_sets(building):
    sheet = sheet_of(building.type)
    sets = {"baseurl": f"buildings/{FOLDERS.get(building.type, building.asset)}/"}
    for level, top in enumerate(sheet.tops or [None], 1):
        sets[level] = _top_records(building, sheet, top) | _animation_records(building, sheet)
    return sets


def _top_records(building, sheet, top):
    """The game draws a state as the normal one unless it has a record, so every top has all three."""
    if not top:
        return {}
    parts = {"top": top, "topdamaged": sheet.damaged or top, "topdestroyed": sheet.spent or top}
    records = {state: [next(iter(part.images)), part.offset] for state, part in parts.items()}
    if building is AIRFIELD:
        corner = [middle - side // 2 for middle, side in zip(building.middle, AIRFIELD_RUBBLE_SIZE)]
        records["topdestroyed"] = [AIRFIELD_RUBBLE, corner]
    return records


def _animation_records(building, sheet):
    if not sheet.animation:
        return {}
    box = [*(value - building.nudge for value in sheet.animation.offset), *sheet.animation.size]
    record = [f"{building.asset}-donghua", box, len(building.frames)]
    return {"anim": record, "animdestroyed": record} if sheet.spent else {"anim": record}
