"""The tutorial's two speakers, its hand and its ring; the pictures of the missions, and of the targets' rewards."""

from dataclasses import replace

from PIL import Image, ImageOps

from buildings.photographs import crisp
from generals import portraits
from workshop import ASSETS, Camera, Shot, contact_sheet, render_all, save_picture
from workshop.drawing import Drawing, union, without
from world.cast import BASE, CAST, VEHICLES, Actor
from world.landscape import LANDS, SKIES, backdrop, vignetted

USES = ["generals/portraits.py", "generals/faces.inc", "generals/dress.inc", "world/cast.py", "world/landscape.py",
        "buildings", "units", "base_scene/base.inc"]

PORTRAIT = (312, 340)  # The pop-up's interference counts on 170 rows of two pixels.
# As in generals/sitters.tsv; then the rank, and the glow of the monitor in its middle and at its rim.
SPEAKERS = {
    "adviser": (dict(id="100", sex="woman", skin="fair", hair="brown", coat="olive", trim="khaki", hat="olive",
                     jaw="0.94", nose="0.8", mood="1", wears="Mane PeakedCap"), 3, ("#9cc2a4", "#1e3a30")),
    "enemy": (dict(id="101", sex="man", skin="ruddy", hair="black", coat="black", trim="red", hat="black", jaw="1.25",
                   nose="1.3", mood="-2", wears="Cropped BraidedCap Handlebar EyePatch Scar"), 4, ("#d8683c", "#3c0c08")),
}

MISSION, HORIZON = (292, 204), 96
PLAYERS = CAST | {
    "academy": Actor("Academy()", BASE, 14, 1.8, -35),
    "site": Actor("BuildingSite()", "tutorial/site.inc", 14, 1.8, -35),
    "builders": Actor("Worker(0)", VEHICLES, 6, 0.8),
    "wall": Actor("Row(union { ConcreteWall() }, -x*9, x*9, 10, 0)", BASE, 20, 1.6, 12),
}
# By a mission's number modulo six: the sky, and who stands where, how near and how large, from the back to the front.
# Each fits most missions of that number: defence, troops, campaign, building, supplies, and last the command centre.
MISSIONS = [
    ("dawn", [("headquarters", 0.5, 0.86, 220)]),
    ("storm", [("mortar", 0.76, 0.6, 160), ("turret", 0.36, 0.74, 220), ("wall", 0.5, 0.98, 330)]),
    ("day", [("academy", 0.66, 0.66, 210), ("walker", 0.2, 0.84, 140), ("runner", 0.42, 0.95, 165)]),
    ("dusk", [("fieldPost", 0.78, 0.56, 150), ("tank", 0.42, 0.86, 260)]),
    ("day", [("site", 0.62, 0.72, 215), ("builders", 0.24, 0.92, 150)]),
    ("dawn", [("oilTanks", 0.68, 0.7, 210), ("lorry", 0.32, 0.88, 200)]),
]
REWARDS = {"metal": "shop_metal2", "oil": "shop_oil2", "cash": "credits1"}


def make():
    pictures = {f"pictures/tutorial/{name}.jpg": portrait for name, portrait in _portraits().items()}
    pictures |= {f"pictures/tutorial/mission{n}.jpg": _mission(n, *scene) for n, scene in enumerate(MISSIONS)}
    pictures |= {f"shopIcon/960x640/{name}.png": Image.open(ASSETS / f"shopIcon/{good}.png") for name, good in REWARDS.items()}
    pictures |= {"pictures/tutorial/hand.png": _hand(), "images/tutorial_zone.png": _ring()}
    for path, picture in pictures.items():
        save_picture(path, picture, palette=False)
    contact_sheet("tutorial", {path.split("/")[-1]: picture.convert("RGBA") for path, picture in pictures.items()})


def _portraits():
    width, height = PORTRAIT
    framing = dict(size=PORTRAIT, scale=height / 3.6, origin=(width / 2, height * 0.45))
    busts = render_all({name: replace(portraits.portrait(sitter, rank), **framing) for name, (sitter, rank, _) in SPEAKERS.items()})
    distance = Image.radial_gradient("L").crop((24, 36, 232, 252)).resize(PORTRAIT)
    return {
        name: Image.alpha_composite(ImageOps.colorize(distance, *SPEAKERS[name][2]).convert("RGBA"), crisp(bust))
        for name, bust in busts.items()
    }


def _mission(seed, sky, players):
    shots = []
    for name, across, down, side in players:
        actor = PLAYERS[name]
        origin = (across * MISSION[0], down * MISSION[1])
        shots.append(Shot(f"union {{ {actor.model} rotate y*{actor.turn} }}", MISSION, side / actor.span, Camera(15), origin,
                          (actor.source,), oversampling=2))
    picture = backdrop(MISSION, HORIZON, LANDS["field"], SKIES[sky], seed)
    for photograph in render_all(shots):
        picture.alpha_composite(photograph)
    return vignetted(picture)


def _hand():
    """A white glove in an officer's cuff. It points to the left, and its fingertip lies 44 pixels down the edge."""
    pen = Drawing(184, 128)
    glove, seam = ("#ffffff", "#d5d2bc"), "#2a2c20"
    index, palm = pen.line([(17, 44), (100, 44)], 25), pen.plate(80, 30, 144, 112, radius=26)
    curled = [pen.line([(68 + 5 * n, 67 + 18 * n), (100, 67 + 18 * n)], 20) for n in range(3)]
    thumb = pen.line([(118, 40), (104, 22), (82, 17)], 22)

    pen.outlined(union(index, palm, thumb, *curled), *glove, outline=seam, width=3)
    for start, end, y in ((66, 96, 57), (68, 98, 76), (74, 100, 94), (80, 102, 31)):
        pen.paint(pen.line([(start, y), (end, y)], 2.5), seam)
    for y in (56, 70, 84):
        pen.paint(pen.line([(114, y), (130, y + 1)], 2), "#a9a68e")
    pen.outlined(pen.plate(140, 28, 179, 114, radius=6), "#7c8a4f", "#414b28", outline=seam, width=3)
    for left in (147, 158):
        pen.paint(pen.plate(left, 28, left + 6, 114), "#ffe08a", "#c48a22")
    return pen.image()


def _ring():
    pen = Drawing(300, 150)
    oval = lambda radius: pen.ellipse(150, 75, radius, radius / 2)
    pen.paint(oval(146), "#0c2a0870", blur=2)
    pen.paint(oval(140), "#58f04060")
    pen.paint(without(oval(142), oval(124)), "#d8ffb0", "#48e030")
    pen.paint(without(oval(84), oval(76)), "#e8ffd0c0")
    pen.paint(oval(16), "#f4ffe8")
    return pen.image()
