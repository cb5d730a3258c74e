"""The guilds' flags, the badges of their offices, their welfare gifts and the buttons of their window."""

from hud.recipe import EMBLEM, Icon, make_icons
from workshop import Camera

USES = ["hud/recipe.py", "hud/parts.inc", "items/parts.inc", "items/supplies.inc", "items/money.inc", "buildings"]

GOODS = Camera(24, turn=-26)
FLAGS = ["StarBanner", "SwordBanner", "TowerBanner"]
WORK = {"fight": "Duel", "officer": "Staff", "donate": "Collection", "levelUo": "Promotion"}
OFFICES = ["CommanderBadge", "DeputyBadge", "StaffBadge", "OperationsBadge", "SupplyBadge", "ScoutBadge", "AdjutantBadge"]
GIFTS = [
    "RationPack", "FieldKit", "SupplyCrate", "AmmunitionChest", "Hamper",
    "OfficersTrunk", "Consignment", "ConvoyLoad", "GeneralsStrongbox", "MarshalsChest",
]


def emblem(model):
    return Icon(f"{model}()", "guild/emblems.inc", EMBLEM)


def goods(model):
    return Icon(f"{model}()", "guild/gifts.inc", GOODS, span=14)


def make():
    icons = {f"flag{number}": emblem(model) for number, model in enumerate(FLAGS, 1)}
    icons |= {f"position{number}": emblem(model) for number, model in enumerate(OFFICES, 1)}
    icons |= {f"gift{number}": goods(model) for number, model in enumerate(GIFTS, 1)}
    icons |= {name: emblem(model) for name, model in WORK.items()}
    make_icons("guild", icons | {"welfare": goods("Depot")})
