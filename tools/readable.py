#!/usr/bin/env python3
"""Tells files that nobody looks at, since they lie in the wrong place or end otherwise, and those that another program has saved in a form that
the game cannot read: not in UTF-8, or with other signs than tabs between the cells. Much else would follow, so the build asks here first."""
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parent.parent
SIGNS = {",": "commas", ";": "semicolons", "|": "bars"}
# What a folder has, by its path, and what is told of all else. The first line that fits counts.
PLACES = [
    (r"content/(config|audio_fmod|made|faces|sounds)/", "", ""),
    (r"content/(drawn|parts)/", r"/[^/]+\.svg$|/parts\.tsv$", "drawings are .svg files here, without folders"),
    (r"content/[^/]+/", r"\.(yaml|atlas|lua|script|data|font|txt|svg|webp|png|ogg|wav|mp4|json)$", "nobody reads it: templates end with .yaml, scripts with .lua or .script"),
    (r"content/", r"/(README\.md|groups|manifest\.txt|styles\.yaml|[^/]+\.mp4)$", "nobody reads it here: each bundle has a folder, as content/ui_gift/ for ui_gift"),
    (r"sandbox/(answers|messages|slots/machines)/", r"\.(json|cpp|h)$", "nobody reads it: answers, messages and machines end with .json"),
    (r"sandbox/[^/]+\.json", r"/(player|newcomer)\.json$", "nobody reads it here: answers lie in sandbox/answers/, examples in sandbox/messages/"),
    (r"walks/", r"^walks/[^/]+\.(txt|tsv)$", "nobody plays it: a walk is a .txt file in walks/ itself"),
    (r"client/", r"\.(cpp|h|md)$", "nobody compiles it: sources end with .cpp, headers with .h"),
]
found = False


def tell(file, line, what):
    global found
    found = True
    print(f"{file.relative_to(root)}:{line}: {what}")


def check(file):
    bytes = file.read_bytes()
    if bytes.startswith((b"\xff\xfe", b"\xfe\xff")):
        return tell(file, 1, "this file is in UTF-16: save it as UTF-8")
    if bytes.startswith(b"\xef\xbb\xbf"):
        return tell(file, 1, "this file begins with an invisible mark (BOM): save it as UTF-8 without one")
    try:
        text = bytes.decode()
    except UnicodeDecodeError as e:
        word = re.search(rb"[^\t\n]{0,20}$", bytes[:e.start])[0].decode(errors="replace")
        return tell(file, bytes.count(b"\n", 0, e.start) + 1, f"this file is not in UTF-8, as the letter after \"{word}\" shows: save it as UTF-8")
    heading = text.split("\n", 1)[0]
    if file.name.startswith("ct_") and "\t" not in heading:
        sign = max(SIGNS, key=heading.count)
        if sign in heading:
            tell(file, 1, f"tabs separate the cells of a table, and here are {SIGNS[sign]}: save it as text with tabs")


for folder in ("content", "sandbox", "client", "walks"):
    for file in sorted((root / folder).rglob("*")):
        # Editors keep such files beside those that they edit.
        if file.name.startswith(".") or file.name.endswith(("~", ".orig", ".rej")) or file.is_dir():
            continue
        path = str(file.relative_to(root))
        _, form, advice = next((place for place in PLACES if re.match(place[0], path)), ("", "", ""))
        if not re.search(form, path):
            tell(file, 1, advice)
        if (file.suffix in (".yaml", ".json", ".lua", ".tsv", ".atlas", ".script", ".txt", ".cpp", ".h") or file.name.startswith(("ct_", "cj_"))) and not file.is_symlink():
            check(file)
check(root / "deployment.yaml")
sys.exit(found)
