"""Shows the art as the game puts it together: by its offsets, on the outline of its footprint."""

from PIL import Image, ImageDraw

from workshop import contact_sheet, film_strips

from .catalogue import BUILDINGS
from .sheets import sheet_of


def write():
    stills, films = {}, {}
    for building in BUILDINGS:
        sheet = sheet_of(building.type)
        for part in sheet.still_parts():
            name = _own_names(building, part)[0]
            stills[name] = _assembled(building, [(part, name)])
        if sheet.animation:
            top = [(part, _own_names(building, part)[0]) for part in sheet.tops[:1]]
            frames = _own_names(building, sheet.animation)
            films[building.name] = [_assembled(building, [*top, (sheet.animation, name)]) for name in frames]
    contact_sheet("buildings", stills)
    film_strips("building_films", films)


def _own_names(building, part):
    return [name for name in part.images if name.startswith(building.name)]


def _assembled(building, layers):
    x, y = 250, 200
    length, width = building.footprint
    picture = Image.new("RGBA", (600, 440))
    corners = ((0, 0), (length, 0), (length, width), (0, width))
    ImageDraw.Draw(picture).polygon([(x + a - b, y + (a + b) / 2) for a, b in corners], outline=(255, 255, 255, 90))
    for part, name in layers:
        picture.alpha_composite(part.images[name], (x + part.offset[0], y + part.offset[1]))
    return picture.crop(picture.getbbox())
