"""Where sources, results and throw-away files lie."""

from pathlib import Path

ART = Path(__file__).resolve().parent.parent
ASSETS = ART.parent / "assets"
CACHE = ART / ".cache"
PROOFS = ART / "proofs"


def prepared(path):
    """Returns the path once its folder exists."""
    path.parent.mkdir(parents=True, exist_ok=True)
    return path
