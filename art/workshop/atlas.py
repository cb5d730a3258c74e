"""Packs sprites into one picture and describes their regions in XML."""

from dataclasses import dataclass
from xml.etree import ElementTree

import numpy as np
from PIL import Image

from .pictures import cleaned, save_picture
from .places import ASSETS, prepared

GAP = 1  # Empty pixels between regions, so that scaling never shows a neighbour.


@dataclass
class Sprite:
    name: str
    image: Image.Image
    trim: bool = True  # Untrimmed sprites carry no frame attributes.
    tile: bool = False  # Its border is repeated around it, so that tiles meet without a seam at any zoom.


def write_atlas(path, sprites, limit=(2048, 2048), palette=True, full_size=False):
    """Writes assets/<path>.png and .xml. Returns the picture and each name's region as (x, y, width, height).

    Sprites with the same pixels share one region. Unless `full_size`, the picture is cut to what it holds.
    """
    cuts = [_Cut(sprite) for sprite in sprites]
    if len({cut.sprite.name for cut in cuts}) != len(cuts):
        raise ValueError(f"{path}: two sprites have the same name")
    patches = {cut.key: cut.patch for cut in cuts}
    corners = _pack(path, {key: patch.size for key, patch in patches.items()}, limit)
    sheet = Image.new("RGBA", limit)
    for key, patch in patches.items():
        sheet.paste(patch, corners[key])
    if not full_size:
        ends = [np.add(corners[key], patch.size) + GAP for key, patch in patches.items()]
        sheet = sheet.crop((0, 0, *np.max(ends, axis=0)))
    records = [cut.record(corners[cut.key]) for cut in cuts]
    save_picture(f"{path}.png", sheet, palette)
    write_description(f"{path}.xml", records, imagePath=f"{path.rpartition('/')[2]}.png")
    return sheet, {row["name"]: (row["x"], row["y"], row["width"], row["height"]) for row in records}


def write_description(path, records, **attributes):
    """Writes assets/<path> with one SubTexture for each dictionary of attributes."""
    root = ElementTree.Element("TextureAtlas", attributes)
    for record in records:
        ElementTree.SubElement(root, "SubTexture", {key: str(value) for key, value in record.items()})
    ElementTree.indent(root)
    prepared(ASSETS / path).write_text(ElementTree.tostring(root, encoding="unicode") + "\n")


def read_atlas(path):
    """The untrimmed images of a written atlas by name, as the game will see them."""
    sheet = Image.open(ASSETS / f"{path}.png").convert("RGBA")
    images = {}
    for record in ElementTree.parse(ASSETS / f"{path}.xml").getroot():
        x, y, width, height = (int(record.get(key)) for key in ("x", "y", "width", "height"))
        frame = Image.new("RGBA", (int(record.get("frameWidth", width)), int(record.get("frameHeight", height))))
        corner = (-int(record.get("frameX", 0)), -int(record.get("frameY", 0)))
        frame.paste(sheet.crop((x, y, x + width, y + height)), corner)
        images[record.get("name")] = frame
    return images


class _Cut:
    """The part of a sprite that goes into the atlas."""

    def __init__(self, sprite):
        self.sprite = sprite
        image = cleaned(sprite.image)
        self.trimmed = sprite.trim and not sprite.tile
        self.box = (image.getbbox() or (0, 0, 1, 1)) if self.trimmed else (0, 0, *image.size)
        self.border = 2 if sprite.tile else 0
        rim = (self.border, self.border)
        self.patch = Image.fromarray(np.pad(np.asarray(image.crop(self.box)), (rim, rim, (0, 0)), "edge"))
        self.key = (self.patch.size, self.patch.tobytes())

    def record(self, corner):
        left, top, right, bottom = self.box
        x, y = (value + self.border for value in corner)
        record = dict(name=self.sprite.name, x=x, y=y, width=right - left, height=bottom - top)
        if self.trimmed:
            width, height = self.sprite.image.size
            record.update(frameX=-left, frameY=-top, frameWidth=width, frameHeight=height)
        return record


def _pack(path, sizes, limit):
    """Tallest first, each rectangle on the lowest place of the skyline. Returns their upper left corners."""
    skyline = np.full(limit[0] - GAP, GAP)
    corners = {}
    for key in sorted(sizes, key=lambda key: sizes[key][::-1], reverse=True):
        width, height = (side + GAP for side in sizes[key])
        steps = [0, *(np.flatnonzero(np.diff(skyline)) + 1)]
        places = [(int(skyline[x : x + width].max()), int(x)) for x in steps if x + width <= len(skyline)]
        y, x = min(places, default=(limit[1], 0))
        if y + height > limit[1]:
            filled = sum((w + GAP) * (h + GAP) for w, h in sizes.values()) / (limit[0] * limit[1])
            raise ValueError(
                f"{path}: the sprites do not fit into {limit}; their area is {filled:.0%} of it. "
                "For unitAsset, art/README.md says how to make room"
            )
        skyline[x : x + width] = y + height
        corners[key] = (x + GAP, y)
    return corners
