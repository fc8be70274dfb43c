#!/usr/bin/env python3
"""Finds items, fish and cannons that the code calls by number in place of a name from client/core/ItemId.h, FishKind.h or CannonId.h. An
amount that equals such a number needs a separator: 3'550."""
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parent.parent
homes = [root / "client/core" / name for name in ("ItemId.h", "FishKind.h", "CannonId.h")]
names, fish, cannons = ({number: name for name, number in re.findall(r"(\w+) = (\d+)", home.read_text())} for home in homes)
items = {row.split("\t")[0] for row in (root / "content/config/ct_item").read_text().splitlines()}
found = False
for file in sorted(file for folder in ("client", "sandbox") for file in (root / folder).rglob("*.*") if file.suffix in (".h", ".cpp") and file not in homes):
    for line, text in enumerate(file.read_text().splitlines(), 1):
        # Numbers that end with 00 are amounts.
        for number in re.findall(r"(?<![\w.'])1?(3\d(?!00)\d\d)\b", re.sub(r"//.*", "", text)):
            if number in items:
                print(f"{file.relative_to(root)}:{line}: error: {number} is ItemId::{names.get(number, '..., which needs a name there')}")
                found = True
        # Symbols of slot machines have such numbers, too.
        for number in re.findall(r"(?<![\w.'])\d{4}\b", re.sub(r'"[^"]*"|//.*', "", text)):
            if number in fish and "slots" not in file.parts:
                print(f"{file.relative_to(root)}:{line}: error: {number} is FishKind::{fish[number]}")
                found = True
            if re.match("21[0-5]", number):
                print(f"{file.relative_to(root)}:{line}: error: {number} is CannonId::{cannons.get(number, '..., which needs a name there')}")
                found = True
sys.exit(found)
