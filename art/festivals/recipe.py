"""The festivals: red packets, the four words, the snowman's stages, the lanterns and the winter nights behind them."""

import numpy as np
from PIL import Image, ImageChops

from buildings.photographs import crisp
from workshop import Camera, Shot, contact_sheet, render_all, render_fitted, save_picture
from workshop.drawing import Drawing, union
from workshop.fields import ramp, to_image

USES = ["activities/toys.inc", "items/parts.inc", "items/money.inc", "buildings/materials.inc", "buildings/parts.inc",
        "buildings/props.inc"]
ORNAMENTS = ("festivals/ornaments.inc",)
CAMERA, FRONT = Camera(16, turn=-12), Camera(4)

WORDS = ["Sunburst()", "Clover()", "Heart()", "HoledCoin()"]
LANTERNS = ["<0.9, 0.05, 0.03>", "<0.1, 0.6, 0.08>", "<1, 0.42, 0.02>", "<0.06, 0.3, 1>", "<0.7, 0.08, 0.7>"]
GIFTS = ["<0.08, 0.35, 0.06>, Silver", "<0.05, 0.2, 0.6>, Silver", "<0.3, 0.06, 0.5>, Gold", "<0.6, 0.04, 0.03>, Gold"]
# The lamp window hangs its lanterns on this line: where it ends on either side, and how far it sags.
GARLAND_TOP, GARLAND_SAG = 100, 60


def make():
    fitted = {
        "redPackets": _shot("RedPackets()", (600, 520)),
        "snowballs": _shot("Snowballs(O)", (96, 96)),
        "fir": _shot("SnowyFir()", (300, 440)),
        "candy": _shot("Candies()", (200, 200)),
        "sock": _shot("Sock()", (200, 200)),
        "star": _shot("FacetedStar()", (160, 160), FRONT),
    }
    fitted |= {f"word{n}": _shot(f"WordTile({sign})", (144, 144), FRONT) for n, sign in enumerate(WORDS, 1)}
    fitted |= {f"gift{n}": _shot(f"GiftBox({colours})", (128, 128), Camera(22, turn=-28)) for n, colours in enumerate(GIFTS, 1)}
    placed = {f"snowman{n}": Shot(f"SnowSentry({n})", (480, 500), 80, CAMERA, (240, 430), ORNAMENTS, 0, 2) for n in (1, 2, 3)}
    for n, colour in enumerate(LANTERNS, 1):
        for name, is_lit in ((f"lantern{n}", "no"), (f"lantern{n}Lit", "yes")):
            placed[name] = Shot(f"PaperLantern({colour}, {is_lit})", (160, 256), 72, FRONT, (80, 116), ORNAMENTS, 0, 2)
    pictures = {name: crisp(image) for name, image in (render_fitted(fitted, 0.94) | render_all(placed)).items()}

    fir = pictures.pop("fir")
    for name, picture in pictures.items():
        save_picture(f"pictures/festivals/{name}.png", picture, palette=name.startswith(("word", "gift")))
    nights = {"clearing": _night(600, 760, fir), "lanternNight": _with_garland(_night(1257, 486, fir))}
    for name, night in nights.items():
        save_picture(f"pictures/festivals/{name}.jpg", night.convert("RGB"))
    contact_sheet("festivals", pictures)


def _shot(model, size, camera=CAMERA):
    return Shot(model, size, 1, camera, includes=ORNAMENTS, shadow=0, oversampling=2)


def _night(width, height, fir):
    """Stars over three snowy ridges, each with firs that are larger and lighter than those behind."""
    chance = np.random.default_rng(24)
    depth = np.mgrid[:height, :width][0] / height
    night = to_image(ramp(depth, {0: "#070d26", 0.45: "#16295a", 0.8: "#456aa0", 1: "#456aa0"})).convert("RGBA")
    stars = Drawing(width, height)
    spots = chance.uniform((0, 0, 0.8), (width, height * 0.6, 2), (40, 3))
    stars.paint(union(*(stars.ellipse(*spot) for spot in spots)), "#e8f0ffc0")
    night.alpha_composite(stars.image())

    for level, tall, snow, shade, places in ((0.70, 0.13, "#5c7db0", "#4a608c", chance.uniform(0, 1, width // 45)),
                                             (0.79, 0.22, "#86a3d0", "#7488b4", chance.uniform(0, 1, width // 170)),
                                             (0.89, 0.56, "#c2d4f0", "#b0bede", (0.02, 0.98))):
        def ridge(x):
            return height * (level + 0.025 * np.sin(x / 150 + level * 40))

        ground = Drawing(width, height)
        ground.paint(ground.polygon([(x, ridge(x)) for x in range(0, width + 10, 10)] + [(width, height), (0, height)]), snow, shade)
        night.alpha_composite(ground.image())
        for place in places:
            size = height * tall * chance.uniform(0.8, 1.1)
            tree = fir.resize((int(size * fir.width / fir.height), int(size)), Image.Resampling.LANCZOS)
            tree = ImageChops.multiply(tree, Image.new("RGBA", tree.size, shade))
            night.alpha_composite(tree, (int(place * width - tree.width / 2), int(ridge(place * width) - size * 0.88)))
    return night


def _with_garland(night):
    width = night.width
    points = [(x, GARLAND_TOP + GARLAND_SAG * (1 - (2 * x / width - 1) ** 2)) for x in np.linspace(0, width, 43)]
    garland = Drawing(*night.size)
    garland.paint(garland.line(points, 4), "#c79a3c")
    flags = [[left, right, np.mean((left, right), axis=0) + (0, 26)] for left, right in zip(points, points[1:])]
    for first, colour in enumerate(("#a8321f", "#d9c99a", "#3f7a45")):
        garland.paint(union(*map(garland.polygon, flags[first::3])), colour)
    return Image.alpha_composite(night, garland.image())
