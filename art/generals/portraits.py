"""The generals from the chest up, one for each row of `sitters.tsv`, and the groups that they form."""

import csv

from workshop import ART, Camera, Shot

SIDE = 256
SPAN = 3.45  # The side of a portrait in units of the model.
CAMERA = Camera(3)
# The sun alone would leave every face under a hat in the dark.
LAMPS = """
light_source { <-250, 60, -900> rgb <0.50, 0.46, 0.40> shadowless }
light_source { <900, 400, 700> rgb <0.7, 0.78, 0.95> shadowless }
"""

SKINS = {
    "fair": (0.72, 0.45, 0.32), "ruddy": (0.68, 0.36, 0.24), "olive": (0.56, 0.33, 0.18),
    "golden": (0.66, 0.42, 0.22), "tan": (0.38, 0.19, 0.09), "dark": (0.17, 0.075, 0.04),
}
HAIRS = {
    "black": (0.014, 0.012, 0.012), "brown": (0.09, 0.04, 0.015), "auburn": (0.2, 0.025, 0.01),
    "ginger": (0.42, 0.11, 0.02), "blond": (0.56, 0.37, 0.11), "grey": (0.26, 0.26, 0.26), "white": (0.66, 0.65, 0.62),
}
IRISES = {"blond": (0.06, 0.2, 0.42), "ginger": (0.07, 0.24, 0.08), "white": (0.1, 0.18, 0.26)}
BROWN_EYES = (0.09, 0.035, 0.01)
CLOTHS = {
    "olive": (0.11, 0.14, 0.045), "khaki": (0.40, 0.30, 0.13), "grey": (0.15, 0.17, 0.18), "brown": (0.14, 0.06, 0.025),
    "black": (0.022, 0.022, 0.026), "white": (0.70, 0.68, 0.62), "navy": (0.015, 0.03, 0.11), "blue": (0.06, 0.15, 0.34),
    "red": (0.40, 0.02, 0.02), "green": (0.02, 0.16, 0.05), "gold": (0.70, 0.42, 0.05),
}


def sitters():
    with open(ART / "generals/sitters.tsv", newline="") as file:
        return {int(row["id"]): row for row in csv.DictReader(file, delimiter="\t")}


def portrait(sitter, rank):
    turn = (16, -14, 22, -20)[int(sitter["id"]) % 4]
    return _shot(_bust(sitter, rank, turn), (SIDE, SIDE), SIDE / SPAN, SIDE * 0.455)


def group(room, members, size):
    """Three generals, each with a rank, in a room of things.inc; the second stands in front."""
    places = (("<-2.35, -0.2, 1>", -22), ("<0, -0.1, -0.6>", 8), ("<2.35, -0.2, 1>", 24))
    busts = "".join(
        f"object {{ {_bust(sitter, rank, turn)} translate {at} }}\n" for (sitter, rank), (at, turn) in zip(members, places)
    )
    scale = size[0] / 7.8
    return _shot(f"{room}()\n{busts}", size, scale, size[1] - 2.3 * scale, "generals/things.inc")


def _shot(model, size, scale, height, *includes):
    return Shot(model + LAMPS, size, scale, CAMERA, (size[0] / 2, height), (*includes, "generals/dress.inc"), 0, 2)


def _bust(sitter, rank, turn):
    skin, mood, is_woman = SKINS[sitter["skin"]], int(sitter["mood"]), sitter["sex"] == "woman"
    lips = [part * tint for part, tint in zip(skin, (0.8, 0.22, 0.3) if is_woman else (0.85, 0.62, 0.66))]
    worn = " ".join(f"{thing}()" for thing in sitter["wears"].split())
    return f"""union {{
#declare Chance = seed({sitter["id"]});
#declare Gaze = {turn * 0.0014:.3f};
#declare Skin = Flesh({_vector(skin)})
#declare Hair = Locks({_vector(HAIRS[sitter["hair"]])})
#declare Cloth = Paint({_vector(CLOTHS[sitter["coat"]])})
#declare Trim = Paint({_vector(CLOTHS[sitter["trim"]])})
#declare FeltColour = {_vector(CLOTHS[sitter["hat"]])};
#declare Felt = Paint(FeltColour)
Head({sitter["jaw"]}, {sitter["nose"]})
Eyes({_vector(IRISES.get(sitter["hair"], BROWN_EYES))}, {0.02 if is_woman else 0.011})
Brows({0.7 if is_woman else float(sitter["jaw"]) * 1.15:.2f}, {0.6 - 0.5 * mood})
Mouth({mood}, Paint({_vector(lips)}))
Tunic({rank}) {worn}
rotate y*{turn} }}"""


def _vector(parts):
    return "<" + ", ".join(f"{part:.3f}" for part in parts) + ">"
