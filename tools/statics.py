#!/usr/bin/env python3
"""Finds plain statics in which a model keeps data of one player: after a login the next player would find them. They have to be
PerPlayer<..>; statics that do not depend on the player stand in KEPT.
Also finds PerPlayer values that another class changes. Every class may read them, but only their own may change them."""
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
    "GoldFly::hallCoinPos", "SlotsGameUITotalWin::totalWinPos", "MachineModel::playing", "SlotsEffect::shakenEffects", "TablePrompt::prompts",
    # The table, as long as the player sits there.
    "TableStage::middle", "TableDimmer::all", "EndTimeout::isDelivering",
    *("Game::" + part for part in ("table", "clock", "startTime", "players", "play", "fishManager", "bulletManager")),
}
# Code that changes a value, or takes a reference through which it could be changed: Letters &letters = MailModel::letters;
CHANGE = r"\s*(?:=(?!=)|[-+|&]=|\+\+|--|\.(?:Add|Set|Read|Remove\w*|Clear|clear|insert|erase|push_back|pop_back|emplace\w*)\()"
REFERENCE = r"(?m:^)(?![^\n;]*\bconst\b)[^\n;=]*[\w>] &\w+ = (?:\w+::)*(\w+)::(\w+);"
found = False
owners = {}
headers = [file for folder in ("models", "store", "account", "common", "season", "fish", "slots") for file in (root / folder).rglob("*.h")]
for file in sorted(headers):
    for number, line in enumerate(file.read_text().splitlines(), 1):
        # A Ref<> to a node or component ends with its scene.
        if match := re.match(r"\t+static inline (?!const|(?:Rivu::)?PerPlayer<|Ref<)[^(=;]*?[ *](\w+)\)?(?:\(\))?\s*[;={,(]", line):
            if f"{file.stem}::{match[1]}" not in KEPT:
                print(f"{file.relative_to(root.parent)}:{number}: error: {match[1]} outlives the player: "
                    "make it a PerPlayer<..>, or name it in tools/statics.py")
                found = True

for file in root.rglob("*.h"):
    # Finds each class with its members, which are indented by one tab more.
    for body in re.finditer(r"^(\t*)(?:class|struct) (\w+)[^;{]*\{$(.*?)^\1\};", file.read_text(), re.M | re.S):
        for names in re.findall(rf"^{body[1]}\tstatic inline PerPlayer<.*> (\w+.*);", body[3], re.M):
            owners.update({(body[2], name): file.stem for name in re.findall(r"\w+", names)})
CHANGED_MEMBER = re.compile(
    rf"(?:exchange\((?:\w+::)*(\w+)::(\w+),|\b(\w+)::(\w+)(?:\[[^]]*\])?{CHANGE}|(?:\+\+|--)(\w+)::(\w+)|{REFERENCE})")
for file in sorted(root.rglob("*.*")):
    text = file.read_text()
    models = dict(re.findall(r"using (\w+) = (?:\w+::)*(\w+);", text))
    for match in CHANGED_MEMBER.finditer(text):
        model, name = [part for part in match.groups() if part]
        model = models.get(model, model)
        if owners.get((model, name), file.stem) != file.stem:
            line = text.count("\n", 0, match.start()) + 1
            print(f"{file.relative_to(root.parent)}:{line}: error: only {model} changes its {name}: "
                "give it a function that says what has happened")
            found = True
# The state of the machine in play has no statics: its members stand in SlotsState.
STATE = re.search(r"^struct SlotsState \{$(.*?)^\};", (root / "slots/framework/SlotsModel.h").read_text(), re.M | re.S)[1]
MEMBERS = "|".join(re.findall(r"(\w+)(?: = [^;,]*|\{\})?[,;]", re.sub(r"//.*", "", STATE)))
CHANGED_STATE = re.compile(rf"\b(?:model|SlotsModel::Inst\(\))\.(?:{MEMBERS}){CHANGE}")
for file in sorted(root.rglob("*.*")):
    text = file.read_text()
    for match in CHANGED_STATE.finditer(text) if file.stem != "SlotsModel" else ():
        line = text.count("\n", 0, match.start()) + 1
        print(f"{file.relative_to(root.parent)}:{line}: error: only SlotsModel changes its state: "
            "give it a function that says what has happened")
        found = True
sys.exit(found)
