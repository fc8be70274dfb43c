#!/usr/bin/env -S python3 -B
"""Finds red dots that never show, or that show another feature's notices. A RED_DOT or LOCAL_RED_DOT counts for a name, and a dot shows it."""
import collections
import re
import sys

from sources import body_of, client, each, everything, found, near, read, report, root, sandbox, texts

# FEAST_TASKS = "theme_task"
ids = dict(re.findall(r'\b([A-Z]\w+) = "(\w+)"', texts[root / "client/names/Activities.h"]))
counted = collections.defaultdict(list)
for file, text, match in each(r'^(?:LOCAL_)?RED_DOT\("(\w+)"', client | sandbox):
    counted[match[1]].append((file, match.start()))

# The dots of buttons: dotName: theme_task|theme_exchange
buttons = collections.defaultdict(list)
for file, text, match in each(r"\bdotName: ([\w|]+)", read("content/*/*.yaml")):
    for name in match[1].split("|"):
        buttons[name].append((file, match.start()))

# What the code and the scripts ask for: SetDotName("mail"), .dot = "mail", GetNotify("gift_store_" + pack.id)
ASKED = r'(?:\b(?:SetDotName|GetNotify|(?<!\w)has)\(|\.dot = )(?:"(\w+)"( \+|\.\.)?|\w+::([A-Z]\w+)\))'
asked, begun = set(), []
for file, text, match in each(ASKED, client | read("content/lua_*/*.lua")):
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


def place_of(button):
    return f"{button[0].relative_to(root)}:{texts[button[0]].count(chr(10), 0, button[1]) + 1}"


def icon_of(button):
    return re.search(r"(?m)^  /icon: \{ Image: (?:\{ sprite: )?([\w-]+)|\Z", texts[button[0]])[1]


def is_of(name, button):
    """Whether a button's file or folder has a word of the name: spin_cup and slots_cup/btnCup.yaml"""
    where = str(button[0].relative_to(root / "content")).lower()
    return any(word.lower() in where for word in name.split("_") if len(word) > 2)


# Two buttons of one feature have the same picture. One that was copied still shows the other's dot.
copied = {}
for name, places in buttons.items():
    icons = {icon_of(button): button for button in places if icon_of(button)}
    if len(icons) > 1:
        *others, wrong = sorted(icons.values(), key=lambda button: (not is_of(name, button), button[0].stat().st_mtime))
        copied[wrong] = name, others[0]

unshown = [name for name in counted if name not in shown and not any(name.startswith(start) for start in begun)]
for wrong, (name, other) in copied.items():
    own = next((own for own in unshown if is_of(own, wrong)), unshown[0] if len(unshown) == 1 else None)
    report(*wrong, f"{name} is the dot of {place_of(other)}, and this button would show it, too: dotName: {own or '..'}")
    unshown = [other for other in unshown if other != own]

# The other half of a pair with two names: a dot for which nobody counts
uncounted = {name for name in shown if not is_counted(name)}
idle = [name for name in buttons if name in uncounted]
for name in unshown:
    file, place = counted[name][0]
    words = set(re.findall(r'"(\w+)"', texts[file]))
    likely = [other for other in idle if is_of(name, buttons[other][0])] or [other for other in sorted(uncounted) if other in words]
    likely = likely or (idle if len(unshown) == 1 else [])
    if meant := near(name, uncounted) or (likely[0] if len(likely) == 1 else None):
        uncounted.discard(meant)
        if meant in buttons and meant not in everything:
            report(*buttons[meant][0], f"nobody counts for the red dot {meant}; is {name} meant?")
            continue
        where = place_of(buttons[meant][0]) if meant in buttons else "the tab of that event" if meant in tabs else "the game"
        report(file, place, f"no red dot shows {name}; is {meant} meant, which {where} shows?")
    else:
        report(file, place, f"no red dot shows {name}: dotName: {name} in the /dot of a button does, or the tab of an event that is called so")

NOBODY = "nobody counts for {}: a RED_DOT in sandbox/ does, or a LOCAL_RED_DOT"
for name in idle:
    if name in uncounted:
        report(*buttons[name][0], NOBODY.format(name))
# GetNotify("gfit"), GIFT("gfit")
for file, text, match in each(r'(?:\b(?:GetNotify|SetDotName|Gifts::Register)|^GIFT)\("(\w+)"', client):
    if not is_counted(match[1]) and (match[1] in uncounted or match[1] not in shown):
        report(file, match.start(), NOBODY.format(match[1]))

# The notice that shows a side button, and the one that its dot shows
for file, text, match in each(r"^class (\w+) : public \w*Dock \{$", client):
    body = body_of(text, match.start())
    made = re.search(r'\bDock\("(\w+)", "(\w+)"', body)
    template = root / "content/{}/{}.yaml".format(*made.groups()) if made else None
    dots = [name for name, places in buttons.items() if any(file == template for file, _ in places)]
    for notice in re.finditer(r'\bGetNotify\("(\w+)"\)', body):
        if dots and notice[1] not in dots:
            place = text.index(notice[0], match.start())
            report(file, place, f"it shows while there is a notice {notice[1]}, and its dot is {dots[0]}: {template.relative_to(root)}")
sys.exit(bool(found))
