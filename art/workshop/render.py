"""Photographs POV-Ray models: transparent background, the model's own soft shadow, every picture made once."""

import hashlib
import math
import os
import subprocess
import tempfile
from concurrent.futures import ThreadPoolExecutor
from dataclasses import dataclass
from pathlib import Path

import numpy as np
from PIL import Image, ImageFilter

from .essence import essence
from .places import ART, CACHE, prepared

SHADOW_COLOUR = (14, 16, 20)
FAINTEST_SHADOW = 0.07  # Anything fainter is dropped: it would only widen the trimmed frame.


@dataclass(frozen=True)
class Camera:
    """An orthographic view from `elevation` degrees above; unturned, +x is to the right and +z away."""

    elevation: float
    turn: float = 0


BUILDING_CAMERA = Camera(30, turn=45)  # The grid's x axis (lower right) is -z, its y axis (lower left) is -x.
UNIT_CAMERA = Camera(45)


def facing_angle(facing, count):
    """The turn about y, clockwise on the screen, that gives a facing to a model which looks along +x."""
    return 45 + (facing + 0.5) * 360 / count


@dataclass(frozen=True)
class Shot:
    """One picture of one model."""

    model: str  # POV-Ray text that may stand inside a union; the ground is y = 0.
    size: tuple  # Width and height in pixels.
    scale: float  # Pixels to one unit of the model.
    camera: Camera = BUILDING_CAMERA
    origin: tuple = None  # The pixel on which the model's origin lies; the centre if None.
    includes: tuple = ()  # Files relative to art/, read after kit.inc.
    shadow: float = 0.55  # How dark the shadow on the ground is; 0 for none.
    oversampling: int = 3


def render_all(shots):
    """Renders a list or a dictionary of shots on all cores; returns the RGBA images in the same shape."""
    if isinstance(shots, dict):
        return dict(zip(shots, render_all(shots.values())))
    # POV-Ray idles for most of a small picture's time, hence more jobs than cores.
    with ThreadPoolExecutor(3 * os.cpu_count()) as pool:
        return list(pool.map(render, shots))


def render(shot):
    large = _trace(_model_scene(shot), [side * shot.oversampling for side in shot.size])
    model = large.resize(shot.size, Image.Resampling.HAMMING)
    return Image.alpha_composite(_shadow(shot), model) if shot.shadow else model


def _shadow(shot):
    floor = _trace(_shadow_scene(shot), shot.size).convert("L").filter(ImageFilter.GaussianBlur(0.8))
    darkness = 1 - (np.asarray(floor) / 255) ** 2.2
    darkness = np.clip((darkness - FAINTEST_SHADOW) / (1 - FAINTEST_SHADOW), 0, 1)
    shadow = Image.new("RGBA", shot.size, SHADOW_COLOUR)
    shadow.putalpha(Image.fromarray(np.uint8(darkness * shot.shadow * 255)))
    return shadow


def _model_scene(shot):
    return f"{_stage(shot)}Daylight({shot.camera.turn})\n{shot.model}\n"


def _shadow_scene(shot):
    return (
        f"{_stage(shot)}ShadowLight({shot.camera.turn})\n"
        "plane { y, -0.001 pigment { rgb 1 } finish { ambient 0 diffuse 1 brilliance 0 } }\n"
        f"union {{\n{shot.model}\nno_image }}\n"
    )


def _stage(shot):
    width, height = (side / shot.scale for side in shot.size)
    origin_x, origin_y = (side / shot.scale for side in shot.origin) if shot.origin else (width / 2, height / 2)
    distance = 100 + height / math.tan(math.radians(max(shot.camera.elevation, 5)))
    includes = "".join(f'#include "{name}"\n' for name in ("kit.inc", *shot.includes))
    return (
        f"#version 3.7;\n{includes}"
        f"camera {{ orthographic location <{width / 2 - origin_x:.5f}, {origin_y - height / 2:.5f}, {-distance:.1f}>\n"
        f"  direction z right x*{width:.5f} up y*{height:.5f}\n"
        f"  rotate x*{shot.camera.elevation} rotate y*{shot.camera.turn} }}\n"
    )


def _trace(scene, size):
    key = hashlib.sha256(f"{tuple(size)}{essence(scene)}".encode()).hexdigest()
    cached = prepared(CACHE / "renders" / f"{key[:32]}.png")
    if not cached.exists():
        _run_povray(scene, size, cached)
    with Image.open(cached) as image:
        return image.convert("RGBA")


def _run_povray(scene, size, target):
    with tempfile.TemporaryDirectory(dir=target.parent) as folder:
        Path(folder, "scene.pov").write_text(scene)
        options = ["+Iscene.pov", "+Oscene.png", f"+L{ART}", f"+W{size[0]}", f"+H{size[1]}", "+UA", "-A", "-D", "+WT1"]
        result = subprocess.run(["povray", *options], cwd=folder, capture_output=True, text=True)
        if result.returncode != 0:
            complaint = result.stderr.rpartition("[Parsing...]")[2][-1200:]
            raise RuntimeError(f"POV-Ray refused this scene:\n{scene[:1500]}\n{complaint}")
        Path(folder, "scene.png").replace(target)
