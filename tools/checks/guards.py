#!/usr/bin/env -S python3 -B
"""Finds conditions that are the wrong way round, where what follows shows it: if(window) return; window->Close();"""
import re
import sys

from sources import body_of, client, each, found, report, sandbox

VALUE = r"(?:\w+(?:\(\))?(?:\.|->|::))*\w+(?:\(\))?"
RETURN = r"(?: \{\n(?:\1\t.*\n)*?\1\t|\n\1\t)(?:co_)?return\b[^\n]*;"
# Reads a value, and does not change it
READ = r"(?! [-+*/|]?= |\.(?:[Ee]mplace|[Ii]nsert|[Aa]ppend|Add|push|assign|Set|Resize|clear|Clear|reserve)\w*\(|\(|\[(?!0\]))"


def uses(value, code, how):
    """Whether some code uses a value before it changes."""
    use = re.search(rf"(?<![\w.>:]){re.escape(value)}(?!\w)", code)
    return use and re.match(how, code[use.end():]) and not re.search(r"(?:&|\+\+)$", code[:use.start()])


def rest_after(text, match):
    """What follows an if that returns, up to the end of the braces around it."""
    return text[match.end():text.find(f"\n{match[1][1:]}}}", match.end())]


for file, text, match in each(rf"^(\t+)if\(({VALUE})\){RETURN}", client | sandbox):
    # What a function returns may have changed.
    if uses(match[2], rest_after(text, match), "->" if match[2].endswith(")") else READ):
        report(file, match.start(), f"what follows needs {match[2]}, and comes only without it: if(!{match[2]})")
for file, text, match in each(rf"^(\t+)if\(!({VALUE})\.(empty|IsEmpty)\(\)\){RETURN}", client | sandbox):
    if uses(match[2], rest_after(text, match), READ):
        report(file, match.start(), f"what follows needs {match[2]}, and comes only when it is empty: if({match[2]}.{match[3]}())")

# if(!window) window->Close();
for file, text, match in each(rf"^\t+if\(!({VALUE})(?: && [^\n]*)?\)( \{{)?$", client | sandbox):
    if uses(match[1], body_of(text, match.start()) if match[2] else text[match.end():text.find(";", match.end())], "->"):
        report(file, match.start(), f"{match[1]} is needed here, and there is none: if({match[1]})")

# Each code but 0 is a refusal.
GAINS = r"\b(?:BookRewards?|ReadAndBookRewards|ShowReward)\("
for file, text, match in each(rf"^(\t+)if\(!(\w+\.(?:code|reason))\){RETURN}", client):
    if re.search(GAINS, rest_after(text, match)):
        report(file, match.start(), f"the player would get this only when the server refuses: if({match[2]})")
sys.exit(bool(found))
