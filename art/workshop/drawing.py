"""Flat pictures with smooth edges, painted layer upon layer."""

import numpy as np
from PIL import Image, ImageChops, ImageColor, ImageDraw, ImageFilter

FINENESS = 6


class Drawing:
    """Shapes are masks; `paint` puts colour through one. All measures are in pixels of the finished picture."""

    def __init__(self, width, height):
        self.size = (width, height)
        self._canvas = Image.new("RGBA", (width * FINENESS, height * FINENESS))

    def polygon(self, points):
        return self._mask(lambda pen: pen.polygon(_fine(points), fill=255))

    def ellipse(self, x, y, radius_x, radius_y=None):
        radius_y = radius_y or radius_x
        box = _fine([(x - radius_x, y - radius_y), (x + radius_x, y + radius_y)])
        return self._mask(lambda pen: pen.ellipse(box, fill=255))

    def plate(self, left, top, right, bottom, radius=0):
        box = _fine([(left, top), (right - 1 / FINENESS, bottom - 1 / FINENESS)])
        return self._mask(lambda pen: pen.rounded_rectangle(box, round(radius * FINENESS), fill=255))

    def line(self, points, width):
        stroke = self._mask(lambda pen: pen.line(_fine(points), 255, round(width * FINENESS)))
        return union(stroke, *(self.ellipse(x, y, width / 2) for x, y in points))

    def paint(self, mask, top, bottom=None, blur=0):
        """Fills the mask with one colour, or with a gradient from its top to its bottom."""
        if blur:
            mask = mask.filter(ImageFilter.GaussianBlur(blur * FINENESS))
        _, first, _, last = mask.getbbox() or (0, 0, 0, 1)
        share = np.clip((np.arange(mask.height) - first) / (last - first), 0, 1)[:, None, None]
        upper, lower = (np.array(ImageColor.getcolor(colour, "RGBA")) for colour in (top, bottom or top))
        layer = np.repeat(upper + (lower - upper) * share, mask.width, axis=1)
        layer[..., 3] *= np.asarray(mask) / 255
        self._canvas.alpha_composite(Image.fromarray(np.uint8(layer.round())))

    def outlined(self, mask, top, bottom=None, outline="#14160ee0", width=1):
        self.paint(mask.filter(ImageFilter.MaxFilter(2 * round(width * FINENESS) + 1)), outline)
        self.paint(mask, top, bottom)

    def image(self):
        return self._canvas.resize(self.size, Image.Resampling.BOX)

    def _mask(self, draw):
        mask = Image.new("L", self._canvas.size)
        draw(ImageDraw.Draw(mask))
        return mask


def union(first, *others):
    for other in others:
        first = ImageChops.lighter(first, other)
    return first


def without(mask, hole):
    return ImageChops.subtract(mask, hole)


def _fine(points):
    return [(round(x * FINENESS), round(y * FINENESS)) for x, y in points]
