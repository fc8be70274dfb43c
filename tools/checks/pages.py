#!/usr/bin/env -S python3 -B
"""Finds slips in pages that are written in Lua, where each fails only when its line runs, or not at all."""
import re
import sys

from sources import each, found, guess, near, read, report, root

pages = {file: text for file, text in read("content/lua_*/*.lua").items() if file.name != "Main.lua"}
for file, text, match in each(r'\bListen(Message|Event)\("(\w+)"', pages):
    if f'Ignore{match[1]}("{match[2]}"' not in text:
        report(file, match.start(), f'it would go on without its page: Ignore{match[1]}("{match[2]}", ..) in this.OnDestroy ends it')

# IgnoreMessage("gift_take", this.OnTaken), and another function listens
for file, text, match in each(r'\bIgnore(Message|Event)\("(\w+)", ([\w.]+)\)', pages):
    heard = re.findall(rf'\bListen{match[1]}\("{match[2]}", ([\w.]+)', text)
    if heard and match[3] not in heard:
        other = "a function without a name" if heard[0].startswith("function") else heard[0]
        report(file, match.start(), f'{other} hears {match[2]}, and would go on: Listen{match[1]}("{match[2]}", {match[3]})')

# Activity.GetInfo("catchnet"), which nobody runs
activities = set(re.findall(r'^\t"(\w+)": \{', (root / "content/config/cj_activity").read_text(), re.M))
activities |= set(re.findall(r"^(\w+)", (root / "sandbox/timetable.txt").read_text(), re.M))
for file, text, match in each(r'\bActivity\.GetInfo\("(\w+)"', pages):
    if match[1] not in activities:
        report(file, match.start(1), f"no activity is called {match[1]}" + guess(match[1], near(match[1], activities)))

for file, text, match in each(r"\bReadJson\(\w+\)\.(?!result\b)(\w+)", pages):
    report(file, match.start(), f"{match[1]} lies in the result of a message: ReadJson(text).result.{match[1]}")

for file, text, match in each(r"\bonClick = (?!function\b)([\w.]+)\([^\n]*\)$|\bSetClick\([^,()]*, [^,()]*, (?!function\b)([\w.]+)\(", pages):
    name = match[1] or match[2]
    report(file, match.start(), f"this calls {name} at once, and not at the tap: function() {name}(..) end")

for file, text, match in each(r'\.(\w+) = "(true|false|\d+)"', pages):
    report(file, match.start(), f"{match[2]} stands without quotes: {match[1]} = {match[2]}")

# A value that only another function gets: function this.Awake() dock:Hide() end
FUNCTION = re.compile(r"^function this\.(\w+)\(([^)]*)\)(.*? end$|\n.*?^end)", re.M | re.S)
NAMES = re.compile(r"\blocal (?:function )?([\w, ]+)|\bfunction ?[\w.]*\(([^)]*)\)|\bfor ([\w, ]+) (?:in|=)")


def declared(code):
    return set(re.findall(r"\w+", " ".join(" ".join(match.groups("")) for match in NAMES.finditer(code))))


for file, text in pages.items():
    functions = list(FUNCTION.finditer(text))
    common = declared("\n".join(re.findall(r"^local .*", text, re.M)))
    for function in functions:
        own = common | declared(function[0])
        for other in functions:
            for name in set(re.findall(r"\w+", other[2])) - own:
                if use := re.search(rf"(?<![\w.:\"]){name}[.:,)]", function[3]):
                    place = function.start(3) + use.start()
                    report(file, place, f"{function[1]} gets no {name}: function this.{function[1]}({', '.join(filter(None, [function[2], name]))})")
sys.exit(bool(found))
