#!/usr/bin/env python3
"""Writes the payouts of the symbols into the rules of each slot machine, from its odds. The build runs it; only changed files are
written."""
import json
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parent.parent
names = dict(line.split("\t")[:2] for line in (root / "content/config/ct_slots_machines").read_text().splitlines())
lacking = []


def write_row(worth, pays, bet):
    """What a symbol is worth, and its payouts as parts of the bet: "3 0.5 2 10"."""
    return " ".join([str(worth), *(f"{pay / bet:.2f}".rstrip("0").rstrip(".") for pay in pays)])


for file in sorted((root / "sandbox/slots/machines").glob("*.json")):
    # The check of the content, which comes next, reports what is wrong or missing.
    try:
        odds = json.loads(file.read_text())
        # Machines with lines pay in parts of a line's bet, others in hundredths of the whole bet.
        bet = len(odds["lines"]) if "lines" in odds else 100
        rows = [write_row(odds["symbols"][letter], pays, bet) for letter, pays in odds["pays"].items()]
        rules = root / "content" / (names[file.stem] + "_prefab") / "Rule.yaml"
        text = rules.read_text()
    except (ValueError, KeyError, FileNotFoundError):
        continue
    if "SlotsPayTable: { pays: [" not in text:
        lacking.append(f"{rules.relative_to(root)}:1: no page tells what the symbols pay: "
            "it lacks a /6: { use: pay_page, SlotsPayTable: { pays: [] } }")
    corrected = re.sub(r"(?<=SlotsPayTable: \{ pays: )\[.*?\]", json.dumps(rows), text)
    if corrected != text:
        rules.write_text(corrected)
sys.exit("\n".join(lacking) or 0)
