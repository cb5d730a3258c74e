"""The pictures of items and goods, one for each row of `pictures.tsv`.

A new item is a macro in one of the .inc files here (or in a new one) and a row: the file to write below assets/, the
.inc file, the call of the macro, and the backdrop. The backdrop tells how rare the item is; "none" leaves the model
free, as the stores show their goods. With the source "portrait", the model is the name of a unit's portrait.
"""

import csv
from dataclasses import replace

import numpy as np
from PIL import Image, ImageOps

from buildings.photographs import crisp
from workshop import ART, ASSETS, Camera, Shot, contact_sheet, render_all, save_picture
from workshop.drawing import Drawing, without

USES = ["buildings/materials.inc", "buildings/parts.inc", "buildings/props.inc", "buildings/defences.inc", "units"]
ICON, FREE = 128, 192  # The sides of a picture with a backdrop, and of one without.
FILL = 0.86  # The share of the side that a model takes.
CAMERA = Camera(26, turn=-28)

# In the middle and at the rim.
BACKDROPS = {
    "plain": ("#a9a583", "#4a4a38"),
    "green": ("#a3c070", "#2f4a22"),
    "blue": ("#86b4d4", "#1f3a58"),
    "violet": ("#b592cf", "#3a2354"),
    "orange": ("#f5c46a", "#7a3a12"),
}


def make():
    with open(ART / "items/pictures.tsv", newline="") as file:
        rows = list(csv.DictReader(file, delimiter="\t"))
    photographs = _photographs([row for row in rows if row["source"] != "portrait"])
    pictures = {row["file"]: _picture(row, photographs.get(row["file"])) for row in rows}
    for path, picture in pictures.items():
        save_picture(path, picture, palette=False)
    contact_sheet("items", {path.split("/")[-1]: picture for path, picture in pictures.items()})


def _picture(row, photograph):
    if row["source"] == "portrait":
        return _call_up_card(row["model"], row["backdrop"])
    if row["backdrop"] == "none":
        return photograph
    return Image.alpha_composite(_backdrop(row["backdrop"]), photograph)


def _photographs(rows):
    """Each model is seen from afar first, to learn its outline, and then as large as it fits."""
    probes = {
        row["file"]: Shot(row["model"], (160, 160), 12, CAMERA, (80, 100), (f"items/{row['source']}.inc",), 0, 1)
        for row in rows
    }
    outlines = render_all(probes)
    sides = {row["file"]: FREE if row["backdrop"] == "none" else ICON for row in rows}
    shots = {path: _fitted(probe, outlines[path], sides[path]) for path, probe in probes.items()}
    return {path: crisp(image) for path, image in render_all(shots).items()}


def _fitted(probe, outline, side):
    corners = np.reshape(outline.getchannel("A").getbbox(), (2, 2))
    zoom = side * FILL / max(corners[1] - corners[0])
    origin = side / 2 + (probe.origin - corners.mean(axis=0)) * zoom
    shadow = 0 if side == FREE else 0.4  # The edge of a free picture would cut it off.
    scale = probe.scale * zoom
    return replace(probe, size=(side, side), scale=scale, origin=tuple(origin), shadow=shadow, oversampling=3)


def _backdrop(name):
    distance = Image.radial_gradient("L").crop((16, 28, 240, 252)).resize((ICON, ICON))
    return ImageOps.colorize(distance, *BACKDROPS[name]).convert("RGBA")


def _call_up_card(portrait, backdrop):
    """The unit in a frame of the backdrop's colour, under a corporal's stripes."""
    light, dark = BACKDROPS[backdrop]
    card = Image.open(ASSETS / f"units/portrait/960x640/{portrait}.jpg").convert("RGBA")
    drawing = Drawing(ICON, ICON)
    frame = without(drawing.plate(0, 0, ICON, ICON), drawing.plate(7, 7, ICON - 7, ICON - 7, radius=9))
    drawing.paint(frame, light, dark)
    drawing.outlined(drawing.polygon([(10, 0), (36, 0), (36, 34), (23, 42), (10, 34)]), dark)
    for top in (9, 20):
        drawing.paint(drawing.line([(15, top), (23, top + 7), (31, top)], 4), "#ffe08a", "#d99a2b")
    return Image.alpha_composite(card.resize((ICON, ICON), Image.Resampling.LANCZOS), drawing.image())
