"""The models that play in the scenes. Each is photographed once, from low down, and then put wherever it is needed."""

from dataclasses import dataclass

from units.roster import FIRING, STANDING, WALK
from workshop import Camera, Shot, render_all

CAMERA = Camera(15)
TOWARDS_ENEMY, TOWARDS_US = 24, 152  # Turns of a model that looks along +x.
INFANTRY, VEHICLES = "units/infantry.inc", "units/vehicles.inc"
BASE, SCENERY, RUBBLE = "base_scene/base.inc", "ground/scenery.inc", "ground/rubble.inc"


@dataclass(frozen=True)
class Actor:
    model: str
    source: str
    span: float  # The side of its photograph, in units of the model.
    size: float  # The same in the front of a scene, in heights of that scene.
    turn: float = TOWARDS_ENEMY
    flies: bool = False

    @property
    def foot(self):
        """Where its origin lies in the photograph, in sides."""
        return 0.5, 0.5 if self.flies else 0.78


CAST = {
    "runner": Actor(f"Rifleman({WALK[0]})", INFANTRY, 3, 0.62),
    "walker": Actor(f"Rifleman({WALK[2]})", INFANTRY, 3, 0.62),
    "shooter": Actor(f"Rifleman({FIRING})", INFANTRY, 3.4, 0.7),
    "gunner": Actor(f"HeavyGunner({FIRING})", INFANTRY, 3.4, 0.7),
    "flamer": Actor(f"Flamethrower({WALK[0]})", INFANTRY, 3, 0.62),
    "tank": Actor(f"Rhino({FIRING})", VEHICLES, 7, 1.15),
    "heavyTank": Actor(f"Paladin({STANDING})", VEHICLES, 7, 1.15),
    "enemyTank": Actor(f"MegaTank({STANDING})", VEHICLES, 8, 1.2, TOWARDS_US),
    "lorry": Actor("Lorry(GreenSteel)", BASE, 8, 0.8),
    "fighter": Actor("object { ParkedFighter() rotate <-28, 0, 8> }", BASE, 8, 0.62, flies=True),
    "parkedFighter": Actor("ParkedFighter()", BASE, 8, 1.1, 140),
    "turret": Actor("GunMount() GunHead()", BASE, 8, 1.0, TOWARDS_US),
    "mortar": Actor("MortarMount(OlivePaint) MortarHead()", BASE, 8, 1.0, TOWARDS_US),
    "bunker": Actor("Bunker() BunkerDoors(1)", BASE, 9, 1.2, -35),
    "fieldPost": Actor("FieldPost()", BASE, 14, 1.7, -35),
    "headquarters": Actor("CorpsHeadquarters()", BASE, 16, 2.0, -35),
    "citadel": Actor("Citadel()", BASE, 18, 2.2, -35),
    "warRoom": Actor("WarRoom()", BASE, 13, 1.7, -35),
    "factory": Actor("WarFactory()", BASE, 14, 1.9, -35),
    "oilTanks": Actor("OilStorage()", BASE, 9, 1.3, -35),
    "hangars": Actor("Barracks()", BASE, 14, 1.9, -35),
    "sandbags": Actor("Sandbags(<-2.5, 0, 0>, <2.5, 0, 0>, 3)", BASE, 7, 0.6),
    "palm": Actor("Palm(5.5)", BASE, 10, 1.2),
    "bush": Actor("Bush(<0, 0, 0>, 1)", BASE, 4, 0.36),
    "house": Actor("House(5, 3.4, 2.6, 1.6, RedBrick, RedTiles)", BASE, 9, 1.1, -35),
    "ruin": Actor("Ruin(3)", RUBBLE, 9, 1.3),
    "fir": Actor("Fir(2, 4)", SCENERY, 6, 1.0),
    "bareTree": Actor("BareTree(5, 1.3, DeadWood)", SCENERY, 5, 0.9),
    "rocks": Actor("Stones(4, 5, 0.6, Sandstone)", SCENERY, 4, 0.42),
    "tankTrap": Actor("TankTrap(DeadWood)", SCENERY, 2.4, 0.32),
}


def photographs(scene_height):
    """Each actor as large as it is in the front of a scene of this height."""
    return render_all({name: _shot(actor, round(actor.size * scene_height)) for name, actor in CAST.items()})


def _shot(actor, side):
    model = f"union {{ {actor.model} rotate y*{actor.turn} }}"
    origin = tuple(share * side for share in actor.foot)
    return Shot(model, (side, side), side / actor.span, CAMERA, origin, (actor.source,), 0 if actor.flies else 0.55, 1)
