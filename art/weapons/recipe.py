"""The pictures of the weapon centre and the tech.

A component or a book is photographed once; its backdrop and its studs tell the quality. A signet has a rim for each
level. The sites, the positions and the battle techs are the rows of `scenes.tsv`: one model in a landscape.
"""

import csv
import zlib

from PIL import Image, ImageOps

from buildings.photographs import crisp
from items.recipe import BACKDROPS, CAMERA, ICON
from workshop import ART, Camera, Shot, contact_sheet, render_all, save_picture
from workshop.drawing import Drawing
from world.landscape import LANDS, SKIES, backdrop, lit, smoke, vignetted

USES = ["buildings", "units", "base_scene/base.inc", "hud/parts.inc", "items/gear.inc", "items/money.inc",
        "items/parts.inc", "items/supplies.inc", "world/landscape.py"]
QUALITIES = list(BACKDROPS.values())
FROM_THE_FRONT = Camera(4)

COMPONENTS = {
    "barrel": "RifledBarrel()", "plate": "ArmourPlate()", "sight": "OpticalSight()", "engine": "Supercharger()",
    "gyro": "Gyroscope()", "satchel": "DemolitionCharge()", "grenade": "ShrapnelGrenade()", "shell": "PiercingShell()",
    "flak": "FlakRounds()",
}
# The model and its quality.
BUNDLES = {
    "weaponDropIcons/scrap": ("Unearthed(union { ScrapMetal() })", 1),
    "weaponDropIcons/cans": ("Unearthed(union { Jerrycans() })", 1),
    "weaponDropIcons/ingots": ("Unearthed(union { SteelIngots() translate y*0.2 })", 2),
    "weaponDropIcons/drums": ("Unearthed(union { LoneDrum() })", 2),
    "weaponDropIcons/girders": ("Unearthed(union { SteelGirders() scale 0.9 })", 3),
    "weaponDropIcons/wagon": ("Unearthed(union { TankWagon() scale 0.8 rotate -z*8 })", 3),
    "weaponDropIcons/coins": ("Unearthed(union { CoinPurse() })", 3),
    "weaponDropIcons/stragglers": ("Unearthed(union { Footlocker() scale 0.9 })", 2),
    "weaponDropIcons/strongbox": ("Unearthed(union { Strongbox() })", 4),
    "weaponDropIcons/factoryPass": ("FactoryPass()", 3),
    "weaponDropIcons/labPass": ("LaboratoryPass()", 4),
    "bagimg/factoryPass": ("FactoryPass()", 3),
    "bagimg/labPass": ("LaboratoryPass()", 4),
    "bagimg/gunsmithsCrate": ("GunsmithsCrate()", 3),
}
RED, BLUE, GREEN, SAND = "<0.4, 0.03, 0.02>", "<0.03, 0.1, 0.36>", "<0.03, 0.2, 0.08>", "<0.6, 0.42, 0.16>"
TEAL, PLUM, SLATE, LINEN = "<0.02, 0.24, 0.28>", "<0.2, 0.03, 0.24>", "<0.06, 0.07, 0.09>", "<0.75, 0.7, 0.56>"
# The colour behind each device: red strikes, blue guards.
SIGNETS = {
    "eye": TEAL, "sabres": RED, "bolt": RED, "wings": RED, "comet": PLUM, "tower": GREEN, "helmet": BLUE, "trap": BLUE,
    "balloon": BLUE, "anvil": SLATE, "drop": SAND,
}
# The device and the binding.
BOOKS = {
    "assault": ("SabresDevice()", RED), "marksman": ("Sight(0, 0.75)", SAND), "fortress": ("TowerDevice()", SLATE),
    "surgery": ("CrossDevice()", LINEN), "lightning": ("BoltDevice()", PLUM), "trenches": ("HelmetDevice()", SAND),
    "armour": ("TankDevice()", GREEN), "staff": ("Laurel(0.8) CutStar(0, 0.6, Bullion)", BLUE),
}
SOURCES = {"base": "base_scene/base.inc"} | {name: f"units/{name}.inc" for name in ("infantry", "vehicles", "aircraft")}


def make():
    icons, scenes = _icons(), _scenes()
    for path, picture in (icons | scenes).items():
        save_picture(path, picture.convert("RGB"), palette=False)
    contact_sheet("weapons", {path.split("/")[-1]: picture for path, picture in (icons | scenes).items()})


def _icons():
    shots = {name: _thing(model) for name, model in COMPONENTS.items()}
    shots |= {path: _thing(model) for path, (model, _) in BUNDLES.items()}
    shots |= {name: _emblem(f"Book(union {{ {device} }}, {binding})") for name, (device, binding) in BOOKS.items()}
    shots |= {(name, level): _emblem(f"Signet(union {{ {name.title()}Device() }}, {ground}, {level})")
              for name, ground in SIGNETS.items() for level in range(1, 6)}
    models = render_all(shots)

    icons = {f"{path}.jpg": _icon(models[path], QUALITIES[quality - 1]) for path, (_, quality) in BUNDLES.items()}
    for grade in range(1, 6):
        for folder, names in (("weaponDropIcons", COMPONENTS), ("bookIcons", BOOKS)):
            icons |= {f"{folder}/{name}{grade}.jpg": _icon(models[name], QUALITIES[grade - 1], grade) for name in names}
        icons |= {f"emblemIcons/{name}{grade}.jpg": _icon(models[name, grade], ("#8a7650", "#2a2012")) for name in SIGNETS}
    return icons


def _thing(model):
    return Shot(model, (256, 256), 38, CAMERA, (128, 176), ("weapons/components.inc",), 0, 2)


def _emblem(model):
    return Shot(model, (160, 160), 36, FROM_THE_FRONT, None, ("weapons/devices.inc",), 0, 2)


def _icon(model, colours, studs=0):
    distance = Image.radial_gradient("L").crop((16, 28, 240, 252)).resize((ICON, ICON))
    icon = ImageOps.colorize(distance, *colours).convert("RGBA")
    model = crisp(_cut_to(model, (ICON, ICON), 0.84))
    icon.alpha_composite(model, ((ICON - model.width) // 2, (ICON - model.height) // 2))
    drawing = Drawing(ICON, ICON)
    for stud in range(studs):
        drawing.outlined(drawing.ellipse(12 + 11 * stud, ICON - 12, 4), "#fff3c4", "#d99a2b")
    return Image.alpha_composite(icon, drawing.image())


def _cut_to(model, size, fill):
    return ImageOps.contain(model.crop(model.getbbox()), [round(side * fill) for side in size], Image.Resampling.LANCZOS)


def _scenes():
    with open(ART / "weapons/scenes.tsv", newline="") as file:
        rows = {row["file"]: row for row in csv.DictReader(file, delimiter="\t")}
    probes = render_all({path: _actor(row, 96, 4, 0) for path, row in rows.items()})
    # Each is photographed as large as its outline allows.
    spans = {path: max(abs(edge - 48) + 3 for edge in probe.getbbox()) / 4 for path, probe in probes.items()}
    models = render_all({path: _actor(row, 560, 280 / spans[path], 0.5) for path, row in rows.items()})
    return {path: _scene(row, models[path]) for path, row in rows.items()}


def _actor(row, side, scale, shadow):
    model = f"union {{ {row['model']} rotate y*{row['turn']} }}"
    flies = row["source"] == "aircraft"
    return Shot(model, (side, side), scale, Camera(32 if flies else 15), None, (SOURCES[row["source"]],), 0 if flies else shadow, 1)


def _scene(row, model):
    size, sky, seed = tuple(map(int, row["size"].split("x"))), SKIES[row["sky"]], zlib.crc32(row["file"].encode())
    picture = backdrop(size, size[1] * 0.55, LANDS[row["land"]], sky, seed)
    if row["sky"] == "storm":
        for column in (0.15, 0.45, 0.75):
            picture.alpha_composite(smoke(size, (size[0] * column, size[1] * 0.62), seed + int(100 * column)))
    figure = lit(_cut_to(model, size, float(row["fill"])), sky, 0)
    room = size[1] - figure.height
    left, _, right, _ = figure.getchannel("A").point(lambda alpha: alpha > 200).getbbox()  # Without its shadow.
    picture.alpha_composite(figure, ((size[0] - left - right) // 2, round(room * (0.3 if row["source"] == "aircraft" else 0.72))))
    return vignetted(picture)
