#!/usr/bin/env -S python3 -B
"""Finds values that reach their reader as another kind, such as the text of an event whose handler takes a number. An event carries values of any
kind, so that no compiler sees it."""
import collections
import re
import sys

from sources import KINDS, client, each, found, heard_by, kind_of_value, parts, report, texts, types_of

# Who reads which value of an event: OnCake of ON_EVENT("evt_cake", OnCake), or the braces after LISTEN("evt_cake", int slices)
readers = collections.defaultdict(set)
for file, text, match in each(r'\bON_EVENT\((?:\w+::)*"?(\w+)"?, (\w+)\)', client):
    near = text + texts.get(file.with_suffix(".h"), "")
    owner = re.findall(r"^(?:REFLECT|DOCK)\((\w+)", text[:match.start()], re.M)[-1:] or [r"\w+"]
    for number, kind in enumerate(heard_by(match[2], near, owner[0])):
        readers[match[1], number].add((match[2], kind))
for file, text, match in each(r'^LISTEN\((?:\w+::)*"?(\w+)"?, (.*)\)', client):
    for number, (_, words) in enumerate(parts(match[2])):
        readers[match[1], number].add(("LISTEN", re.sub(r"^const ", "", words).split()[0]))

for file, text, match in each(r'\b(?:Trigger|Post)\((?:\w+::)*"?(\w+)"?, \{', client):
    for number, (_, value) in enumerate(parts(text[match.end():match.end() + 600])):
        given = kind_of_value(value, file, match.start())
        for method, kind in sorted(readers[match[1], number]):
            if given and given != KINDS.get(kind, given):
                report(file, match.start(), f"{method} reads this value as {kind}, and {value} is {given}")
            elif kind in ("int", "int32_t") and re.fullmatch(r"(?:\w+(?:\.|->|::))*\w+", value) and types_of(value, file) == {"int64_t"}:
                report(file, match.start(), f"{method} takes an {kind}, which is too small for {value}: int64_t")
sys.exit(bool(found))
