#!/usr/bin/env -S python3 -B
"""Finds classes that their REFLECT does not describe as they are: one without any, one with another base, and parts that nobody fills in."""
import re
import sys

from sources import client, each, found, report, texts

described = {match[1] for _, _, match in each(r"\b(?:REFLECT|DOCK)\((?:\w+::)*(\w+)")}
classes = list(each(r"^\t*(?:class|struct) (\w+)(?: final)? : public (?:\w+::)*(\w+)"))
base_of = {match[1]: match[2] for _, _, match in classes}

# Templates don't find it, and it hears none of its base's events. A class that is only a base of others needs none.
for file, _, match in classes:
    if match[2] in described and match[1] not in described | set(base_of.values()):
        form = f'DOCK({match[1]}, "lobby")' if match[2].endswith("Dock") else f"REFLECT({match[1]}, {match[2]})"
        report(file, match.start(), f"{match[1]} has no {form} in its source, so that nothing finds it")
for file, _, match in each(r"^REFLECT\((\w+), (\w+)\)", client):
    base = base_of.get(match[1], match[2])
    if base != match[2] and base in described:
        report(file, match.start(), f"the base of {match[1]} is {base}: REFLECT({match[1]}, {base})")

# A part that its class only uses, and that no other class sets
for file, text, match in each(r"^\t+Ref<\w+> ([\w, ]+);", client):
    own = text + texts.get(file.with_suffix(".cpp"), "")
    for name in match[1].split(", "):
        uses = re.findall(rf"\b{name}\b(->)?", own)
        isSet = uses.count("") > 1 or any(re.search(rf"(?:->|\.){name} = |\bFIELDS\([^)]*\b{name}\b", other) for other in client.values())
        if len(uses) > 1 and not isSet:
            report(file, match.start(), f"nobody fills in {name}: FIELDS({name}); in the braces after REFLECT lets templates do it")
sys.exit(bool(found))
