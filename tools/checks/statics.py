#!/usr/bin/env python3
"""Finds plain statics in which a model keeps data of one player: after a login the next player would find them. They have to be
PerPlayer<..>; statics that do not depend on the player stand in KEPT.
Also finds PerPlayer values that every class could change."""
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parents[2] / "client"
MODELS = ("models", "store", "account", "luck", "rewards", "wallet", "season", "fish", "slots")
KEPT = {
    # Tables, read once.
    "Activity::config", "ThreeDayGiftModel::ledItems",
    # The download goes on.
    "SlotsHallModel::isFishSyncing",
    # The message that is being handled, and the number of the last hold.
    "GainLedger::requestTime", "Wallet::lastId",
    # What the screen shows, until it shows the next player's.
    "Balances::balances",
    # The login that runs, whoever logs in.
    "MissedRewards::loginStartTime",
    # Places on the screen, and nodes that are there now.
    "SlotsEffectGoldFly::hallCoinPos", "SlotsGameUITotalWin::totalWinPos", "MachineModel::current", "MachineSounds::finder",
    "SlotsEffect::shakenEffects", "TablePrompt::prompts",
    # The table, as long as the player sits there.
    *("Game::" + part for part in ("clock", "startTime", "players", "play", "fishManager", "bulletManager")),
}
found = False
headers = [file for folder in MODELS for file in (root / folder).rglob("*.h")]
for file in sorted(headers):
    for number, line in enumerate(file.read_text().splitlines(), 1):
        # References to nodes and components end with their scene.
        if match := re.match(r"\t+static inline (?!const|(?:Rivu::)?PerPlayer<|Ref<|LiveRefs<)[^(=;]*?[ *](\w+)\)?(?:\(\))?\s*[;={,(]", line):
            if f"{file.stem}::{match[1]}" not in KEPT:
                print(f"{file.relative_to(root.parent)}:{number}: error: {match[1]} outlives the player: "
                    "make it a PerPlayer<..>, or name it in tools/checks/statics.py")
                found = True

# What all may read has to name its owner, or else all may change it. These are objects that only change as they are asked to.
OBJECTS = {"XiaoGeiMu::startRequest"}
for file in sorted(root.rglob("*.h")):
    text = file.read_text()
    for body in re.finditer(r"^(\t*)(class|struct) (\w+)[^;{]*\{$(.*?)^\1\};", text, re.M | re.S):
        isPublic = body[2] == "struct"
        for line in re.finditer(rf"^{body[1]}(?:(\w+):$|\t(?:static inline )?(?:Rivu::)?PerPlayer<(.*)> (\w+).*;$)", body[4], re.M):
            if line[1]:
                isPublic = line[1] == "public"
            elif isPublic and not line[2].endswith(f", {body[3]}") and f"{body[3]}::{line[3]}" not in OBJECTS:
                number = text.count("\n", 0, body.start(4) + line.start()) + 1
                print(f"{file.relative_to(root.parent)}:{number}: error: every class could change {line[3]}: "
                    f"make it a PerPlayer<.., {body[3]}>, or private")
                found = True
sys.exit(found)
