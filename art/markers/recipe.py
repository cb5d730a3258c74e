"""What the map shows beside its models: order marks, move arrows, state icons, buttons and building bars."""

from workshop import Sprite, contact_sheet, save_picture

from . import bars, icons, pointers


def make():
    pictures = pointers.order_marks() | bars.pictures()
    for name, image in pictures.items():
        save_picture(f"images/{name}.png", image, palette=False)
    contact_sheet("markers", pictures | {sprite.name: sprite.image for sprite in unit_atlas_sprites()}, zoom=3)


def unit_atlas_sprites():
    return [Sprite(name, image, trim=False) for name, image in (icons.pictures() | pointers.move_arrows()).items()]
