"""Cuts the photographs into the sprites of the unit atlas, and says where the game must put each."""

from dataclasses import dataclass
from functools import cache

from workshop import Sprite
from workshop.pictures import cleaned

from . import photographs
from .catalogue import BUILDINGS


@dataclass
class Part:
    """Pictures that the game shows in one place: a top, or the frames of an animation."""

    images: dict  # By texture name.
    offset: tuple  # Of the upper left corner, from the building's position.
    size: tuple


@dataclass
class Sheet:
    """All the art of one building type."""

    tops: list  # By level.
    animation: Part = None
    damaged: Part = None
    spent: Part = None

    def still_parts(self):
        return [part for part in (*self.tops, self.damaged, self.spent) if part]

    def sprites(self):
        stills = [Sprite(*item, trim=False) for part in self.still_parts() for item in part.images.items()]
        frames = self.animation.images.items() if self.animation else ()
        # Without a top, taps are tested against the first frame, which must then be whole.
        return stills + [Sprite(*item, trim=bool(self.tops)) for item in frames]


@cache
def sheet_of(building_type):
    """The mortar's plain and converted forms share their offsets, so all forms of a type are cut alike."""
    forms = [building for building in BUILDINGS if building.type == building_type]
    first = forms[0]

    def still(suffix, model_of):
        images = photographs.on_map(first, [model_of(form) for form in forms])
        return _cut(first, {f"{form.name}-top.{suffix}": image for form, image in zip(forms, images)})

    sheet = Sheet([still(index + 1, lambda form: form.tops[index]) for index in range(len(first.tops))])
    if first.damaged:
        sheet.damaged = still("1.damaged", lambda form: form.damaged)
    if first.spent:
        sheet.spent = still("destroyed", lambda form: form.spent)
    if first.frames:
        sheet.animation = _cut(first, {name: frame for form in forms for name, frame in _named_frames(form)})
    return sheet


def _named_frames(building):
    frames = photographs.moving_parts(building)
    return [(f"{building.name}-donghua ({number})", frame) for number, frame in enumerate(frames, 1)]


def _cut(building, images):
    """Crops the pictures to one box that holds them all. Its sides are even, so that its centre is a whole pixel."""
    images = {name: cleaned(image) for name, image in images.items()}
    lefts, tops, rights, bottoms = zip(*(image.getbbox() for image in images.values()))
    left, top = min(lefts), min(tops)
    width, height = (side + side % 2 for side in (max(rights) - left, max(bottoms) - top))
    origin_x, origin_y = photographs.origin(building)
    middle_x, middle_y = building.middle
    return Part(
        {name: image.crop((left, top, left + width, top + height)) for name, image in images.items()},
        (left - origin_x + middle_x, top - origin_y + middle_y),
        (width, height),
    )
