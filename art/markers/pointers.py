"""Marks that lie on the ground: where an order points, and the arrows around a building that is being moved."""

from workshop.drawing import Drawing, union, without

GREEN = ("#c8ff78", "#48b020", "#245c10")  # Light, dark and the edge below.
RED = ("#ff9878", "#d82814", "#6c1008")
GOLD = ("#fff0a8", "#e0a428", "#74500c")

ARROW = [(17, 0), (1, 14), (1, 6), (-14, 6), (-14, -6), (1, -6), (1, -14)]  # In grid units, pointing along +x.
DART = [(7, 0), (17, 7), (14.5, 0), (17, -7)]  # Points at the origin.
GRID_DIRECTIONS = [(1, 0), (0, 1), (-1, 0), (0, -1)]


def move_arrows():
    """Arrow 1 points to the lower left and arrow 2 to the upper left; the game mirrors them for the other sides."""
    arrows = {}
    for name, colours in (("Green", GREEN), ("Red", RED)):
        for number, direction in ((1, (0, 1)), (2, (-1, 0))):
            drawing = Drawing(52, 36)
            _raised(drawing, _on_ground(ARROW, direction, (26, 16), 1.15), colours, thickness=4)
            arrows[f"movingArrow{name}_{number}"] = drawing.image()
    return arrows


def order_marks():
    return {"cursor_move": _move_mark(), "cursor_attack": _attack_mark(), "cursor_enter": _enter_mark()}


def rally_flag():
    """The game lays its middle 2 pixels right of the rally point and 16 above it: there stands the foot of the pole."""
    drawing = Drawing(48, 48)
    cloth = [(23, 5), (30, 4), (37, 7), (45, 7), (40, 13), (45, 20), (37, 20), (30, 17), (23, 18)]
    drawing.outlined(drawing.ellipse(22, 40, 8, 4), *GREEN[:2], width=0.7)
    drawing.outlined(drawing.polygon(cloth), *RED[:2], width=0.8)
    drawing.paint(drawing.line([(29, 7.5), (34, 12), (29, 14.5)], 2), "#fff4dc")
    drawing.outlined(union(drawing.line([(22, 4), (22, 40)], 2), drawing.ellipse(22, 3.5, 2.2)), *GOLD[:2], width=0.7)
    return drawing.image()


def range_circle():
    """The game stretches it to a tower's range."""
    drawing = Drawing(840, 420)
    outside, inside = drawing.ellipse(420, 210, 419, 209.5), drawing.ellipse(420, 210, 416, 207.5)
    drawing.paint(inside, GOLD[0] + "1c")
    drawing.paint(without(inside, drawing.ellipse(420, 210, 402, 200)), GOLD[0] + "28")
    drawing.paint(without(outside, inside), GOLD[0] + "d0")
    return drawing.image()


def _move_mark():
    drawing = Drawing(72, 48)
    _ring(drawing, 30, GREEN)
    for direction in GRID_DIRECTIONS:
        _raised(drawing, _on_ground(DART, direction, (36, 23), 1), GREEN, thickness=2)
    return drawing.image()


def _attack_mark():
    drawing = Drawing(56, 56)
    ring = without(drawing.ellipse(28, 28, 19), drawing.ellipse(28, 28, 15.5))
    hairs = [drawing.line([(28 + 10 * x, 28 + 10 * y), (28 + 24 * x, 28 + 24 * y)], 3.4) for x, y in GRID_DIRECTIONS]
    drawing.paint(drawing.ellipse(28, 28, 17), "#ff301838")
    drawing.outlined(union(ring, drawing.ellipse(28, 28, 2.6), *hairs), *RED[:2])
    return drawing.image()


def _enter_mark():
    drawing = Drawing(56, 72)
    _ring(drawing, 22, GOLD)
    arrow = [(28 + across, 19 + along) for along, across in ARROW]
    drawing.outlined(drawing.polygon(arrow), *GOLD[:2])
    return drawing.image()


def _ring(drawing, radius, colours):
    x, y = (side / 2 for side in drawing.size)
    inside = drawing.ellipse(x, y, radius - 3, radius / 2 - 1.8)
    drawing.paint(inside, colours[0] + "30")
    drawing.outlined(without(drawing.ellipse(x, y, radius, radius / 2), inside), *colours[:2], width=0.7)


def _raised(drawing, points, colours, thickness):
    layers = [drawing.polygon([(x, y + step / 2) for x, y in points]) for step in range(2 * thickness + 1)]
    drawing.outlined(union(*layers), colours[2], width=0.8)
    drawing.paint(layers[0], *colours[:2])


def _on_ground(shape, direction, centre, scale):
    cos, sin = direction
    turned = [(scale * (x * cos - y * sin), scale * (x * sin + y * cos)) for x, y in shape]
    return [(centre[0] + x - y, centre[1] + (x + y) / 2) for x, y in turned]
