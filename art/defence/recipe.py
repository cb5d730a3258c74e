"""The defence drawings, one picture for each level, and the boxes, bonuses and cures of the defence event."""

import csv
from functools import cache

from PIL import ImageFilter

from workshop import ASSETS, Camera, Shot, contact_sheet, render_fitted, save_picture
from workshop.drawing import Drawing, union, without

USES = ["items/money.inc", "items/parts.inc", "buildings/materials.inc", "buildings/parts.inc", "buildings/props.inc"]

SIDE, FREE_SIDE, STUD = 128, 160, 11
CAMERA = Camera(22, turn=-24)
# By the column `type` of the table DefenceDrawing, from 1.
PARTS = """SandbagRevetment HandLoadedRounds RangeStakes RivetedPlates OiledBreech FieldTelescope CanisterShot TungstenCores
    ProximityFuses GunShield TwinBeltFeed RingSight ConcretePit HeavyBombs PlottingBoard ArmouredCupola CooledBarrels
    RadarDirector MirrorCladding FlawlessCrystal FocusingLens""".split()
# Light and dark, by quality from 1.
RIMS = [("#c4c8c0", "#6c706a"), ("#a3d060", "#3f7a22"), ("#7cc8f4", "#2468b0"), ("#d08cf0", "#6a2a9c"), ("#ffcc60", "#c8641a")]

BOXES = [
    f"WaveBox({look}, {trim}, {stars})"
    for stars, trim in enumerate(("Armour", "Silver", "Gold"), 1)
    for look in ("Pine", "GreenSteel", "Enamel(SlateBlue*2)", "RedSteel")
]
FREE_PICTURES = {
    **{f"defenceBoxIcons/boxImg_{number}.png": box for number, box in enumerate(BOXES, 1)},
    "pictures/defence/health.png": "RivetedPlate(2.4, 2.6, WhitePaint) Put(RedCross(0.75), y*1.3, 0)",
    "pictures/defence/speed.png": "SwiftWheel()",
    "pictures/defence/damage.png": "Rounds(3, 0.4, 1.6, Brass, RedSteel)",
    "pictures/defence/range.png": "RingSight()",
    "pictures/defence/heal.png": "FirstAidChest()",
    "pictures/defence/revive.png": "Ambulance()",
}


def make():
    pictures = render_fitted({path: _shot(model, FREE_SIDE) for path, model in FREE_PICTURES.items()}, 0.94)
    parts = render_fitted({number: _shot(f"{part}()", SIDE) for number, part in enumerate(PARTS, 1)}, 0.68)
    pictures |= {f"bagimg/drawings/{row['id']}.jpg": _sheet(parts[row["type"]], row) for row in _drawings()}
    for path, picture in pictures.items():
        save_picture(path, picture)
    contact_sheet("defence", {path.split("/")[-1]: picture for path, picture in pictures.items()})


def _drawings():
    lines = (ASSETS / "tables/DefenceDrawing.txt").read_text().splitlines()[1:]
    for row in csv.DictReader(lines, delimiter="\t"):
        cells = {caption.partition("(")[2].rstrip(")"): cell for caption, cell in row.items()}
        yield {field: int(cells[field]) for field in ("id", "type", "quality", "level", "maxLevel")}


def _shot(model, side):
    return Shot(model, (side, side), 1, CAMERA, None, ("defence/parts.inc",), 0, 2)


def _sheet(part, row):
    """The part, traced in white, on squared paper; the rim tells its quality, and the studs its level."""
    sheet = _squared_paper(row["quality"]).copy()
    sheet.paste("#e4f2ff", (0, -6), part.getchannel("A").filter(ImageFilter.MaxFilter(3)))
    sheet.paste(part, (0, -6), part)
    for stud in range(row["maxLevel"]):
        sheet.alpha_composite(_stud(stud < row["level"]), ((SIDE - row["maxLevel"] * STUD) // 2 + stud * STUD, SIDE - 20))
    return sheet.convert("RGB")


@cache
def _squared_paper(quality):
    paper = Drawing(SIDE, SIDE)
    whole = paper.plate(0, 0, SIDE, SIDE)
    paper.paint(whole, "#4a7cb8", "#24467a")
    for place in range(0, SIDE, 16):
        paper.paint(union(paper.plate(place, 0, place + 1, SIDE), paper.plate(0, place, SIDE, place + 1)), "#ffffff38")
    paper.paint(without(whole, paper.plate(6, 6, SIDE - 6, SIDE - 6, radius=8)), *RIMS[quality - 1])
    return paper.image()


@cache
def _stud(is_earned):
    stud = Drawing(STUD, STUD)
    stud.outlined(stud.ellipse(STUD / 2, STUD / 2, 4), *(("#ffe9a0", "#e0a030") if is_earned else ("#16263e",)))
    return stud.image()
