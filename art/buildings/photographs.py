"""Takes the pictures of a building as it stands on the map."""

import math

import numpy as np
from PIL import Image, ImageEnhance, ImageFilter
from scipy import ndimage

from workshop import Shot, render_all, touches_edge

MAP_SCALE = 10 * math.sqrt(2)  # A model's unit is ten grid units, and a grid unit is one pixel across the screen.
GRAIN = 7  # Two renders of one thing differ by less than this, out of 255, once they are smoothed.


def origin(building):
    """The pixel of the building's pictures on which the middle of its footprint lies."""
    width = sum(building.footprint)
    return width // 2 + 12, min(width // 2 + 100, 240)


def on_map(building, models):
    """One picture for each model, all of one size."""
    x, y = origin(building)
    size = (2 * x + 50, y + x // 2 + 10)
    shots = [Shot(model, size, MAP_SCALE, origin=(x, y), includes=building.includes) for model in models]
    images = render_all(shots)
    for model, image in zip(models, images):
        if touches_edge(image):
            raise ValueError(f"{model} does not fit into its picture")
    return [crisp(image) for image in images]


def moving_parts(building):
    """The frames that the game lays over the top.

    Each is photographed on the building, so that it is hidden by what stands in front of it and throws its shadow
    on the rest; then the building is taken away again. Frames that serve several tops, or none, stand alone.
    """
    if len(building.tops) != 1:
        return on_map(building, building.frames)
    model = building.tops[0]
    top, *frames = on_map(building, [model, *(f"{model} {frame}" for frame in building.frames)])
    return [_overlay(top, frame) for frame in frames]


def crisp(image):
    """Gives back the bite that shrinking takes out of a render."""
    colours = image.convert("RGB").filter(ImageFilter.UnsharpMask(radius=1, percent=55, threshold=0))
    colours = ImageEnhance.Color(colours).enhance(1.12)
    colours = colours.point(lambda value: round(value - 9 * math.sin(value / 255 * 2 * math.pi)))
    colours.putalpha(image.getchannel("A"))
    return colours


def _overlay(under, wanted):
    """The picture that gives `wanted` when it is laid over `under`; empty where the two are alike."""
    under, wanted = (np.asarray(image.convert("RGBa"), float) / 255 for image in (under, wanted))
    change = np.abs(ndimage.gaussian_filter(wanted - under, (1, 1, 0))).max(axis=2) * 255
    changed = ndimage.binary_propagation(change > 3 * GRAIN, mask=change > GRAIN)
    below, above = under[..., 3:], wanted[..., 3:]
    alpha = np.where(below > 0.98, 1, np.clip((above - below) / np.maximum(1 - below, 0.02), 0, 1))
    colour = np.clip(wanted[..., :3] - under[..., :3] * (1 - alpha), 0, alpha)
    pixels = np.dstack([colour, alpha]) * changed[..., None]
    return Image.fromarray(np.uint8(pixels * 255 + 0.5), "RGBa").convert("RGBA")
