#!/usr/bin/env python3
"""Finds variables and parameters with a word in their name that docs/names.md replaces, such as gold for coins. Members, functions and
classes may have such words: servers, scripts and templates know many of them."""
import re
import sys

from sources import found, read, report, root, texts

for folder in ("tests", "tools", "bench", "app"):
    read(f"{folder}/**/*.h")
    read(f"{folder}/**/*.cpp")

# | coins | what both games are played for | `chip`, `gold` |
table = (root / "docs/names.md").read_text().partition("\n## ")[0]
better = {
    old: word for word, others in re.findall(r"^\| ([^|]+) \|.*\| ([^|]*)\|$", table, re.M) for old in re.findall(r"`(\w+)`", others)
}

# Texts and signs, the beginning of a class or namespace, other brackets, and a name behind its type: const Text &name
PIECE = re.compile(r'R"(\w*)\(.*?\)\1"|"(?:\\.|[^"\\\n])*"|(?<!\d)\'(?:\\.|[^\'\\\n])+\'|'
    r"(?P<scope>\b(?:namespace|struct|class|union|enum)\b[^;{}()]*\{)|(?P<open>[({])|(?P<close>[)}])|"
    r"(?:\b(?!(?:return|new|else|case|throw|using|const)\b)\w+|[>\]])(?: [&*]*)(?P<name>\w+)(?= = |[;,)({\[]| : )", re.S)
for file, text in texts.items():
    if file.suffix not in (".h", ".cpp"):
        continue
    # For each open bracket whether it holds members.
    brackets = []
    for piece in PIECE.finditer(text):
        if piece["scope"] or piece["open"]:
            brackets.append(bool(piece["scope"]))
        elif piece["close"] and brackets:
            brackets.pop()
        elif piece["name"] and brackets and not brackets[-1]:
            for word in re.findall(r"[A-Z]?[a-z]+|[A-Z]+", piece["name"]):
                old = word.lower().removesuffix("s")
                if old in better:
                    report(file, piece.start("name"), f"{piece['name']} has another word for {better[old]}: see the table in docs/names.md")
sys.exit(bool(found))
