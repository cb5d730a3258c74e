"""Which model shows which building type, and what moves on it."""

from dataclasses import dataclass, replace


@dataclass(frozen=True)
class Building:
    type: int
    asset: str  # The name that the game builds its texture names from.
    footprint: tuple  # In grid units.
    source: str  # The file in this folder that holds its models.
    tops: tuple  # One model for each level that has art of its own.
    frames: tuple = ()  # One model for each frame of what moves.
    damaged: str = None
    spent: str = None  # What stays when it is destroyed, if that is not the common rubble.
    prefix: str = ""
    nudge: int = 0  # Pixels by which the game moves the animation right and down.

    @property
    def name(self):
        return self.prefix + self.asset

    @property
    def includes(self):
        return (f"buildings/{self.source}.inc",)

    @property
    def middle(self):
        """The middle of the footprint, in pixels from its far corner, which is the building's position."""
        length, width = self.footprint
        return (length - width) // 2, (length + width) // 4

    def portraits(self):
        """The whole building at each level, with what moves at rest."""
        if not self.tops:
            return self.frames[-1:]
        return [" ".join((top, *self.frames[:1])) for top in self.tops]


def cycle(macro, count):
    return tuple(f"{macro}({frame / count:.4f})" for frame in range(count))


def turning(macro, directions):
    """32 frames, clockwise from the grid's x axis; with fewer directions the last frames repeat the first."""
    return tuple(f"union {{ {macro}() rotate y*{frame % directions * 360 / directions} }}" for frame in range(32))


def mortar(band, head):
    return dict(
        tops=(f"MortarMount({band})",), frames=turning(head, 30), damaged=f"Shelled({band}, union {{ {head}() }})"
    )


TOWER = (70, 70)
COMMAND_CENTRES = ("FieldPost()", "StaffHouse()", "DivisionHeadquarters()", "CorpsHeadquarters()", "Citadel()")
MINES = ("ImprovisedMine()", "FlatironMine()", "ClaymoreMine()", "BouncingMine()", "ShapedCharge()")
MINE_FLAGS = ("MineFlag(SignalRed)", "MineFlag(Ivory*0.6)")  # Armed, spent.
BUNKER_DOORS = tuple(f"BunkerDoors({step}/3)" for step in range(4))
SCRAP_HEAPS = tuple(f"ScrapHeap({kind})" for kind in range(9))

AIRFIELD = Building(13, "Airfield", (280, 160), "army", ("Airfield()",))
MORTAR_TOWER = Building(20, "Mortar Tower", TOWER, "towers", **mortar("OlivePaint", "MortarHead"))
GUN_TURRET = Building(21, "Gun Turret", TOWER, "towers", ("GunMount()",), turning("GunHead", 32), nudge=5)

BUILDINGS = (
    Building(1, "Metal Factory", (100, 100), "economy", ("MetalFactory()",), cycle("MetalFactoryAtWork", 13)),
    Building(2, "Oil Pump", (100, 100), "economy", ("OilPump()",), cycle("OilPumpAtWork", 12)),
    Building(3, "Metal Storage", (90, 90), "economy", ("MetalStorage()",)),
    Building(4, "Oil Storage", (100, 100), "economy", ("OilStorage()",)),
    Building(5, "Mine Factory", (130, 130), "defences", ("MineFactory()",)),
    Building(6, "Power Plant", (130, 130), "economy", ("PowerPlant()",)),
    Building(9, "Junkyard", (160, 160), "army", ("Junkyard()",)),
    Building(11, "War Room", (130, 130), "staff", ("WarRoom()",)),
    AIRFIELD,
    Building(14, "Command Center", (160, 160), "command", COMMAND_CENTRES),
    Building(17, "Wall", (20, 20), "defences", ("SandbagWall()", "ConcreteWall()", "SteelWall()")),
    Building(18, "SPARE", (20, 20), "defences", ("SandbagWall()",)),
    Building(19, "Go-Go Bar", (100, 100), "staff", ("DrillBar()",)),
    MORTAR_TOWER,
    replace(MORTAR_TOWER, prefix="Air_", **mortar("Paint(SlateBlue*1.6)", "RocketHead")),
    GUN_TURRET,
    Building(22, "Bunker", (100, 100), "defences", ("Bunker()",), BUNKER_DOORS),
    Building(24, "Light Mine", (20, 20), "defences", MINES, MINE_FLAGS, spent="SpentMine()"),
    Building(26, "Academy", (140, 140), "staff", ("Academy()",)),
    Building(27, "Outpost Command Center", (130, 130), "command", ("Outpost()",)),
    Building(29, "Barracks", (160, 160), "army", ("Barracks()",)),
    Building(30, "War Factory", (160, 160), "army", ("WarFactory()",)),
    Building(31, "Tech Center", (140, 140), "staff", ("TechCentre()",)),
    Building(40, "Scrap Metal", (40, 40), "defences", (), SCRAP_HEAPS),
    Building(42, "WeaponCenter", (140, 140), "staff", ("WeaponCentre()",)),
    Building(45, "Golden Gun", TOWER, "towers", ("GoldenMount()",), turning("GoldenHead", 32)),
    Building(46, "PrisimTower", TOWER, "towers", ("PrismMount()",), turning("PrismHead", 32)),
)

# Types that show the art of another.
VARIANTS = {41: GUN_TURRET, 43: MORTAR_TOWER, 44: GUN_TURRET}
TYPES = dict(sorted(({building.type: building for building in BUILDINGS if not building.prefix} | VARIANTS).items()))
