#!/usr/bin/env python3
"""Writes the tables that follow from a few numbers: the ladder of weapons and the levels of players.

Run it after a change of the numbers below. The game reads only the tables.
"""
import pathlib

CONFIG = pathlib.Path(__file__).resolve().parent.parent / "content/config"

# The cost of a shot of each weapon, from 2101 on, which is its multiple, too. Weapons up to 10,000 are bought, stronger ones are
# forged. Rooms open at 300, 3,000 and 9,000; the last eight need the new forge.
BOUGHT = [10, 20, 30, 40, 50, 60, 70, 80, 90, 100, 150, 200, 250, 300, 400, 500, 600, 700, 800, 900, 1000, 1200, 1500, 1800, 2000, 2500,
    3000, 3500, 4000, 5000, 6000, 7000, 8000, 9000, 9500, 10000]
FORGED = [12000, 13500, 15000, 18000, 20000, 25000, 30000, 35000, 40000, 45000, 50000, 75000, 100000, 120000, 150000, 180000,
    200000, 250000, 300000, 400000, 500000]
LADDER = BOUGHT + FORGED
FIRST, FORGE = 2101, 2101 + len(BOUGHT) - 1
# Laser cannons and bombs: id, multiple, name.
SPECIAL = [(2201, 1, "string_jiguang1"), (2202, 1, "string_jiguang2"), (2203, 1, "string_jiguang3"), (2204, 1, "string_jiguang4"),
    (2205, 1, "string_hedan"), (2206, 1, "string_chaojihedan")]


def write(name, rows, note=""):
    """Writes a table with the columns of its rows. The note is for people who open it."""
    notes = [["# Written by tools/progression.py: the numbers stand there."]]
    if note:
        notes.append([note])
    lines = [rows[0].keys(), *notes, *(row.values() for row in rows)]
    (CONFIG / name).write_text("\n".join("\t".join(map(str, line)) for line in lines) + "\n")


def steps(n, first, growth, unit):
    """Prices that grow by the same factor, rounded to whole units."""
    return [max(unit, round(first * growth ** i / unit) * unit) for i in range(n)]


def cool_down(multiple):
    """The seconds between two shots."""
    if multiple < 300:
        return 0.25
    return 0.22 if multiple < 10000 else 0.2


weapons = [{
    "weapon_id": FIRST + i,
    "weapon_cost": multiple,
    "multiple": multiple,
    "cool_down": cool_down(multiple),
    "bullet_speed": 900 if multiple < 10000 else 960,
    "weapon_name": f"string_weapon{i // 8 + 1}",
    "addition": 0,
} for i, multiple in enumerate(LADDER)]
weapons += [{
    "weapon_id": weapon_id,
    "weapon_cost": 0,
    "multiple": multiple,
    "cool_down": 1,
    "bullet_speed": 900,
    "weapon_name": name,
    "addition": 0,
} for weapon_id, multiple, name in SPECIAL]
write("ct_weapon", weapons)

# The reward for a new weapon is worth fifty of its shots at first, and twenty later on.
prices = steps(len(BOUGHT) - 1, 4, 1.17, 2)
write("ct_weapon_unlock", [{
    "weapon_id": FIRST + i,
    "weapon_unlock": FIRST + i + 1,
    "unlock_cost": price,
    "unlock_award": max(min(LADDER[i + 1] * 50, 5000), LADDER[i + 1] * 20),
} for i, price in enumerate(prices)])

# The price of the forge: for each raw crystal, which makes sure of success, an eighth of a crystal of each colour.
diamonds = [350 + 75 * i for i in range(len(FORGED))]
raw = [2 * c for c in steps(len(FORGED), 10, 1.2, 5)]
crystals = [max(3, round(c / 8)) for c in raw]
write("ct_weapon_upgrade", [{
    "current_weapon": FORGE + i,
    "weapon_unlock": FORGE + i + 1,
    "weapon_lvl": i + 1,
    "diamond": diamonds[i],
    "purplecrystal": crystals[i],
    "bluecrystal": crystals[i],
    "yellowcrystal": crystals[i],
    "redcrystal": crystals[i],
    "eldstone": raw[i],
    "score_multiple": 2 * (i + 1),
} for i in range(len(FORGED))])

# The first row is the last weapon that is bought: it costs nothing here.
costs = ("diamond", "purple", "blue", "yellow", "red", "raw", "score_multiple")
forge = [{"weapon_id": FORGE, "multiple": BOUGHT[-1], "rate": 100, **dict.fromkeys(costs, 0)}]
forge += [{
    "weapon_id": FORGE + i + 1,
    "multiple": multiple,
    "rate": max(30, 96 - 4 * i),
    "diamond": diamonds[i],
    "purple": crystals[i],
    "blue": crystals[i],
    "yellow": crystals[i],
    "red": crystals[i],
    "raw": raw[i],
    "score_multiple": 2 * (i + 1),
} for i, multiple in enumerate(FORGED)]
write("ct_weapon_forge", forge)

total, levels = 0, []
for level in range(1, 201):
    exp = round(100 * level ** 1.8 / 50) * 50
    levels.append({
        "level": level,
        "exp": exp,
        "total_exp": total,
        "upgrade_reward": 500 * level + (10000 if level % 10 == 0 else 0),
    })
    total += exp
write("ct_user_level", levels, "# Nothing in the game reads this table, only scripts may, with Rivu.Config.GetUserLvel. "
    "What a level takes and brings stands in sandbox/shared/Levels.cpp.")
