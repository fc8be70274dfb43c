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
FORGED = [12000, 13500, 15000, 18000, 20000, 25000, 30000, 35000, 40000, 45000, 50000, 75000, 100000, 120000, 150000, 180000, 200000, 250000,
    300000, 400000, 500000]
LADDER = BOUGHT + FORGED
FIRST, FORGE = 2101, 2101 + len(BOUGHT) - 1
# Laser cannons and bombs: id, multiple, name.
SPECIAL = [(2201, 1, "string_jiguang1"), (2202, 1, "string_jiguang2"), (2203, 1, "string_jiguang3"), (2204, 1, "string_jiguang4"),
    (2205, 1, "string_hedan"), (2206, 1, "string_chaojihedan")]


def write(name, columns, rows, note=()):
    """The notes are for people who open the table."""
    note = [["# Written by tools/progression.py: the numbers stand there."], *note]
    (CONFIG / name).write_text("\n".join("\t".join(map(str, row)) for row in [columns.split(), *note, *rows]) + "\n")


def steps(n, first, growth, unit):
    """Prices that grow by the same factor, rounded to whole units."""
    return [max(unit, round(first * growth ** i / unit) * unit) for i in range(n)]


weapons = []
for i, multiple in enumerate(LADDER):
    cool = 0.25 if multiple < 300 else 0.22 if multiple < 10000 else 0.2
    weapons.append([FIRST + i, multiple, multiple, cool, 900 if multiple < 10000 else 960, f"string_weapon{i // 8 + 1}", 0])
weapons += [[id, 0, multiple, 1, 900, name, 0] for id, multiple, name in SPECIAL]
write("ct_weapon", "weapon_id weapon_cost multiple cool_down bullet_speed weapon_name addition", weapons)

# The reward for a new weapon is worth fifty of its shots at first, and twenty later on.
prices = steps(len(BOUGHT) - 1, 4, 1.17, 2)
write("ct_weapon_unlock", "weapon_id weapon_unlock unlock_cost unlock_award",
    [[FIRST + i, FIRST + i + 1, price, max(min(LADDER[i + 1] * 50, 5000), LADDER[i + 1] * 20)] for i, price in enumerate(prices)])

# The price of the forge: for each raw crystal, which makes sure of success, an eighth of a crystal of each colour.
diamonds = [350 + 75 * i for i in range(len(FORGED))]
raw = [2 * c for c in steps(len(FORGED), 10, 1.2, 5)]
crystals = [max(3, round(c / 8)) for c in raw]
bonus = [2 * i for i in range(len(FORGED) + 1)]
write("ct_weapon_upgrade", "current_weapon weapon_unlock weapon_lvl diamond purplecrystal bluecrystal yellowcrystal redcrystal eldstone score_multiple",
    [[FORGE + i, FORGE + i + 1, i + 1, diamonds[i], c, c, c, c, raw[i], bonus[i + 1]] for i, c in enumerate(crystals)])
write("ct_weapon_forge", "weapon_id multiple rate diamond purple blue yellow red raw score_multiple",
    [[FORGE, LADDER[len(BOUGHT) - 1], 100] + [0] * 7] + [[FORGE + i + 1, FORGED[i], max(30, 96 - 4 * i), diamonds[i]] + [crystals[i]] * 4 + [raw[i], bonus[i + 1]]
        for i in range(len(FORGED))])

total, levels = 0, []
for level in range(1, 201):
    exp = round(100 * level ** 1.8 / 50) * 50
    levels.append([level, exp, total, 500 * level + (10000 if level % 10 == 0 else 0)])
    total += exp
write("ct_user_level", "level exp total_exp upgrade_reward", levels, [["# Nothing in the game reads this table, only scripts may, with Rivu.Config.GetUserLvel. "
    "What a level takes and brings stands in sandbox/Levels.cpp."]])
