#!/usr/bin/env -S python3 -B
"""Finds slips in pages that are written in Lua, where each fails only when its line runs, or not at all."""
import re
import sys

from sources import all_done_by, answers, each, found, guess, near, read, report, root, texts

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
# for _, cake in ipairs(ReadJson(text).result.cakes) do Show(cake.pieces) end, and the answer has slices
for file, text in pages.items():
    for function in FUNCTION.finditer(text):
        messages = re.findall(rf'\bListenMessage\("(\w+)", this\.{function[1]}\)', text)
        files = [root / f"sandbox/answers/{message}.json" for message in messages]
        if not messages or not all(message in answers() or data.exists() for message, data in zip(messages, files)):
            continue
        sent = "".join(data.read_text() for data in files if data.exists())
        sent += "".join(all_done_by(answers()[message][1], texts[answers()[message][0]]) for message in messages if message in answers())
        known, read_from = set(re.findall(r'"(\w+)\??"', sent)), [r"ReadJson\(\w+\)\.result"]
        for named in re.finditer(r"\blocal (\w+) = (.*)|\bfor \w+, (\w+) in ipairs\((.*?)\) do", function[3]):
            if re.match(rf"(?:{'|'.join(read_from)})(?:\.\w+)*$", named[2] or named[4]):
                read_from.append(rf"\b{named[1] or named[3]}")
        for use in re.finditer(rf"(?:{'|'.join(read_from)})((?:\.\w+)+)(?!\w*\()", function[3]):
            for name in use[1][1:].split("."):
                if name not in known | {"code"}:
                    # lit for isLit
                    longer = next((other for other in sorted(known) if other.lower().endswith(name.lower())), None)
                    meant = guess(name, near(name, known)) or (f"; is {longer} meant?" if longer else "")
                    report(file, function.start(3) + use.start(), f"{messages[0]} has no {name}{meant}")
sys.exit(bool(found))
