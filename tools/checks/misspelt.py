#!/usr/bin/env -S python3 -B
"""Finds words that are nearly right, where the game only sees that nothing has that name: members of messages, variables of template scripts,
pictures of walks."""
import collections
import re
import sys

from sources import client, each, everything, found, guess, is_newer, near, read, report, root

# What the client reads, and nobody sends: READ(in, soldout), Int(result, "seconds_left")
READS = (r'\bREAD(?:_REQUIRED)?\(\w+, ([\w, ]+)\)|\.(?:At|Has|Find)\("(\w+)"\)'
    r'|\b(?:Int|Long|Double|Float|Bool|Str|String|Text|Json\w+|JArrayObj|Get(?:Required)?(?:<[^;()]*>)?|Read\w*Member)\(\*?[\w.]+(?:\(\))?, "(\w+)"')
# Here stands what only other servers send, the platform, or the device's own files.
OTHERS = {"messages", "platform", "session", "sound", "effects", "missed"}
SENT_BY_OTHERS = {"min_bet", "tg_flag", "showCount", "bi", "isDiscount", "isForMoney"}
data = {file: file.read_text() for file in (root / "sandbox").rglob("*.*") if file.suffix in (".cpp", ".h", ".json")}
sent = {word: file for file, text in data.items() for word in re.findall(r'"(\w+)\??"', text)}
asked = collections.defaultdict(list)
for file, text, match in each(READS, client):
    for word in re.findall(r"\w+", match[1] or match[2] or match[3]):
        asked[word].append((file, match.start()))
everywhere = "\n".join(data.values())
unread = {json or code for json, code in re.findall(r'"(\w+)\??": |\{"(\w+)", ', everywhere)} - asked.keys()


def parts_of(name):
    """The same ones for left_seconds and secondsLeft."""
    return sorted(re.findall("[a-z0-9]+", re.sub("([A-Z])", r"_\1", name).lower()))


for word in sorted(asked.keys() - sent.keys() - SENT_BY_OTHERS):
    nearly = near(word, unread)
    isClear = nearly and len(word) > 4 and not re.search(rf"\b{word}\b", everywhere)
    places = [place for place in asked[word] if isClear or not OTHERS & {*place[0].parts}]
    if not places:
        continue
    form = parts_of(word)
    meant = next((name for name in sent if parts_of(name) == form), None) or nearly or near(word, sent)
    for file, place in places:
        # Of a newer answer slips.py tells.
        if not (meant and sent[meant].suffix == ".cpp" and is_newer(sent[meant], file)):
            report(file, place, f"nobody sends {word}" + guess(word, meant))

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
