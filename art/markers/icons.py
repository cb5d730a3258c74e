"""The buttons beside a building that is being placed, and the badges that float over a building."""

from workshop.drawing import Drawing, union

GOLD = ("#ffe9a0", "#a87820")
GREEN = ("#8fce48", "#2f6a18")
RED = ("#ee6a4c", "#8a1a10")
GREY = ("#74786a", "#3a3d34")
DARK = ("#4c5238", "#1f2316")
WHITE = ("#ffffff", "#e2e2d0")

TICK = [[(15, 29), (24, 38), (41, 18)]]
CROSS = [[(18, 18), (38, 38)], [(38, 18), (18, 38)]]
BOLT = [(19, 5), (9, 18), (15, 18), (13, 27), (23, 13), (17, 13)]


def pictures():
    return {
        "ok": _button(GREEN, TICK),
        "cancel": _button(RED, CROSS),
        "okBtn_disabled": _button(GREY, TICK, rim=("#a8aa9c", "#55584c"), sign=("#a4a798", "#8a8d80")),
        "full_icon": _store_full(),
        "icon_powerlow_small": _power_low(),
        "icon_halt": _overdrive(),
        "lightTowerBullet": _prism_empty(),
    }


def _button(face, strokes, rim=GOLD, sign=WHITE):
    drawing = Drawing(56, 58)
    drawing.paint(drawing.plate(4, 7, 53, 55, 10), "#00000090", blur=1.2)
    drawing.outlined(drawing.plate(3, 3, 53, 53, 10), *rim)
    drawing.outlined(drawing.plate(6.5, 6.5, 49.5, 49.5, 7), *face, width=0.7)
    drawing.paint(drawing.plate(8, 8, 48, 27, 6), "#ffffff50", "#ffffff08")
    drawing.outlined(union(*(drawing.line(stroke, 6.5) for stroke in strokes)), *sign, outline="#14160e90")
    return drawing.image()


def _badge(face):
    drawing = Drawing(32, 37)
    drawing.outlined(union(drawing.ellipse(16, 16, 14.5), drawing.polygon([(10, 27), (22, 27), (16, 35.5)])), *GOLD)
    drawing.outlined(drawing.ellipse(16, 16, 12), *face, width=0.5)
    return drawing


def _store_full():
    drawing = _badge(GREEN)
    for x, y in ((7.5, 16.5), (16.5, 16.5), (12, 8.5)):
        drawing.outlined(drawing.plate(x, y, x + 8, y + 7, 0.7), "#ffe9a0", "#d9a23c", width=0.8)
        drawing.paint(drawing.line([(x + 1.5, y + 5.5), (x + 6.5, y + 1.5)], 1), "#7a5218")
    return drawing.image()


def _power_low():
    drawing = _badge(RED)
    drawing.outlined(drawing.polygon(BOLT), "#fff6b0", "#ffc020", width=0.8)
    return drawing.image()


def _overdrive():
    drawing = _badge(DARK)
    for y in (8, 14, 20):
        drawing.outlined(drawing.line([(10.5, y + 4), (16, y), (21.5, y + 4)], 2.8), "#ffe060", "#ff7a18", width=0.6)
    return drawing.image()


def _prism_empty():
    drawing = _badge(DARK)
    drawing.outlined(drawing.polygon([(16, 5.5), (22.5, 14), (16, 26.5), (9.5, 14)]), "#d8f6ff", "#2a88d8", width=0.6)
    drawing.paint(drawing.polygon([(16, 5.5), (22.5, 14), (16, 26.5)]), "#10407050")
    drawing.outlined(drawing.line([(9, 23), (23, 9)], 2.4), "#ff5040", width=0.6)
    return drawing.image()
