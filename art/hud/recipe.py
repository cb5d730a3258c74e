"""The icons of the HUD: the main menu, the event column and the buttons in the corners."""

from dataclasses import dataclass

import numpy as np
from PIL import Image, ImageFilter

from buildings.photographs import crisp
from workshop import BUILDING_CAMERA, Camera, Shot, contact_sheet, render_all, save_picture

USES = ["buildings", "units"]

SIDE = 160  # Sharp on a screen of 2048 x 1536.
MARGIN = 7  # For the outline and its shadow.
PROBE = 96
OUTLINE = (16, 18, 12)
FILL_LIGHT = "light_source { <100, 250, -900> rgb <0.30, 0.28, 0.25> shadowless rotate y*%s }"

THING = Camera(20, turn=24)
EMBLEM = Camera(8, turn=10)
TABLE = Camera(38, turn=14)
VEHICLE = Camera(24)


@dataclass(frozen=True)
class Icon:
    model: str
    source: str
    camera: Camera = THING
    span: float = 6  # A square of this side about the origin holds the model.


def offer(model, camera=THING):
    return Icon(f"{model}()", "hud/offers.inc", camera)


def order(model, camera=EMBLEM):
    return Icon(f"{model}()", "hud/orders.inc", camera)


def building(model, source, span=32):
    return Icon(model, f"buildings/{source}.inc", BUILDING_CAMERA, span)


ICONS = {
    # The main menu
    "gift": offer("Gift", Camera(24, turn=35)),
    "invitation": offer("Invitation", EMBLEM),
    "christmas": offer("Lamps", EMBLEM),
    "towerShop": building("GoldenMount() GoldenHead()", "towers"),
    "firstPay": offer("TreasureChest"),
    "drelkMagic": offer("Membership"),
    "vip": offer("Crown", Camera(16)),
    "airfield": building("Airfield()", "army", span=44),
    "techCenter": building("TechCentre()", "staff"),
    "warFactory": building("WarFactory()", "army"),
    "academy": building("Academy()", "staff"),
    "barracks": building("Barracks()", "army"),
    "friend": Icon("Comrades()", "hud/people.inc", Camera(6), span=4.5),
    "shop": offer("Stall"),
    "bag": order("Knapsack", THING),
    "weaponCenter": building("WeaponCentre()", "staff"),
    "guild": order("GuildArms"),
    "general": order("OfficersCap", Camera(12, turn=20)),
    "tech": order("Laboratory"),
    "militaryRank": order("RankBadge"),
    "build": order("Tools"),
    "hero": Icon("Champion()", "hud/people.inc", Camera(6), span=4.5),
    # What is on offer
    "newShop": offer("Bargains", EMBLEM),
    "activities": offer("FortuneWheel", EMBLEM),
    "onlineReward": offer("AlarmClock", EMBLEM),
    "monthCard": offer("MonthCard", EMBLEM),
    "festival": offer("Snowman", EMBLEM),
    "announcement": order("Newspaper"),
    "notice": order("Loudhailer"),
    "chat": order("FieldTelephone", THING),
    "newcomer": order("Target"),
    # The corners
    "missions": order("Orders"),
    "campaigns": order("CampaignMap", TABLE),
    "world": order("Globe"),
    "menu": order("Roster"),
    "settings": order("Settings"),
    "zoom": order("Binoculars", Camera(24, turn=28)),
    "nearestFirst": order("NearestFirst"),
    "towersFirst": order("TowersFirst", Camera(4)),
    "unitsFirst": order("UnitsFirst", Camera(4)),
    "standGround": order("StandGround"),
    "onGuard": order("OnGuard"),
    "charge": order("Charge"),
    # In pop-ups
    "worker": Icon("object { Worker(Standing) rotate y*48 }", "units/vehicles.inc", VEHICLE),
}


def make():
    make_icons("hud", ICONS)


def make_icons(family, icons):
    """Other families have theirs made in the same manner."""
    probes = render_all({name: _shot(icon, PROBE, PROBE / icon.span) for name, icon in icons.items()})
    photographs = render_all({name: _fitted(icon, probes[name]) for name, icon in icons.items()})
    pictures = {name: _outlined(crisp(photograph)) for name, photograph in photographs.items()}
    for name, picture in pictures.items():
        save_picture(f"ui/{family}/{name}.png", picture)
    contact_sheet(family, pictures, background=(58, 65, 51, 255))


def _shot(icon, side, scale, origin=None):
    scene = f"{icon.model}\n{FILL_LIGHT % icon.camera.turn}"
    return Shot(scene, (side, side), scale, icon.camera, origin, (icon.source,), shadow=0, oversampling=2)


def _fitted(icon, probe):
    """The shot that shows the model in the middle, as large as it fits."""
    corners = np.reshape(probe.getchannel("A").point(lambda alpha: 255 * (alpha > 40)).getbbox(), (2, 2))
    zoom = (SIDE - 2 * MARGIN) / max(corners[1] - corners[0])
    origin = SIDE / 2 + (PROBE / 2 - corners.mean(axis=0)) * zoom
    return _shot(icon, SIDE, zoom * PROBE / icon.span, tuple(origin))


def _outlined(photograph):
    """A dark edge and a little shadow set it off from any ground."""
    edge = photograph.getchannel("A").filter(ImageFilter.GaussianBlur(1.6)).point(lambda alpha: min(255, 6 * alpha))
    shadow = edge.filter(ImageFilter.GaussianBlur(1.5)).point(lambda alpha: alpha * 0.45)
    picture = Image.new("RGBA", photograph.size)
    for mask, drop in ((shadow, 3), (edge, 0)):
        layer = Image.new("RGBA", photograph.size, OUTLINE)
        layer.putalpha(mask)
        picture.alpha_composite(layer, (0, drop))
    return Image.alpha_composite(picture, photograph)
