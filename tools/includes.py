#!/usr/bin/env python3
"""Names sources that use a class whose header they don't include. The fast build joins sources, which hides it. The build runs it."""
import functools
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parent.parent
NOT_CODE = re.compile(r'R"(\w*)\([\s\S]*?\)\1"|"(?:\\.|[^"\\\n])*"|//.*')
texts, includes, owners = {}, {}, {}
for folder in ("engine", "client", "sandbox"):
    for file in (root / folder).rglob("*.*"):
        if file.suffix not in (".h", ".cpp"):
            continue
        text = file.read_text()
        includes[file] = re.findall(r'^#include "(?:.*/)?(\w+\.h)"', text, re.M)
        texts[file] = NOT_CODE.sub("", text)
        if file.suffix == ".h":
            for name in re.findall(r"^(?:class|struct|enum|enum class|namespace) (?:\w+::)*(\w+)\b[^;{]*\{", texts[file], re.M):
                owners.setdefault(name, set()).add(file.name)
declared = {file: set(re.findall(r"\b(?:class|struct|enum|namespace|using) (\w+)", text)) for file, text in texts.items()}
headers = {file.name: file for file in texts if file.suffix == ".h"}


@functools.cache
def reached(header):
    """All headers that come with this one."""
    found, left = set(), [header]
    while left:
        if (name := left.pop()) not in found:
            found.add(name)
            left += includes.get(headers.get(name), ())
    return found


mistakes = 0
for file, text in texts.items():
    if file.suffix != ".cpp":
        continue
    known = set().union(*map(reached, includes[file] + ["View.h"]))
    # Also those inside of other classes.
    own = declared[file].union(*(declared[headers[name]] for name in known if name in headers))
    for name in sorted({a or b for a, b in re.findall(r"(?<![\w:.>])([A-Z]\w+)::|\b(?:New|Get|GetOrAdd)<([A-Z]\w+)>", text)}):
        if name in owners and name not in own and not owners[name] & known:
            line = next(n for n, line in enumerate(file.open(), 1) if re.search(rf"\b{name}(::|>)", line))
            print(f'{file.relative_to(root)}:{line}: {name} is not known here: #include "{min(owners[name])}"')
            mistakes += 1
sys.exit(bool(mistakes))
