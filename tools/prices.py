#!/usr/bin/env python3
"""Copies the prices of the store's shelves from ct_slots_store to ct_store, where its column "product" names their rows: clients and servers
look up the price of a product in ct_store alone. The build runs it; only a changed table is written. build/.prices has what was copied last:
if the prices differ though ct_slots_store has not changed, somebody has edited the copy, which is reported."""
import pathlib
import sys

root = pathlib.Path(__file__).resolve().parent.parent
config, copied = root / "content/config", root / "build/.prices"
PACKS, COUPONS_PER_DOLLAR = "3", 10

prices = {}
try:
    titles, *rows = [line.split("\t") for line in (config / "ct_slots_store").read_text().splitlines()]
    for cells in rows:
        goods = dict(zip(titles, cells))
        if goods["product"]:
            # The check of the content reports a second row with this product.
            prices.setdefault(goods["product"], str(int(goods["price"]) * (COUPONS_PER_DOLLAR if goods["shop_type"] == PACKS else 1)))
except (ValueError, KeyError):
    # The check of the content, which comes next, reports what cannot be read.
    sys.exit()

table = config / "ct_store"
now = str(prices)
isKnown = copied.exists() and copied.read_text() == now
edited = []
lines = table.read_text().splitlines()
for number, line in enumerate(lines):
    cells = line.split("\t")
    price = prices.get(cells[0])
    if price and cells[2] != price:
        edited.append(f"content/config/ct_store:{number + 1}: {cells[0]} costs {price} in ct_slots_store, "
            "from which this price is copied: change it there")
        cells[2] = price
        lines[number] = "\t".join(cells)
if isKnown and edited:
    sys.exit("\n".join(edited))
corrected = "\n".join(lines) + "\n"
if corrected != table.read_text():
    table.write_text(corrected)
copied.parent.mkdir(exist_ok=True)
copied.write_text(now)
