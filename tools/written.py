#!/usr/bin/env python3
"""Finds edits in tables and drawings of content/ that a tool in this folder writes: the next run of the tool would overwrite them."""
import pathlib
import runpy
import sys

tools = pathlib.Path(__file__).resolve().parent
edited = []


def compare(path, text, *_):
    now, fresh = (path.read_text().split("\n") if path.exists() else []), text.split("\n")
    if now != fresh:
        line = next((i for i, (a, b) in enumerate(zip(now, fresh)) if a != b), min(len(now), len(fresh))) + 1
        script = tools / f"{tool}.py"
        if not path.exists() or script.stat().st_mtime > path.stat().st_mtime:
            mistake = f"tools/{tool}.py:1: it has changed, and what it writes has not: run it"
        else:
            mistake = f"{path.relative_to(tools.parent)}:{line}: tools/{tool}.py writes something else here; change it there, and run it"
        if mistake not in edited:
            edited.append(mistake)


pathlib.Path.write_text = compare
for tool in ("progression", "tracks", "cannons"):
    runpy.run_path(str(tools / f"{tool}.py"))
sys.exit("\n".join(edited) or 0)
