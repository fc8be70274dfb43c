#!/usr/bin/env python3
"""Names includes that go up, against the order of modules in CMakeLists.txt, and files that include each other in a cycle; there, a class
and its source count as one. The build runs it."""
import collections
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parents[2]
modules = {}
declarations = (root / "CMakeLists.txt").read_text()
for module in re.finditer(r"^\s*module\(([^\s)]+)([^)]*)\)", declarations, re.M):
    name, used = module[1], module[2].split()
    if unknown := next((other for other in used if other not in modules), None):
        line = declarations.count("\n", 0, module.start(1)) + 1
        why = "declared further down: this line comes after that one" if f"module({unknown}" in declarations else "no module"
        sys.exit(f"CMakeLists.txt:{line}: {name} uses {unknown}, which is {why}")
    names = [str(folder.relative_to(root)) for folder in (root / "client/slots/machines").iterdir()] if name == "${machine}" else [name]
    modules.update(dict.fromkeys(names, {name, *used}.union(*(modules[module] for module in used))))

uses, goesUp = {}, False
for top in ("engine", "client", "sandbox"):
    for file in (root / top).rglob("*.*"):
        if file.suffix not in (".h", ".cpp"):
            continue
        own = str(file.parent.relative_to(root))
        for number, line in enumerate(file.open(), 1):
            if not (include := re.match(r'#include "(?:(\S+)/)?(\w+)\.h"', line)):
                continue
            place, (folder, name) = f"{file.relative_to(root)}:{number}", include.groups()
            if name != file.stem:
                uses.setdefault(file.stem, {}).setdefault(name, place)
            if folder and own in modules and folder in modules and folder not in modules[own]:
                print(f"{place}: {own} may not use {folder}: CMakeLists.txt tells the order of modules")
                goesUp = True


def shortest_cycle(start):
    """The shortest cycle of includes that leads from a file back to itself, if there is one."""
    paths, seen = collections.deque([[start]]), set()
    while paths:
        path = paths.popleft()
        for name in sorted(uses.get(path[-1], ())):
            if name == start:
                return path + [start]
            if name not in seen:
                seen.add(name)
                paths.append(path + [name])


# An include that goes up closes cycles, which end with it.
cycles = {} if goesUp else {frozenset(cycle): cycle for cycle in map(shortest_cycle, sorted(uses)) if cycle}
for cycle in cycles.values():
    print(f"{uses[cycle[0]][cycle[1]]}: this include leads back here: {' -> '.join(cycle)}")
sys.exit(goesUp or bool(cycles))
