"""The two pictures of an attack's result: the flag over the enemy's ruins, and the wreck that was left in the field."""

import numpy as np
from PIL import ImageEnhance

from units.roster import DEAD, FIRING, STANDING, WALK
from workshop import Camera, Shot, render_all, save_picture
from workshop.fields import noise, ramp, to_image

USES = ["units", "buildings/props.inc", "buildings/parts.inc"]
SIZE = (1248, 420)
CAMERA = Camera(22)
PROPS, ARMY = ("buildings/props.inc",), ("units/infantry.inc", "units/vehicles.inc")


def _placed(*rows):
    """Each row is a model, its size, its place on the ground and its turn."""
    return "".join(
        f"object {{ union {{ {model} }} scale {size} rotate y*{turn} translate <{x}, 0, {z}> }}\n"
        for model, size, x, z, turn in rows
    )


# Layers from the back to the front, and the colours of the ground.
SCENES = {
    "victory": (
        [
            (
                _placed(
                    ("Heap(0, 3.2, 1.3, 70) Flag(<0, 1, 0>, 4.6, 2.4)", 0.62, -0.6, 2.0, 0),
                    ("Heap(0, 2.6, 1.2, 50) Smoke(<0, 1, 0>, 5, 0.3, 0)", 0.6, 5.6, 4.4, 40),
                    ("Heap(0, 2.2, 1.0, 40)", 0.6, -7.6, 6.4, 90),
                    ("Crates(0)", 0.7, 6.4, -1.6, 20),
                    ("Barrels(0, Olive)", 0.7, 4.4, -1.0, 0),
                ),
                PROPS,
            ),
            (
                _placed(
                    (f"Challenger({STANDING})", 1.0, -5.2, 0.2, 28),
                    (f"Rifleman({STANDING})", 1.1, -1.6, -1.8, 75),
                    (f"HeavyGunner({STANDING})", 1.1, 0.5, -1.4, 100),
                    (f"Rifleman({WALK[0]})", 1.1, 2.2, -0.4, 40),
                    (f"RocketLauncher({FIRING})", 1.1, 2.6, 3.2, 10),
                ),
                ARMY,
            ),
        ],
        ("#8d8250", "#c9b677"),
    ),
    "defeat": (
        [
            (
                _placed(
                    ("Sandbags(<-9, 0, 0>, <9, 0, 0>, 3)", 0.62, 2.5, 7.4, 4),
                    ("Heap(0, 2.4, 0.8, 50) Smoke(<0, 1, 0>, 6, 0.08, 0)", 0.62, -3.4, 1.8, 0),
                    ("Heap(0, 2.0, 0.7, 30) Smoke(<0, 0.6, 0>, 5, 0.15, 0.4)", 0.55, 3.6, 2.6, 60),
                    ("Heap(0, 1.6, 0.5, 24)", 0.55, -7.8, -1.4, 10),
                ),
                PROPS,
            ),
            (
                _placed(
                    (f"Rhino({DEAD})", 1.05, -3.2, -0.4, 32),
                    (f"Humvee({DEAD})", 0.9, 4.2, 0.6, 140),
                    (f"Rifleman({WALK[2]})", 1.1, 0.9, -2.2, 130),
                ),
                ARMY,
            ),
        ],
        ("#4c4638", "#7d7058"),
    ),
}


def make():
    for seed, (name, (layers, ground)) in enumerate(SCENES.items()):
        nearness = np.linspace(-0.2, 0.2, SIZE[1])[:, None]
        picture = to_image(ramp(0.5 + nearness + 0.12 * noise(SIZE[::-1], (16, 52), seed), dict(enumerate(ground))))
        for layer in render_all([_shot(*layer) for layer in layers]):
            picture.alpha_composite(layer)
        colour = ImageEnhance.Color(picture.convert("RGB"))
        save_picture(f"pictures/results/{name}.jpg", colour.enhance(1.1 if name == "victory" else 0.6))


def _shot(model, includes):
    return Shot(model, SIZE, 72, CAMERA, (SIZE[0] / 2, SIZE[1] * 0.72), includes, oversampling=1)
