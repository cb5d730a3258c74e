"""Shots in flight, muzzle flashes and spent cases. Shots fly to the right; the game turns them."""

import math

from workshop.drawing import Drawing, union, without

MUZZLE_DIRECTIONS = (153, 207, 27, 333)  # Left below, left above, right below, right above.


def bullets():
    return {
        "bullet": _tracer(18, 2.6, "#ff9a20"),
        "largebullet": _tracer(28, 3.4, "#ff7818"),
        "bullet_kessara": _tracer(40, 3, "#ff4890"),
        "bullet_Strelbox": _volley("#ffb428"),
        "bullet_Morvanth": _rocket("#59633a", "#ff8c20"),
        "bullet_Cindrak": _comet("#ff5410"),
        "bullet_Grennar": _rocket("#3c4044", "#ffc838"),
        "bullet_Voltrack": _lightning("#48b4ff"),
        "bullet_Selvina": _tracer(46, 3, "#58f0d0"),
        "bullet_Tempesca": _waves("#9cd8ff"),
        "bullet_Crimhelm": _rocket("#a81c14", "#ff4020"),
        "bullet_Shieldan": _comet("#ffd040"),
        "bullet_Vardek1": _volley("#78e838"),
        "bullet_psiron": _waves("#c868ff"),
        "bullet_zeppor": _bomb(),
    }


def muzzle_flashes():
    star = [(-2, 0), (-1, -4), (2, -2), (7, -4.5), (7, -2), (15, 0), (7, 2), (7, 4.5), (2, 2), (-1, 4)]
    flashes = []
    for direction in MUZZLE_DIRECTIONS:
        drawing = Drawing(36, 36)
        flame = drawing.polygon(_turned(star, direction, (18, 18)))
        drawing.paint(flame, "#ff7010", blur=1.5)
        drawing.paint(flame, "#ffc838")
        drawing.paint(drawing.polygon(_turned([(x * 0.6, y * 0.55) for x, y in star], direction, (18, 18))), "#fffcec")
        flashes.append(drawing.image())
    return flashes


def spinning_case(length, count):
    """One whole turn of a brass case, which glints twice on the way."""
    frames = []
    for angle in (360 * frame / count for frame in range(count)):
        drawing = Drawing(12, 12)
        half, radius = length / 2, length / 6
        outline = [(-half, -radius), (half, -0.75 * radius), (half, 0.75 * radius), (-half, radius)]
        glint = abs(math.cos(math.radians(angle + 45))) ** 6
        brass = (f"hsl(46, 90%, {62 + 26 * glint:.0f}%)", "#b07c1c")
        drawing.outlined(drawing.polygon(_turned(outline, angle, (6, 6))), *brass, outline="#3c280890", width=0.4)
        frames.append(drawing.image())
    return frames


def _tracer(length, width, glow):
    drawing = Drawing(length + 8, 14)
    _streak(drawing, (length + 2, 7), length, width, glow)
    return drawing.image()


def _volley(glow):
    drawing = Drawing(44, 22)
    for head in ((39, 11), (28, 6), (24, 16)):
        _streak(drawing, head, 20, 2.6, glow)
    return drawing.image()


def _comet(glow):
    drawing = Drawing(46, 24)
    for head, length, width in (((29, 8), 20, 3), ((27, 16), 22, 3), ((35, 12), 32, 9)):
        _streak(drawing, head, length, width, glow)
    return drawing.image()


def _rocket(paint, flame):
    drawing = Drawing(48, 16)
    _streak(drawing, (26, 8), 23, 4.5, flame)
    fins = drawing.polygon([(26, 3.5), (32, 8), (26, 12.5)])
    drawing.outlined(union(fins, drawing.plate(27, 5.8, 40, 10.2), drawing.ellipse(40, 8, 6, 2.3)), paint, width=0.5)
    drawing.paint(drawing.line([(29, 7), (42, 7)], 0.9), "#ffffff90")
    return drawing.image()


def _lightning(glow):
    drawing = Drawing(50, 22)
    bolt = [(4, 11), (11, 8), (16, 14), (23, 6), (28, 15), (35, 8), (39, 12), (44, 11)]
    _glowing(drawing, union(drawing.line(bolt, 3), drawing.ellipse(43, 11, 3)), drawing.line(bolt, 1.2), glow)
    return drawing.image()


def _waves(glow):
    drawing = Drawing(42, 30)
    for x, radius in ((8, 4.5), (17, 7.5), (28, 11)):
        disc = drawing.ellipse(x, 15, 0.8 * radius, radius)
        crescent, edge = (without(disc, drawing.ellipse(x - shift, 15, 0.8 * radius, radius)) for shift in (4, 1.4))
        _glowing(drawing, crescent, edge, glow)
    return drawing.image()


def _bomb():
    drawing = Drawing(28, 14)
    fins = drawing.polygon([(2, 2.5), (7, 2.5), (11, 7), (7, 11.5), (2, 11.5)])
    drawing.outlined(union(fins, drawing.ellipse(16, 7, 10, 4.4)), "#7c8468", "#23271c", width=0.6)
    drawing.paint(drawing.plate(20, 3.4, 21.6, 10.6), "#f0c030", "#8c6810")
    return drawing.image()


def _streak(drawing, head, length, width, glow):
    def drop(length, radius):
        x, y = head
        tail = drawing.polygon([(x, y - radius), (x, y + radius), (x - length, y)])
        return union(drawing.ellipse(x, y, radius), tail)

    _glowing(drawing, drop(length, width / 2), drop(0.6 * length, width / 3.4), glow)


def _glowing(drawing, body, core, glow):
    drawing.paint(body, glow, blur=1.4)
    drawing.paint(body, glow)
    drawing.paint(core, "#fffbe8", blur=0.25)


def _turned(points, degrees, centre):
    cos, sin = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))
    return [(centre[0] + x * cos - y * sin, centre[1] + x * sin + y * cos) for x, y in points]
