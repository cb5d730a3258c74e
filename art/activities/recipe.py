"""The timed activities: an emblem for each, the cloths that their games lie on, cards, eggs, foil and needle."""

import numpy as np
from PIL import Image

from buildings.photographs import crisp
from workshop import Camera, Shot, contact_sheet, render_all, render_fitted, save_picture
from workshop.drawing import Drawing, without
from workshop.fields import noise, ramp, to_image

USES = ["items/parts.inc", "items/money.inc", "buildings/materials.inc", "buildings/parts.inc", "buildings/props.inc",
        "buildings/towers.inc"]
TOYS = ("activities/toys.inc",)
CAMERA, FRONT = Camera(18, turn=-14), Camera(0)

EMBLEMS = {
    "calendar": "DeskCalendar()",
    "rollCall": "Bugle()",
    "wheel": "PrizeWheel()",
    "cards": "CardFan()",
    "resourceCards": "SupplyCards()",
    "reels": "CoinMachine()",
    "eggs": "EggAndHammer()",
    "lottery": "ScratchSheet()",
    "magicBox": "MagicChest()",
    "monthCard": "PayBook()",
    "firstTopUp": "WelcomeParcels()",
    "rebate": "RebateStairs()",
}
TOWERS = "".join(
    f"union {{ GoldenMount() object {{ union {{ GoldenHead() }} rotate y*{aim} }} scale 0.6 translate <{x}, 0, {z}> }}\n"
    for aim, x, z in ((50, -1.7, 1.8), (-35, 1.7, -0.6))
)
# In the middle and at the rim.
CLOTHS = {
    "green": ("#3f7a45", "#12281a"),
    "red": ("#9a3226", "#2c0d0b"),
    "blue": ("#3a6a9c", "#0f1f33"),
    "violet": ("#6f4a9c", "#1d1230"),
}


def make():
    emblems = {name: Shot(model, (400, 320), 1, CAMERA, includes=TOYS, shadow=0, oversampling=2) for name, model in EMBLEMS.items()}
    emblems["towers"] = Shot(TOWERS, (480, 400), 1, Camera(28, turn=-14), includes=("buildings/towers.inc",), shadow=0, oversampling=2)
    pieces = {
        "egg": Shot("GoldenEgg()", (330, 260), 78, CAMERA, (129, 222), TOYS, 0.4, 2),
        "eggSmashed": Shot("BrokenEgg()", (330, 260), 78, CAMERA, (129, 222), TOYS, 0.4, 2),
        "needle": Shot("Needle()", (64, 200), 64, FRONT, (32, 198), TOYS, 0),
    }
    pictures = {name: crisp(image) for name, image in (render_fitted(emblems, 0.94) | render_all(pieces)).items()}
    pictures |= {"cardBack": _card_back("#a8321f", "#5c140c"), "supplyCardBack": _card_back("#35577f", "#14253c"),
                 "foil": _foil(), "glow": _glow(), "dial": _dial()}
    for name, picture in pictures.items():
        save_picture(f"pictures/activities/{name}.png", picture, palette=name != "glow")
    for name, colours in CLOTHS.items():
        save_picture(f"pictures/activities/{name}.jpg", _cloth(*colours))
    contact_sheet("activities", pictures)


def _polar(width, height):
    """For each pixel, its distance from the middle in half heights, and its angle clockwise from the top."""
    y, x = np.mgrid[:height, :width] + 0.5
    return np.hypot(x - width / 2, y - height / 2) / (height / 2), np.arctan2(x - width / 2, height / 2 - y)


def _rays(angle, count):
    return np.clip(np.sin(angle * count) * 6, -1, 1)


def _cloth(middle, rim):
    distance, angle = _polar(900, 700)
    shade = distance * 0.62 + 0.045 * _rays(angle, 14) * np.minimum(distance * 3, 1) + 0.02 * noise(distance.shape, (2, 2), 1)
    return to_image(ramp(shade, {0: middle, 1: rim})).convert("RGB")


def _glow():
    distance, angle = _polar(400, 400)
    light = np.clip(1 - distance, 0, 1) ** 0.8 * (0.7 + 0.3 * _rays(angle, 12)) * 1.5
    return to_image(ramp(distance, {0: "#fff6d0", 1: "#f0a020"}), np.minimum(light, 1))


def _star(x, y, radius):
    turns = np.arange(10) * np.pi / 5
    reach = radius * np.where(np.arange(10) % 2, 0.42, 1)
    return list(zip(x + reach * np.sin(turns), y - reach * np.cos(turns)))


def _card_back(light, dark):
    drawing = Drawing(225, 315)
    field = drawing.plate(10, 10, 215, 305, radius=9)
    drawing.outlined(drawing.plate(1, 1, 224, 314, radius=15), "#f3ead0", "#c9bb92")
    drawing.paint(field, light, dark)
    for offset in range(-300, 520, 26):
        for lean in (1, -1):
            line = drawing.line([(offset, 0), (offset + lean * 260, 315)], 1.5)
            drawing.paint(without(line, without(line, field)), "#f6cf6a38")
    drawing.paint(without(drawing.plate(18, 18, 207, 297, radius=6), drawing.plate(21, 21, 204, 294, radius=4)), "#f6cf6a", "#c28a24")
    drawing.outlined(drawing.ellipse(112.5, 157.5, 66), "#ffe08a", "#b97a1c")
    drawing.paint(drawing.ellipse(112.5, 157.5, 59), dark, light)
    drawing.outlined(drawing.polygon(_star(112.5, 160, 50)), "#ffe89a", "#d99a2b")
    return drawing.image()


def _foil():
    y, x = np.mgrid[:180, :180]
    sheen = 0.5 + 0.28 * np.sin((x + y) / 34) + 0.06 * noise(x.shape, (1, 30), 2)
    drawing = Drawing(180, 180)
    drawing.paint(drawing.polygon(_star(90, 96, 52)), "#ffffffb0")
    drawing.paint(drawing.polygon(_star(90, 94, 52)), "#7d8790", "#a8b1b8")
    foil = Image.alpha_composite(to_image(ramp(sheen, {0: "#828c96", 1: "#eef2f5"})), drawing.image())
    shape = Drawing(180, 180)
    shape.paint(shape.plate(0, 0, 180, 180, radius=10), "#ffffff")
    foil.putalpha(shape.image().getchannel("A"))
    return foil


def _dial():
    """Eight fields, the first of which begins at the bottom."""
    drawing = Drawing(600, 600)
    drawing.outlined(drawing.ellipse(300, 300, 297), "#ffe08a", "#a8691a", width=2)
    for field in range(8):
        turns = np.linspace(field, field + 1, 12) * np.pi / 4
        rim = list(zip(300 + 270 * np.sin(turns), 300 - 270 * np.cos(turns)))
        drawing.outlined(drawing.polygon([(300, 300)] + rim), *(("#efe2b8", "#c9b67e") if field % 2 else ("#8a52b8", "#51287a")), outline="#6b4310")
    for turn in np.arange(24) * np.pi / 12:
        drawing.outlined(drawing.ellipse(300 + 284 * np.sin(turn), 300 - 284 * np.cos(turn), 7), "#fffbe0", "#ffd25a", outline="#6b4310")
    return drawing.image()
