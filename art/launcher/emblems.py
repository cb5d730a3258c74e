"""The game's title and the maker's mark."""

import math

from workshop.drawing import union, without

from .relief import GOLD, NAVY, OLIVE, RED, STEEL, Relief

# Each letter is 100 high: its outline, then its holes.
LETTERS = {
    "T": ["0,0 76,0 76,30 68,30 64,23 51,23 51,86 58,90 58,100 18,100 18,90 25,86 25,23 12,23 8,30 0,30"],
    "A": ["27,0 59,0 82,87 88,90 88,100 58,100 54,80 32,80 28,100 -2,100 -2,90 4,87", "43,27 50,61 36,61"],
    "V": ["-2,0 28,0 43,68 58,0 88,0 88,10 82,13 59,100 27,100 4,13 -2,10"],
    "E": ["0,0 68,0 68,29 60,29 56,22 32,22 32,39 56,39 56,60 32,60 32,78 56,78 60,71 68,71 68,100 0,100 0,90 6,86"
          " 6,14 0,10"],
    "L": ["0,0 38,0 38,10 32,14 32,77 53,77 58,67 66,67 66,100 0,100 0,90 6,86 6,14 0,10"],
    "K": ["0,0 32,0 32,37 53,0 85,0 85,10 77,14 57,47 80,86 88,90 88,100 56,100 32,59 32,100 0,100 0,90 6,86 6,14"
          " 0,10"],
}  # fmt: skip
LETTER_PLACES = {"T": 78, "A": 148, "V": 224, "E": 320, "L": 397, "K": 472}
TITLE_SIZE = (640, 260)
MIDDLE = TITLE_SIZE[0] / 2


def title():
    """Gold letters on a riveted plate, under a winged star; the ribbon below is lettered by the layout."""
    art = Relief(*TITLE_SIZE)
    _wings(art)
    _ribbon(art)
    _plate(art)
    art.cast(art.ellipse(MIDDLE, 47, 39), GOLD, bevel=3, depth=2)
    art.cast(art.ellipse(MIDDLE, 47, 32), NAVY, bevel=1.5)
    art.cast(art.polygon(_star(MIDDLE, 48, 30)), GOLD, bevel=30, wear=0)
    letters = union(*(_letter(art, name, left, 94) for name, left in LETTER_PLACES.items()))
    art.cast(letters, GOLD, bevel=4, depth=6)
    return art.image()


def makers_mark():
    """A tank in a cogwheel."""
    art = Relief(220, 220)
    art.cast(art.polygon(_cog(110, 108, 86, 100, teeth=12)), STEEL, bevel=3, depth=4)
    art.cast(art.ellipse(110, 108, 74), GOLD, bevel=2.5)
    art.cast(art.ellipse(110, 108, 67), OLIVE, bevel=1.5)
    turret = art.polygon(_points("78,97 83,80 93,75 116,75 128,84 128,97"))
    art.cast(union(turret, art.plate(120, 82, 160, 89), art.plate(154, 80, 165, 91, 1), art.plate(94, 69, 110, 78, 2)),
             GOLD, bevel=2)  # fmt: skip
    art.cast(art.polygon(_points("60,116 68,99 140,99 160,116")), GOLD, bevel=2)
    art.cast(without(art.plate(58, 117, 162, 143, 13), art.plate(62, 121, 158, 139, 9)), GOLD, bevel=2)
    art.cast(union(*(art.ellipse(72 + 19 * wheel, 130, 7) for wheel in range(5))), GOLD, bevel=3)
    return art.image()


def _wings(art):
    for row in reversed(range(3)):
        top, reach = 24 + 17 * row, 232 - 34 * row
        feather = [(20, top + 8), (reach, top - 8), (reach - 20, top + 11), (20, top + 26)]
        art.cast(_mirrored(art, feather), STEEL, bevel=3, depth=1.5)


def _ribbon(art):
    art.cast(_mirrored(art, _points("120,200 196,200 183,218 196,236 120,236")), RED[:4], bevel=1.5)
    art.cast(_mirrored(art, _points("0,200 154,200 146,246 0,246")), RED, bevel=2, depth=1.5)


def _plate(art):
    art.cast(_mirrored(art, _points("0,74 270,74 308,144 270,214 0,214")), STEEL, bevel=3, depth=3)
    art.cast(_mirrored(art, _points("0,81 266,81 300,144 266,207 0,207")), OLIVE, bevel=2, wear=0.05)
    places = [(MIDDLE + side * x, y) for side in (-1, 1) for x, y in ((260, 93), (284, 144), (260, 195))]
    art.cast(union(*(art.ellipse(x, y, 4) for x, y in places)), STEEL, bevel=4, wear=0)


def _letter(art, name, left, top):
    outline, *holes = (art.polygon([(left + x, top + y) for x, y in _points(path)]) for path in LETTERS[name])
    return without(outline, union(*holes)) if holes else outline


def _mirrored(art, half):
    """A shape right of the title's middle, and its twin on the left."""
    return union(*(art.polygon([(MIDDLE + side * x, y) for x, y in half]) for side in (-1, 1)))


def _points(path):
    return [tuple(map(float, point.split(","))) for point in path.split()]


def _around(x, y, radius, turn):
    """`turn` counts whole turns, clockwise from the top."""
    return x + radius * math.sin(turn * math.tau), y - radius * math.cos(turn * math.tau)


def _star(x, y, radius):
    return [_around(x, y, radius * (0.41 if corner % 2 else 1), corner / 10) for corner in range(10)]


def _cog(x, y, root, tip, teeth):
    profile = ((-0.5, root), (-0.29, root), (-0.18, tip), (0.18, tip), (0.29, root))
    return [_around(x, y, radius, (tooth + along) / teeth) for tooth in range(teeth) for along, radius in profile]
