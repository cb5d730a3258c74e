"""Fire, smoke and thrown earth: clouds of puffs in a small volume, seen through from the front."""

from dataclasses import dataclass

import numpy as np
from PIL import Image
from scipy import ndimage
from workshop.drawing import Drawing
from workshop.fields import blend, colour, noise, ramp, smoothstep, to_image

FIRE = {0: "#300c04", 0.2: "#9c2406", 0.4: "#ee5c0c", 0.6: "#ffa020", 0.8: "#ffdc60", 1.05: "#fffce8"}
DEPTHS = np.arange(-44, 45, 2.0)
BILLOWS = sum(weight * (0.8 - abs(noise((64,) * 3, grain, grain))) for grain, weight in ((9, 1), (4, 0.45)))


@dataclass
class Puff:
    centre: np.ndarray  # Pixels from the point of impact: right, down, away.
    radius: float
    heat: float  # 1 is white-hot, 0 is smoke.


def explosion(count=49):
    """A fireball that swells, rolls upward and thins out as smoke. Its first half also serves as a flame."""
    random = np.random.default_rng(7)
    directions = _directions(random, 30) * (1.15, 0.7, 0.9) - (0, 0.25, 0)
    reaches, sizes, coolings = random.uniform((14, 8, 0.8), (34, 15, 1.35), (30, 3)).T
    frames = []
    for time in (np.arange(count) + 1) / count:
        swell = 0.12 + 0.78 * (1 - np.exp(-9 * time)) + 0.2 * time
        rise = np.array((5, -25, 0)) * time**1.4
        puffs = [Puff(rise, 25 * swell, 1.3 - 1.9 * time)]
        for direction, reach, size, cooling in zip(directions, reaches, sizes, coolings):
            heat = 1.18 - 2.0 * time * cooling * (0.5 + reach / 45)
            puffs.append(Puff(direction * reach * swell + rise * (0.8 - direction[1] / 2), size * swell, heat))
        cloud = _cloud(puffs, (128, 144), (64, 72), time, smoke=("#1c1a19", "#8c867e"))
        frames.append(_stacked(_ground_flash(cloud.size, (64, 76), time, 58), cloud, _sparks(cloud.size, time)))
    return frames


def mortar_landing(count=20):
    """A flash and a fountain of earth. The game shows it 23 pixels above the point of impact."""
    random = np.random.default_rng(3)
    throws = random.uniform((-1, 0.15, -1), (1, 1, 1), (34, 3))
    impact = (56, 56 + 23)
    frames = []
    for time in (np.arange(count) + 1) / count:
        flight = 1 - np.exp(-6 * time)
        puffs = []
        for side, lift, away in throws:
            spread = flight * (11 + 42 * (1 - lift) ** 3 + 5 * time)
            centre = np.array((side * spread, -lift * (64 * flight - 24 * time**2) + 5, away * spread))
            puffs.append(Puff(centre, (3 + 6 * flight + 3 * time) * (1.2 - 0.5 * lift), 1.35 - 3.6 * time - lift / 2))
        cloud = _cloud(puffs, (112, 112), impact, time, smoke=("#2a2016", "#a88e66"))
        frames.append(_stacked(_ground_flash(cloud.size, impact, time, 46), cloud))
    return frames


def _cloud(puffs, size, impact, time, smoke):
    axes = (DEPTHS, np.arange(size[1]) - impact[1], np.arange(size[0]) - impact[0])
    z, y, x = np.meshgrid(*(axis.astype(np.float32) for axis in axes), indexing="ij", sparse=True)
    inside, heat = np.full((z.size, y.size, x.size), -30.0), 0
    for puff in puffs:
        depth = puff.radius - np.sqrt(sum((axis - at) ** 2 for axis, at in zip((x, y, z), puff.centre)))
        heat = np.where(depth > inside, puff.heat, heat)
        inside = np.maximum(inside, depth)
    zoom = 1.15 - 0.45 * time  # The billows grow and rise with the cloud.
    places = np.broadcast_arrays(z * zoom + 8 * time, (y + 24 * time) * zoom, x * zoom)
    billow = ndimage.map_coordinates(BILLOWS, places, order=1, mode="grid-wrap")
    fading = smoothstep(0.35, 1.2, time)
    inside += billow * (2.5 + 3 * time) - 4 * fading
    density = smoothstep(-1, 2.5 + 7 * fading, inside) * 0.75 * (1 - fading) ** 1.9
    heat = ndimage.gaussian_filter(heat, (1, 3, 3)) - 0.2 * billow + 0.03 * np.clip(inside, -3, 10) - 0.06
    colours = blend(_sunlit(density, *smoke), ramp(heat, FIRE), smoothstep(0.02, 0.28, heat))
    return _seen_from_front(colours, density)


def _sunlit(density, dark, light):
    in_the_way = sum(np.roll(density, (step // 2, 2 * step, step), (0, 1, 2)) for step in range(1, 6))
    return blend(colour(dark), colour(light), np.exp(-0.9 * in_the_way))


def _seen_from_front(colours, density):
    weights = density * np.cumprod(1 - density, axis=0) / (1 - density)
    opacity = weights.sum(axis=0)
    return to_image((colours * weights[..., None]).sum(axis=0) / np.maximum(opacity, 1e-6)[..., None], opacity)


def _ground_flash(size, centre, time, radius):
    """The glare on the ground, and the ring of dust that runs out from it."""
    y, x = np.indices(size[::-1])
    distance = np.hypot(x - centre[0], 2 * (y - centre[1])) / radius
    glare = smoothstep(1, 0, distance) * 0.9 * np.exp(-7 * time)
    ring = np.exp(-(((distance - 0.85 * (1 - np.exp(-8 * time))) / 0.1) ** 2))
    dust = ring * np.clip(0.42 + 0.12 * noise(distance.shape, (3, 5), 1), 0, 1) * smoothstep(0.55, 0.05, time)
    flat = np.ones((*distance.shape, 1))
    return _stacked(to_image(flat * colour("#c8b48c"), dust), to_image(flat * colour("#ffd070"), glare))


def _sparks(size, time):
    drawing = Drawing(*size)
    random = np.random.default_rng(5)
    for direction, (reach, life) in zip(_directions(random, 16), random.uniform((52, 0.25), (64, 0.5), (16, 2))):
        if time < life:
            moments = np.array([max(time - 0.035, 0), time])
            flown = reach * (1 - np.exp(-7 * moments))
            xs = size[0] / 2 + direction[0] * flown
            ys = size[1] / 2 + (0.7 * direction[1] - 0.35) * flown + 70 * moments**2
            drawing.paint(drawing.line(list(zip(xs, ys)), 1.9 - 1.3 * time / life), "#ffe890")
    return drawing.image()


def _directions(random, count):
    vectors = random.standard_normal((count, 3))
    return vectors / np.linalg.norm(vectors, axis=1, keepdims=True)


def _stacked(bottom, *layers):
    for layer in layers:
        bottom = Image.alpha_composite(bottom, layer)
    return bottom
