"""Arrays of numbers that become pictures: seamless noise, soft thresholds and colour ramps."""

import numpy as np
from PIL import Image, ImageColor


def noise(shape, grain, seed):
    """Seamless noise of mean 0 and deviation 1. `grain` is the size of its spots: one number, or one for each axis."""
    white = np.random.default_rng(seed).standard_normal(shape)
    frequencies = np.meshgrid(*map(np.fft.fftfreq, shape), indexing="ij", sparse=True)
    spread = sum((axis * size) ** 2 for axis, size in zip(frequencies, np.broadcast_to(grain, len(shape))))
    field = np.fft.ifftn(np.fft.fftn(white) * np.exp(-2 * spread)).real
    return (field - field.mean()) / field.std()


def smoothstep(low, high, value):
    share = np.clip((value - low) / (high - low), 0, 1)
    return share * share * (3 - 2 * share)


def colour(name):
    return np.array(ImageColor.getrgb(name), float)


def ramp(value, stops):
    """The colour of each value along a dictionary of value: colour."""
    channels = np.transpose([colour(name) for name in stops.values()])
    return np.stack([np.interp(value, list(stops), channel) for channel in channels], axis=-1)


def blend(below, above, share):
    return below + (above - below) * share[..., None]


def to_image(colours, opacity=1.0):
    """Colours from 0 to 255 and an opacity from 0 to 1 as an RGBA image."""
    alpha = np.broadcast_to(opacity, colours.shape[:2]) * 255
    return Image.fromarray(np.uint8(np.clip(np.dstack([colours, alpha]), 0, 255).round()))
