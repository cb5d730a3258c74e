"""The ring under a selected unit and the bar over a wounded one."""

from PIL import Image, ImageDraw

from workshop.drawing import Drawing, without

RING_RADII = (18, 28, 33, 43)  # The game enlarges them by 1.3.
RING_SLANT = 0.707  # A circle seen from 45° above.
BAR_STEPS = 11
STEP_WIDTH = 3
# The least number of steps left for each pair of a light and a dark colour.
BAR_COLOURS = {7: ("#a6ee62", "#48a828"), 4: ("#ffe070", "#d89a1c"), 1: ("#ff8a70", "#d02a1a")}


def selection_rings():
    return {f"selected_{number}": _ring(radius) for number, radius in enumerate(RING_RADII, 1)}


def health_bars():
    """From hpbar2, barely hurt, to hpbar12, nearly dead."""
    return {f"hpbar{BAR_STEPS + 2 - left}": _bar(left) for left in range(BAR_STEPS, 0, -1)}


def _ring(radius):
    drawing = Drawing(2 * radius + 6, 2 * round(radius * RING_SLANT) + 6)
    x, y = (side / 2 for side in drawing.size)

    def disc(growth):
        return drawing.ellipse(x, y, radius + growth, radius * RING_SLANT + growth)

    drawing.paint(disc(0), "#8cff5a2c")
    drawing.paint(without(disc(1.4), disc(-1.8)), "#10280890", blur=0.4)
    drawing.paint(without(disc(0.5), disc(-1)), "#7de04a", "#c6ff8c")
    return drawing.image()


def _bar(steps_left):
    """Wholly opaque, because the game draws it without blending."""
    light, dark = next(pair for least, pair in BAR_COLOURS.items() if steps_left >= least)
    bar = Image.new("RGBA", (BAR_STEPS * STEP_WIDTH + 2, 5), "#10120c")
    pen = ImageDraw.Draw(bar)
    pen.rectangle((1, 1, BAR_STEPS * STEP_WIDTH, 3), "#3c3a30")
    pen.rectangle((1, 1, steps_left * STEP_WIDTH, 3), dark)
    pen.line((1, 1, steps_left * STEP_WIDTH, 1), light)
    return bar
