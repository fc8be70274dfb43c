#!/usr/bin/env python3
"""Finds items, fish and cannons that the code calls by number in place of a name from client/core/ItemId.h, FishKind.h or CannonLevel.h. An
amount that equals an item's or a cannon's number needs a separator: 3'550. Fish have the numbers of sizes and dates: one counts only where
the code says that it is a fish. Also finds names there whose number no table has. The texts of tests may have numbers: those are messages
and steps of walks."""
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parents[2]
homes = [root / "client/core" / name for name in ("ItemId.h", "FishKind.h", "CannonLevel.h")]
names, fish, cannons = ({number: name for name, number in re.findall(r"(\w+) = (\d+)", home.read_text())} for home in homes)
items = {row.split("\t")[0] for row in (root / "content/config/ct_item").read_text().splitlines()}
found = False
# fishResId = 1201, fishType == 1201, CatchFish(1201
FISH = re.compile(r"fish(?:res)?(?:id|kind|type)?\s*(?:[=!<>]=|[=<>({])\s*(\d{4})\b", re.I)
TEXT = re.compile(r'R"(\w*)\(.*?\)\1"|"(?:\\.|[^"\\\n])*"', re.S)


def read(file):
    text = file.read_text()
    if file.relative_to(root).parts[0] in ("client", "sandbox"):
        return text
    return TEXT.sub(lambda match: '""' + "\n" * match[0].count("\n"), text)


folders = ("client", "sandbox", "tests", "bench")
sources = [file for folder in folders for file in (root / folder).rglob("*.*") if file.suffix in (".h", ".cpp")]
for file in sorted(set(sources) - set(homes)):
    for line, text in enumerate(read(file).splitlines(), 1):
        # Numbers that end with 00 are amounts.
        for number in re.findall(r"(?<![\w.'])1?(3\d(?!00)\d\d)\b", re.sub(r"//.*", "", text)):
            if number in items:
                print(f"{file.relative_to(root)}:{line}: error: {number} is ItemId::{names.get(number, '..., which needs a name there')}")
                found = True
        code = re.sub(r'"[^"]*"|//.*', "", text)
        for number in FISH.findall(code):
            if number in fish:
                print(f"{file.relative_to(root)}:{line}: error: {number} is FishKind::{fish[number]}")
                found = True
        for number in re.findall(r"(?<![\w.'])\d{4}\b", code):
            if re.match("21[0-5]", number):
                name = cannons.get(number, "..., which needs a name there")
                print(f"{file.relative_to(root)}:{line}: error: {number} is CannonLevel::{name}")
                found = True

# Servers know skills, rooms and weapons by their numbers, which a new name among them must not change.
for home in (root / "client/core" / f"{name}.h" for name in ("SkillId", "RoomKind", "WeaponId")):
    text = home.read_text()
    for listed in re.finditer(r"\benum \{(.*?)\}", text, re.S):
        owners = {}
        for named in re.finditer(r"\b([A-Z]\w*)(?: = (\d+))?", listed[1]):
            other = owners.setdefault(named[2], named[1])
            if not named[2] or other != named[1]:
                line = text.count("\n", 0, listed.start(1) + named.start()) + 1
                what = f"{named[1]} is {other}, too" if named[2] else f"{named[1]} needs the number by which servers know it: {named[1]} = .."
                print(f"{home.relative_to(root)}:{line}: error: {what}")
                found = True

# Each named number needs a row in its table. Items are not checked: some are no longer sold and have no row.
TABLES = {"FishKind": "ct_fish", "CannonLevel": "ct_weapon", "WeaponId": "ct_weapon", "SkinId": "ct_paotai", "SkillId": "ct_skill"}
for home in [*homes[1:], *(root / "client/core" / name for name in ("SkillId.h", "SkinId.h"))]:
    text = home.read_text()
    for struct in re.finditer(r"struct (\w+) \{(.*?)\n\};", text, re.S):
        rows = {row.split("\t")[0] for row in (root / "content/config" / TABLES[struct[1]]).read_text().splitlines()}
        for named in re.finditer(r"\b([A-Z]\w*) = (\d+)", struct[2]):
            if named[2] != "0" and named[2] not in rows:
                line = text.count("\n", 0, struct.start(2) + named.start()) + 1
                print(f"{home.relative_to(root)}:{line}: error: content/config/{TABLES[struct[1]]} has no row for {named[2]}, {named[1]}")
                found = True
sys.exit(found)
