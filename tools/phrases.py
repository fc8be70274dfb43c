#!/usr/bin/env python3
"""Keeps the texts that walks and tests look for in walks/phrases.tsv, with their keys. New texts are added and stay there, so that
a walk still finds a text whose words are changed later. The build runs it."""
import pathlib
import re

root = pathlib.Path(__file__).resolve().parent.parent
LEAST = 3
sought = "\n".join(file.read_text() for file in [*sorted(root.glob("walks/*.txt")), *sorted(root.glob("tests/**/*.cpp"))])
kept = root / "walks/phrases.tsv"
head, *lines = kept.read_text().splitlines()
known = {line.split("\t")[0] for line in lines}
fresh = []
for row in (root / "content/config/ct_language_key").read_text().splitlines()[1:]:
    cells = row.split("\t")
    key, text = cells[0], cells[-1]
    # Placeholders are filled with different words each time, so the longest part between them identifies the text.
    longest = max(re.split(r"\{[^}]*\}|\\n", text), key=len).strip()
    if key not in known and len(longest) >= LEAST and longest in sought:
        fresh.append(f"{key}\t{text}")
if fresh or len(known) < len(lines):
    kept.write_text("\n".join([head, *sorted({*lines, *fresh})]) + "\n")
