#!/usr/bin/env python3
"""Finds different classes with the same name. They compile, but the linker keeps the functions of only one, and the program hangs
or crashes. A class that only one source uses stands in `namespace {`, where its name may be used again."""
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parents[2]
PIECE = re.compile(r'//.*|"(?:\\.|[^"\\\n])*"|\'(?:\\.|[^\'\\\n])+\'|(?P<space>\bnamespace\b[\w: ]*)\{|'
    r"\b(?:struct|class)\s+(?P<name>\w+)(?:\s+final)?\s*(?::[^:;{}()][^;{}()]*)?\{|[{}]")
folders = ("engine", "client", "sandbox", "tests")
sources = [file for folder in folders for file in (root / folder).rglob("*.*") if file.suffix in (".h", ".cpp")]
known, found = {}, False
for file in sorted(sources):
    text = file.read_text()
    # The open braces: the name of a namespace, "" for one without a name, None for all else.
    scopes = []
    for piece in PIECE.finditer(text):
        if piece["space"]:
            scopes.append(piece["space"][len("namespace"):].strip())
        elif piece["name"]:
            if all(scopes):
                name = "::".join([*scopes, piece["name"]])
                place = f"{file.relative_to(root)}:{text.count(chr(10), 0, piece.start()) + 1}"
                if known.setdefault(name, place) != place:
                    print(f"{place}: error: {known[name]} has a class {piece['name']}, too: "
                        "rename one, or put it into a namespace without a name")
                    found = True
            scopes.append(None)
        elif piece[0] == "{":
            scopes.append(None)
        elif piece[0] == "}" and scopes:
            scopes.pop()
sys.exit(found)
