"""The health and progress bars over buildings. The game copies them onto a white sheet, so they are opaque."""

from workshop.drawing import Drawing
from workshop.fields import ramp

FRAME = "#14160e"
TROUGH = ("#25281c", "#454a36")
HEALTH_STEPS = 20
HEALTH_COLOURS = {0.15: "#e8341c", 0.45: "#f4c020", 0.75: "#6cd030"}


def pictures():
    return {"bmp_healthbarlarge": _health_strip(), "BldProBak": _progress_trough(), "BldProBar": _progress_fill()}


def _health_strip():
    """Twenty bars of 50 x 6 from the second column on, fullest first."""
    drawing = Drawing(52, 6 * HEALTH_STEPS)
    drawing.paint(drawing.plate(0, 0, *drawing.size), FRAME)
    for step in range(HEALTH_STEPS):
        top, health = 6 * step + 1, 1 - step / HEALTH_STEPS
        filled = drawing.plate(2, top, 2 + round(48 * health), top + 4)
        drawing.paint(drawing.plate(2, top, 50, top + 4), *TROUGH)
        drawing.paint(filled, "rgb({:.0f},{:.0f},{:.0f})".format(*ramp(health, HEALTH_COLOURS)))
        drawing.paint(filled, "#ffffff60", "#00000050")
    return drawing.image()


def _progress_trough():
    drawing = Drawing(50, 8)
    drawing.paint(drawing.plate(0, 0, 50, 8), FRAME)
    drawing.paint(drawing.plate(1, 1, 49, 7), *TROUGH)
    return drawing.image()


def _progress_fill():
    drawing = Drawing(48, 6)
    drawing.paint(drawing.plate(0, 0, 48, 6), "#ffeca0", "#d08c1c")
    return drawing.image()
