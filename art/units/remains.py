"""What the dead leave on the ground. The game lays these pictures down by their centre."""

from dataclasses import replace

import numpy as np
from PIL import Image, ImageEnhance

from workshop import UNIT_CAMERA, Shot, render
from workshop.fields import blend, colour, noise, ramp, smoothstep, to_image

from .roster import BODY, DEAD
from .sheets import finished

SIZE = (150, 110)
BURNT = {0: "#0c0b0a", 70: "#2b2622", 140: "#5a5048", 255: "#a39889"}


def remains_of(unit):
    seed = sum(unit.stem.encode())
    turn = (30, 150, 205, 335)[seed % 4]
    model = f"object {{ {unit.model}({DEAD}) rotate y*{turn} }}"
    shot = Shot(model, SIZE, unit.scale * 0.92, UNIT_CAMERA, includes=unit.includes, shadow=0.45)
    alone, shaded = render(replace(shot, shadow=0)), render(shot)
    if unit.remains is BODY:
        return ImageEnhance.Brightness(ImageEnhance.Color(finished(alone, shaded)).enhance(0.7)).enhance(0.8)
    return Image.alpha_composite(_scorch_mark(alone, seed), _burnt(finished(alone, shaded), seed))


def _burnt(image, seed):
    """Ash, with patches of old paint, rust and soot."""
    paint, light = np.asarray(image, float), np.asarray(image.convert("L"), float)
    shape = light.shape
    colours = blend(ramp(light, BURNT), paint[..., :3] * 0.7, smoothstep(0, 1.2, noise(shape, 14, seed)) * 0.8)
    rust = colour("#b0561e") * (light[..., None] / 190)
    colours = blend(colours, rust, smoothstep(0.5, 1.4, noise(shape, 6, seed + 1)) * 0.7)
    colours *= 1 - 0.7 * smoothstep(0.7, 1.5, noise(shape, 9, seed + 2))[..., None]
    return to_image(colours, paint[..., 3] / 255)


def _scorch_mark(model, seed):
    left, _, right, _ = model.getbbox()
    radius = (right - left) * 0.62
    y, x = np.indices(SIZE[::-1])
    distance = np.hypot(x - SIZE[0] / 2, (y - SIZE[1] / 2) / 0.7) / radius
    soot = 1 - smoothstep(0.45, 1, distance + 0.07 * noise(distance.shape, 5, seed))
    return to_image(np.broadcast_to(colour("#15110c"), (*distance.shape, 3)), soot * 0.6)
