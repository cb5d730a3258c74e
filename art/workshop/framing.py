"""Photographs models as large as their frames allow, whatever their size and place."""

from dataclasses import replace

import numpy as np

from .render import render_all

PROBE_SIDE, PROBE_SCALE = 160, 12  # A model may reach some six units from its origin.


def render_fitted(shots, fill=0.9):
    """Takes a dictionary of shots whose scale and origin do not count. `fill` is the share of a side that is taken."""
    afar = dict(size=(PROBE_SIDE, PROBE_SIDE), scale=PROBE_SCALE, origin=None, shadow=0, oversampling=1)
    outlines = render_all({name: replace(shot, **afar) for name, shot in shots.items()})
    return render_all({name: _fitted(shot, outlines[name], fill) for name, shot in shots.items()})


def _fitted(shot, outline, fill):
    corners = np.reshape(outline.getchannel("A").getbbox(), (2, 2))
    zoom = fill * min(np.array(shot.size) / (corners[1] - corners[0]))
    origin = np.array(shot.size) / 2 + (PROBE_SIDE / 2 - corners.mean(axis=0)) * zoom
    return replace(shot, scale=float(PROBE_SCALE * zoom), origin=tuple(map(float, origin)))
