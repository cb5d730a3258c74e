"""Writes the C++ file through which the program carries its data tables: embed_tables.py OUTPUT NAMES TABLE..."""

import hashlib
import re
import sys
from pathlib import Path

FORMS = {"enciphered": "Enciphered", "plain": "Plain", "server": "OnlyFromServer"}

SOURCE = """// Written by cmake/embed_tables.py.
#include "core/rules/EmbeddedTables.h"

using namespace std::string_view_literals;

std::span<const EmbeddedTables::Table> EmbeddedTables::all() {{
    static constexpr Table tables[] = {{
{rows}    }};
    return tables;
}}
"""


def rc4(key, data):
    box = list(range(256))
    j = 0
    for i in range(256):
        j = (j + box[i] + key[i % len(key)]) % 256
        box[i], box[j] = box[j], box[i]
    result = bytearray()
    i = j = 0
    for byte in data:
        i = (i + 1) % 256
        j = (j + box[i]) % 256
        box[i], box[j] = box[j], box[i]
        result.append(byte ^ box[(box[i] + box[j]) % 256])
    return bytes(result)


def copy_of(file, form):
    text = file.read_bytes()
    if file.suffix == ".txt" and re.search(rb"(?<!\r)\n", text):
        sys.exit(f"{file.name}: every line has to end in CR LF (sed -i 's/\\r*$/\\r/' mends that)")
    if form != "enciphered":
        return text
    digest = hashlib.md5(text).hexdigest().encode()
    return digest + rc4(digest, text)


def row_for(name, form, file):
    copy = copy_of(file, form) if file else None
    if copy is None or form == "server":
        literal = "std::nullopt"
    else:
        literal = '"' + "".join(f"\\x{byte:02x}" for byte in copy) + '"sv'
    return f'        {{"{name}", Form::{FORMS[form]}, {literal}}},\n'


def main(output, names, *files):
    forms = dict(line.split() for line in names.read_text().splitlines() if not line.startswith("#"))
    by_name = {file.stem: file for file in files}
    for name in by_name.keys() - forms.keys():
        sys.exit(f"{by_name[name].name}: the game knows no such table; its names are in cmake/{names.name}")
    rows = (row_for(name, form, by_name.get(name)) for name, form in forms.items())
    output.write_text(SOURCE.format(rows="".join(rows)))


if __name__ == "__main__":
    main(*map(Path, sys.argv[1:]))
