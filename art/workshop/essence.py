"""Boils a POV-Ray scene down to what decides its picture, so that an edit renders only the models that it touches."""

import re
from functools import cache

from .places import ART

OPENERS = {"#macro", "#if", "#ifdef", "#ifndef", "#for", "#while", "#switch"}


def essence(scene):
    """The scene and all that it includes from art/, without comments, layout and the macros that it never calls."""
    text, macros = _read(scene)
    called, waiting = set(), [text]
    while waiting:
        words = set(re.findall(r"\w+", waiting.pop()))
        found = {(name, body) for name, body in macros - called if name in words}
        called |= found
        waiting += [body for _, body in found]
    return " ".join([text, *(body for _, body in sorted(called))])


@cache
def _read(source):
    """What stands outside macros, and the macros as pairs of name and body; both with those of included files."""
    text, macros = _split(" ".join(re.sub(r"//.*", "", source).split()))
    for path in (ART / name for name in re.findall(r'#include "([^"]+)"', text)):
        if path.exists():
            more_text, more_macros = _read(path.read_text())
            text, macros = f"{text} {more_text}", macros | more_macros
    return text, macros


def _split(source):
    outside, macros, depth, name = [], {}, 0, None
    for piece in re.split(r"(?=#\w)|(?<=#end\b)", source):
        directive = re.match(r"#?\w*", piece)[0]
        if directive == "#macro" and depth == 0:
            name = re.match(r"#macro (\w+)", piece)[1]
            macros[name] = ""
        if not name:
            outside += piece.split()
            continue
        macros[name] += piece
        depth += (directive in OPENERS) - (directive == "#end")
        if depth == 0:
            name = None
    return " ".join(outside), frozenset(macros.items())
