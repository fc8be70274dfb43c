#!/usr/bin/env -S python3 -B
"""Finds red dots that never show: a RED_DOT or LOCAL_RED_DOT counts for a name, and the dot of a button, a tab or a script shows it."""
import collections
import re
import sys

from sources import client, each, found, near, read, report, root, sandbox, texts

# FEAST_TASKS = "theme_task"
ids = dict(re.findall(r'\b([A-Z]\w+) = "(\w+)"', texts[root / "client/names/Activities.h"]))
counted = {match[1]: (file, match.start()) for file, _, match in each(r'^(?:LOCAL_)?RED_DOT\("(\w+)"', client | sandbox)}

# The dots of buttons: dotName: theme_task|theme_exchange
buttons = collections.defaultdict(list)
for file, _, match in each(r"\bdotName: ([\w|]+)", read("content/*/*.yaml")):
    for name in match[1].split("|"):
        buttons[name].append((file, match.start()))

# What the code and the scripts ask for: SetDotName("mail"), .dot = "mail", GetNotify("gift_store_" + pack.id)
ASKED = r'(?:\b(?:SetDotName|GetNotify|(?<!\w)has)\(|\.dot = )(?:"(\w+)"( \+|\.\.)?|\w+::([A-Z]\w+)\))'
asked, begun = set(), []
for _, _, match in each(ASKED, client | read("content/lua_*/*.lua")):
    name = match[1] or ids.get(match[3], match[3])
    asked.add(name)
    if match[2]:
        begun.append(name)

# The tab of an event has the dot that is called like the event, or another one by this list.
window = texts[root / "client/fish/activities/ActivityWindow.cpp"]
renamed = re.findall(r'\{(?:"(\w+)"|\w+::(\w+)), "(\w+)"\}', re.search(r"\bDOT_NAMES\{.*?\};", window, re.S)[0])
events = set(re.findall(r'^\t"(\w+)": \{', (root / "content/config/cj_activity").read_text(), re.M))
events |= set(re.findall(r'\blist\.Add\w*\("(\w+)"', texts[root / "sandbox/answers/activities/Activities.cpp"]))
tabs = events - {event or ids.get(constant) for event, constant, _ in renamed} | {dot for *_, dot in renamed}

# Some dots stand for several others.
notices = texts[root / "client/models/GameNotify.cpp"]
parts_of = {whole: re.findall(r'"(\w+)"', parts) for whole, parts in re.findall(r'\{"(\w+)",\s*\{([^{}]*)\}\}', notices)}
shown = buttons.keys() | asked | tabs
shown |= {part for whole in shown & parts_of.keys() for part in parts_of[whole]}


def is_counted(name):
    return name in counted or name in parts_of or any(other.startswith(f"{name}_") for other in counted)


for name, place in counted.items():
    if name not in shown and not any(name.startswith(start) for start in begun):
        meant = near(name, {other for other in shown if not is_counted(other)})
        what = f"; is {meant} meant?" if meant else f": dotName: {name} in the /dot of a button does, or the tab of that event"
        report(*place, f"no red dot shows {name}{what}")
for name, places in buttons.items():
    if not is_counted(name):
        report(*places[0], f"nobody counts for {name}: a RED_DOT in sandbox/ does, or a LOCAL_RED_DOT")
sys.exit(bool(found))
