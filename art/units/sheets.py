"""Photographs a unit in all its poses and facings at once and cuts the picture into frames."""

import math
from dataclasses import replace

import numpy as np
from PIL import Image, ImageFilter

from workshop import UNIT_CAMERA, Shot, facing_angle, render, touches_edge

MARGIN = 14  # Pixels around each frame, which keep the neighbours' shadows out of it.
# A shadow dies away close to its model: that saves a fifth of the atlas, and no frame cuts it off.
SHADOW_REACH = (2, 2, 8, 2)  # Pixels to the left, above, to the right and below.
SHADOW_FADE = (0.08, 0.08, 0.32, 0.08)  # Parts of the model's height.
CONTOUR_COLOUR = (16, 16, 12)
CONTOUR_STRENGTH = 0.5


def frames_of(unit):
    """The unit's frames in the order of their numbers."""
    shot = sheet_shot(unit)
    model, shaded = render(replace(shot, shadow=0)), render(shot)
    frames = []
    for pose in unit.rows:
        for facing in range(unit.directions):
            left, top = _corner(unit, _poses(unit).index(pose), facing)
            box = (left, top, left + unit.frame[0], top + unit.frame[1])
            if touches_edge(model.crop(box), alpha=128):
                raise ValueError(f"{unit.stem} does not fit its frame in pose {pose}, facing {facing}")
            frames.append(finished(model.crop(box), shaded.crop(box)))
    return frames


def sheet_shot(unit):
    """One row for each pose, one column for each facing."""
    depth = math.sin(math.radians(UNIT_CAMERA.elevation))
    lines = []
    for row, pose in enumerate(_poses(unit)):
        lines.append(f"#declare Posed = object {{ {unit.model}({pose}) }}")
        for facing in range(unit.directions):
            x, y = np.add(_corner(unit, row, facing), unit.centre) / unit.scale
            turn = facing_angle(facing, unit.directions) if unit.directions > 1 else 90
            lines.append(f"object {{ Posed rotate y*{turn} translate <{x:.4f}, 0, {-y / depth:.4f}> }}")
    size = tuple(side - MARGIN for side in _corner(unit, len(_poses(unit)), unit.directions))
    shadow = 0 if unit.flies else 0.5
    return Shot("\n".join(lines), size, unit.scale, UNIT_CAMERA, (0, 0), unit.includes, shadow)


def finished(model, shaded):
    """Lays the model, sharpened and with a dark contour that lifts it off any ground, over its shadow."""
    sharp = model.convert("RGB").filter(ImageFilter.UnsharpMask(0.8, 45, 0))
    sharp.putalpha(model.getchannel("A"))
    solid = model.getchannel("A").point(lambda alpha: alpha if alpha > 90 else 0)
    contour = Image.new("RGBA", model.size, CONTOUR_COLOUR)
    spread = solid.filter(ImageFilter.GaussianBlur(0.6))
    contour.putalpha(spread.point(lambda alpha: min(255, alpha * 3) * CONTOUR_STRENGTH))
    return Image.alpha_composite(Image.alpha_composite(_faded_around(shaded, model.getbbox()), contour), sharp)


def _faded_around(image, box):
    left, top, right, bottom = np.add(box, np.multiply(SHADOW_REACH, (-1, -1, 1, 1)))
    y, x = np.indices((image.height, image.width))
    depths = (x - max(left, 0), y - max(top, 0), min(right, image.width - 1) - x, min(bottom, image.height - 1) - y)
    pixels = np.array(image)
    shares = [depth / (fade * (bottom - top)) for depth, fade in zip(depths, SHADOW_FADE)]
    pixels[..., 3] = pixels[..., 3] * np.clip(np.min(shares, axis=0), 0, 1)
    return Image.fromarray(pixels)


def _poses(unit):
    return sorted(set(unit.rows))


def _corner(unit, row, column):
    width, height = (side + 2 * MARGIN for side in unit.frame)
    return column * width + MARGIN, row * height + MARGIN
