"""The seamless ground of the three climates. One tile is seen 160 times, so nothing in it may catch the eye."""

import numpy as np
from PIL import Image, ImageDraw
from scipy import ndimage
from workshop.fields import blend, noise, ramp, smoothstep, to_image

SIDE = 256
OVERLAP = 1.1  # The game enlarges grass and sand tiles by this much around their cells.
DRIFT_OVERHANG = 64


def grass():
    growth = 0.2 * _mottle(34, 1) + 0.6 * _mottle(13, 2) + 0.55 * _mottle(4, 3) + 0.3 * _mottle(1.6, 8)
    ground = ramp(growth, {-2.8: "#bfa662", -1.1: "#aea257", 0.2: "#999e4e", 2.6: "#7f9443"})
    blades = noise((SIDE, SIDE), (2.2, 0.8), 4) * smoothstep(-1.6, 0.8, growth)
    ground *= 1 + 0.04 * blades[..., None] + 0.016 * _relief(_mottle(6, 5))
    ground = _strewn(ground, _tuft, 620, ["#5f7a34b0", "#708838b0", "#c6c674a0"], where=growth > 0.1, seed=6)
    ground = _strewn(ground, _pebble, 40, ["#d6c9a0", "#b9a984"], where=growth < -0.7, seed=7)
    return to_image(_shrunk_for_overlap(ground))


def sand():
    y, x = np.mgrid[:SIDE, :SIDE] / SIDE
    ripples = np.sin(2 * np.pi * (22 * y + 5 * x) + 2.4 * _mottle(44, 11) + 0.5 * _mottle(10, 12))
    height = ripples * smoothstep(-1.6, 1.4, _mottle(36, 13)) + 0.25 * _mottle(5, 14)
    ground = ramp(0.5 * _mottle(40, 15) + 0.5 * _mottle(9, 16), {-2.5: "#c9a362", 0: "#d3b06e", 2.5: "#dcbd7e"})
    ground *= 1 + 0.024 * _relief(height) + 0.013 * noise((SIDE, SIDE), 0.7, 17)[..., None]
    ground = _strewn(ground, _pebble, 26, ["#c2a578", "#e6d4ac"], where=_mottle(30, 13) < -0.4, seed=18)
    return to_image(_shrunk_for_overlap(ground))


def thin_snow():
    cover = 0.35 * _mottle(30, 21) + 0.6 * _mottle(9, 22) + 0.65 * _mottle(2.5, 23)
    ground = ramp(cover, {-3: "#a5a8a0", -1.6: "#bec5c6", -0.4: "#cdd6dc", 2: "#d9e1e8"})
    ground *= 1 + 0.012 * _relief(cover)
    return to_image(_strewn(ground, _tuft, 110, ["#8c866c80", "#a09a8080"], where=cover < -0.9, seed=24))


def deep_snow():
    return to_image(_deep_snow())


def drift(quarter_turns):
    """Deep snow that reaches into a cell from below (0), the right (1), above (2) or the left (3).

    It is larger than its cell, so that it also rounds off the corners of the snow field.
    """
    y, x = np.indices((SIDE + 2 * DRIFT_OVERHANG,) * 2) - DRIFT_OVERHANG
    distance = np.hypot(np.maximum(abs(x - SIDE / 2) - SIDE / 2, 0), np.maximum(SIDE - y, 0) / 3)
    distance = np.rot90(distance, quarter_turns)
    ragged = _overhanging(0.6 * _mottle(60, 31) + 0.4 * _mottle(16, 32) + 0.25 * _mottle(4, 33))
    depth = 1 - distance / DRIFT_OVERHANG
    opacity = smoothstep(0.2, 0.95, depth + 1.1 * ragged * np.clip(depth, 0, 1) * (1 - depth))
    opacity *= np.rot90(smoothstep(SIDE + DRIFT_OVERHANG, SIDE, y), quarter_turns)
    return to_image(_overhanging(_deep_snow()), opacity)


def _deep_snow():
    slope = _relief(_mottle(44, 25) + 0.2 * _mottle(13, 26) + 0.025 * _mottle(3, 27))[..., 0]
    return ramp(slope + 0.35 * noise((SIDE, SIDE), 0.7, 28), {-3.5: "#d4dfeb", 0: "#e4ebf2", 3.5: "#f2f5f7"})


def _overhanging(field):
    return np.pad(field, [(DRIFT_OVERHANG, DRIFT_OVERHANG)] * 2 + [(0, 0)] * (field.ndim - 2), "wrap")


def _mottle(grain, seed):
    """Spots on the ground look twice as wide as high."""
    return noise((SIDE, SIDE), (grain / 2, grain), seed)


def _relief(height):
    """How much brighter a slope is under the sun at the upper left."""
    slope = np.roll(height, (-1, -1), (0, 1)) - np.roll(height, (1, 1), (0, 1))
    return (slope / slope.std())[..., None]


def _strewn(ground, draw, count, colours, where, seed):
    random = np.random.default_rng(seed)
    fineness, margin = 3, 8
    layer = Image.new("RGBA", (SIDE * fineness,) * 2)
    pen = ImageDraw.Draw(layer)
    # Half of them lie across the tile's border, or the margins would show as bare lanes.
    for shift in (0, SIDE // 2):
        places = np.argwhere(np.roll(where, shift, (0, 1))[margin:-margin, margin:-margin]) + margin
        for y, x in random.choice(places, count // 2) * fineness:
            draw(pen, x, y, str(random.choice(colours)), random)
        things = np.roll(np.asarray(layer.resize((SIDE, SIDE), Image.Resampling.BOX), float), -shift, (0, 1))
        ground = blend(ground, things[..., :3], things[..., 3] / 255)
        layer.paste(0, (0, 0, *layer.size))
    return ground


def _tuft(pen, x, y, shade, random):
    for lean in random.uniform(-6, 6, 4):
        pen.line([(x + lean / 2, y), (x + lean * 1.2, y - random.uniform(5, 12))], shade, 2)


def _pebble(pen, x, y, shade, random):
    size = random.uniform(2, 4.5)
    pen.ellipse((x - size + 2, y - size * 0.6 + 2, x + size + 2, y + size * 0.6 + 2), "#40382070")
    pen.ellipse((x - size, y - size * 0.7, x + size, y + size * 0.6), shade)


def _shrunk_for_overlap(ground):
    """The tile that, enlarged by OVERLAP, repeats every SIDE pixels, so that its overlapping rims agree."""
    places = (np.arange(SIDE) + 0.5) * OVERLAP
    grid = np.meshgrid(places, places, indexing="ij")
    return np.dstack([ndimage.map_coordinates(ground[..., n], grid, mode="grid-wrap") for n in range(3)])
