"""The marker under a building that is being placed: green where it may stand, red where it may not."""

from workshop.drawing import Drawing, union, without

# The name, and the footprint in grid units. The pictures are half as large as the footprints.
FOOTPRINTS = {"160x160": (160, 160), "190x160": (190, 160), "220x220": (280, 160)}
COLOURS = {1: ("#48d028", "#d4ffa0"), 2: ("#f02814", "#ffb49c")}


def pictures():
    return {
        f"buildingFootprint{name}_{frame}": _marker(*footprint, *colours)
        for name, footprint in FOOTPRINTS.items()
        for frame, colours in COLOURS.items()
    }


def _marker(width, depth, fill, rim):
    drawing = Drawing((width + depth) // 2, (width + depth + 3) // 4)

    def patch(left, top, right, bottom):
        corners = [(left, top), (right, top), (right, bottom), (left, bottom)]
        return drawing.polygon([((x - y + depth) / 2, (x + y) / 4) for x, y in corners])

    whole = patch(0, 0, width, depth)
    corners = without(whole, union(patch(30, 0, width - 30, depth), patch(0, 30, width, depth - 30)))
    drawing.paint(whole, fill + "78")
    drawing.paint(without(whole, patch(3, 3, width - 3, depth - 3)), rim + "d0")
    drawing.paint(without(corners, patch(8, 8, width - 8, depth - 8)), rim)
    return drawing.image()
