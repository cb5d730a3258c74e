"""The three stances of the defenders, each as a small scene."""

from units.roster import FIRING, STANDING, WALK
from workshop import Camera, Shot, render_all, save_picture
from workshop.fields import noise, ramp, to_image

USES = ["units", "buildings/props.inc", "buildings/parts.inc"]
SIZE = (316, 296)
CAMERA = Camera(28)


def _troops(*rows):
    """Each row is a model, its pose, its place on the ground and its turn."""
    return "".join(
        f"object {{ {model}({pose}) rotate y*{turn} translate <{x}, 0, {z}> }}\n" for model, pose, x, z, turn in rows
    )


# The troops, what stands behind them and before them, and the colours of the ground.
SCENES = {
    1: (
        _troops(
            ("Rifleman", FIRING, -0.7, 0.2, 125),
            ("HeavyGunner", STANDING, 0.9, -0.1, 55),
            ("RocketLauncher", FIRING, 0.1, 1.7, 20),
        ),
        "union { Sandbags(<-4.4, 0, 5.6>, <4.4, 0, 5.6>, 3) scale 0.62 }",
        "union { Sandbags(<-3.6, 0, -0.6>, <0, 0, -2.4>, 3) Sandbags(<0, 0, -2.4>, <3.6, 0, -0.6>, 3) scale 0.62 }",
        ("#8d8250", "#b3a46c"),
    ),
    2: (
        _troops(
            ("Rifleman", STANDING, -0.9, -0.6, 80),
            ("Rifleman", WALK[0], 0.9, -1.2, 35),
            ("HeavyGunner", WALK[2], 0.5, 1.2, 35),
        ),
        "union { Flag(<0, 0, 0>, 4.2, 1.5) scale 0.5 translate <-1.6, 0, 1.0> }",
        "",
        ("#66763f", "#8e9a58"),
    ),
    3: (
        _troops(("Rifleman", WALK[0], 1.0, -1.5, 30), ("Flamethrower", WALK[2], -1.1, -1.2, 30))
        + f"object {{ Rhino({STANDING}) scale 0.85 rotate y*25 translate <-0.3, 0, 2.2> }}",
        "",
        "",
        ("#80502e", "#b98448"),
    ),
}


def make():
    for number, (troops, behind, before, ground) in SCENES.items():
        props, army = ("buildings/props.inc",), ("units/infantry.inc", "units/vehicles.inc")
        layers = [_shot(*layer) for layer in ((behind, props), (troops, army), (before, props)) if layer[0]]
        picture = to_image(ramp(0.5 + 0.14 * noise(SIZE[::-1], (14, 36), number), dict(enumerate(ground))))
        for layer in render_all(layers):
            picture.alpha_composite(layer)
        save_picture(f"pictures/stances/{number}.jpg", picture.convert("RGB"))


def _shot(model, includes):
    return Shot(model, SIZE, 68, CAMERA, (SIZE[0] / 2, SIZE[1] * 0.72), includes, oversampling=2)
