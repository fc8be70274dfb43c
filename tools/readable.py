#!/usr/bin/env python3
"""Tells files that another program has saved in a form that the game cannot read: not in UTF-8, or with other signs than tabs between the
cells. Much else would follow from that, so the build asks here first."""
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parent.parent
SIGNS = {",": "commas", ";": "semicolons", "|": "bars"}
found = False


def tell(file, line, what):
    global found
    found = True
    print(f"{file.relative_to(root)}:{line}: {what}")


def check(file):
    bytes = file.read_bytes()
    if bytes.startswith((b"\xff\xfe", b"\xfe\xff")):
        return tell(file, 1, "this file is in UTF-16: save it as UTF-8")
    if bytes.startswith(b"\xef\xbb\xbf"):
        return tell(file, 1, "this file begins with an invisible mark (BOM): save it as UTF-8 without one")
    try:
        text = bytes.decode()
    except UnicodeDecodeError as e:
        word = re.search(rb"[^\t\n]{0,20}$", bytes[:e.start])[0].decode(errors="replace")
        return tell(file, bytes.count(b"\n", 0, e.start) + 1, f"this file is not in UTF-8, as the letter after \"{word}\" shows: save it as UTF-8")
    heading = text.split("\n", 1)[0]
    if file.name.startswith("ct_") and "\t" not in heading:
        sign = max(SIGNS, key=heading.count)
        if sign in heading:
            tell(file, 1, f"tabs separate the cells of a table, and here are {SIGNS[sign]}: save it as text with tabs")


for folder in ("content", "sandbox", "client", "walks"):
    for file in sorted((root / folder).rglob("*")):
        if (file.suffix in (".yaml", ".json", ".lua", ".tsv", ".atlas", ".script", ".txt", ".cpp", ".h") or file.name.startswith(("ct_", "cj_"))) and file.is_file() and not file.is_symlink():
            check(file)
check(root / "deployment.yaml")
sys.exit(found)
