"""The picture behind the login and loading screens."""

from PIL import Image, ImageChops, ImageOps

from buildings.photographs import crisp
from workshop import Shot, render_all, save_picture

USES = ["buildings"]
WIDTH, HEIGHT = 1920, 1280
SCALE = 21
CITADEL = (960, 700)
BANDS = 8  # Rendered side by side on all cores.
OVERLAP = 8  # Shrinking treats the edge of a band differently, so bands are rendered taller and cut.
DUSK_CORNERS = (150, 125, 110)


def make():
    height = HEIGHT // BANDS
    picture = Image.new("RGBA", (WIDTH, HEIGHT))
    for band, image in enumerate(render_all([_band(band * height, height) for band in range(BANDS)])):
        picture.paste(image.crop((0, OVERLAP, WIDTH, OVERLAP + height)), (0, band * height))
    save_picture("pictures/base_scene.jpg", _vignetted(crisp(picture).convert("RGB")))


def _band(top, height):
    size, origin = (WIDTH, height + 2 * OVERLAP), (CITADEL[0], CITADEL[1] - top + OVERLAP)
    return Shot("Base()", size, SCALE, origin=origin, includes=("base_scene/base.inc",), shadow=0, oversampling=2)


def _vignetted(picture):
    distance = Image.radial_gradient("L").resize(picture.size, Image.Resampling.BICUBIC)
    return ImageChops.multiply(picture, ImageOps.colorize(distance, "white", DUSK_CORNERS, blackpoint=110))
