"""What the map shows beside its models: order marks, the rally flag, move arrows, icons, buttons and bars."""

from workshop import Sprite, contact_sheet, save_picture

from . import bars, icons, pointers


def make():
    pictures = {f"images/{name}": image for name, image in (pointers.order_marks() | bars.pictures()).items()}
    pictures["images/range_circle"] = pointers.range_circle()
    pictures["ui/rallyFlag3"] = pointers.rally_flag()
    for path, image in pictures.items():
        save_picture(f"{path}.png", image, palette=False)
    contact_sheet("markers", pictures | {sprite.name: sprite.image for sprite in unit_atlas_sprites()}, zoom=3)


def unit_atlas_sprites():
    return [Sprite(name, image, trim=False) for name, image in (icons.pictures() | pointers.move_arrows()).items()]
