#!/usr/bin/env -S python3 -B
"""Finds words that are nearly right, where the game only sees that nothing has that name: members of messages, variables of template scripts,
pictures of walks."""
import collections
import re
import sys

from sources import client, each, everything, found, guess, is_newer, near, read, report, root

# What the client reads of a message, and the sandbox sends under another name: READ(in, soldout)
data = {file: file.read_text() for file in (root / "sandbox").rglob("*.*") if file.suffix in (".cpp", ".h", ".json")}
sent = set(re.findall(r"\w+", "\n".join(data.values())))
members = {json or code: file for file, text in data.items() for json, code in re.findall(r'"(\w+)\??": |\{"(\w+)", ', text)}
asked = collections.defaultdict(list)
for file, text, match in each(r'\bREAD\w*\(\w+, ([\w, ]+)\)|\b(?:Read\w*Member|Int|Text|Bool)\(\w+, "(\w+)"', client):
    for word in re.findall(r"\w+", match[1] or match[2]):
        asked[word].append((file, match.start()))
unread = members.keys() - asked.keys()
# The sandbox has all machines, so that it sends whatever their classes read.
for file, text, match in each(r'\b(?:Int|Long|Double|Float|Bool|Str|Json\w+)\([^,;()]*(?:\(\))?, "(\w+)"|\.(?:At|Has|Find)\("(\w+)"\)', client):
    word = match[1] or match[2]
    if file.is_relative_to(root / "client/slots/machines") and word not in sent:
        meant = near(word, members)
        report(file, match.start(), f"no machine of sandbox/slots sends {word}" + guess(word, meant))
        asked.pop(word, None)
# What only other servers send.
OF_OTHERS = {
    "push", "memberCardAddRatio", "email", "phonenumber", "signature", "lang", "country", "payCount", "set_name_sum", "isbind", "expires", "uidType",
    "dayIndex", "isDiscount", "got_five_star_praise_reward", "tg_flag",
}
# READ takes the members of data files, too, and of what the client itself has saved.
files = [file for form in ("config/*", "*/*.json", "audio_fmod/*") for file in (root / "content").glob(form) if file.is_file()]
in_files = "".join(file.read_text(errors="ignore") for file in files)
of_files = {"isTransition", "paramName", "paramValue"} | set(re.findall(r'(?:\{|\.Set\()"(\w+)", ', everything))
for word, places in asked.items():
    if word in sent:
        continue
    file, place = places[0]
    meant = near(word, unread) if len(word) > 4 else None
    isForScripts = "scripts" in file.parts or file.stem == "RetiredGameData"
    if meant or not (isForScripts or word in OF_OTHERS | of_files or re.search(rf"\b{word}\b", in_files)):
        # Of a newer answer messages.py tells.
        if not meant or not (members[meant].suffix == ".cpp" and is_newer(members[meant], file)):
            report(file, place, f"no message has {word}" + guess(word, meant))

# animator->Play("hauled"), and the template's state is called haul. Code may ask first whether there is one.
states = {word for form in ("yaml", "json") for file in (root / "content").rglob(f"*.{form}") for word in re.findall(r"\w+", file.read_text())}
for file, text, match in each(r'->(?:Play|ClipLength)\("(\w+[^_])"', client):
    if match[1] not in states and f'ClipLength("{match[1]}") > 0' not in everything:
        report(file, match.start(), f"no template has a state {match[1]}" + guess(match[1], near(match[1], states)))

# A variable of a template script that stands there once, and is not declared: a text with its name.
WORD = r"(?<![\w/.])([a-z]\w{2,})(?![\w/(])"
for file, text in read("content/**/*.script").items():
    code = re.sub(r'"[^"\n]*"', lambda words: " " * len(words[0]), text)
    words = collections.Counter(re.findall(WORD, code))
    for match in re.finditer(WORD, code):
        meant = near(match[1], {other for other in words if words[other] > 1}) if words[match[1]] == 1 else None
        if meant:
            report(file, match.start(), f"{match[1]} is no variable; is {meant} meant?")

# Two walks with one name for a picture: the later one replaces the other.
pictures = {}
for file, text, match in each(r"^picture (.+)", read("walks/*.txt")):
    other = pictures.setdefault(match[1], file)
    if other != file:
        report(file, match.start(), f"{other.relative_to(root)} has a picture {match[1]}, too")
sys.exit(bool(found))
