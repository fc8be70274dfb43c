#!/usr/bin/env -S python3 -B
"""Finds two saved values of one name, which would overwrite each other in the player's account."""
import re
import sys

from sources import each, found, report, root, sandbox

owners = {}
for file, _, match in each(r"\bSavedValue<[^;=()]*?>+ \w+(?:\[[^]]*\])?(\{\"[^;]*);", sandbox):
    # The name is the first word in each pair of braces. The default value follows it.
    for name in re.findall(r'\{"(\w+)"', match[1]):
        if (other := owners.setdefault(name, (file, match.start()))) != (file, match.start()):
            report(file, match.start(), f'{other[0].relative_to(root)} saves something else under the name "{name}", too')
sys.exit(bool(found))
