"""The ground, the markers on it and the effects above it."""

HEROES = "Strelbox Morvanth Cindrak Grennar Voltrack Selvina Tempesca Crimhelm Shieldan Vardek1 psiron".split()
BULLETS = ["bullet", "largebullet", *(f"bullet_{name}" for name in ("kessara", "zeppor", *HEROES))]
FILMS = {
    "explosion.large.v1": 49,
    "mortar_land_small": 20,
    "particle_shellcase.v1": 80,
    "particle_shellcase.v2": 100,
    "muzzle_flash": 4,
    "debris_plane0": 48,
    "debris_plane1": 48,
    "debris_plane2": 48,
}
FOOTPRINTS = {"160x160": (160, 80), "190x160": None, "220x220": (220, 110)}
TILES = {"bottomAsset": ["mapTile"], "mapAsset": ["sand"], "snowAsset": ["snowLand", "snow1"]}
ON_THE_GROUND = {
    "bottomAsset": {
        "building-top.destroyed": None,
        "Airfield-top.1.destroyed": None,
        **{f"buildingFootprint{name}_{frame}": size for name, size in FOOTPRINTS.items() for frame in (1, 2)},
    },
    "mapAsset": dict.fromkeys(f"sand{n}" for n in range(1, 10)),
    "snowAsset": dict.fromkeys([*(f"snow{n}" for n in range(2, 6)), *(f"snowDebris{n}" for n in range(1, 14))]),
}


def check(assets):
    _check_ground(assets)
    _check_markers(assets)
    frames = [f"{prefix}.{number}" for prefix, count in FILMS.items() for number in range(count)]
    assets.atlas("effects/effects", dict.fromkeys(BULLETS + frames))


def _check_ground(assets):
    for atlas, tiles in TILES.items():
        regions = assets.atlas(f"atlases/{atlas}", ON_THE_GROUND[atlas] | dict.fromkeys(tiles, (256, 256)))
        sheet = assets.picture(f"atlases/{atlas}.png")
        for name in regions.keys() & tiles:
            x, y = regions[name]["x"], regions[name]["y"]
            with_rim = sheet.crop((x - 1, y - 1, x + 257, y + 257))
            assets.expect(with_rim.getchannel("A").getextrema() == (255, 255), f"tile '{name}' would show seams")


def _check_markers(assets):
    for name in ("cursor_move", "cursor_attack", "cursor_enter"):
        assets.picture(f"images/{name}.png")
    assets.picture("ui/rallyFlag3.png")
    # The three bars share a sheet of 128 x 128, where the health strip begins at x = 52.
    for name, size in {"bmp_healthbarlarge": (52, 120), "BldProBak": (50, 8), "BldProBar": (48, 6)}.items():
        assets.picture(f"images/{name}.png", size)
