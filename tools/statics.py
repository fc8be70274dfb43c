#!/usr/bin/env python3
"""Finds plain statics in which a model keeps data of one player: after a login the next player would find them. They have to be
PerPlayer<..>; statics that do not depend on the player stand in KEPT."""
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parent.parent / "client"
KEPT = {
    # Tables, read once.
    "Activity::config", "ArtifactData::config", "ThreeDayGiftModel::ledItems",
    # Set by the halls at the start.
    "Slots::isLastReady", "Slots::enterLast",
    # Places on the screen, and nodes that are there now.
    "GoldFly::hallCoinPos", "SlotsGameUITotalWin::totalWinPos", "MachineModel::playing", "SlotsEffect::shakenEffects", "AttentionCue::cues",
    # The table, as long as the player sits there.
    "TableStage::middle", "TableDimmer::all", "EndTimeout::isDelivering",
    *("Game::" + part for part in ("table", "clock", "startTime", "players", "play", "fishManager", "bulletManager")),
}
found = False
for file in sorted(file for folder in ("models", "store", "account", "common", "season", "fish", "slots") for file in (root / folder).rglob("*.h")):
    for number, line in enumerate(file.read_text().splitlines(), 1):
        # A Ref<> to a node or component ends with its scene.
        if match := re.match(r"\t+static inline (?!const|(?:Rivu::)?PerPlayer<|Ref<)[^(=;]*?[ *](\w+)\)?(?:\(\))?\s*[;={,(]", line):
            if f"{file.stem}::{match[1]}" not in KEPT:
                print(f"{file.relative_to(root.parent)}:{number}: error: {match[1]} outlives the player: make it a PerPlayer<..>, or name it in tools/statics.py")
                found = True
sys.exit(found)
