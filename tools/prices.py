#!/usr/bin/env python3
"""Copies the prices of the store's shelves from ct_slots_store to ct_store. Both tables list a shelf in the same order. The build runs
it; only a changed table is written. If the prices differ though ct_slots_store has not changed, somebody has edited the copy: that is
reported."""
import pathlib
import sys

root = pathlib.Path(__file__).resolve().parent.parent
config, copied = root / "content/config", root / "build/.prices"
SHELVES = {"1": "string_jinbi", "2": "string_zuanshi", "4": "string_dianquan"}
PACKS, COUPONS_PER_DOLLAR = "3", 10

prices = {}
try:
    for row in (config / "ct_slots_store").read_text().splitlines()[1:]:
        goods, shelf, _, price = row.split("\t")[:4]
        if shelf == PACKS:
            prices["QX28TEXGIFTSTORE" + goods] = [str(int(price) * COUPONS_PER_DOLLAR)]
        else:
            prices.setdefault(SHELVES[shelf], []).append(str(int(price)))
except (ValueError, KeyError):
    # The check of the content, which comes next, reports what cannot be read.
    sys.exit()

table = config / "ct_store"
now = str(prices)
isKnown = copied.exists() and copied.read_text() == now
edited = []
lines = table.read_text().splitlines()
# An extra row in one table would shift all prices below it.
names = [line.split("\t")[0] for line in lines]
twice = [(number, name) for number, name in enumerate(names, 1) if name in names[:number - 1]]
if twice:
    sys.exit("\n".join(f"content/config/ct_store:{number}: {name} stands there twice" for number, name in twice))
for number, line in enumerate(lines):
    cells = line.split("\t")
    if found := prices.get(cells[0]) or prices.get(len(cells) > 1 and cells[1]):
        price = found.pop(0)
        if cells[2] != price:
            edited.append(f"content/config/ct_store:{number + 1}: {cells[0]} costs {price} in ct_slots_store, "
                "from which this price is copied: change it there")
        cells[2] = price
        lines[number] = "\t".join(cells)
if isKnown and edited:
    sys.exit("\n".join(edited))
corrected = "\n".join(lines) + "\n"
if corrected != table.read_text():
    table.write_text(corrected)
if lacking := [name for name, more in prices.items() if more]:
    sys.exit(f"content/config/ct_store:1: ct_slots_store has more of {', '.join(lacking)}")
copied.parent.mkdir(exist_ok=True)
copied.write_text(now)
