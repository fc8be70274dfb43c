#!/usr/bin/env python3
"""Finds windows that ask the player themselves before they spend coupons. CouponSale has to ask: it also offers a pack to players with
too few."""
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parents[2]
rows = [row.split("\t") for row in (root / "content/config/ct_language_key").read_text().splitlines()]
questions = re.compile("|".join(rf'"{re.escape(row[0])}"' for row in rows if len(row) > 3 and re.search(r"\bcoupons\b.*\?$", row[3])))
sources = [file for folder in ("client", "content") for file in (root / folder).rglob("*.*") if file.suffix in (".cpp", ".lua")]
found = False
for file in sorted(sources):
    if file.name == "StoreEx.cpp":
        continue
    text = file.read_text()
    for asked in questions.finditer(text):
        if "CouponSale::Offer(" not in text[text.rfind(";", 0, asked.start()) + 1:asked.start()]:
            line = text.count("\n", 0, asked.start()) + 1
            print(f"{file.relative_to(root)}:{line}: error: {asked[0]} is asked by CouponSale::Offer")
            found = True
sys.exit(found)
