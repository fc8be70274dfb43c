#!/usr/bin/env python3
"""Finds what a model keeps of one player as a plain static: the next player would find it. It is a PerPlayer<..>, unless it
belongs to whoever plays; then it stands in KEPT."""
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parent.parent / "client"
KEPT = {
    # Tables, read once.
    "Activity::config", "ArtifactData::config", "ThreeDayGiftModel::ledItems",
    # The halls set them at the start.
    "Slots::isLastReady", "Slots::enterLast",
    # Places on the screen, and what is there now.
    "GoldFly::hallCoinPos", "SlotsGameUITotalWin::totalWinPos", "SlotsWinActionsHandler::minimumTime", "MachineModel::playing", "SlotsEffect::all",
    # The table, as long as he sits there.
    "WinPanelPlaces::taken", "WinPanelPlaces::middle", "TableDimmer::all", "EndTimeout::isSaying",
    *("Game::" + part for part in ("table", "clock", "startTime", "players", "play", "fishManager", "bulletManager")),
}
found = False
for file in sorted(file for folder in ("models", "store", "account", "common", "season", "fish", "slots") for file in (root / folder).rglob("*.h")):
    for number, line in enumerate(file.read_text().splitlines(), 1):
        # References to what lives in a scene go with it.
        if match := re.match(r"\t+static inline (?!const|(?:Rivu::)?PerPlayer<|Ref<)[^(=;]*?[ *](\w+)\)?(?:\(\))?\s*[;={,(]", line):
            if f"{file.stem}::{match[1]}" not in KEPT:
                print(f"{file.relative_to(root.parent)}:{number}: error: {match[1]} outlives the player: make it a PerPlayer<..>, or name it in tools/statics.py")
                found = True
sys.exit(found)
