#!/usr/bin/python3
"""Checks that assets/ holds the pictures and sounds that the game asks for.

Each file `expected_*.py` beside this one has a function `check(assets)` that says what one family must provide.
"""

import importlib
import sys
from pathlib import Path
from xml.etree import ElementTree

from PIL import Image

HERE = Path(__file__).resolve().parent
SIZE_LIMIT = 60_000_000


class Assets:
    """The questions that can be asked of assets/. Wrong answers gather in `faults`."""

    def __init__(self, root):
        self.root = root
        self.faults = []

    def expect(self, holds, fault):
        if not holds:
            self.faults.append(fault)
        return holds

    def file(self, path):
        return self.expect((self.root / path).is_file(), f"{path} is missing")

    def picture(self, path, size=None):
        """The picture exists, shows something and has the size, if one is given. Returns it, or None."""
        if not self.file(path):
            return None
        image = Image.open(self.root / path).convert("RGBA")
        self.expect(image.getchannel("A").getbbox(), f"{path} is empty")
        self.expect(size in (None, image.size), f"{path} is {image.size}, not {size}")
        return image

    def description(self, path):
        """The numbers of each record of an atlas description, by name."""
        if not self.file(path):
            return {}
        records = [dict(element.attrib) for element in ElementTree.parse(self.root / path).getroot()]
        regions = {record.pop("name"): {key: int(value) for key, value in record.items()} for record in records}
        self.expect(len(regions) == len(records), f"{path} names a region twice")
        return regions

    def atlas(self, path, frames, limit=(2048, 2048)):
        """The atlas has a visible region for each name in `frames`, which gives its untrimmed size or None."""
        sheet, regions = self.picture(f"{path}.png"), self.description(f"{path}.xml")
        if sheet is None:
            return regions
        self.expect(sheet.width <= limit[0] and sheet.height <= limit[1], f"{path} is larger than {limit}")
        for name, size in frames.items():
            if self.expect(name in regions, f"{path} lacks '{name}'"):
                self._check_region(f"{path}: '{name}'", sheet, regions[name], size)
        return regions

    def _check_region(self, title, sheet, region, size):
        x, y, width, height = (region[key] for key in ("x", "y", "width", "height"))
        frame = (region.get("frameWidth", width), region.get("frameHeight", height))
        self.expect(x + width <= sheet.width and y + height <= sheet.height, f"{title} leaves the picture")
        self.expect(sheet.crop((x, y, x + width, y + height)).getchannel("A").getbbox(), f"{title} is empty")
        self.expect(size in (None, frame), f"{title} is {frame}, not {size}")


def main():
    assets = Assets(HERE.parent.parent / "assets")
    for path in sorted(HERE.glob("expected_*.py")):
        importlib.import_module(path.stem).check(assets)
    total = sum(path.stat().st_size for path in assets.root.rglob("*") if path.is_file())
    assets.expect(total < SIZE_LIMIT, f"assets/ holds {total} bytes, more than {SIZE_LIMIT}")
    print(*assets.faults, f"{len(assets.faults)} faults in {total / 1e6:.1f} MB", sep="\n")
    return 1 if assets.faults else 0


if __name__ == "__main__":
    sys.exit(main())
