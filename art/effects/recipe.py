"""The effects atlas: shots, explosions, mortar landings, spent cases, muzzle flashes and aircraft debris."""

from workshop import UNIT_CAMERA, Shot, Sprite, contact_sheet, film_strips, render_all, touches_edge, write_atlas

from . import blasts, shots

DEBRIS_PAINTS = {
    "debris_plane0": "<0.30, 0.33, 0.36>",
    "debris_plane1": "<0.20, 0.26, 0.10>",
    "debris_plane2": "<0.14, 0.18, 0.16>",
}
DEBRIS_PIECES = ("TornWing", "TornTail", "TornEngine", "TornPlate")
DEBRIS_FRAMES = 12


def make():
    bullets = shots.bullets()
    films = {
        "explosion.large.v1": blasts.explosion(),
        "mortar_land_small": blasts.mortar_landing(),
        "particle_shellcase.v1": shots.spinning_case(7, 80),
        "particle_shellcase.v2": shots.spinning_case(4.5, 100),
        "muzzle_flash": shots.muzzle_flashes(),
        **{name: _tumbling_debris(paint) for name, paint in DEBRIS_PAINTS.items()},
    }
    contact_sheet("bullets", bullets, zoom=3)
    film_strips("effects", films)
    frames = {f"{prefix}.{number}": frame for prefix, film in films.items() for number, frame in enumerate(film)}
    if cut := [name for name, image in (bullets | frames).items() if touches_edge(image)]:
        raise ValueError(f"cut off by their frames: {cut}")
    sprites = [Sprite(name, image, trim=False) for name, image in bullets.items()]
    sprites += [Sprite(name, image) for name, image in frames.items()]
    write_atlas("effects/effects", sprites, limit=(1024, 1024), palette=False)


def _tumbling_debris(paint):
    """A row of frames for each piece. The game loops over frames 1 to 11, so these make one whole turn."""
    models = [
        f"object {{ {piece}({paint}) rotate <{turn:.1f}, 20, 0> rotate y*{turn:.1f} }}"
        for piece in DEBRIS_PIECES
        for turn in (360 * frame / (DEBRIS_FRAMES - 1) for frame in range(DEBRIS_FRAMES))
    ]
    stage = dict(size=(28, 28), scale=10, camera=UNIT_CAMERA, includes=("effects/debris.inc",), shadow=0)
    return render_all([Shot(model, **stage) for model in models])
