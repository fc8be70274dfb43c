#!/usr/bin/env -S python3 -B
"""Finds words that are nearly right, where the game only sees that nothing has that name: members of messages, variables of template scripts,
pictures of walks."""
import collections
import re
import sys

from sources import client, each, found, near, report, root

# What the client reads of a message, and the sandbox sends under another name: READ(in, soldout)
data = "\n".join(file.read_text() for file in (root / "sandbox").rglob("*.*") if file.suffix in (".cpp", ".h", ".json"))
sent, members = set(re.findall(r"\w+", data)), set(re.findall(r'"(\w+)\??": |\{"(\w+)", ', data))
asked = collections.defaultdict(list)
for file, text, match in each(r'\bREAD\w*\(\w+, ([\w, ]+)\)|\b(?:Read\w*Member|Int|Text|Bool)\(\w+, "(\w+)"', client):
    for word in re.findall(r"\w+", match[1] or match[2]):
        asked[word].append((file, match.start()))
unread = {json or code for json, code in members} - set(asked)
for word, places in asked.items():
    meant = near(word, unread) if word not in sent and len(word) > 4 else None
    if meant:
        report(*places[0], f"no message has {word}; is {meant} meant?")

# A variable of a template script that stands there once, and is not declared: a text with its name.
for file in (root / "content").rglob("*.script"):
    lines = [re.sub(r'"[^"]*"|//.*', "", line) for line in file.read_text().split("\n")]
    words = collections.Counter(word for line in lines for word in re.findall(r"(?<![\w/.])[a-z]\w*(?![\w/(])", line))
    for number, line in enumerate(lines, 1):
        for word in re.findall(r"(?<![\w/.])[a-z]\w*(?![\w/(])", line):
            meant = near(word, {other for other in words if words[other] > 1}) if words[word] == 1 and len(word) > 2 else None
            if meant:
                found.append(word)
                print(f"{file.relative_to(root)}:{number}: error: {word} is no variable; is {meant} meant?")

# Two walks with one name for a picture: the later one replaces the other.
pictures = {}
for file in sorted((root / "walks").glob("*.txt")):
    for number, line in enumerate(file.read_text().split("\n"), 1):
        name = line[len("picture "):] if line.startswith("picture ") else None
        if name in pictures and pictures[name] != file:
            found.append(name)
            print(f"{file.relative_to(root)}:{number}: error: {pictures[name].relative_to(root)} has a picture {name}, too")
        elif name:
            pictures[name] = file
sys.exit(bool(found))
