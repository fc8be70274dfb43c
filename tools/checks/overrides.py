#!/usr/bin/env -S python3 -B
"""Finds functions that are not called as their author expects: one that nobody calls, as it has the name that another engine uses, and an
override that leaves out what its base does, although all others call the base."""
import collections
import re
import sys

from sources import found, is_nearly, is_newer, report, root, texts as everywhere

# Overrides that do something else in place of their base.
REPLACED = {"WheelGame::OnStart", "DoleMain::OnStart", "Competitionboxrewards::OnStart", "Scrollbar::OnCreate", "RezivivEdodFramesText::OnEnable",
    "DockManagerLobby::OnLateFrame", "SlotsDockManager::Init"}
# So many other overrides show that one has to call its base.
ENOUGH_OTHERS = 2
texts = {file: text for file, text in everywhere.items() if not file.is_relative_to(root / "sandbox")}

# The calls that the engine makes on components: OnStart, OnFrame and others. Templates, scripts and tests may call more.
CLASS = re.compile(r"^\t*(?:class|struct) (\w+)(?: final)?(?: : public (?:\w+::)*(\w+))?[^;{]*\{", re.M)
calls = re.findall(r"virtual void (On\w+)\(", (root / "engine/scene/Component.h").read_text())
MEANT = {
    "Awake": "OnCreate", "Start": "OnStart", "Update": "OnFrame", "OnUpdate": "OnFrame", "LateUpdate": "OnLateFrame",
    "FixedUpdate": "OnFixedStep", "Frame": "OnFrame", "Enable": "OnEnable", "Disable": "OnDisable", "Destroy": "OnDestroy",
}
callers = [file for folder in ("content", "sandbox", "tests", "bench") for file in (root / folder).rglob("*.*")
    if file.suffix in (".yaml", ".lua", ".cpp", ".h")]
words = collections.Counter(word for text in texts.values() for word in re.findall(r"\w+", text))
for file, text in texts.items():
    for match in re.finditer(r"^\t+void (\w+)\(\)(?:;| \{)", text, re.M) if file.suffix == ".h" and "client" in file.parts else ():
        name, source = match[1], texts.get(file.with_suffix(".cpp"), "")
        definitions = len(re.findall(rf"^void (?:\w+::)+{name}\(", source, re.M))
        owner = list(CLASS.finditer(text, 0, match.start()))[-1]
        if not owner[2]:
            continue
        # A name that every other engine calls may be called elsewhere, too: then the class and its source count.
        uses = len(re.findall(rf"\b{name}\b", text + source)) if name in MEANT else words[name]
        word = re.compile(rf"\b{name}\b".encode())
        if uses == 1 + definitions and (name in MEANT or not any(word.search(caller.read_bytes()) for caller in callers)):
            report(file, match.start(), f"nobody calls {name}(): the engine calls {MEANT.get(name, ', '.join(calls[:6]) + ' ..')}")

base_of = {match[1]: match[2] for text in texts.values() for match in CLASS.finditer(text)}
# OnShow() for OnShown(), ShowAfterStops() for ShowAfterStop(): a base calls the other one.
virtuals = collections.defaultdict(set)
for text in texts.values():
    for match in re.finditer(r"^(\t*)(?:class|struct) (\w+)[^;{]*\{$(.*?)^\1\};", text, re.M | re.S):
        virtuals[match[2]] |= set(re.findall(r"virtual [\w:<>&*, ]+[ &*](\w+)\(", match[3]))


def is_like(name, other):
    return other.startswith(name) or name.startswith(other) or is_nearly(name, other) or name.lower() == other.lower()


METHOD = re.compile(r"^\t+(?!(?:static|virtual|return|co_\w+|explicit|friend|using|else|throw)\b)[\w:<>&*, ]+[ &*](\w+)\([^;{}()]*\)(?: const)?(?:;| \{|$)", re.M)
for file, text in texts.items():
    for match in METHOD.finditer(text) if file.suffix == ".h" and "client" in file.parts else ():
        name, source = match[1], texts.get(file.with_suffix(".cpp"), "")
        owner = next(reversed([*CLASS.finditer(text, 0, match.start())]), None)
        definitions = len(re.findall(rf"^[\w:<>&* ]+\b\w+::{name}\(", source, re.M))
        # Other classes may have an OnShow(), too.
        uses = len(re.findall(rf"\b{name}\b", text + source)) if re.match(r"\t+void On\w+\(\)", match[0]) else words[name]
        if not owner or not owner[2] or uses != 1 + definitions:
            continue
        base, meant = owner[2], None
        while base and not meant:
            meant = next((other for other in sorted(virtuals[base]) if other != name and is_like(name, other)), None)
            base = base_of.get(base)
        if meant:
            report(file, match.start(), f"nobody calls {name}(); is {meant}() meant, which {owner[2]} calls?")

# An override that leaves out what its base does. The sandbox's machines have their functions in the braces of their structs.
SCOPE = re.compile(r"^(\t*)(?:class|struct) (\w+)(?: final)? : (?:public )?(?:\w+::)*(\w+)[^;{]*\{$(.*?)^\1\};", re.M | re.S)
INSIDE = re.compile(r"^(\t+)void (\w+)\([^;{}]*\) override(?: \{[^\n]*\}$|\n\1\{\n.*?^\1\})", re.M | re.S)
overrides, bodies = set(), {}
for file, text in everywhere.items():
    for match in re.finditer(r"^void (?:\w+::)*?(\w+)::(\w+)\([^;{}]*\)(?: const)?(?: \{[^\n]*\}$|\n\{\n.*?^\})", text, re.M | re.S):
        bodies[match[1], match[2]] = file, match.start(), match[0]
    for match in SCOPE.finditer(text):
        base_of.setdefault(match[2], match[3])
        overrides |= {(match[2], name) for name in re.findall(r"void (\w+)\([^)]*\) override", match[4])}
        for body in INSIDE.finditer(match[4]):
            bodies[match[2], body[2]] = file, match.start(4) + body.start(), body[0]
siblings = collections.defaultdict(lambda: ([], []))
for owner, name in overrides & bodies.keys():
    base = base_of.get(owner)
    while base and (base, name) not in bodies:
        base = base_of.get(base)
    if base:
        body = bodies[owner, name][2]
        callsBase = re.search(rf"\b\w+::{name}\(", body[body.index("{"):])
        siblings[base, name][callsBase is None].append(owner)
for (base, name), (calling, others) in sorted(siblings.items()):
    others = [owner for owner in others if f"{owner}::{name}" not in REPLACED]
    if not others:
        continue
    file, place, _ = bodies[others[0], name]
    # What the engine calls, each class adds to what its base does. Elsewhere it counts only against the newest of them.
    isOdd = len(calling) >= ENOUGH_OTHERS and len(others) == 1 and all(is_newer(file, bodies[owner, name][0]) for owner in calling)
    if name in calls or isOdd:
        report(file, place, f"{others[0]}::{name} has to call {base}::{name}, too" + (f", as {calling[0]} does" if calling else ""))
sys.exit(bool(found))
