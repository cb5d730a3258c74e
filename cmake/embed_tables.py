"""Writes the C++ file through which the program carries its data tables: embed_tables.py OUTPUT TABLE..."""

import hashlib
import re
import sys
from pathlib import Path

NOT_ENCIPHERED = {"freshtarget"}

SOURCE = """// Written by cmake/embed_tables.py.
#include "core/tables/EmbeddedTables.h"

using namespace std::string_view_literals;

std::optional<std::string_view> EmbeddedTables::copyOf([[maybe_unused]] std::string_view name) {{
{cases}    return std::nullopt;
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


def copy_of(table):
    text = table.read_bytes()
    if table.suffix == ".txt" and re.search(rb"(?<!\r)\n", text):
        sys.exit(f"{table.name}: every line has to end in CR LF (sed -i 's/\\r*$/\\r/' mends that)")
    if table.stem in NOT_ENCIPHERED:
        return text
    digest = hashlib.md5(text).hexdigest().encode()
    return digest + rc4(digest, text)


def case_for(table):
    literal = "".join(f"\\x{byte:02x}" for byte in copy_of(table))
    return f'    if (name == "{table.stem}")\n        return "{literal}"sv;\n'


if __name__ == "__main__":
    output, *tables = map(Path, sys.argv[1:])
    output.write_text(SOURCE.format(cases="".join(map(case_for, sorted(tables)))))
