"""The gifts, and a head picture for each prepared commander, for the veteran and for whoever has none."""

from PIL import Image, ImageOps

from buildings.photographs import crisp
from hud.recipe import Icon, make_icons
from items.recipe import BACKDROPS, CAMERA, ICON
from workshop import Camera, Shot, contact_sheet, render_all, save_picture

USES = ["hud/recipe.py", "items/recipe.py", "items/parts.inc", "items/money.inc", "units"]
GRADES = range(1, 6)
GIFTS = {
    **{f"level{grade}": f"LevelGift({grade})" for grade in GRADES},
    **{f"friend{grade}": f"FriendsGift({grade})" for grade in GRADES},
    "code": "GiftCode()",
}
FILL_LIGHT = "light_source { <100, 150, -900> rgb <0.40, 0.37, 0.33> shadowless }"
LOOKS = 25
COLOURS = ["green", "blue", "violet", "orange"]  # They rise with the commanders' levels.

# The numbers of the commanders whose names are women's; see server/prepared/Commanders.cpp.
WOMEN = {3, 6, 10, 15, 18, 22, 27, 34, 35, 40, 56, 58, 67, 72, 76, 86, 92, 93, 97}


def make():
    make_icons("social", {name: Icon(model, "social/gifts.inc", CAMERA, span=10) for name, model in GIFTS.items()})

    busts = [crisp(image) for image in render_all([_bust(look) for look in range(LOOKS)])]
    heads = {str(number): head for number, head in enumerate(_commanders(busts))}
    heads["unknown"] = _silhouette(busts[5])
    heads["veteran"] = Image.alpha_composite(_backdrop("orange"), crisp(render_all([_portrait("Duchess()")])[0]))
    for name, head in heads.items():
        save_picture(f"pictures/heads/{name}.jpg", head)
    contact_sheet("heads", heads)


def _bust(look):
    return _portrait(f"Commander({look // 5}, {look % 5})")


def _portrait(model):
    model += f"\n{FILL_LIGHT}"
    return Shot(model, (ICON, ICON), 178, Camera(4), (ICON / 2, 346), ("social/faces.inc",), shadow=0, oversampling=2)


def _commanders(busts):
    """Whoever has the look of an earlier one before the same backdrop faces the other way."""
    men, women = busts[:15], busts[15:]
    for number in range(100):
        is_woman = number in WOMEN
        looks = women if is_woman else men
        turn = sum((other in WOMEN) == is_woman for other in range(number))
        bust = looks[turn * 7 % len(looks)]
        yield Image.alpha_composite(
            _backdrop(COLOURS[number // LOOKS]), ImageOps.mirror(bust) if turn // len(looks) % 2 else bust
        )


def _silhouette(bust):
    shape = Image.new("RGBA", bust.size, (44, 48, 36))
    shape.putalpha(bust.getchannel("A"))
    return Image.alpha_composite(_backdrop("plain"), shape)


def _backdrop(colour):
    return ImageOps.colorize(Image.radial_gradient("L").resize((ICON, ICON)), *BACKDROPS[colour]).convert("RGBA")
