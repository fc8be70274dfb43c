#!/usr/bin/env python3
"""Compares the events that are heard with those that are raised, and names each that looks misspelt, which ends the
build; with --all each that has no counterpart."""
import difflib
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parent.parent
names = dict(re.findall(r'(\w+)\s*=\s*"([^"]+)"', "\n".join(
    line for file in (root / "client").rglob("*.h") for line in file.read_text().splitlines() if "constexpr" in line or "static" in line)))
heard, raised = {}, {}
every = {"heard": (heard, r'\b(?:HEARS|LISTEN|AddListener|AddEventListener|Listen)\(\s*'), "raised": (raised, r'\b(?:Trigger|Post|PostEvent|Raise)\(\s*')}
for room in ("client", "engine", "sandbox"):
    for file in sorted((root / room).rglob("*.cpp")) + sorted((root / room).rglob("*.h")):
        text = file.read_text()
        for found, call in every.values():
            for match in re.finditer(call + r'(?:"([^"]+)"|(?:\w+::)*(\w+))', text):
                name = match[1] or names.get(match[2])
                if name:
                    line = text.count("\n", 0, match.start()) + 1
                    found.setdefault(name, f"{file.relative_to(root)}:{line}")

misspelt = False
for one, others, done in ((heard, raised, "heard, but nobody raises it"), (raised, heard, "raised, but nobody hears it")):
    for name, place in sorted(one.items()):
        if name not in others:
            near = [n for n in difflib.get_close_matches(name, others, 3, 0.9) if n not in one]
            misspelt |= bool(near)
            if near or "--all" in sys.argv:
                print(f"{place}: warning: {name} is {done}" + (f"; is {near[0]} meant?" if near else ""))
sys.exit(misspelt)
