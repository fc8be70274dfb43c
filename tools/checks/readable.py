#!/usr/bin/env python3
"""Finds files that the game never reads, because of their folder or ending, and files that another program has saved in an unreadable
form: not in UTF-8, or without tabs between the cells. Such files cause many other errors, so the build runs this check first."""
import pathlib
import re
import sys

root = pathlib.Path(__file__).resolve().parents[2]
SIGNS = {",": "commas", ";": "semicolons", "|": "bars"}
TEXT_ENDINGS = (".yaml", ".json", ".lua", ".tsv", ".atlas", ".script", ".txt", ".cpp", ".h")
# The folder, the files that it may contain, and the message about other files. The first line that matches a path counts.
PLACES = [
    (r"content/(config|audio_fmod|made|faces|sounds)/", "", ""),
    (r"content/(drawn|parts)/", r"/[^/]+\.svg$|/parts\.tsv$", "drawings are .svg files here, without folders"),
    (r"content/[^/]+/", r"\.(yaml|atlas|lua|script|data|font|txt|svg|webp|png|ogg|wav|mp4|json)$",
        "nobody reads it: templates end with .yaml, scripts with .lua or .script"),
    (r"content/", r"/(README\.md|groups|manifest\.txt|styles\.yaml|[^/]+\.mp4)$",
        "nobody reads it here: each bundle has a folder, as content/ui_gift/ for ui_gift"),
    (r"sandbox/(answers|messages|slots/machines)/", r"\.(json|cpp|h)$", "nobody reads it: answers, messages and machines end with .json"),
    (r"sandbox/[^/]+\.json", r"/(player|newcomer)\.json$",
        "nobody reads it here: answers lie in sandbox/answers/, examples in sandbox/messages/"),
    (r"walks/", r"^walks/[^/]+\.(txt|tsv)$", "nobody plays it: a walk is a .txt file in walks/ itself"),
    (r"client/", r"\.(cpp|h|md)$", "nobody compiles it: sources end with .cpp, headers with .h"),
]
# The folders whose sources are compiled, besides those of the machines.
modules = re.findall(r"^module\((\S+)", (root / "CMakeLists.txt").read_text(), re.M)
found = False


def report(file, line, what):
    global found
    found = True
    print(f"{file.relative_to(root)}:{line}: {what}")


def check(file):
    bytes = file.read_bytes()
    if bytes.startswith((b"\xff\xfe", b"\xfe\xff")):
        return report(file, 1, "this file is in UTF-16: save it as UTF-8")
    if bytes.startswith(b"\xef\xbb\xbf"):
        return report(file, 1, "this file begins with an invisible mark (BOM): save it as UTF-8 without one")
    try:
        text = bytes.decode()
    except UnicodeDecodeError as e:
        word = re.search(rb"[^\t\n]{0,20}$", bytes[:e.start])[0].decode(errors="replace")
        line = bytes.count(b"\n", 0, e.start) + 1
        return report(file, line, f"this file is not in UTF-8, as the letter after \"{word}\" shows: save it as UTF-8")
    heading = text.split("\n", 1)[0]
    if file.name.startswith("ct_") and "\t" not in heading:
        sign = max(SIGNS, key=heading.count)
        if sign in heading:
            report(file, 1, f"tabs separate the cells of a table, and here are {SIGNS[sign]}: save it as text with tabs")


for folder in ("content", "sandbox", "client", "walks"):
    for file in sorted((root / folder).rglob("*")):
        # Editors put such files beside the ones that they edit.
        if file.name.startswith(".") or file.name.endswith(("~", ".orig", ".rej")) or file.is_dir():
            continue
        path = str(file.relative_to(root))
        _, form, advice = next((place for place in PLACES if re.match(place[0], path)), ("", "", ""))
        if not re.search(form, path):
            report(file, 1, advice)
        folder = str(file.parent.relative_to(root))
        isCode = path.startswith("client/") and file.suffix == ".cpp"
        if isCode and folder not in modules and not folder.startswith("client/slots/machines/"):
            report(file, 1, f"nobody compiles it: {folder} is none of the modules in CMakeLists.txt; client/store is one")
        isText = file.suffix in TEXT_ENDINGS or file.name.startswith(("ct_", "cj_"))
        if isText and not file.is_symlink():
            check(file)
check(root / "deployment.yaml")
sys.exit(found)
