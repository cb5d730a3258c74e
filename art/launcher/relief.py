"""Flat shapes raised into cast metal, lit from the upper left like everything else."""

import numpy as np
from PIL import Image, ImageChops, ImageColor
from scipy import ndimage

from workshop.drawing import FINENESS, Drawing

SUN = np.array([-0.45, -0.75, 0.5]) / np.linalg.norm([-0.45, -0.75, 0.5])
EDGE = "#10130c"

# A metal is its colours from the deepest shade to the brightest glint.
GOLD = ("#3a1f05", "#8f560f", "#d99a2b", "#f6cf6a", "#fffbe0")
STEEL = ("#14181a", "#3f484b", "#7f8b8e", "#c2cbc9", "#ffffff")
OLIVE = ("#0b0e09", "#1c2318", "#313b29", "#566347", "#a3b089")
NAVY = ("#050a18", "#0f1f45", "#1d3873", "#3f63a8", "#b0c8f0")
RED = ("#2a0603", "#66130b", "#a02617", "#d04c34", "#ffb095")


class Relief(Drawing):
    """A drawing whose shapes can also be cast in metal."""

    def cast(self, mask, metal, bevel, depth=0, wear=0.03):
        """A piece with a sloping rim `bevel` wide, standing `depth` above what lies beneath it."""
        body = _extruded(mask, depth)
        self.paint(ImageChops.offset(body, 0, 2 * FINENESS), "#000000a0", blur=1.5 + depth / 2)
        self.paint(grown(body, 1.2), EDGE)
        self.paint(body, metal[1], metal[0])
        face = _coloured(_brightness(mask, bevel) + wear * _grain(mask.size), metal)
        face.putalpha(mask)
        self._canvas.alpha_composite(face)

    def image(self, scale=2):
        return self._canvas.resize([side * scale for side in self.size], Image.Resampling.BOX)


def grown(mask, margin):
    distance = ndimage.distance_transform_edt(np.asarray(mask) < 128)
    return Image.fromarray(np.uint8(distance <= margin * FINENESS) * 255)


def _extruded(mask, depth):
    body = mask
    for step in range(round(depth * FINENESS)):
        body = ImageChops.lighter(body, ImageChops.offset(mask, step // 3, step + 1))
    return body


def _brightness(mask, bevel):
    """From 0 to 1. A flat face is brighter at its top, where it mirrors the sky."""
    height = np.minimum(ndimage.distance_transform_edt(np.asarray(mask) >= 128), bevel * FINENESS)
    down, across = np.gradient(ndimage.gaussian_filter(height, 2))
    lit = (SUN[2] - across * SUN[0] - down * SUN[1]) / np.sqrt(1 + across**2 + down**2)
    _, top, _, bottom = mask.getbbox()
    sky = 0.5 - (np.arange(mask.height)[:, None] - top) / (bottom - top)
    return 0.58 + 0.72 * (lit - SUN[2]) + 0.36 * sky


def _grain(size):
    """Brushed from side to side, and a little stained."""
    chance = np.random.default_rng(7)
    layers = (((60, 500), 0.7), ((40, 16), 0.6))
    grain = 0
    for cells, weight in layers:
        noise = Image.fromarray(chance.standard_normal(cells[::-1]).astype(np.float32))
        grain = grain + weight * np.asarray(noise.resize(size, Image.Resampling.BICUBIC))
    return grain


def _coloured(brightness, metal):
    stops = np.array([ImageColor.getrgb(colour) for colour in metal])
    places = np.linspace(0, 1, len(metal))
    return Image.fromarray(np.uint8(np.dstack([np.interp(brightness, places, channel) for channel in stops.T])))
