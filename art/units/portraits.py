"""The units as windows show them: the same models from close by, before a sky that tells their rank."""

from dataclasses import dataclass

import numpy as np
from PIL import Image, ImageEnhance, ImageOps

from workshop import Camera, Shot, render
from workshop.drawing import Drawing, without
from workshop.fields import blend, colour, noise, ramp, smoothstep, to_image

from .roster import STANDING, UNITS

SIDE = 192
CARD_SIDE = 140
STUDIO = 288  # The side at which portraits are put together.
LAMPS = """
light_source { <300, 150, -900> rgb <0.34, 0.31, 0.27> shadowless }
light_source { <900, 500, 800> rgb <0.9, 0.95, 1.1> shadowless }
"""

# Skies from top to bottom.
FIELD = {0: "#4f7488", 0.5: "#c9c8a6", 0.56: "#a39c68", 1: "#6c683c"}
CLOUDS = {0: "#2f5f8c", 0.7: "#9dbdd0", 1: "#dfe0d0"}
ELITE = {0: "#2a1410", 0.5: "#b8642a", 0.56: "#6e4020", 1: "#2c1c10"}
HEROIC = {0: "#1c1430", 0.6: "#9a4c22", 1: "#e8a83c"}

FILE_NAMES = {"Tech.v2": "Tech", "Medic.v2": "Medic", "jewelWatchman": "Skull"}
UNSHOWN = {"Drone", "Worker"}
ELITE_STEMS = {"Kessara", "GoldMegaTank", "GoldenMammoth", "jewelWatchman"}
# On the map these are tinted copies; here they have paint of their own.
EDITIONS = {
    "Super_Hercules": ("Hercules", "SuperHercules"),
    "super_Mega Tank": ("GoldMegaTank", "BlueMegaTank"),
    "super_GoldMegaTank": ("GoldMegaTank", "BlackMegaTank"),
}


@dataclass(frozen=True)
class Framing:
    elevation: float
    turn: float
    span: float  # The side of the photograph in units of the model.
    origin: tuple  # Where the model's origin lies, in sides.
    whole: bool = False  # The photograph is then cut to the model.
    shadow: float = 0


FRAMINGS = {
    "infantry": Framing(6, 56, 1.3, (0.41, 1.52)),
    "heroes": Framing(6, 58, 1.55, (0.46, 1.39)),
    "walkers": Framing(10, 58, 2.3, (0.46, 1.14)),
    "vehicles": Framing(22, 48, 8, (0.5, 0.6), whole=True, shadow=0.6),
    "aircraft": Framing(26, 42, 7.5, (0.5, 0.5), whole=True),
}
TURNS = {"RocketLauncher": 112, "Tech": 82, "Selvina": 76}  # What these carry would hide their faces.


def sitters():
    """The unit, the model and the sky of each portrait, by the name of its file."""
    by_stem = {unit.stem: unit for unit in UNITS if unit.stem not in UNSHOWN}
    plain = {FILE_NAMES.get(stem, stem): (unit, unit.model, _sky_of(unit)) for stem, unit in by_stem.items()}
    return plain | {name: (by_stem[stem], model, ELITE) for name, (stem, model) in EDITIONS.items()}


def portrait(unit, model, sky):
    picture = _backdrop(sky, seed=sum(model.encode()))
    picture.alpha_composite(_photograph(unit, model))
    picture = ImageEnhance.Contrast(_vignetted(picture)).enhance(1.1)
    if sky in (ELITE, HEROIC):
        picture.alpha_composite(_gilt_frame())
    return picture.resize((SIDE, SIDE), Image.Resampling.LANCZOS)


def card(picture):
    return picture.resize((CARD_SIDE, CARD_SIDE), Image.Resampling.LANCZOS)


def locked(picture):
    """Drained of colour. The windows that want a padlock draw their own."""
    return ImageOps.colorize(picture.convert("L"), "#0b0d0b", "#8d9288")


def _sky_of(unit):
    if unit.atlas == "superHero":
        return HEROIC
    if unit.stem in ELITE_STEMS:
        return ELITE
    return CLOUDS if unit.flies else FIELD


def _photograph(unit, model):
    framing = FRAMINGS[unit.source]
    side = 2 * STUDIO if framing.whole else STUDIO
    bank = -14 if unit.flies else 0
    scene = f"object {{ {model}({STANDING}) rotate x*{bank} rotate y*{TURNS.get(model, framing.turn)} }}"
    origin = tuple(side * share for share in framing.origin)

    def shot(text, shadow):
        camera = Camera(framing.elevation)
        return render(Shot(text, (side, side), side / framing.span, camera, origin, unit.includes, shadow, 2))

    lit = shot(scene + LAMPS, 0)
    if not framing.whole:
        return lit
    left, top, right, bottom = lit.getbbox()
    half = max(right - left, bottom - top) * 0.52
    x, y = (left + right) / 2, (top + bottom) / 2 - (0 if unit.flies else half * 0.06)
    if framing.shadow:
        lit = Image.alpha_composite(shot(scene, framing.shadow), lit)
    return lit.crop((x - half, y - half, x + half, y + half)).resize((STUDIO, STUDIO), Image.Resampling.LANCZOS)


def _backdrop(sky, seed):
    y, x = np.indices((STUDIO, STUDIO)) / STUDIO
    hills = 0.018 * noise((STUDIO,), 60, seed)
    colours = ramp(y + hills, sky)
    clouds = noise(y.shape, (22, 70), seed) + 0.35 * noise(y.shape, (7, 16), seed + 1)
    colours = blend(colours, colour("#f4ecd4"), smoothstep(0.1, 2.2, clouds) * (0.55 if sky is CLOUDS else 0.16))
    if sky is HEROIC:
        rays = smoothstep(-0.3, 0.3, np.sin(14 * np.arctan2(y - 0.4, x - 0.48)))
        halo = 1 - smoothstep(0, 0.65, np.hypot(y - 0.4, x - 0.48))
        colours = blend(colours, colour("#ffe2a0"), halo * (0.45 + 0.25 * rays))
    return to_image(colours)


def _vignetted(picture):
    y, x = np.indices((STUDIO, STUDIO)) / STUDIO - 0.5
    return to_image(np.asarray(picture)[..., :3] * (1 - 0.45 * smoothstep(0.35, 0.75, np.hypot(x, y)))[..., None])


def _gilt_frame():
    drawing = Drawing(STUDIO, STUDIO)
    whole = drawing.plate(0, 0, STUDIO, STUDIO)
    drawing.paint(without(whole, drawing.plate(8, 8, STUDIO - 8, STUDIO - 8, radius=10)), "#2a1a06")
    drawing.paint(without(whole, drawing.plate(6, 6, STUDIO - 6, STUDIO - 6, radius=12)), "#ffe08a", "#b07418")
    return drawing.image()
