"""What is painted around the models: sky, hills, ground, smoke, and the light over all of it."""

from dataclasses import dataclass

import numpy as np

from workshop.fields import blend, colour, noise, ramp, smoothstep, to_image


@dataclass(frozen=True)
class Sky:
    top: str
    horizon: str
    clouds: str
    light: tuple  # What it does to red, green and blue.


@dataclass(frozen=True)
class Land:
    dark: str
    bright: str
    hills: float  # Their height, in heights of the sky.
    scenery: tuple  # Actors that stand about.
    sea: bool = False


SKIES = {
    "day": Sky("#3f74a6", "#cfdcd8", "#f6f3e6", (1.03, 1.02, 0.98)),
    "dawn": Sky("#56699a", "#ffd9a0", "#f7b99a", (1.06, 0.98, 0.9)),
    "dusk": Sky("#3a2c48", "#f59a42", "#8c4238", (1.05, 0.86, 0.7)),
    "storm": Sky("#2f3840", "#a9b0a8", "#59626a", (0.86, 0.9, 0.92)),
    "night": Sky("#0a1228", "#46608c", "#1e2c4c", (0.58, 0.68, 0.92)),
}
LANDS = {
    "field": Land("#55622e", "#9a9c52", 0.22, ("bush", "bush", "bareTree", "house")),
    "forest": Land("#39462a", "#70783e", 0.62, ("bareTree", "bareTree", "bush", "bush")),
    "desert": Land("#a57c44", "#e0c184", 0.26, ("rocks", "rocks", "rocks", "palm")),
    "snow": Land("#a3b4cc", "#f4f7fb", 0.5, ("fir",)),
    "beach": Land("#a08a5c", "#dccb9a", 0.08, ("tankTrap",), sea=True),
    "jungle": Land("#2c4422", "#6a8236", 0.55, ("palm", "palm", "bush")),
    "city": Land("#46423c", "#857c6c", 0.12, ("ruin", "house", "house", "ruin", "bareTree")),
}


def backdrop(size, horizon, land, sky, seed):
    shape = size[::-1]
    y = np.indices(shape)[0]
    haze = colour(sky.horizon)

    clouds = noise(shape, (9, 50), seed) + 0.35 * noise(shape, (3, 9), seed + 1)
    picture = ramp(y / horizon, {0: sky.top, 1: sky.horizon})
    picture = blend(picture, colour(sky.clouds), 0.7 * smoothstep(0.1, 1.8, clouds))

    for number, (height, clearness) in enumerate(((1, 0.3), (0.5, 0.55))):
        ridge = 0.6 + 0.22 * noise(shape, 26, seed + 2 + number)[0] + 0.03 * noise(shape, 3, seed + 4)[0]
        skyline = horizon - min(horizon, size[0] / 4) * land.hills * height * ridge
        picture = blend(picture, haze + (colour(land.dark) * sky.light - haze) * clearness, smoothstep(-1, 1, y - skyline))

    depth = (y - horizon) / (size[1] - horizon)
    patches = noise(shape, (3, 30), seed + 5) + 0.6 * noise(shape, (0.8, 2.5), seed + 6)
    ground = ramp(0.55 + 0.17 * patches, {0: land.dark, 1: land.bright})
    if land.sea:
        shore = depth - 0.42 + 0.5 * np.indices(shape)[1] / size[0] + 0.012 * patches
        water = ramp(shore + 0.02 * patches, {-0.3: "#27566a", -0.04: "#5a9aa0", 0: "#eef4ee"})
        ground = blend(ground, water, smoothstep(0.012, 0, shore))
    ground = blend(ground * sky.light, haze, 0.45 * smoothstep(0.4, 0, depth))
    return to_image(np.clip(blend(picture, ground, smoothstep(-1, 1, y - horizon)), 0, 255))


def smoke(size, foot, seed):
    """A column that rises from a fire and leans with the wind."""
    shape = size[::-1]
    y, x = np.indices(shape)
    rise = np.maximum(foot[1] - y, 0)
    billows = noise(shape, 7, seed) + 0.5 * noise(shape, 2.5, seed + 1)
    away = np.abs(x - foot[0] - 0.004 * rise**2) / (7 + 0.24 * rise) + 0.16 * billows
    opacity = smoothstep(1.1, 0.3, away) * smoothstep(0, 5, rise) * smoothstep(230, 20, rise)
    colours = ramp(rise + 5 * billows, {3: "#fff0a8", 12: "#f08a24", 28: "#2a2420", 200: "#5a5650"})
    return to_image(colours, 0.9 * opacity)


def lit(photograph, sky, haze):
    """An actor in the light of this sky, behind so much haze (0 to 1)."""
    pixels = np.asarray(photograph, float)
    colours = pixels[..., :3] * sky.light
    return to_image(np.clip(colours + (colour(sky.horizon) - colours) * haze, 0, 255), pixels[..., 3] / 255)


def vignetted(picture):
    y, x = np.indices(picture.size[::-1])
    distance = np.hypot(x / picture.width - 0.5, y / picture.height - 0.5)
    return to_image(np.asarray(picture, float)[..., :3] * (1 - 0.4 * smoothstep(0.35, 0.75, distance))[..., None])
