"""The pieces of loot that drop from a building under attack, numbered like the resources."""

from workshop import Sprite, contact_sheet, write_atlas
from workshop.drawing import Drawing, union

SHADOW = "#00000060"


def make():
    pictures = {"loot1": _ingots(), "loot2": _drum()}
    write_atlas("atlases/lootAsset", [Sprite(name, image, trim=False) for name, image in pictures.items()], palette=False)
    contact_sheet("loot", pictures, zoom=8)


def _ingots():
    drawing = Drawing(30, 26)
    drawing.paint(drawing.plate(4, 15, 28, 24, 4.5), SHADOW, blur=1)
    for x, y in ((2, 10), (10, 14), (6, 6)):
        top = [(x + 1, y + 2), (x + 11, y - 3), (x + 15, y - 1), (x + 5, y + 4)]
        end = [top[0], top[3], (x + 5, y + 9), (x, y + 6.5)]
        side = [top[3], top[2], (x + 16, y + 3.5), (x + 5, y + 9)]
        drawing.outlined(union(*map(drawing.polygon, (top, end, side))), "#8794a2", "#5c6876", width=0.8)
        drawing.paint(drawing.polygon(end), "#c3cedb", "#9eabb9")
        drawing.paint(drawing.polygon(top), "#ffffff", "#dbe4ee")
    return drawing.image()


def _drum():
    drawing = Drawing(24, 28)
    drawing.paint(drawing.plate(6, 19, 22, 26, 3.5), SHADOW, blur=1)
    drawing.outlined(drawing.plate(3, 2, 18, 24, 4), "#f09a32", "#a84e10", width=0.9)
    drawing.paint(drawing.plate(5, 7, 7.5, 22, 1), "#ffffff50")
    for y in (9.5, 19):
        drawing.paint(drawing.line([(3.5, y - 1), (7, y + 0.4), (14, y + 0.4), (17.5, y - 1)], 0.9), "#5e2a08")
    drawing.outlined(drawing.plate(4, 2.8, 17, 7, 2.1), "#ffd68a", "#e8a648", outline="#7a3a0c", width=0.5)
    drop = union(drawing.ellipse(11, 15.6, 2.2), drawing.polygon([(9, 14.8), (11, 11), (13, 14.8)]))
    drawing.paint(drop, "#1a140c")
    return drawing.image()
