"""The tools that the recipes share: renderer, atlas packer, picture files and proofs."""

from .atlas import Sprite, read_atlas, write_atlas, write_description
from .framing import render_fitted
from .pictures import save_picture, touches_edge
from .places import ART, ASSETS, PROOFS
from .proofs import contact_sheet, film_strips
from .render import BUILDING_CAMERA, UNIT_CAMERA, Camera, Shot, facing_angle, render, render_all
