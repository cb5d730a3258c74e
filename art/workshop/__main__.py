"""Runs the recipe of each family whose sources differ from those that its results were made from."""

import argparse
import hashlib
import importlib
import time

from .places import ART

SOURCE_SUFFIXES = (".py", ".inc", ".tsv")


def main():
    known = sorted(path.parent.name for path in ART.glob("*/recipe.py"))
    parser = argparse.ArgumentParser(prog="art/make", description=__doc__)
    parser.add_argument("families", nargs="*", metavar="family", help=", ".join(known))
    parser.add_argument("--force", action="store_true", help="run the recipes even if nothing has changed")
    options = parser.parse_args()
    for family in options.families:
        if family not in known:
            parser.error(f"no family '{family}'; there are: {', '.join(known)}")
    for family in options.families or known:
        make_family(family, options.force)


def make_family(family, force):
    recipe = importlib.import_module(f"{family}.recipe")
    digest = digest_of([family, *getattr(recipe, "USES", [])])
    record = ART / family / "digest"
    if not force and record.exists() and record.read_text().strip() == digest:
        print(f"{family}: up to date")
        return
    start = time.monotonic()
    recipe.make()
    record.write_text(digest + "\n")
    print(f"{family}: made in {time.monotonic() - start:.0f} s")


def digest_of(names):
    """Of these folders and files, and of the kit if there are models among them."""
    sources = [path for name in names for path in _sources_in(ART / name)]
    has_models = any(path.suffix == ".inc" for path in sources)
    digest = hashlib.sha256((ART / "kit.inc").read_bytes() if has_models else b"")
    for path in sources:
        digest.update(path.relative_to(ART).as_posix().encode() + path.read_bytes())
    return digest.hexdigest()


def _sources_in(place):
    paths = sorted(place.rglob("*")) if place.is_dir() else [place]
    return [path for path in paths if path.suffix in SOURCE_SUFFIXES]


main()
