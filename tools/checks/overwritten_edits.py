#!/usr/bin/env python3
"""Finds edits in tables and drawings of content/ that a tool in tools/ writes: the next run of the tool would overwrite them."""
import pathlib
import runpy
import sys

tools = pathlib.Path(__file__).resolve().parents[1]
mistakes = []


def compare(tool, path, text, *_):
    old, new = (path.read_text().split("\n") if path.exists() else []), text.split("\n")
    if old == new:
        return
    line = next((i for i, (a, b) in enumerate(zip(old, new)) if a != b), min(len(old), len(new))) + 1
    script = tools / f"{tool}.py"
    if not path.exists() or script.stat().st_mtime > path.stat().st_mtime:
        mistake = f"tools/{tool}.py:1: it has changed, and what it writes has not: run it"
    else:
        mistake = f"{path.relative_to(tools.parent)}:{line}: tools/{tool}.py writes something else here; change it there, and run it"
    if mistake not in mistakes:
        mistakes.append(mistake)


for tool in ("progression", "tracks", "cannons"):
    # The tools write their files with write_text. Here it compares instead.
    pathlib.Path.write_text = lambda path, text, tool=tool: compare(tool, path, text)
    runpy.run_path(str(tools / f"{tool}.py"))
sys.exit("\n".join(mistakes) or 0)
