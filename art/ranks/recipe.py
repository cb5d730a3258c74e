"""The badges of the ranks, the pictures of skills and feasts, the gems, and the pieces of the heroes.

A skill's picture follows from its row in assets/tables/: whom it serves, what it improves, and its quality.
"""

import csv
import math
import re

from PIL import Image, ImageChops, ImageEnhance, ImageFilter, ImageOps

from buildings.photographs import crisp
from workshop import ASSETS, Camera, Shot, contact_sheet, render_all, save_picture
from workshop.drawing import Drawing, union, without

USES = ["hud/parts.inc", "buildings/materials.inc", "buildings/parts.inc", "buildings/props.inc"]
FILL_LIGHT = "light_source { <100, 250, -900> rgb <0.30, 0.28, 0.25> shadowless }"
FRONT = Camera(4)
ITEM, SKILL, MARSHAL = 128, 160, 256

# By the number of the ability.
EMBLEMS = {1: "Damage", 2: "Health", 3: "Reach", 4: "Pace", 5: "Turning", 6: "Velocity", 16: "AgainstBuildings",
           17: "AgainstFoot", 18: "AgainstVehicles", 19: "AgainstAir"}
# Who stands for a group, by the ability; all other abilities take the first.
SITTERS = {
    1: {1: "Heavy Gunner", 2: "Rifleman", 3: "Sniper", 4: "Flamethrower", 18: "Rocket Launcher", 19: "Rifleman"},
    2: {1: "Challenger", 2: "Mega Tank", 3: "Paladin", 4: "Jackrabbit", 5: "Razorback", 16: "Rhino", 17: "Humvee"},
    3: {1: "Cobra", 2: "Thunderbolt", 4: "Raptor"},
}
COMMAND_CENTRE = "14_3"
# Light and dark, from quality 1 (S) on.
FRAMES = [("#ff8a50", "#a01c00"), ("#f080ff", "#6a1480"), ("#70ecf4", "#0c6478"), ("#90e860", "#246a14"), ("#c8c8c0", "#54544c")]
GEM_BACKDROPS = [("#8a7440", "#2e2410"), ("#4f7c50", "#14281a"), ("#5c6498", "#181a38")]
HEROES = "Strelbox Morvanth Cindrak Grennar Voltrack Selvina Tempesca Crimhelm Shieldan Vardek1 Psiron".split()
FIRST_HERO = 37
FEASTS = ["FieldSupper", "MessDinner", "VictoryBanquet"]


def make():
    pictures = _badges() | _skills() | _feasts() | _gems() | _pieces() | {"militaryRank/halo.png": _halo()}
    for path, picture in pictures.items():
        save_picture(path, picture)
    contact_sheet("ranks", {path.split("/")[-1]: ImageOps.contain(picture, (ITEM, ITEM)) for path, picture in pictures.items()},
                  background=(58, 65, 51, 255))


def _rows(table):
    """By the names of the fields."""
    with open(ASSETS / f"tables/{table}.txt", newline="") as file:
        _, header, *rows = csv.reader(file, delimiter="\t")
    fields = [re.search(r"\((\w+)\)", caption)[1] for caption in header]
    return [dict(zip(fields, row)) for row in rows]


def _emblems(source, side, models):
    """`models` has the call of a macro and the width that holds it, by any key."""
    shots = {
        key: Shot(f"{model}\n{FILL_LIGHT}", (side, side), side / span, FRONT, None, (f"ranks/{source}.inc",), 0, 2)
        for key, (model, span) in models.items()
    }
    return {key: _set_off(crisp(image)) for key, image in render_all(shots).items()}


def _set_off(image):
    edge = Image.new("RGBA", image.size, (16, 18, 12))
    edge.putalpha(image.getchannel("A").filter(ImageFilter.GaussianBlur(image.width / 100)).point(lambda alpha: min(255, 4 * alpha)))
    return Image.alpha_composite(edge, image)


def _glow(size, middle, rim):
    return ImageOps.colorize(Image.radial_gradient("L").crop((16, 28, 240, 252)).resize(size), middle, rim).convert("RGBA")


def _installed(path, side):
    return ImageOps.fit(Image.open(ASSETS / path).convert("RGBA"), (side, side), Image.Resampling.LANCZOS)


# ---- Ranks and feasts ----

def _badges():
    def span(rank):
        return 4.2 if rank == 22 else 3.7 if rank == 21 else 3.3 if rank >= 15 else 3.05

    ranks = _rows("MilitaryRankData")
    return _emblems("badges", 256, {f"militaryRank/{row['url']}": (f"Badge({row['id']})", span(int(row["id"]))) for row in ranks})


def _halo():
    side, rays = 440, 16
    drawing = Drawing(side, side)

    def rim(step):
        return side / 2 * (1 + math.cos(step * math.pi / rays)), side / 2 * (1 + math.sin(step * math.pi / rays))

    drawing.paint(union(*(drawing.polygon([(side / 2, side / 2), rim(2 * ray), rim(2 * ray + 1)]) for ray in range(rays))), "#ffd870")
    halo = drawing.image()
    fading = Image.radial_gradient("L").resize(halo.size).point(lambda distance: max(0, 255 - 1.45 * distance))
    halo.putalpha(ImageChops.multiply(halo.getchannel("A"), fading))
    return halo


def _feasts():
    size = (416, 300)
    shots = [Shot(f"{model}()\n{FILL_LIGHT}", size, 76, Camera(28), (208, 205), ("ranks/feasts.inc",), 0, 2) for model in FEASTS]
    wall = _glow(size, "#6a5a38", "#1e1a10")
    return {f"militaryRank/feast{number}.jpg": Image.alpha_composite(wall, crisp(image))
            for number, image in enumerate(render_all(shots), 1)}


# ---- Skills ----

def _skills():
    emblems = _emblems("badges", 112, {ability: (f"{model}()", 2.7) for ability, model in EMBLEMS.items()})
    wreath = _emblems("badges", MARSHAL, {0: ("MarshalFrame()", 3.1)})[0]
    ranks = {f"militaryRank/skills/{row['url']}": _rank_skill(row, emblems) for row in _rows("MilitaryRankSkillData")}
    return ranks | {f"militaryRank/marshalSkill/{row['url']}": _marshal_skill(row, emblems, wreath)
                    for row in _rows("MarshalSkillData")}


def _served_by(row, side):
    if group := SITTERS.get(int(row["targetGroup"])):
        return _installed(f"units/portrait/960x640/{group.get(int(row['type']), group[1])}.jpg", side)
    building = COMMAND_CENTRE if row["targetID"] == "0" else f"{row['targetID']}_1"
    return _installed(f"buildingbuttons/960x640/big/{building}_s.jpg", side)


def _rank_skill(row, emblems):
    """The window writes the quality's letter into the dark corner."""
    light, dark = FRAMES[int(row["quality"]) - 1]
    drawing = Drawing(SKILL, SKILL)
    drawing.paint(drawing.polygon([(0, 0), (92, 0), (0, 92)]), "#10120cf0")
    drawing.paint(without(drawing.plate(0, 0, SKILL, SKILL), drawing.plate(8, 8, SKILL - 8, SKILL - 8, radius=10)), light, dark)
    picture = Image.alpha_composite(_served_by(row, SKILL), drawing.image())
    picture.alpha_composite(emblems[int(row["type"])].resize((80, 80), Image.Resampling.LANCZOS), (76, 76))
    return picture


def _marshal_skill(row, emblems, wreath):
    side = 172
    drawing = Drawing(side, side)
    drawing.paint(drawing.ellipse(side / 2, side / 2, side / 2), "#ffffff")
    sitter = ImageEnhance.Color(_served_by(row, side)).enhance(1.2)
    sitter.putalpha(drawing.image().getchannel("A"))
    picture = Image.new("RGBA", wreath.size)
    picture.alpha_composite(sitter, ((MARSHAL - side) // 2,) * 2)
    picture.alpha_composite(wreath)
    picture.alpha_composite(emblems[int(row["type"])], (142, 142))
    return picture


# ---- Gems and heroes ----

def _gems():
    def span(level):
        return 2.2 if level <= 3 else 2.4 if level <= 7 else 3

    kinds = [(kind, level) for kind in (1, 2, 3) for level in range(1, 11)]
    pictures = {}
    for (kind, level), gem in _emblems("gems", 192, {key: (f"Jewel{key}", span(key[1])) for key in kinds}).items():
        item = 70000 + 100 * kind + level
        pictures[f"gems/{item}.png"] = gem
        backdrop = _glow((ITEM, ITEM), *GEM_BACKDROPS[kind - 1])
        pictures[f"bagimg/gem{item}.jpg"] = Image.alpha_composite(backdrop, gem.resize(backdrop.size, Image.Resampling.LANCZOS))
    return pictures | _emblems("gems", 160, {f"gems/trial{level}.png": (f"Haul({level})", 2.9) for level in range(3)})


def _pieces():
    """Each is a piece of a jigsaw, cut from the hero's portrait."""
    drawing = Drawing(ITEM, ITEM)
    knobs = union(drawing.plate(14, 28, 100, 114, radius=5), drawing.ellipse(57, 20, 14), drawing.ellipse(108, 71, 14))
    drawing.paint(without(knobs, union(drawing.ellipse(57, 110, 11), drawing.ellipse(18, 71, 11))), "#ffffff")
    outline = drawing.image().getchannel("A")
    ground = _glow((ITEM, ITEM), "#b592cf", "#3a2354")
    ground.paste("#ffd870", mask=outline.filter(ImageFilter.MaxFilter(5)))
    return {f"bagimg/heroPiece{number}.jpg": Image.composite(_installed(f"units/portrait/960x640/{hero}.jpg", ITEM), ground, outline)
            for number, hero in enumerate(HEROES, FIRST_HERO)}
