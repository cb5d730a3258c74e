"""Writes pictures into assets/, as small as they can be."""

import subprocess

import numpy as np
from PIL import Image

from .places import ASSETS, prepared

FAINTEST_ALPHA = 4  # Below this nobody sees a pixel.


def save_picture(path, image, palette=True):
    """Writes assets/<path>. A palette of 256 colours costs a third of the bytes; smooth glows need full colour."""
    target = prepared(ASSETS / path)
    if target.suffix == ".jpg":
        image.convert("RGB").save(target, quality=88, optimize=True)
        return
    cleaned(image).save(target)
    if palette:
        subprocess.run(["pngquant", "--force", "--strip", "--floyd=0.4", "--output", target, target], check=True)
    subprocess.run(["optipng", "-quiet", "-o1", target], check=True)


def cleaned(image):
    """The image with its invisible pixels wholly empty, so that they trim and compress."""
    pixels = np.array(image.convert("RGBA"))
    pixels[pixels[..., 3] < FAINTEST_ALPHA] = 0
    return Image.fromarray(pixels)


def touches_edge(image, alpha=40):
    """Whether the frame cuts off something that can be seen."""
    opacity = np.asarray(image.getchannel("A"))
    return max(edge.max() for edge in (opacity[0], opacity[-1], opacity[:, 0], opacity[:, -1])) >= alpha
