"""The sounds, each of a length that suits its use."""

import struct


def numbered(prefix, first, last):
    return [f"{prefix}{number}" for number in range(first, last + 1)]


def prefixed(prefix, names):
    return [prefix + name for name in names.split()]


LAST_LINE_OF_UNIT = {
    **{2: 10, 3: 6, 4: 11, 5: 7, 6: 12, 7: 6, 8: 6, 9: 11, 11: 13, 12: 10, 13: 11, 14: 8},
    **{15: 9, 16: 11, 17: 11, 18: 8, 19: 9, 20: 8, 21: 10, 24: 9, 25: 9, 26: 11, 27: 11, 28: 5},
}
UNSPOKEN = {"units_7_1", "units_12_5"}
UNIT_LINES = {name for unit, last in LAST_LINE_OF_UNIT.items() for name in numbered(f"units_{unit}_", 1, last)}
WEAPONS = [
    *prefixed("attack_", "bullet_single bullet_spray flame flameend laser_charge laser_fire missile mortar"),
    *prefixed("attack_", "rifle rifle2 rifle3 sniper sniper2 tankshell1"),
    *numbered("attack_hit", 1, 3),
    *numbered("attack_hit", 7, 12),
    *numbered("attack_missilehit_", 1, 6),
    *numbered("attack_shell_", 1, 5),
]
ANNOUNCEMENTS = [
    *prefixed("ui_voice_", "attackersapproaching constructioncomplete iloveyou notenoughmetal notenoughoil notenoughroom"),
    *prefixed("ui_voice_", "overdrivedisabled overdriveenabled praise1 praise2 praise3 upgradecomplete welcomeback"),
    *numbered("ui_worker", 1, 4),
]
# Names, and their shortest and longest length in seconds.
GROUPS = [
    (UNIT_LINES - UNSPOKEN, 0.3, 2.5),
    (WEAPONS, 0.1, 4),
    (ANNOUNCEMENTS, 0.5, 4),
    (prefixed("units_move_", "buggy chopper1 chopper2 humvee jet tank1 tank2 tank3"), 1, 3),
    (prefixed("ui_", "click click2 open close error") + prefixed("tut_", "beep text"), 0.03, 0.7),
    (prefixed("bunker", "door_open door_close _enter _exit") + ["scrap_unit", "ui_bd_s1"], 0.3, 2),
    (["click1", "close", "error1", "buildingplace", "ui_bank"], 0.03, 1.2),
    (numbered("damage", 1, 3) + numbered("destroy", 1, 4) + ["destroytownhall", "warcry1"], 0.4, 5),
    (["ui_promotion_drumroll", "ui_bd_destroyed2", "music_yuanjun", "music_fubing"], 2, 8),
    (numbered("music_base_", 1, 4) + ["music_GOGO"], 60, 240),
]


def check(assets):
    for names, shortest, longest in GROUPS:
        for name in names:
            if assets.file(f"sounds/{name}.ogg"):
                length = _seconds((assets.root / f"sounds/{name}.ogg").read_bytes())
                assets.expect(shortest <= length <= longest, f"sound '{name}' lasts {length:.2f} s")
    unknown = {path.stem for path in assets.root.glob("sounds/*")}.difference(*(names for names, _, _ in GROUPS))
    assets.expect(not unknown, f"sounds that no list above names: {sorted(unknown)}")


def _seconds(ogg):
    """The last page counts the samples; the Vorbis header gives their rate."""
    (count,) = struct.unpack_from("<q", ogg, ogg.rindex(b"OggS") + 6)
    (rate,) = struct.unpack_from("<I", ogg, ogg.index(b"\x01vorbis") + 12)
    return count / rate
