"""Pictures for the artist's eye, written to art/proofs/."""

from PIL import Image, ImageDraw

from .places import PROOFS, prepared

GROUND = (139, 141, 84, 255)
MARGIN = 6
CAPTION_HEIGHT = 12


def contact_sheet(name, images, zoom=1, width=1600, background=GROUND):
    """Shows a dictionary of images side by side, each under its name."""
    cells = [_captioned(str(caption), _zoomed(image, zoom)) for caption, image in images.items()]
    _save_flowing(name, cells, width, background)


def film_strips(name, films, zoom=1, width=1600, background=GROUND):
    """Shows a dictionary of frame lists, each list as one strip; long ones go on in the next line."""
    cells = []
    for caption, frames in films.items():
        frames = [_zoomed(frame, zoom) for frame in frames]
        cells.append(_captioned(str(caption), _flowing(frames, width, margin=0)))
    _save_flowing(name, cells, width, background)


def _zoomed(image, zoom):
    return image.convert("RGBA").resize([round(side * zoom) for side in image.size], Image.Resampling.BICUBIC)


def _captioned(caption, image):
    cell = Image.new("RGBA", (max(image.width, 6 * len(caption)), image.height + CAPTION_HEIGHT))
    cell.paste(image, (0, CAPTION_HEIGHT))
    ImageDraw.Draw(cell).text((0, 0), caption, fill="white")
    return cell


def _flowing(cells, width, margin):
    corners = []
    x = y = right = bottom = 0
    for cell in cells:
        if x > 0 and x + cell.width > width:
            x, y = 0, bottom + margin
        corners.append((x, y))
        right, bottom = max(right, x + cell.width), max(bottom, y + cell.height)
        x += cell.width + margin
    page = Image.new("RGBA", (right, bottom))
    for cell, corner in zip(cells, corners):
        page.paste(cell, corner)
    return page


def _save_flowing(name, cells, width, background):
    page = _flowing(cells, width, MARGIN)
    proof = Image.alpha_composite(Image.new("RGBA", page.size, background), page)
    proof.convert("RGB").save(prepared(PROOFS / f"{name}.png"), compress_level=1)
