"""What a player sees before the base: the maker's mark, the title, and the light and shade behind them."""

import numpy as np
from PIL import Image

from workshop import contact_sheet, save_picture

from .emblems import makers_mark, title


def make():
    pictures = {"title": title(), "makers_mark": makers_mark()}
    veils = {"shade": shade(), "glow": glow()}
    for name, image in (pictures | veils).items():
        save_picture(f"pictures/launcher/{name}.png", image, palette=name in pictures)
    contact_sheet("launcher", pictures | veils)


def shade():
    """Darkens the sky behind the title."""
    return _veil((14, 12, 6), np.tile(0.8 * _smooth(np.linspace(1, 0, 256))[:, None], 64))


def glow():
    return _veil((74, 88, 58), 0.8 * _smooth(np.clip(1 - np.hypot(*_field(192)), 0, 1)))


def _field(side):
    """The x and y of every pixel of a square, from -1 to 1."""
    return np.meshgrid(*[np.linspace(-1, 1, side)] * 2)


def _smooth(share):
    return share * share * (3 - 2 * share)


def _veil(colour, opacity):
    image = Image.new("RGBA", opacity.shape[::-1], colour)
    image.putalpha(Image.fromarray(np.uint8(opacity * 255)))
    return image
