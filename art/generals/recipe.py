"""The generals' portraits and commissions, the pictures of their skills and books, and the scenes of their windows.

Which there are stands in the game's own tables; how each general looks, in `sitters.tsv`.
"""

import re

from PIL import Image, ImageFilter, ImageOps

from buildings.photographs import crisp
from items.recipe import BACKDROPS
from workshop import ASSETS, Camera, Shot, contact_sheet, render_all, save_picture
from workshop.drawing import Drawing, without

from . import portraits

USES = ["buildings", "items", "units"]
ICON, BADGE = 128, 72
QUALITIES = dict(enumerate(BACKDROPS.values(), 1))
EMBLEMS = {1: "Endurance", 2: "Reach", 3: "Firepower", 4: "Mobility"}
GILT = ("#ffe08a", "#b9791e")

# What skills act on: the portraits of units, and the pictures of buildings.
UNITS = {
    2: "Rifleman", 3: "Heavy Gunner", 4: "Rocket Launcher", 5: "Flamethrower", 6: "Sniper", 7: "Suicide Bomber",
    9: "Medic", 10: "Jackrabbit", 11: "Rocket Buggy", 12: "Humvee", 13: "Razorback", 14: "Rhino", 15: "Paladin",
    16: "Challenger", 21: "Mega Tank", 22: "Wing Drones", 24: "Cobra", 26: "Thunderbolt", 27: "Raptor", 28: "Hercules",
}
# A badge has the shape of its arm: infantry, vehicles, aircraft, buildings.
SHAPES = {
    1: lambda pen, r: pen.ellipse(36, 36, r),
    2: lambda pen, r: pen.polygon([(36 + r * x, 36 + r * y) for x, y in
                                   ((-1, 0), (-0.52, -0.92), (0.52, -0.92), (1, 0), (0.52, 0.92), (-0.52, 0.92))]),
    3: lambda pen, r: pen.polygon([(36, 36 - r), (36 + r, 36), (36, 36 + r), (36 - r, 36)]),
    4: lambda pen, r: pen.plate(39 - r, 39 - r, 33 + r, 33 + r, radius=6),
}
# The room, and who is met there.
SCENES = {"canteen": ("Canteen", (4, 1, 9)), "mess": ("Mess", (22, 21, 23)), "command": ("HighCommand", (36, 37, 42))}
SCENE = (480, 300)


def make():
    _write_generals({int(row["id"]): row for row in _table("AdmiralBaseData")})
    _write_skills(_table("SkillInfoData"))


def _table(name):
    _, header, *lines = (ASSETS / f"tables/{name}.txt").read_text().splitlines()
    return [dict(zip(re.findall(r"\((\w+)\)", header), line.split("\t"))) for line in lines]


# ---- Generals ----


def _write_generals(generals):
    ranked = {id: (sitter, int(generals[id]["quality"])) for id, sitter in portraits.sitters().items()}
    busts = render_all({id: portraits.portrait(*general) for id, general in ranked.items()})
    pictures = {id: _before_backdrop(crisp(bust), ranked[id][1]) for id, bust in busts.items()}
    for id, picture in pictures.items():
        save_picture(f"general/generalHeadIcons/{generals[id]['url']}", picture)
        save_picture(f"bagimg/general{id}.jpg", _commission(picture, ranked[id][1]))
    contact_sheet("generals", {str(id): picture for id, picture in pictures.items()}, zoom=0.75)

    groups = {name: portraits.group(room, [ranked[id] for id in ids], SCENE) for name, (room, ids) in SCENES.items()}
    for name, scene in render_all(groups).items():
        save_picture(f"general/scenes/{name}.jpg", crisp(scene))
    save_picture("general/unknown.jpg", _stranger(busts[21]))


def _glow(side, light, dark):
    distance = Image.radial_gradient("L").crop((20, 36, 236, 252)).resize((side, side))
    return ImageOps.colorize(distance, light, dark).convert("RGBA")


def _before_backdrop(figure, quality):
    picture = _glow(figure.width, *QUALITIES[quality])
    shadow = Image.new("RGBA", figure.size)
    shadow.putalpha(figure.getchannel("A").filter(ImageFilter.GaussianBlur(7)).point(lambda alpha: alpha * 0.5))
    picture.alpha_composite(shadow, (7, 4))
    return Image.alpha_composite(picture, figure)


def _stranger(bust):
    picture = _glow(bust.width, "#4d5643", "#1c2119")
    picture.paste("#12160f", mask=bust.getchannel("A"))
    return picture


def _commission(portrait, quality):
    """The portrait in a frame, under a seal."""
    pen = Drawing(ICON, ICON)
    pen.paint(without(pen.plate(0, 0, ICON, ICON), pen.plate(6, 6, ICON - 6, ICON - 6, radius=9)), *GILT)
    pen.outlined(pen.ellipse(21, 21, 14), *QUALITIES[quality], outline=GILT[0], width=2)
    return Image.alpha_composite(portrait.resize((ICON, ICON), Image.Resampling.LANCZOS), pen.image())


# ---- Skills ----


def _write_skills(skills):
    shots = {stat: Shot(f"{model}(){portraits.LAMPS}", (BADGE, BADGE), 20, Camera(4), None, ("generals/things.inc",), 0)
             for stat, model in EMBLEMS.items()}
    emblems = render_all(shots)
    proofs = {}
    for skill in skills:
        name, target = _target(skill)
        badge = _badge(skill, emblems[int(skill["abiId"])])
        whole = target.copy()
        whole.alpha_composite(badge.resize((56, 56), Image.Resampling.LANCZOS), (1, 1))
        proofs[skill["id"]] = _book(whole, int(skill["quality"]))
        save_picture(f"general/skillUnitIcons/{name}.png", target)
        save_picture(f"general/skillIcons/{skill['skillIcon']}", badge)
        save_picture(f"bagimg/{skill['id']}.png", whole)
        save_picture(f"bagimg/book{skill['id']}.jpg", proofs[skill["id"]])
    contact_sheet("skills", proofs)


def _target(skill):
    """The name of its file, and the picture."""
    id = int(skill["effId"])
    if skill["effType"] == "1":
        name, source = id, ASSETS / f"units/portrait/960x640/{UNITS[id]}.jpg"
    else:
        name, source = f"{id}d", max((ASSETS / "buildingbuttons/960x640/big").glob(f"{id}_?_s.jpg"))
    return name, ImageOps.fit(Image.open(source).convert("RGBA"), (ICON, ICON), Image.Resampling.LANCZOS)


def _badge(skill, emblem):
    shape = SHAPES[int(skill["group"]) // 10]
    light, dark = QUALITIES[int(skill["quality"])]
    pen = Drawing(BADGE, BADGE)
    pen.outlined(shape(pen, 34), light)
    pen.paint(shape(pen, 29), dark, "#10130d")
    return Image.alpha_composite(pen.image(), crisp(emblem))


def _book(skill, quality):
    light, dark = QUALITIES[quality]
    pen = Drawing(ICON, ICON)
    pen.paint(pen.plate(20, 14, 118, 124, radius=6), "#00000090", blur=3)
    pen.outlined(pen.plate(16, 12, 114, 120, radius=6), dark)
    pen.paint(pen.plate(20, 14, 111, 116, radius=3), "#f1e6c4", "#b9a878")
    pen.outlined(pen.plate(12, 7, 107, 111, radius=6), light, dark)
    pen.paint(pen.plate(12, 7, 24, 116, radius=5), dark, "#14160e")
    for top in (22, 94):
        pen.paint(pen.plate(12, top, 24, top + 4), *GILT)
    pen.outlined(pen.plate(28, 21, 102, 95, radius=3), *GILT)
    book = Image.alpha_composite(_glow(ICON, light, dark), pen.image())
    book.alpha_composite(skill.resize((68, 68), Image.Resampling.LANCZOS), (31, 24))
    return book
